/*
 * Draws challenges and answers what the saved records can tell about a challenge, a run or a loss.
 * The constructor makes all random choices once and stores them, so that a challenge stays the
 * same until it is drawn again; the time limit alone is looked up in the tables on each call.
 * ChallengeState works out a loss from its flags and its clock instead of storing it. The Describe
 * methods tie the stored fields to names.
 */
#include "game/challenges/mode/challenge_records.h"

#include <algorithm>

#include "engine/random/random.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/challenges/mode/challenge_data_accessor.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/save/timers/saved_end.h"
#include "ids/data_ids_booster_id.h"
#include "ids/data_ids_debuff_id.h"
#include "ids/data_ids_stage_id.h"

namespace Gameplay::Challenges {
namespace {

using ::Data::DataIdsBoosterID;
using ::Data::DataIdsDebuffID;
using Accessor = ChallengeDataAccessor;
using Stage = Economy::CurrentLevelPropertiesAccessor;

// The draw and GetDebuffActive must agree on this: the other debuffs store target 0 and match
// whatever target is asked for.
bool HitsOneProduct(std::string_view debuffId) {
  return debuffId == DataIdsDebuffID::DebuffGenCostModifier || debuffId == DataIdsDebuffID::DebuffGenSpeedModifier;
}

}  // namespace

// The stage comes first, since its products bound the targets and its stars set the goal.
ChallengeInfo::ChallengeInfo(std::string_view difficultyId, const std::vector<std::string>& takenStages)
    : stageId(Accessor::GetRandomValidStage(takenStages)), difficultyId(difficultyId) {
  const int products = Stage::GetStageProductCount(stageId);
  for (std::string& id : Accessor::GetRandomDebuffIds(Accessor::GetStageDebuffCount(difficultyId))) {
    // The target is worked out before the id is moved into the list, because the moved text can no
    // longer be compared.
    const int target = HitsOneProduct(id) ? engine::Random::Range(0, products) : 0;
    debuffs.push_back({std::move(id), target});
  }
  for (std::string& id : Accessor::GetRandomBoosterIds(kBoosters)) {
    const int target = id == DataIdsBoosterID::BoostGenValueModifier ? engine::Random::Range(0, products) : 0;
    availableBoosters.push_back({std::move(id), target});
  }
  const float share = Accessor::GetRequiredStarValuePercentage(difficultyId);
  // The fraction is cut off: a share of 0.75 of 10 stars asks for 7. Half of a single star gives
  // 0, which IsPlayable refuses.
  starsRequired = static_cast<int>(share * static_cast<float>(Stage::GetStageStarCount(stageId)));
}

double ChallengeInfo::TimeLimit() const { return Accessor::GetStageTime(difficultyId); }

// A cost debuff on product 2 is active for target 2 but not for 1. A walking debuff is active for
// either.
bool ChallengeInfo::GetDebuffActive(std::string_view debuffId, int targetGenerator) const {
  return std::ranges::any_of(debuffs, [&](const DebuffInfo& debuff) {
    return debuff.DebuffId == debuffId && (!HitsOneProduct(debuffId) || debuff.TargetGenerator == targetGenerator);
  });
}

bool ChallengeInfo::IsPlayable() const {
  // Takes the id as a pointer to member, so one check serves debuffs and boosters. An empty list
  // passes, as a difficulty may have no debuffs.
  const auto isKnown = [](const auto& rows, auto id, const auto& vocabulary) {
    return std::ranges::all_of(rows, [&](const auto& row) { return std::ranges::count(vocabulary, row.*id) > 0; });
  };
  // A default-constructed challenge fails here, as it asks for no stars. The booster count must
  // match exactly, since slots are read by index.
  return starsRequired > 0 && std::ssize(availableBoosters) == kBoosters &&
         ::Data::DataIdsStageID::IndexOf(stageId) >= 0 &&
         isKnown(debuffs, &DebuffInfo::DebuffId, DataIdsDebuffID::AllValues) &&
         isKnown(availableBoosters, &BoosterInfo::BoosterId, DataIdsBoosterID::AllValues);
}

void DebuffInfo::Describe(engine::TypeOf<DebuffInfo>& type) {
  type.Field("DebuffId", &DebuffInfo::DebuffId).Field("TargetGenerator", &DebuffInfo::TargetGenerator);
}

void BoosterInfo::Describe(engine::TypeOf<BoosterInfo>& type) {
  type.Field("BoosterId", &BoosterInfo::BoosterId).Field("TargetGenerator", &BoosterInfo::TargetGenerator);
}

void ChallengeInfo::Describe(engine::TypeOf<ChallengeInfo>& type) {
  type.Field("debuffs", &ChallengeInfo::debuffs)
      .Field("availableBoosters", &ChallengeInfo::availableBoosters)
      .Field("stageId", &ChallengeInfo::stageId)
      .Field("difficultyId", &ChallengeInfo::difficultyId)
      .Field("starsRequired", &ChallengeInfo::starsRequired);
}

// A challenge without an entry counts as not won. The win is tested because a run can be won after
// its time is up. SetChallengeActive leaves the clock alone, so a new run needs its time set too,
// or a leftover 0 makes it read as lost.
bool ChallengeState::IsLost() const {
  const auto completed = completedChallenges.find(activeChallengeId);
  const bool isWon = completed != completedChallenges.end() && completed->second;
  return isActive && timeRemaining <= 0 && !isWon;
}

void ChallengeState::Describe(engine::TypeOf<ChallengeState>& type) {
  type.Field("activeChallengeId", &ChallengeState::activeChallengeId)
      .Field("isActive", &ChallengeState::isActive)
      .Field("timeRemaining", &ChallengeState::timeRemaining)
      .Field("playedChallenges", &ChallengeState::playedChallenges)
      .Field("completedChallenges", &ChallengeState::completedChallenges);
}

// The saved time is weighed against the device's present time and the wait, because a clock that
// was put back can leave it in the future.
engine::DateTime FailedChallengeInfo::FailedTime(engine::TimeSpan wait) {
  return Zorv::Timing::SavedStart(failedTime, engine::Time::LocalNow(), wait);
}

void FailedChallengeInfo::Describe(engine::TypeOf<FailedChallengeInfo>& type) {
  type.Field("hasFailed", &FailedChallengeInfo::hasFailed)
      .Field("isLocked", &FailedChallengeInfo::isLocked)
      .Field("failedTime", &FailedChallengeInfo::failedTime);
}

}  // namespace Gameplay::Challenges
