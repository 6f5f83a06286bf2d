/*
 * Draws what a candidate for hire wears and how strong it is, and describes, checks and registers
 * the tables behind that. For a slot, a rarity is drawn from the template's chances, then an item
 * of that rarity from a pack set, with lower rarities tried when there is none. Levels are shared
 * out separately, from the template's score and the number of slots. The draws rely on CheckRow's
 * rules, such as that a slot has at least one rarity.
 */
#include "game/social/helpers/social_helper_tables.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/season/cosmetic_delivery_manager.h"
#include "game/data/store/data_rules.h"
#include "game/data/store/rows_of.h"
#include "game/framework/sequences/weighted_list.h"

namespace Game::Social {

using namespace Gameplay::Cosmetics;
using Zorv::Data::Require;
using Zorv::Helper::WeightedList;

namespace {

// The draws in which an item is looked for that the candidate doesn't wear yet.
constexpr int kRarityDraws = 11;

// From lowest to highest: RandomItemOrLower steps one place to the left, so a new rarity has to go
// in at its rank.
constexpr std::string_view kRarityLadder[] = {"common", "rare", "epic", "legendary", "ultimate"};

}  // namespace

// The set now being delivered joins those of the table. If the table lists it too, it is in the
// draw twice: with three rows it then holds two places of four. With no rows and no active set the
// standard set is used.
CosmeticPackSet RandomSelectableSet() {
  const auto rows = Zorv::Data::RowsOf<DataAssetSocialHelperSelectableSets>();
  std::vector<CosmeticPackSet> sets(rows.begin(), rows.end());
  if (CosmeticDeliveryManager::AnySetActive()) sets.push_back(CosmeticDeliveryManager::CurrentSet());
  return sets.empty() ? CosmeticPackSet::standard : sets[engine::Random::Index(sets.size())];
}

// Goes down until an item is found: epic without an item leads to rare, then to common. The result
// is empty when common has none either, or when a rarity outside the ladder has none.
std::string RandomItemOrLower(std::string rarity, std::string_view slotId, CosmeticPackSet set) {
  while (true) {
    std::string itemId = CosmeticsDataAccessor::GetRandomItemForRaritySlot(rarity, slotId, set, false).itemId;
    const auto* const rung = std::ranges::find(kRarityLadder, rarity);
    // Both ends must be ruled out before the step down, since there is no rung before the first
    // and none was found at the end.
    if (!itemId.empty() || rung == std::end(kRarityLadder) || rung == std::begin(kRarityLadder)) return itemId;
    rarity = *(rung - 1);
  }
}

std::string DataSocialHelperTemplateSlotConfig::SelectRarity() const {
  WeightedList<std::string> rarities;
  for (const DataSocialHelperTemplateRarityChance& row : rarityChances) rarities.Add(row.Rarity(), row.chance);
  return rarities.PickRandom();
}

// Returns an empty id when the template doesn't have the slot. If every draw hits something in
// selectedIds, the last one is returned all the same, so the result may be a duplicate.
std::string DataSocialHelperPlayerTemplate::GetCosmeticForSlot(std::string_view slotId,
                                                               const std::vector<std::string>& selectedIds,
                                                               CosmeticPackSet set) const {
  const auto config = std::ranges::find(slotConfigs, slotId, &DataSocialHelperTemplateSlotConfig::slot);
  if (config == slotConfigs.end()) return "";
  std::string itemId;
  for (int draw = 0; draw < kRarityDraws; ++draw) {
    itemId = RandomItemOrLower(config->SelectRarity(), slotId, set);
    // An empty id also ends the search, unless the list of selected ids holds an empty one.
    if (std::ranges::count(selectedIds, itemId) == 0) break;
  }
  return itemId;
}

std::vector<int> DataSocialHelperPlayerTemplate::GenerateLevels(int slotCount) const {
  std::vector<int> levels(slotCount);
  // Counting starts at slotCount because each slot costs one point. The choice is made anew for
  // each point, from the levels as they have grown so far.
  for (int point = slotCount; point < itemScoreLevel; ++point) ++levels.at(SelectRandomIndex(levels));
  return levels;
}

// Favours the slots that lag behind, without shutting out the leader: levels 4, 2 and 0 get the
// weights 2, 2.5 and 3.
int DataSocialHelperPlayerTemplate::SelectRandomIndex(const std::vector<int>& levels) {
  const int highest = levels.empty() ? 0 : std::ranges::max(levels);
  WeightedList<int> indexes;
  for (int index = 0; index < static_cast<int>(levels.size()); ++index) {
    // While all levels are 0 the divisor is 1, so nothing is divided by zero and all slots weigh
    // 3.
    const float share = static_cast<float>(levels[index]) / static_cast<float>(std::max(highest, 1));
    indexes.Add(index, 3 - share);
  }
  return indexes.PickRandom();
}

void DataAssetSocialHelperPlayerTemplates::CheckRow(const DataSocialHelperPlayerTemplate& row) const {
  for (const DataSocialHelperTemplateSlotConfig& config : row.slotConfigs) {
    Require(std::ranges::count(CosmeticSlotId::AllValues, config.slot) == 1, "a slot is one of the character's");
    // Pets have levels of their own, and any coat would pass for one.
    Require(!config.slot.starts_with("Pet"), "a helper brings no pet");
    // SelectRarity draws from this list without looking whether it is empty.
    Require(!config.rarityChances.empty(), "a slot has a rarity to draw");
  }
}

// A new field needs a line here too, or the description doesn't include it.
void DataSocialHelperConfig::Describe(engine::TypeOf<DataSocialHelperConfig>& type) {
  type.Field("helperBaseActiveTime", &DataSocialHelperConfig::helperBaseActiveTime)
      .Field("helperAdExtendTime", &DataSocialHelperConfig::helperAdExtendTime)
      .Field("helperAdMaxTime", &DataSocialHelperConfig::helperAdMaxTime)
      .Field("helperPurchaseExtendTime", &DataSocialHelperConfig::helperPurchaseExtendTime)
      .Field("helperPurchaseMaxTime", &DataSocialHelperConfig::helperPurchaseMaxTime)
      .Field("helperPurchaseExtendCost", &DataSocialHelperConfig::helperPurchaseExtendCost)
      .Field("helperCooldownTime", &DataSocialHelperConfig::helperCooldownTime)
      .Field("helperCooldownSkipCost", &DataSocialHelperConfig::helperCooldownSkipCost);
}

void DataSocialHelperReturnHiredConfig::Describe(engine::TypeOf<DataSocialHelperReturnHiredConfig>& type) {
  type.Field("gemsPerHire", &DataSocialHelperReturnHiredConfig::gemsPerHire)
      .Field("maxPerPeriod", &DataSocialHelperReturnHiredConfig::maxPerPeriod)
      .Field("periodMaxHours", &DataSocialHelperReturnHiredConfig::periodMaxHours);
}

void DataSocialHelperTemplateRarityChance::Describe(engine::TypeOf<DataSocialHelperTemplateRarityChance>& type) {
  type.Field("rarity", &DataSocialHelperTemplateRarityChance::rarity)
      .Field("chance", &DataSocialHelperTemplateRarityChance::chance);
}

// The chances are rows of a type of their own, described above.
void DataSocialHelperTemplateSlotConfig::Describe(engine::TypeOf<DataSocialHelperTemplateSlotConfig>& type) {
  type.Field("slot", &DataSocialHelperTemplateSlotConfig::slot)
      .Field("rarityChances", &DataSocialHelperTemplateSlotConfig::rarityChances);
}

void DataSocialHelperPlayerTemplate::Describe(engine::TypeOf<DataSocialHelperPlayerTemplate>& type) {
  type.Field("playerTier", &DataSocialHelperPlayerTemplate::playerTier)
      .Field("itemScoreLevel", &DataSocialHelperPlayerTemplate::itemScoreLevel)
      .Field("slotConfigs", &DataSocialHelperPlayerTemplate::slotConfigs);
}

// These objects are there for their construction at program start; the functions above don't use
// them by name.
static const engine::Registered<DataAssetSocialHelperConfig> config;
static const engine::Registered<DataAssetSocialHelperReturnHiredConfig> returnHired;
static const engine::Registered<DataAssetSocialHelperSelectableSets> selectableSets;
static const engine::Registered<DataAssetSocialHelperPlayerTemplates> templates;

}  // namespace Game::Social
