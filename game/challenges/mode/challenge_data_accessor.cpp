/*
 * Serves the challenge mode's numbers, texts and icons, and makes its random draws. Values that
 * belong to an id are looked up by RowOf at each call, and an id without a row ends in an
 * exception instead of a default. The icons are what is kept between calls: Initialise loads them
 * at startup, and the icon getters need that to have happened. Stages, boosters and debuffs are
 * all drawn by PickDistinct, from a list prepared for each case.
 */
#include "game/challenges/mode/challenge_data_accessor.h"

#include <algorithm>

#include "engine/assets/resources.h"
#include "engine/loop/hooks.h"
#include "engine/random/random.h"
#include "game/challenges/artifacts/artifact_manager.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/challenges/mode/challenge_tables.h"
#include "game/data/store/data_accessor.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "ids/data_ids_booster_id.h"
#include "ids/data_ids_debuff_id.h"

namespace Gameplay::Challenges {
namespace {

using ::Data::DataIdsBoosterID;
using ::Data::DataIdsDebuffID;
using Ids = ChallengeDataAccessor::Ids;
using Stage = Economy::CurrentLevelPropertiesAccessor;
using Zorv::Conditions::ConditionManager;

constinit engine::Static<std::shared_ptr<const ChallengeVisualData>> visuals;

template <class Table>
const auto& RowOf(std::string_view id) {
  // A missing table and a missing row end in the same error, so callers use the result without a
  // test. The reference points into the table.
  const Table* table = Zorv::Data::DataAccessor::GetData<Table>();
  const auto* row = table ? table->GetFirstDataForItemOrNull(id) : nullptr;
  if (!row) throw engine::Error("The challenges have no row for " + std::string(id) + ".");
  return *row;
}
const auto& Difficulty(std::string_view id) { return RowOf<DataAssetChallengeStageConfigurations>(id); }
const auto& StageRow(std::string_view id) { return RowOf<DataAssetChallengeStageModifiers>(id); }
const auto& Booster(std::string_view id) { return RowOf<DataAssetChallengeBoosters>(id); }
const auto& Debuff(std::string_view id) { return RowOf<DataAssetChallengeDebuffs>(id); }

// Unlike RowOf, this forgives an unknown id, which gets the fallback's icon. A listed entry is
// returned as it is, even if its own icon is null.
std::shared_ptr<engine::Sprite> IconOf(std::string_view id, const std::vector<ChallengeIconDefinition>& icons,
                                       const ChallengeIconDefinition& fallback) {
  const auto found = std::ranges::find(icons, id, &ChallengeIconDefinition::id);
  return found == icons.end() ? fallback.icon : found->icon;
}

// Each pick takes all its copies from the pool.
Ids PickDistinct(Ids pool, int count) {
  // An id that stands in the pool several times is that much likelier. From A, A, A, B with a
  // count of 2, A comes first in three of four draws, its three copies go, and B must follow. A
  // count of zero or less gives an empty list.
  Ids picked;
  for (int left = count; left > 0; --left) {
    if (pool.empty()) throw engine::Error("The challenges' tables have too little to choose from.");
    picked.push_back(pool[engine::Random::Index(pool.size())]);
    std::erase(pool, std::string(picked.back()));
  }
  return picked;
}

// What is about spells needs a spellbook, and what makes them cheaper one that isn't learnt in full.
bool IsOfUse(std::string_view boosterId) {
  const bool isCheaper = boosterId == DataIdsBoosterID::BoostSpellCostModifier;
  if (!isCheaper && boosterId != DataIdsBoosterID::BoostSpellBuffs) return true;
  // Only the two boosters about spells get this far, and both need the artifacts. The level test
  // below concerns the cheaper spells alone.
  if (!ConditionManager::IsConditionEnabled(Zorv::Conditions::ConditionIdConstants::ArtifactsEnabled)) return false;
  return !isCheaper || Artifacts::ArtifactManager::AnyBelowMaxLevel();
}

const engine::StartupHook hook(&ChallengeDataAccessor::Initialise);

}  // namespace

using Self = ChallengeDataAccessor;

void Self::Initialise() { *visuals = engine::Resources::Load<ChallengeVisualData>("ChallengeVisualData"); }

int Self::GetChallengeBoosterCost() { return Stage::Globals().challengeBoosterCost; }
float Self::GetChallengeBoosterScaling() { return Stage::Globals().challengeBoosterScaling; }
int Self::GetChallengeTimeExtend() { return Stage::Globals().challengeTimeExtend; }
double Self::GetHcToSecondsConversionRate() { return Stage::Globals().hcToSecondsConversionChallenge; }
int Self::GetChallengeResetCost() { return Stage::Globals().challengeResetCost; }
int Self::GetChallengeFailResetCost() { return Stage::Globals().challengeFailResetCost; }
double Self::GetChallengeResetTimer() { return Stage::Globals().challengeResetTimer; }

float Self::GetRequiredStarValuePercentage(std::string_view difficulty) {
  return Difficulty(difficulty).starGoalPercentage;
}

double Self::GetStageTime(std::string_view difficulty) {
  constexpr std::string_view kMoreTime = DataIdsBoosterID::BoostExtraTime;
  // The manager says yes only while the mode is on. With a stage time of 300 and a booster value
  // of 60, a boosted run gets 360, and the same call from the mine gets 300.
  const double extra = ChallengeManager::GetChallengeBoosterActive(kMoreTime, 0) ? GetBoosterValue(kMoreTime) : 0;
  return Difficulty(difficulty).stageTime + extra;
}

int Self::GetStageDebuffCount(std::string_view difficulty) { return Difficulty(difficulty).debuffs; }
int Self::GetUnlockPlayerLevel(std::string_view difficulty) { return Difficulty(difficulty).unlockPlayerLevel; }
std::vector<Castle::CastleReward> Self::GetRewards(std::string_view difficulty) {
  return Difficulty(difficulty).GetRewards();
}

std::string Self::GetRandomValidStage(const Ids& taken) {
  Ids stages;
  for (const auto& stage : Zorv::Data::DataAccessor::GetData<DataAssetChallengeStageModifiers>("").Data()) {
    if (stage.inRotation) stages.push_back(stage.stageID);
  }
  const auto isTaken = [&](const std::string& stage) { return std::ranges::count(taken, stage) > 0; };
  // With A, B and C in rotation, taken A and B leave C. If all three are taken, none is removed
  // and one is repeated. With nothing in rotation the test holds too, and the draw below throws.
  if (!std::ranges::all_of(stages, isTaken)) std::erase_if(stages, isTaken);
  return PickDistinct(std::move(stages), 1).front();
}

bool Self::CheckStageInRotation(std::string_view stageId) { return StageRow(stageId).inRotation; }
double Self::GetCostModifier(std::string_view stageId) { return StageRow(stageId).costModifierOverride; }
double Self::GetValueModifier(std::string_view stageId) { return StageRow(stageId).valueModifierOverride; }
double Self::GetProcessTimeModifier(std::string_view stageId) { return StageRow(stageId).processTimeModifierOverride; }

double Self::GetBoosterValue(std::string_view boosterId) { return Booster(boosterId).boosterValue; }
std::string Self::GetBoosterDisplayValue(std::string_view boosterId) { return Booster(boosterId).displayValue; }
int Self::GetBoosterWeight(std::string_view boosterId) { return static_cast<int>(Booster(boosterId).weighting); }
std::string Self::GetBoosterGlobalUpgradeId(std::string_view boosterId) { return Booster(boosterId).globalUpgradeID; }
std::shared_ptr<engine::Sprite> Self::GetBoosterIcon(std::string_view boosterId) {
  return IconOf(boosterId, visuals->get()->boosterIcons, visuals->get()->boosterFallback);
}

Ids Self::GetRandomBoosterIds(int count) {
  Ids pool;
  int kinds = 0;
  for (const std::string_view id : DataIdsBoosterID::AllValues) {
    // A negative weight would become a huge count in the insert below. Zero keeps the booster out
    // of the draw.
    const int weight = std::max(GetBoosterWeight(id), 0);
    pool.insert(pool.end(), weight, std::string(id));
    kinds += weight > 0 ? 1 : 0;
  }
  // All of them in a random order, but what is of no use comes last.
  Ids drawn = PickDistinct(std::move(pool), std::max(kinds, count));
  // If three kinds have a weight and the count is 2, all three were drawn. A useless one in front
  // now moves behind the others, and the cut removes it. Being stable, the partition keeps the
  // drawn order of the rest, and so the effect of their weights.
  std::ranges::stable_partition(drawn, &IsOfUse);
  drawn.resize(count);
  return drawn;
}

double Self::GetDebuffValue(std::string_view debuffId) { return Debuff(debuffId).debuffValue; }
std::string Self::GetDebuffDisplayValue(std::string_view debuffId) { return Debuff(debuffId).displayValue; }
std::string Self::GetDebuffGlobalUpgradeId(std::string_view debuffId) { return Debuff(debuffId).globalUpgradeID; }
std::shared_ptr<engine::Sprite> Self::GetDebuffIcon(std::string_view debuffId) {
  return IconOf(debuffId, visuals->get()->debuffIcons, visuals->get()->debuffFallback);
}

Ids Self::GetRandomDebuffIds(int count) {
  // The table isn't consulted here, so an id without a row shows only when its value is asked for.
  // A count above the number of ids throws.
  return PickDistinct({DataIdsDebuffID::AllValues.begin(), DataIdsDebuffID::AllValues.end()}, count);
}

}  // namespace Gameplay::Challenges
