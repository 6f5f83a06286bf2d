/*
 * Pays out the rewards of passed stages together, with one saved number as the record of how far
 * it has paid. CheckRewards collects what lies between that record and the current stage, hands it
 * to the CastleRewardManager and then moves the record on. The single instance is made on demand
 * and holds no progress itself, as the record lives in the save.
 */
#include "game/stages/completion/stage_reward_manager.h"

#include <algorithm>
#include <array>

#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/data/stage_tables.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/objects/instantiate_helper.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/save/saved.h"

namespace Gameplay::Stages {
namespace {

using enum Castle::CastleRewardType;
// Rewards of other types are passed over when collecting, yet the record moves past their stage
// along with the rest.
constexpr std::array ValidTypes{reward_key1, reward_key2, reward_key3, reward_xp, cosmetic_pack01, cosmetic_pack02};

// Absent until a stage is claimed: a plain number would be saved as 0, which is the first stage.
Zorv::Save::StaticSaved<StageRewardManager, Zorv::Save::SaveValueOf<std::optional<int>>> SaveLatestStageRewardClaimed(
    "LatestStageRewardClaimed");

struct State {
  engine::Ref<StageRewardManager> instance;
};
constinit engine::Static<State> state;

}  // namespace

StageRewardManager& StageRewardManager::Instance() {
  using Zorv::Helper::InstantiateHelper::InstantiateComponent;
  // The startup hook and an earlier reader both come through here, so whichever is second gets the
  // instance that the first one made.
  if (!state->instance) state->instance = InstantiateComponent<StageRewardManager>(true, "SceneRewardManager");
  return *state->instance;
}
static const engine::StartupHook hook([] {
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &StageRewardManager::Instance;
});

// With -1 for no claim, the search for unclaimed stages begins at -1 + 1 = 0, the first stage.
int StageRewardManager::LatestClaimedStage() const { return SaveLatestStageRewardClaimed->Value().value_or(-1); }
void StageRewardManager::SetLatestClaimedStage(int stage) { SaveLatestStageRewardClaimed->SetValue(stage); }

void StageRewardManager::RegisterRewardsClaimed(int currentLevel) {
  if (currentLevel > LatestClaimedStage()) SetLatestClaimedStage(currentLevel);
}

// Both ends are left out: with 2 claimed and 5 current, stages 3 and 4 are collected. What the
// list held before is dropped. A stage number beyond the configured ones makes at() throw.
bool StageRewardManager::GetAnyPriorRewards(int currentLevel, std::vector<Castle::CastleReward>& rewards) const {
  rewards.clear();
  const auto& stages = Economy::CurrentLevelPropertiesAccessor::StageConfigurationsDataAsset().Data();
  for (int stage = LatestClaimedStage() + 1; stage < currentLevel; ++stage) {
    for (const Castle::CastleReward& reward : stages.at(stage).GetStageRewardData()) {
      if (std::ranges::count(ValidTypes, reward.RewardType()) > 0) rewards.push_back(reward);
    }
  }
  return !rewards.empty();
}

// The current stage isn't complete yet, so the record goes to the one before it: 4 when the player
// is in 5. If nothing was collected the record stays, and the same stages are looked through next
// time.
void StageRewardManager::CheckRewards() {
  if (GameplayMode::IsChallenge()) return;
  std::vector<Castle::CastleReward> rewards;
  if (!GetAnyPriorRewards(StageManager::CurrentStage(), rewards)) return;
  Castle::CastleRewardManager::Instance()->Reward(rewards, {"stage_complete_reward"});
  RegisterRewardsClaimed(StageManager::CurrentStage() - 1);
}

void StageRewardManager::Describe(engine::TypeOf<StageRewardManager>& type) { type.Base<engine::Component>(); }
static const engine::Registered<StageRewardManager> registered;

}  // namespace Gameplay::Stages
