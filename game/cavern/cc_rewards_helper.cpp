/*
 * Turns a rarity list's id and an offset into one cosmetic. CCRewardsHelper asks the active
 * season's set first, through TryGetSetDependantId, then the table's rows for that list, and then
 * starts again with the next lower rarity. In the set as in the table, the week index plus the
 * offset chooses the place, so callers with different offsets can show different prizes in one
 * week. What was picked from a set is registered with CCCurrentLadderCosmeticRewards and comes
 * before everything else on later calls.
 */
#include "game/cavern/cc_rewards_helper.h"

#include <algorithm>
#include <array>

#include "engine/types/describe.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/rewards/cc_current_ladder_cosmetic_rewards.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/season/cosmetic_delivery_manager.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/data_rules.h"

namespace Events::CrystalCavern {
namespace {

// From the lowest to the highest: the fallback walks backwards through this order, and CheckRow
// accepts no id outside it.
constexpr std::array<std::string_view, 5> rarityOrder{"cosmetic_list_common", "cosmetic_list_rare",
                                                      "cosmetic_list_epic", "cosmetic_list_legendary",
                                                      "cosmetic_list_ultimate"};

}  // namespace
}  // namespace Events::CrystalCavern

namespace Data {

void DataCosmeticRarityListItem::Describe(engine::TypeOf<DataCosmeticRarityListItem>& type) {
  type.Field("listID", &DataCosmeticRarityListItem::listID).Field("rarityID", &DataCosmeticRarityListItem::rarityID);
}

void DataAssetEventCosmeticRarityList::CheckRow(const DataCosmeticRarityListItem& item) const {
  using ::Events::CrystalCavern::rarityOrder;
  // ListOf compares ids exactly, so a misspelt one would leave its row unused.
  Zorv::Data::Require(std::ranges::count(rarityOrder, item.rarityID) > 0,
                      "rarityID is a list such as cosmetic_list_rare");
}
static const engine::Registered<DataAssetEventCosmeticRarityList> registered;

}  // namespace Data

namespace Events::CrystalCavern {
namespace {

using Gameplay::Cosmetics::CosmeticDeliveryManager;
using Gameplay::Cosmetics::CosmeticsDataAccessor;
using Ids = std::vector<std::string>;

// The list must not be empty, as its size is the divisor. Week 7 with offset 2 in a list of 4
// gives 9 % 4 = 1, the second id. The sum is made in 64 bits so that it can't overflow, and its
// absolute value keeps a negative offset inside the list. The result refers into ids.
const std::string& InTurn(const Ids& ids, int offset) {
  return ids[std::abs(std::int64_t{CCEventManager::WeekIndex()} + offset) % ids.size()];
}

Ids ListOf(std::string_view rarityListId) {
  Ids ids;
  const auto* table = Zorv::Data::DataAccessor::GetData<::Data::DataAssetEventCosmeticRarityList>();
  // Without the table each rarity looks like one that has no rows.
  if (!table) return ids;
  for (const ::Data::DataCosmeticRarityListItem& item : table->Data()) {
    if (item.rarityID == rarityListId) ids.push_back(item.listID);
  }
  return ids;
}

// The pick is remembered: the set may change while the ladder still shows it.
std::optional<std::string> TryGetSetDependantId(const std::string& rarityListId, int offset) {
  // The set's side uses the bare rarity: "cosmetic_list_epic" becomes "epic".
  const std::string rarity = rarityListId.substr(rarityListId.rfind('_') + 1);
  if (auto known = CCCurrentLadderCosmeticRewards::TryGetItemForRarity(rarity, offset)) return known;
  if (!CosmeticDeliveryManager::AnySetActive()) return std::nullopt;
  const Ids* set = CosmeticDeliveryManager::TryGetIdsForSet(CosmeticDeliveryManager::CurrentSet());
  if (!set) return std::nullopt;
  // A copy, because the filter below must leave the set's own list whole.
  Ids ids = *set;
  std::erase_if(ids, [&](const std::string& id) { return CosmeticsDataAccessor::TryGetCosmeticRarity(id) != rarity; });
  if (ids.empty()) return std::nullopt;
  const std::string& id = InTurn(ids, offset);
  CCCurrentLadderCosmeticRewards::RegisterSetItemForRarity(rarity, offset, id);
  return id;
}

}  // namespace

bool CCRewardsHelper::DoesAliasContainRarity(const std::string& alias) {
  return std::ranges::any_of(rarityOrder, [&](std::string_view rarityListId) {
    // A match anywhere is enough, so an alias with an offset behind it counts too. The rarity must
    // have rows of its own; a lower one to fall back on doesn't count.
    return alias.find(rarityListId) != std::string::npos && !ListOf(rarityListId).empty();
  });
}

std::optional<std::string> CCRewardsHelper::TryGetCosmeticListItem(const std::string& rarityListId, int offset) {
  const auto place = std::ranges::find(rarityOrder, rarityListId);
  if (place == rarityOrder.end()) return std::nullopt;
  if (auto fromSet = TryGetSetDependantId(rarityListId, offset)) return fromSet;
  if (const Ids list = ListOf(rarityListId); !list.empty()) return InTurn(list, offset);
  if (place == rarityOrder.begin()) return std::nullopt;
  // The lower rarity goes through the set again before its own rows. The walk ends at the first
  // entry, which has nothing below it.
  return TryGetCosmeticListItem(std::string(*std::prev(place)), offset);
}

}  // namespace Events::CrystalCavern
