/*
 * Hands a reward to the controllers filed under its kind, then tells listeners and, if the remote
 * switch is on, analytics. Creation fills the lookup from kind to controllers: first those that
 * already stand in the manager's own tree, then fresh copies of the table's templates. Grants and
 * info requests read that lookup later. A grant counts as made once at least one controller gets
 * through without failing.
 */
#include "game/rewards/castle_reward_manager.h"

#include "engine/base/log.h"
#include "engine/scene/scenes.h"
#include "engine/text/format.h"
#include "engine/types/enums.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/reward_events.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/rewards/castle_data_accessor.h"
#include "game/ui/transitions/castle_scene_transition.h"

namespace Gameplay::Castle {
namespace {

struct State {
  engine::Ref<CastleRewardManager> instance;
};
constinit engine::Static<State> state;

}  // namespace

engine::Ref<CastleRewardManager> CastleRewardManager::Instance() {
  // A miss leaves the instance empty, so the next call looks in the active scene again.
  if (!state->instance) state->instance = engine::Scenes::Active().Get<CastleRewardManager>();
  return state->instance;
}

bool CastleRewardManager::IsMineThere() {
  const engine::Ref<CastleRewardManager> instance = Instance();
  return instance && !instance->isAwayFromMine && !Stages::GameplayMode::IsChallenge() &&
         !CastleSceneTransition::IsTransitioning();
}

void CastleRewardManager::WhenCreated() {
  state->instance = this;
  // Or-ed in, so that a true from the scene's data stays and the unloading of another scene
  // changes nothing. IsMineThere turns false as soon as the manager's own scene starts to go.
  Zorv::Lifecycle::SceneLoader::PreUnloadSceneAction() +=
      {this, [this](const engine::Scene& scene) { isAwayFromMine |= scene == Owner().GetScene(); }};
  // Must run before the templates are copied: the copies land below the same object, and a later
  // search would register them twice.
  for (CastleRewardController* controller : Owner().AllBelow<CastleRewardController>()) Register(*controller);
  for (const auto& original : CastleDataAccessor::ControllerTemplates()) {
    Register(original->Owner().Copy(&Owner()).Require<CastleRewardController>());
  }
}

void CastleRewardManager::Register(CastleRewardController& controller) {
  rewardLookup[controller.RewardType()].emplace_back(controller);
  // The info is null for a kind without a row, so a controller's Setup has to cope with that.
  controller.Setup(TryGetRewardInfo(controller.RewardType()));
}

CastleRewardManager::Controllers CastleRewardManager::ControllersOf(const CastleReward& reward) const {
  // Returned by value, so a grant that registers another controller can't upset the caller's loop.
  if (const auto found = rewardLookup.find(reward.RewardType()); found != rewardLookup.end()) return found->second;
  engine::Log::Error(
      engine::Format("Failed to find relevant reward controller for {0}", engine::EnumName(reward.RewardType())));
  return {};
}

void CastleRewardManager::Reward(const CastleReward& reward, const AnalyticsCategories& categories) {
  bool isGranted = false;
  for (const auto& controller : ControllersOf(reward)) {
    // The |= doesn't short-circuit, so the controllers after a successful one still run.
    isGranted |= engine::Guarded(controller.Get(), [&] { controller->Reward(reward, categories); });
  }
  if (!isGranted) return;
  // Stands before the check of the switch, since listeners are to hear of a grant whether or not
  // analytics do.
  OnRewarded().RaiseGuarded(reward);
  if (!rewardEarnEventsEnabled.Value()) return;
  Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(Game::Analytics::AnalyticsEventRewardEarn(
      engine::EnumName(reward.RewardType()), reward.RewardMagnitude(), categories));
}

void CastleRewardManager::Reward(std::span<const CastleReward> rewards, const AnalyticsCategories& categories) {
  // A copy, since what a grant sets off may change the caller's list.
  for (const CastleReward& reward : std::vector(rewards.begin(), rewards.end())) Reward(reward, categories);
}

bool CastleRewardManager::CheckShouldAllowInfoPopup(const CastleReward& reward) const {
  const Controllers controllers = ControllersOf(reward);
  // Where a kind has several controllers, the first one registered answers for the info, here and
  // in ShowInfoPopup.
  return !controllers.empty() && controllers.front()->HasInfoExpandAction();
}

void CastleRewardManager::ShowInfoPopup(const CastleReward& reward) const {
  const Controllers controllers = ControllersOf(reward);
  if (!controllers.empty()) controllers.front()->RequestInfo(reward);
}

void CastleRewardController::Describe(engine::TypeOf<CastleRewardController>& type) { type.Base<engine::Component>(); }

void CastleRewardManager::Describe(engine::TypeOf<CastleRewardManager>& type) {
  type.Base<engine::Component>().Field("isAwayFromMine", &CastleRewardManager::isAwayFromMine);
}
static const engine::Registered<CastleRewardManager> registered;

}  // namespace Gameplay::Castle
