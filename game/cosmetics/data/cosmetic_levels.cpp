// The part of CosmeticsDataAccessor that knows what levels cost and what they give.
#include <algorithm>
#include <cmath>
#include <limits>
#include <unordered_map>

#include "ids/data_ids_cosmetic_buff_id.h"

#include "engine/base/static.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetic_tables.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/log_categories.h"
#include "game/cosmetics/pets/pet_tables.h"
#include "game/data/store/data_accessor.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/framework/logging/category_log.h"
#include "game/localisation/localization_manager.h"

namespace Gameplay::Cosmetics {

using Buffs = ::Data::DataIdsCosmeticBuffID;
using Zorv::Data::DataAccessor;
using Zorv::Localization::LocalizationManager;

namespace {

constexpr Zorv::Debugging::CategoryLog<Zorv::Debugging::CosmeticLogs> kLog;

// Marks a step that doesn't exist. It is also the ceiling for costs, so a cost too large for an
// int ends at the same value.
constexpr int kUnreachable = std::numeric_limits<int>::max();

const DataCosmeticLevelScaling& Scaling() { return DataAccessor::GetData<DataAssetCosmeticLevelScaling>("").Data(); }

// Those in use, in order: a level's number is its place here.
std::vector<const DataCosmeticLevel*> DefinedLevels(std::string_view rarity) {
  // Inactive rows are skipped and the rest close up: if the second of three rows is inactive, the
  // third becomes level 1. A missing table or an unknown rarity gives an empty list.
  const auto* table = DataAccessor::GetData<DataAssetCosmeticLevels>();
  const auto* rows = table ? table->TryGetDataForItem(rarity) : nullptr;
  std::vector<const DataCosmeticLevel*> defined;
  if (rows) std::ranges::copy_if(*rows, std::back_inserter(defined), &DataCosmeticLevel::isActive);
  return defined;
}

// The rows hold running totals, so a step is the difference between neighbours: totals of 0, 100
// and 250 make the step to level 2 cost 150. Level 0 has no neighbour below and costs its own
// total.
int StepTo(const std::vector<const DataCosmeticLevel*>& levels, int level) {
  if (level < 0 || level >= std::ssize(levels)) return kUnreachable;
  return levels[level]->xpTotal - (level > 0 ? levels[level - 1]->xpTotal : 0);
}

// What the rounds through the defined steps add to a step.
double Surcharge(const DataCosmeticLevelScaling& scaling, int top, int rounds) {
  const float value = scaling.xpScalingValue;
  switch (scaling.xpScalingCurveType) {
    case UpgradeCurveType::linear:
      // The product is formed in 64 bits because top times rounds can overflow an int at high
      // levels.
      return std::trunc(value * static_cast<float>(static_cast<std::int64_t>(top) * rounds));
    case UpgradeCurveType::pow:
      // Anything to the power of zero is 1, so taking 1 off makes zero rounds add nothing.
      return std::trunc(std::pow(static_cast<float>(top), value * static_cast<float>(rounds))) - 1;
    case UpgradeCurveType::exp:
      return top * std::trunc(std::exp(value * static_cast<float>(rounds)));
  }
  return kUnreachable;
}

// A rarity's values of each buff, level by level. Columns are found by the buff's name, so a buff needs no code here.
class BuffValues {
 public:
  BuffValues() {
    Read<DataAssetCosmeticLevels>();
    Read<Pets::DataAssetPetLevels>();  // Where both have a column, the first counts.
  }

  // Gives null for a rarity or a buff that no table has. The pointer leads into the map held here,
  // so callers must not keep it beyond this object.
  const std::vector<double>* Find(std::string_view rarity, std::string_view buffId) const {
    const auto buffs = values.find(std::string(rarity));
    if (buffs == values.end()) return nullptr;
    const auto found = buffs->second.find(std::string(buffId));
    return found == buffs->second.end() ? nullptr : &found->second;
  }

 private:
  template <class Table>
  void Read() {
    const auto* table = DataAccessor::GetData<Table>();
    if (!table) return;
    const engine::Type& rowType = table->GetDataType();
    for (const auto& [rarity, rows] : table->DataItemLookup()) {
      for (const std::string_view buffId : Buffs::AllValues) {
        const engine::Field* column = rowType.FindField(buffId);
        // Skipping a buff that is already filled lets the table read first win; without it the
        // second table's rows would be appended to the first's.
        if (!column || values[rarity].contains(std::string(buffId))) continue;
        std::vector<double>& levels = values[rarity][std::string(buffId)];
        // The field is read as a double without a check of its type, so a column named after a
        // buff must be declared as double.
        for (const auto* row : rows) levels.push_back(*static_cast<const double*>(column->In(row)));
      }
    }
  }

