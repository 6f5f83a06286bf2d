/*
 * Turns aliases of cosmetic prizes into the reward of the current week. A generator returns none
 * for an alias that isn't its own and redirects the others. The list generator takes a row of the
 * event list, while the ultimate one tries the active set first and falls back on that list. Both
 * choose by week number plus offset, wrapped round the number of candidates, so the same week
 * gives the same place as long as the candidates stay the same.
 */
#include "game/events/ladder/cosmetic_list_aliases.h"

#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/season/cosmetic_delivery_manager.h"
#include "game/data/store/rows_of.h"
#include "game/events/checklist/checklist_current_ladder_cosmetic_rewards.h"
#include "game/events/checklist/checklist_event_manager.h"
#include "game/events/ladder/event_cosmetic_list.h"

namespace Gameplay::Castle {

using Cosmetics::CosmeticDeliveryManager;
using Cosmetics::CosmeticsDataAccessor;

constexpr std::string_view kListAlias = "cosmetic_list";
constexpr std::string_view kOffsetMark = "_offset_";

// Week 7 with offset 2 among 4 entries gives 9 % 4 = 1. The sum is made in 64 bits so that it
// can't overflow, and abs keeps a negative one usable. The count must not be 0, which both callers
// rule out.
static std::size_t PlaceOfTheWeek(int offset, std::size_t count) {
  return std::abs(std::int64_t{Events::ChecklistEvent::ChecklistEventManager::WeekIndex()} + offset) % count;
}

static std::optional<std::string> ListIdOfTheWeek(int offset) {
  const auto list = Zorv::Data::RowsOf<::Data::DataAssetEventCosmeticList>();
  if (list.empty()) return std::nullopt;
  return list[PlaceOfTheWeek(offset, list.size())].listID;
}

// The answer stays false when no listener knows the alias.
static bool NamesRarity(const std::string& alias) {
  bool namesRarity = false;
  CosmeticListDynamicAliasGenerator::OnRequestNamesRarity().Raise(alias, namesRarity);
  return namesRarity;
}

// The plain alias means offset 0. Otherwise the number after the last underscore counts, so
// "cosmetic_list_offset_2" gives 2. An alias without a readable number, or one that names a
// rarity, gives none and is left to others.
std::optional<DataCastleRewardAlias> CosmeticListDynamicAliasGenerator::TryGetReward(const std::string& alias) const {
  if (alias == kListAlias) return Redirect(alias, ListIdOfTheWeek(0));
  if (!alias.starts_with(kListAlias) || !engine::Contains(alias, kOffsetMark)) return std::nullopt;
  const std::optional<int> offset = engine::ParseInt(alias.substr(alias.rfind('_') + 1));
  if (!offset || NamesRarity(alias)) return std::nullopt;
  return Redirect(alias, ListIdOfTheWeek(*offset));
}

void CosmeticListDynamicAliasGenerator::Describe(engine::TypeOf<CosmeticListDynamicAliasGenerator>& type) {
  type.Base<BaseCastleRewardDynamicAliasGenerator>().Order(1);
}
static const engine::Registered<CosmeticListDynamicAliasGenerator> listAliases;

std::optional<DataCastleRewardAlias> CosmeticUltimateDynamicAliasGenerator::TryGetReward(
    const std::string& alias) const {
  if (alias != "cosmetic_ultimate") return std::nullopt;
  // An offset of 0 asks for this week, in the set as well as in the list that stands in for it.
  const std::optional<std::string> ofTheSet = TryGetSetDependantId("ultimate", 0);
  return Redirect(alias, ofTheSet ? ofTheSet : ListIdOfTheWeek(0));
}

// A pick that the ladder has saved wins over a new one, before the active set is even looked at.
// None means no active set, no ids for it, or no item of that rarity.
std::optional<std::string> CosmeticUltimateDynamicAliasGenerator::TryGetSetDependantId(const std::string& rarity,
                                                                                       int offset) {
  using Ladder = Events::ChecklistEvent::ChecklistCurrentLadderCosmeticRewards;
  if (auto saved = Ladder::TryGetItemForRarity(rarity, offset)) return saved;
  if (!CosmeticDeliveryManager::AnySetActive()) return std::nullopt;
  const std::vector<std::string>* set = CosmeticDeliveryManager::TryGetIdsForSet(CosmeticDeliveryManager::CurrentSet());
  if (!set) return std::nullopt;

  // Works on a copy, because the set's own list must keep its other rarities.
  std::vector<std::string> ids = *set;
  std::erase_if(ids, [&](const std::string& id) { return CosmeticsDataAccessor::TryGetCosmeticRarity(id) != rarity; });
  if (ids.empty()) return std::nullopt;
  const std::string& picked = ids[PlaceOfTheWeek(offset, ids.size())];
  // Stored under rarity and offset, the same pair that the lookup at the top uses.
  Ladder::RegisterSetItemForRarity(rarity, offset, picked);
  return picked;
}

void CosmeticUltimateDynamicAliasGenerator::Describe(engine::TypeOf<CosmeticUltimateDynamicAliasGenerator>& type) {
  type.Base<BaseCastleRewardDynamicAliasGenerator>().Order(3);
}
static const engine::Registered<CosmeticUltimateDynamicAliasGenerator> ultimateAlias;

}  // namespace Gameplay::Castle
