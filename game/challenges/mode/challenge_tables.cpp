/*
 * Holds the rules that the mode's data tables must keep, and names their columns. CheckRow judges
 * one row by itself, CheckTable what only the whole table can show, such as a missing id or too
 * few choices for a draw. The rules protect the code that draws challenges and multiplies by these
 * values without testing them again. The registrations at the end make the asset types known to
 * the engine.
 */
#include "game/challenges/mode/challenge_tables.h"

#include <algorithm>

#include "engine/draw/sprite.h"
#include "engine/types/describe.h"
#include "game/data/store/data_rules.h"
#include "ids/data_ids_booster_id.h"
#include "ids/data_ids_debuff_id.h"
#include "ids/data_ids_difficulty_id.h"
#include "ids/data_ids_stage_id.h"

namespace Gameplay::Challenges {
namespace {

using ::Data::DataIdsBoosterID;
using ::Data::DataIdsDebuffID;
using Zorv::Data::Require;

void RequireTexts(const std::string& id) {
  // An id needs two texts, its own name followed by "_header" and by "_description".
  for (const char* suffix : {"_header", "_description"}) Zorv::Data::RequireText(id + suffix);
}

// The mode looks each of them up.
template <class Ids>
void RequireRowOfEach(const auto& table) {
  // Goes from the ids to the rows, while CheckRow goes from a row to the ids. Together they refuse
  // both a missing row and an unknown one.
  for (const std::string_view id : Ids::AllValues) {
    Require(table.GetFirstDataForItemOrNull(id) != nullptr, "there is a row for " + std::string(id));
  }
}

}  // namespace

void DataAssetChallengeBoosters::CheckRow(const DataChallengeBooster& booster) const {
  // IndexOf is negative for an id that isn't listed.
  Require(DataIdsBoosterID::IndexOf(booster.boosterID) >= 0, "ids.txt lists the booster");
  RequireTexts(booster.boosterID);
}

void DataAssetChallengeBoosters::CheckTable() const {
  RequireRowOfEach<DataIdsBoosterID>(*this);
  // A challenge offers three different boosters, so fewer than three with a weight of at least 1
  // couldn't fill its slots. The other rows may have a weight of 0.
  Require(std::ranges::count_if(Data(), [](const auto& row) { return row.weighting >= 1; }) >= 3,
          "three boosters have a weight");
}

void DataAssetChallengeDebuffs::CheckRow(const DataChallengeDebuff& debuff) const {
  Require(DataIdsDebuffID::IndexOf(debuff.debuffID) >= 0, "ids.txt lists the debuff");
  // It is multiplied into costs, times and speeds. A factor of 1 changes nothing, and 0 would make
  // a product free or instant.
  Require(debuff.debuffValue > 0, "a debuff is a factor");
  RequireTexts(debuff.debuffID);
}

void DataAssetChallengeDebuffs::CheckTable() const { RequireRowOfEach<DataIdsDebuffID>(*this); }

// Unused slots are skipped wherever they stand: with only the second one filled, the list has one
// entry. The amount of an unused slot is ignored.
std::vector<Castle::CastleReward> DataChallengeStageConfiguration::GetRewards() const {
  std::vector<Castle::CastleReward> rewards;
  // The first pair is spelled out because the type of the list is deduced from it; the other two
  // follow.
  for (const auto& [type, amount] :
       {std::pair(reward1, reward1Amount), {reward2, reward2Amount}, {reward3, reward3Amount}}) {
    if (type != RewardType::none) rewards.emplace_back(type, amount);
  }
  return rewards;
}

void DataAssetChallengeStageConfigurations::CheckRow(const DataChallengeStageConfiguration& difficulty) const {
  Require(::Data::DataIdsDifficultyID::IndexOf(difficulty.difficultyID) >= 0, "ids.txt lists the difficulty");
  // The share is multiplied by the stage's stars. At 1.2 a stage with 10 stars would ask for 12,
  // which nobody can reach.
  Require(difficulty.starGoalPercentage > 0 && difficulty.starGoalPercentage <= 1, "the goal is a share of the stars");
  Require(difficulty.stageTime >= 1, "a run has time");
  // Debuffs are drawn from this list, so it bounds their number. A difficulty without any is
  // allowed.
  Require(difficulty.debuffs >= 0 && difficulty.debuffs <= std::ssize(DataIdsDebuffID::AllValues),
          "there are that many debuffs");
  const auto rewards = difficulty.GetRewards();
  // The list leaves out unused slots, so it is empty only if all three are.
  Require(!rewards.empty(), "a win pays something");
  // They would go into the run's purse, which is thrown away.
  Require(std::ranges::count(rewards, Castle::CastleRewardType::reward_sc, &Castle::CastleReward::RewardType) == 0,
          "a win pays no coins");
}

void DataAssetChallengeStageConfigurations::CheckTable() const { RequireRowOfEach<::Data::DataIdsDifficultyID>(*this); }

void DataAssetChallengeStageModifiers::CheckRow(const DataChallengeStageModifier& stage) const {
  Require(::Data::DataIdsStageID::IndexOf(stage.stageID) >= 0, "ids.txt lists the stage");
  // The three are the base that debuffs and boosters multiply, so a 0 would wipe out their effect.
  // Stages out of rotation are held to this as well.
  Require(stage.costModifierOverride > 0 && stage.valueModifierOverride > 0 && stage.processTimeModifierOverride > 0,
          "a stage's modifiers are factors");
}

// Not every stage needs a row here, unlike the ids of the other tables. One stage in rotation is
// enough for a draw, since a stage that is taken may be used again when no other is left.
void DataAssetChallengeStageModifiers::CheckTable() const {
  Require(std::ranges::count(Data(), true, &DataChallengeStageModifier::inRotation) > 0, "a stage is in rotation");
}

void DataChallengeBooster::Describe(engine::TypeOf<DataChallengeBooster>& type) {
  type.Field("boosterID", &DataChallengeBooster::boosterID)
      .Field("globalUpgradeID", &DataChallengeBooster::globalUpgradeID)
      .Field("boosterValue", &DataChallengeBooster::boosterValue)
      .Field("displayValue", &DataChallengeBooster::displayValue)
      .Field("weighting", &DataChallengeBooster::weighting);
}

void DataChallengeDebuff::Describe(engine::TypeOf<DataChallengeDebuff>& type) {
  type.Field("debuffID", &DataChallengeDebuff::debuffID)
      .Field("globalUpgradeID", &DataChallengeDebuff::globalUpgradeID)
      .Field("debuffValue", &DataChallengeDebuff::debuffValue)
      .Field("displayValue", &DataChallengeDebuff::displayValue)
      .Field("weighting", &DataChallengeDebuff::weighting);
}

void DataChallengeStageConfiguration::Describe(engine::TypeOf<DataChallengeStageConfiguration>& type) {
  using Self = DataChallengeStageConfiguration;
  // A row in the asset is a plain list, so the order of these calls is the order of its columns:
  // "easy01", 0.5, 600 are the id, the share and the time. A row may stop early, as one without
  // rewards does after the player level, so new columns belong at the end.
  type.Field("difficultyID", &Self::difficultyID)
      .Field("starGoalPercentage", &Self::starGoalPercentage)
      .Field("stageTime", &Self::stageTime)
      .Field("debuffs", &Self::debuffs)
      .Field("unlockPlayerLevel", &Self::unlockPlayerLevel)
      .Field("reward1", &Self::reward1)
      .Field("reward1Amount", &Self::reward1Amount)
      .Field("reward2", &Self::reward2)
      .Field("reward2Amount", &Self::reward2Amount)
      .Field("reward3", &Self::reward3)
      .Field("reward3Amount", &Self::reward3Amount);
}

void DataChallengeStageModifier::Describe(engine::TypeOf<DataChallengeStageModifier>& type) {
  using Self = DataChallengeStageModifier;
  type.Field("stageID", &Self::stageID)
      .Field("inRotation", &Self::inRotation)
      .Field("costModifierOverride", &Self::costModifierOverride)
      .Field("valueModifierOverride", &Self::valueModifierOverride)
      .Field("processTimeModifierOverride", &Self::processTimeModifierOverride);
}

void ChallengeIconDefinition::Describe(engine::TypeOf<ChallengeIconDefinition>& type) {
  type.Field("id", &ChallengeIconDefinition::id).Field("icon", &ChallengeIconDefinition::icon);
}

void ChallengeVisualData::Describe(engine::TypeOf<ChallengeVisualData>& type) {
  type.Base<engine::Asset>()
      .Field("debuffIcons", &ChallengeVisualData::debuffIcons)
      .Field("boosterIcons", &ChallengeVisualData::boosterIcons)
      .Field("debuffFallback", &ChallengeVisualData::debuffFallback)
      .Field("boosterFallback", &ChallengeVisualData::boosterFallback);
}

// These objects are never read here. They exist for their constructors, which run at start-up and
// register the types, so that an asset can name one as its $type.
static const engine::Registered<DataAssetChallengeBoosters> boosters;
static const engine::Registered<DataAssetChallengeDebuffs> debuffs;
static const engine::Registered<DataAssetChallengeStageConfigurations> difficulties;
static const engine::Registered<DataAssetChallengeStageModifiers> stages;
static const engine::Registered<ChallengeVisualData> visuals;

}  // namespace Gameplay::Challenges