  std::unordered_map<std::string, std::unordered_map<std::string, std::vector<double>>> values;
};
constinit engine::Static<BuffValues> buffValues;

}  // namespace

int CosmeticsDataAccessor::GetMaxLevel() { return Scaling().levelCap; }

// Levels count from zero, so four active rows give 3. An unknown rarity gives 0, but a known one
// without active rows gives -1.
int CosmeticsDataAccessor::GetMaxDefinedLevel(std::string_view rarity) {
  const auto* table = DataAccessor::GetData<DataAssetCosmeticLevels>();
  if (!table || !table->TryGetDataForItem(rarity)) return 0;
  return static_cast<int>(DefinedLevels(rarity).size()) - 1;
}

// Past the highest defined level the steps repeat, dearer with each round. With totals of 0, 100
// and 250 the highest level is 2, so level 5 is 2 rounds plus level 1: a base of 100, and with
// linear scaling at 1 a surcharge of 150 * 2, 400 in all.
int CosmeticsDataAccessor::GetXPForLevel(std::string_view itemId, int level) {
  const auto levels = DefinedLevels(GetCosmeticRarity(itemId));
  const int highest = std::max(static_cast<int>(levels.size()) - 1, 0);
  // A rarity with one level or none has a highest level of 0, which must not be divided by.
  const int rounds = highest > 0 ? level / highest : 0;
  const int base = StepTo(levels, highest > 0 ? level % highest : level);
  const int top = StepTo(levels, highest);
  // Must come before the sum, which would treat the marker as a real cost. A rarity without levels
  // ends here, as does one with a single level when asked for level 1 or above.
  if (base == kUnreachable || top == kUnreachable) return kUnreachable;
  // Summed and clamped as a double, since converting a double outside the range of int is
  // undefined.
  return static_cast<int>(std::clamp<double>(base + Surcharge(Scaling(), top, rounds), 0, kUnreachable));
}

int CosmeticsDataAccessor::GetCosmeticXPValue(std::string_view itemId, int level, int currentXp) {
  const auto levels = DefinedLevels(GetCosmeticRarity(itemId));
  // Within the defined levels the item is worth its level's running total, and currentXp plays no
  // part. Beyond them the worth is a share of currentXp: a multiplier of 0.5 on 5 gives 2.5, which
  // the default rounding to even makes 2.
  if (level >= 0 && level < std::ssize(levels)) return levels[level]->xpTotal;
  const float multiplier = Economy::CurrentLevelPropertiesAccessor::Globals().cosmeticFeedMultiplier;
  return static_cast<int>(std::nearbyint(multiplier * static_cast<float>(currentXp)));
}

// The level must not be negative, as it serves as an index; GetCosmeticBuffs clamps it before
// calling.
double CosmeticsDataAccessor::GetBuffValue(std::string_view rarity, std::string_view buffId, int level) {
  const std::vector<double>* values = buffValues->Find(rarity, buffId);
  if (!values) {
    kLog.Error("No level of the rarity '{0}' has the buff '{1}'.", rarity, buffId);
    return 0;
  }
  // The lower bound turns the -1 of a rarity without active levels into 0, and the upper one keeps
  // the index inside the column.
  const int highest = std::clamp(GetMaxDefinedLevel(rarity), 0, static_cast<int>(values->size()) - 1);
  const DataCosmeticLevelScaling& scaling = Scaling();
  const auto own = std::ranges::find(scaling.scalingOverrides, buffId, &DataCosmeticBuffScalingOverride::buffId);
  // An override for this buff takes precedence over the table's default mode.
  switch (own == scaling.scalingOverrides.end() ? scaling.defaultScalingMode : own->scalingMode) {
    case CosmeticBuffScalingMode::CapAtLevelZero:
      return values->front();
    case CosmeticBuffScalingMode::CapAtMaxValue:
      return (*values)[std::min(level, highest)];
    case CosmeticBuffScalingMode::Uncapped:
      // With a single level there is no round to repeat, and the remainder below would divide by
      // zero.
      if (highest == 0) return values->front();
      // Each full round adds the highest value once more. For values of 0.1, 0.2 and 0.3, level 5
      // is 2 rounds and a remainder of 1: 0.2 + 0.3 * 2 = 0.8.
      return (*values)[level % highest] + (*values)[highest] * (level / highest);
  }
  return 0;
}

std::vector<CosmeticBuff> CosmeticsDataAccessor::GetCosmeticBuffs(std::string_view itemId, int level) {
  std::vector<CosmeticBuff> buffs;
  const DataCosmeticControl* control = TryGetControl(itemId);
  if (!control) return buffs;
  // Levels above the cap give what the cap gives, even for buffs that scale without end.
  const int usedLevel = std::clamp(level, 0, GetMaxLevel());
  for (const DataCosmeticControl::Buff& buff : control->Buffs()) {
    // Despite its name, extraMultiplier is added: a value of 0.2 with an extra of 0.05 becomes
    // 0.25.
    buffs.push_back(
        {buff.id, buff.allStaff, GetBuffValue(control->rarityID, buff.id, usedLevel) + double{buff.extraMultiplier}});
  }
  return buffs;
}

std::vector<std::string> CosmeticsDataAccessor::GetBuffNameStrings(std::string_view itemId, int level) {
  std::vector<std::string> texts;
  for (const CosmeticBuff& buff : GetCosmeticBuffs(itemId, level)) {
    texts.push_back(buff.GetBuffDisplayName() + engine::Format(" +{0:0%}", buff.BuffValue));
  }
  return texts;
}

std::string CosmeticBuff::GetBuffDisplayName(bool ignoreAllLabel) const {
  // The label needs all three: a buff for all staff, one other than the profit for all, and a
  // caller that hasn't turned the label off.
  const bool saysAll = AffectAllStaff && BuffId != Buffs::BuffAllProfit && !ignoreAllLabel;
  return (saysAll ? LocalizationManager::GetText("label_all") : "") + " " + LocalizationManager::GetText(BuffId);
}

std::string CosmeticBuff::GetBuffDisplayValue() const {
  constexpr std::string_view kInSeconds[] = {Buffs::BuffPetTipCollector, Buffs::BuffPetOrderCollector,
                                             Buffs::BuffPetFinder};
  // Tested before the unit is chosen, so a zero gives no text for shares and seconds alike.
  if (BuffValue == 0) return "";
  if (std::ranges::count(kInSeconds, BuffId) == 0) return GetFormattedBuffValue(BuffValue);
  // Seconds are shown whole: 29.6 reads as 30.
  return LocalizationManager::GetText("cosmetics_pets_skill_rest", {std::round(BuffValue)});
}

std::string CosmeticBuff::GetFormattedBuffValue(double value) { return engine::Format("+{0:0.#%}", value); }

}  // namespace Gameplay::Cosmetics
