/*
 * Keeps the player's experience and level in the save, and raises static events as they change.
 * The active rows of the level table become the milestones, from which level-ups and progress are
 * worked out. SetCurrentXp can make a level-up available but leaves the level alone; LevelUp then
 * raises the level and sees to the rewards. Both save before they raise their events, so a
 * listener that reads the manager back finds the new values.
 */
#include "game/stages/player/player_level_manager.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/platform/run_figures.h"
#include "engine/types/describe.h"
#include "game/data/store/rows_of.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/objects/instantiate_helper.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/save/saved.h"

namespace Gameplay::Stages {
namespace {

using namespace Zorv::Save;

StaticSaved<PlayerLevelManager, SaveValueInt> saveCurrentPlayerLevel("PlayerLevel");
StaticSaved<PlayerLevelManager, SaveValueFloat> saveCurrentXp("CurrentXP");

struct State {
  engine::Ref<PlayerLevelManager> instance;
};
constinit engine::Static<State> state;

void ReportLevel(engine::Json& figures) { figures.Set("level", saveCurrentPlayerLevel->Value() + 1); }

void Initialise() {
  // The call is made for its side effect: the manager exists from then on, even if nothing has
  // read it.
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += [] { PlayerLevelManager::Instance(); };
  engine::RunFigures::Collecting() += &ReportLevel;
}
const engine::StartupHook hook(&Initialise);

}  // namespace

PlayerLevelManager& PlayerLevelManager::Instance() {
  if (!state->instance)
    state->instance = Zorv::Helper::InstantiateHelper::InstantiateComponent<PlayerLevelManager>(true);
  return *state->instance;
}

void PlayerLevelManager::WhenCreated() {
  const auto milestonesData = Zorv::Data::RowsOf<Data::DataAssetPlayerLevelMilestones>();
  for (int place = 0; place < std::ssize(milestonesData); ++place) {
    // An inactive row adds no milestone, so the active rows after it move down by one in the list.
    if (!milestonesData[place].isActive) continue;
    levelMilestonesLookup[place] = &milestonesData[place];
    milestones.push_back(milestonesData[place].xpTotal);
  }
}

int PlayerLevelManager::CurrentLevel() const { return saveCurrentPlayerLevel->Value(); }
void PlayerLevelManager::SetCurrentLevel(int level) { saveCurrentPlayerLevel->SetValue(level); }
float PlayerLevelManager::CurrentXp() const { return saveCurrentXp->Value(); }

void PlayerLevelManager::SetCurrentXp(float xp) {
  // Must be read before the new experience is saved, or the step from unavailable to available
  // couldn't be seen at the end.
  const bool wasAvailable = LevelUpAvailable();
  saveCurrentXp->SetValue(xp);
  OnSetCurrentXp().Raise(xp);
  OnSetLevelUpAvailable().Raise(LevelUpAvailable());
  if (IsMaxLevel()) return;
  OnSetCurrentLevelProgress().Raise(CurrentProgress());
  if (LevelUpAvailable() && !wasAvailable) OnLevelUpBecomeAvailable().Raise();
}

float PlayerLevelManager::MilestoneOf(int level) const {
  // A level below 0 gets the first milestone and one past the end gets the last. With no
  // milestones at all, at() throws.
  return milestones.at(std::min<std::size_t>(std::max(level, 0), milestones.size() - 1));
}

float PlayerLevelManager::CurrentProgress() const {
  // At the top level both milestones are the last one, and the division would be by zero. Between
  // 100 and 300, an experience of 150 gives 0.25 and 350 gives 1.25.
  return IsMaxLevel() ? 1 : (CurrentXp() - CurrentMilestone()) / (NextMilestone() - CurrentMilestone());
}

int PlayerLevelManager::LevelInReach() const {
  int level = CurrentLevel();
  while (level + 1 < std::ssize(milestones) && CurrentXp() >= MilestoneOf(level + 1)) ++level;
  return level;
}

std::vector<Castle::CastleReward> PlayerLevelManager::GetRewardForNextMilestone() const {
  // At level 2 with nothing in reach this is 3, so the next level is previewed. With level 5 in
  // reach, levels 3 to 5 are summed.
  const int last = std::max(LevelInReach(), CurrentLevel() + 1);
  std::vector<Castle::CastleReward> sum;
  int level = 0;
  for (const auto& [place, row] : levelMilestonesLookup) {
    // The row at place 0 is the starting level, which no level-up leads to. It is passed over
    // before the counter moves, so the row after it counts as level 1.
    if (place == 0 || ++level <= CurrentLevel() || level > last) continue;
    for (const Castle::CastleReward& reward : row->GetRewards().rewards) {
      // Rewards of one type are merged: 10 at one level and 15 at the next become a single 25, at
      // the place of the first.
      const auto same = std::ranges::find(sum, reward.RewardType(), &Castle::CastleReward::RewardType);
      if (same == sum.end()) {
        sum.push_back(reward);
      } else {
        *same = {reward.RewardType(), same->RewardMagnitude() + reward.RewardMagnitude()};
      }
    }
  }
  return sum;
}

bool PlayerLevelManager::LevelUp(bool rewardImmediate, PlayerLevelUpRewardCollection& rewards) {
  rewards = {};
  if (!LevelUpAvailable()) return false;

  int levelsGained = 0;
  // The condition is asked again with each new level, so one call can take several.
  // SetCurrentLevel raises no event, so listeners don't see the levels in between.
  for (; LevelUpAvailable(); ++levelsGained) {
    SetCurrentLevel(CurrentLevel() + 1);
    const auto row = levelMilestonesLookup.find(CurrentLevel());
    // A level without a row gives nothing but is still counted, as continue runs the increment.
    if (row == levelMilestonesLookup.end()) continue;
    const std::vector<Castle::CastleReward> earned = row->second->GetRewards().rewards;
    if (rewardImmediate) {
      Castle::CastleRewardManager::Instance()->Reward(earned, {"player_level_up"});
    } else {
      rewards.rewards.insert(rewards.rewards.end(), earned.begin(), earned.end());
    }
  }
  RefreshValues();
  OnIncrementPlayerLevel().Raise(levelsGained);
  return true;
}

void PlayerLevelManager::RefreshValues() const {
  OnSetPlayerMaxLevel().Raise(IsMaxLevel());
  OnSetPlayerLevel().Raise(CurrentLevel());
  OnSetLevelUpAvailable().Raise(LevelUpAvailable());
  if (!IsMaxLevel()) OnSetCurrentXp().Raise(CurrentXp());
  OnSetCurrentLevelProgress().Raise(CurrentProgress());
}

void PlayerLevelManager::Describe(engine::TypeOf<PlayerLevelManager>& type) { type.Base<engine::Component>(); }
static const engine::Registered<PlayerLevelManager> registered;

}  // namespace Gameplay::Stages
