/*
 * Pays out what the minigame's runs collected, then runs a chain of steps that listeners supply,
 * and announces the end. A request grants the rewards first and only then hands listeners the
 * action that builds the chain, so a stalled display can't hold back the payout. The queue and the
 * count sit in one static state, so there is a single chain at a time. The display handler keeps
 * the granted rewards while the chain runs, and passes them to the effects at the end.
 */
#include "game/cavern/rewards/cc_reward_processor.h"

#include <algorithm>
#include <deque>

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/cavern/rewards/cc_minigame_reward_controller.h"
#include "game/events/checklist/checklist_event_reward_effect.h"
#include "game/events/ladder/post_event_rewards.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/effects/reward_effects.h"
#include "game/ui/transitions/castle_scene_transition.h"

namespace Events::CrystalCavern {

using namespace engine;
using Gameplay::Events::ChecklistEvent::ChecklistEventRewardEffect;
using Step = Game::UI::PriorityEvent<Action<>>;

namespace {

// A chain that keeps setting off another ends here.
constexpr int kMostChains = 10;

struct ProcessorState {
  std::deque<Step> postCompleteOrder;
  int iterations = 0;
};
constinit Static<ProcessorState> processing;

// The step is copied and popped before it runs, because it may call its continuation at once, and
// that call must find the next step in front. A step that doesn't call it leaves the chain
// waiting, with no completion raised.
void TakeNextStep() {
  if (processing->postCompleteOrder.empty()) {
    ++processing->iterations;
    return CCRewardProcessor::OnRewardProcessComplete().Raise(true);
  }
  const Step next = processing->postCompleteOrder.front();
  processing->postCompleteOrder.pop_front();
  next.Execute(&TakeNextStep);
}

void CompleteProcess() {
  CCRewardProcessor::PostCompleteActions steps;
  CCRewardProcessor::OnRequestPostCompleteActions().Raise(steps);
  if (steps.empty() || processing->iterations > kMostChains) {
    return CCRewardProcessor::OnRewardProcessComplete().Raise(true);
  }
  // Highest priority first, equal ones in the order they were added: 1, 5, 5 becomes 5, 5, 1.
  std::ranges::stable_sort(steps, std::ranges::greater(), [](const Step& step) { return step.Priority(); });
  processing->postCompleteOrder.assign(steps.begin(), steps.end());
  TakeNextStep();
}

}  // namespace

static const StartupHook hook(&CCRewardProcessor::Initialise);

void CCRewardProcessor::Initialise() {
  CCRewardProcessRequestBehaviour::OnRequestProcessRewards() += &CCRewardProcessor::RequestProcessRewards;
}

void CCRewardProcessor::RequestProcessRewards() {
  // Drops steps left over from a chain that didn't reach its end.
  processing->postCompleteOrder.clear();
  OnPreProcessRewards().Raise();
  processing->iterations = 0;
  const Rewards found = CCMinigameRewardController::RetrieveCollectedRewards();
  // With nothing found no chain is built, but whoever waits for the end still hears of it.
  if (found.empty()) return OnRewardProcessComplete().Raise(false);
  // Whoever found sats may have none by now.
  const Rewards rewards = Gameplay::Events::Merged({&found});
  {
    const Gameplay::Castle::RewardsFlyLater later;
    Gameplay::Castle::CastleRewardManager::Instance()->Reward(rewards, {"crystal_caverns", "minigame"});
  }
  // The payout has flights of its own, once the screen has faded in and the geodes are cracked.
  Gameplay::Castle::RewardsFlyLater::Take();
  OnProcessRewards().Raise(Gameplay::Events::InOneSum(rewards), &CompleteProcess);
}

void CCRewardProcessRequestBehaviour::WhenStarted() {
  if (requestProcessOnStart) RequestProcessRewards();
}

void CCRewardProcessRequestBehaviour::Describe(TypeOf<CCRewardProcessRequestBehaviour>& type) {
  type.Base<Component>()
      .Field("requestProcessOnStart", &CCRewardProcessRequestBehaviour::requestProcessOnStart)
      .Operation("RequestProcessRewards", &CCRewardProcessRequestBehaviour::RequestProcessRewards);
}
static const Registered<CCRewardProcessRequestBehaviour> registeredRequest;

void CCRewardPostDisplayHandler::WhenEnabled() {
  CCRewardProcessor::OnProcessRewards().Resubscribe({this, &CCRewardPostDisplayHandler::OnProcessRewards});
  CCRewardProcessor::OnRewardProcessComplete().Resubscribe(
      {this, &CCRewardPostDisplayHandler::OnRewardProcessComplete});
}

void CCRewardPostDisplayHandler::OnProcessRewards(const CCRewardProcessor::Rewards& rewards, const Action<>& goOn) {
  // The cache must be filled before going on: if no listener adds a step, completion is raised
  // inside goOn(), and the handler below reads the cache then.
  cachedRewards = rewards;
  goOn();
}

void CCRewardPostDisplayHandler::OnRewardProcessComplete(bool anyRewards) {
  if (anyRewards) StartRoutine(PlayEffects(std::exchange(cachedRewards, {})));
}

// The rewards are taken by value so that the coroutine owns them across its wait; a reference
// could dangle by the time the transition ends.
Routine CCRewardPostDisplayHandler::PlayEffects(CCRewardProcessor::Rewards rewards) {
  co_await Until([] { return !Gameplay::Castle::CastleSceneTransition::IsTransitioning(); });
  for (const Gameplay::Castle::CastleReward& reward : rewards) {
    for (const auto* effect : Owner().AllBelow<ChecklistEventRewardEffect>()) effect->HandleReward(reward);
  }
  // Raised as soon as the effects have been called, without waiting for them, and also when the
  // list was empty.
  onProcessComplete.Raise();
}

void CCRewardPostDisplayHandler::Describe(TypeOf<CCRewardPostDisplayHandler>& type) {
  type.Base<Component>().Field("onProcessComplete", &CCRewardPostDisplayHandler::onProcessComplete);
}
static const Registered<CCRewardPostDisplayHandler> registeredDisplay;

}  // namespace Events::CrystalCavern
