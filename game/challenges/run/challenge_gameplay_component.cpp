/*
 * Passes what ChallengeManager announces about a run on to components in the scene. The base
 * subscribes in WhenStarted and turns the start, the end and the changes of the remaining time
 * into virtual calls, which subclasses override as they need. One subclass pays for a win and then
 * raises its success event; another turns the calls into scene events. The run's state stays in
 * the manager, and the components ask for it there. A subclass with its own WhenStarted must call
 * the base's, or none of these calls reach it.
 */
#include "game/challenges/run/challenge_gameplay_component.h"

#include "engine/types/describe.h"
#include "game/challenges/mode/challenge_data_accessor.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/rewards/castle_reward_manager.h"

namespace Gameplay::Challenges {

using Base = ChallengeGameplaySceneComponent;
using Manager = ChallengeManager;

bool Base::IsInChallengeMode() { return Manager::ModeEnabled(); }
const ChallengeInfo& Base::CurrentChallengeInfo() { return Manager::SelectedChallengeInfo(); }
int Base::GameplayTimeRemaining() { return Manager::GameplayTimeRemaining(); }
void Base::RequestGameplayStart() const { Manager::RequestGameplayStart(); }

void Base::WhenStarted() {
  Manager::ChallengeGameplayStartAction() += {this, &Base::OnGameplayStart};
  Manager::ChallengeGameplayCompleteAction() += {this, &Base::OnGameplayComplete};
  Manager::GameplayTimeRemainingUpdatedAction() += {this, &Base::OnGameplayTimeRemainingUpdated};
  // This call is virtual, so a subclass's override runs here, before the rest of that subclass's
  // own WhenStarted. Such an override may not count on anything set up there.
  OnGameplayTimeRemainingUpdated(GameplayTimeRemaining());
}

void Base::Describe(engine::TypeOf<Base>& type) {
  type.Base<engine::Component>().Operation("RequestGameplayStart", &Base::RequestGameplayStart);
}

namespace {

// Pays for a win, and leads to the screen for it or for a loss.
class ChallengeGameplayCompleteHandler : public Base {
 public:
  static void Describe(engine::TypeOf<ChallengeGameplayCompleteHandler>& type) {
    type.Base<Base>()
        .Field("OnChallengeSuccess", &ChallengeGameplayCompleteHandler::OnChallengeSuccess)
        .Field("OnChallengeFail", &ChallengeGameplayCompleteHandler::OnChallengeFail);
  }

 private:
  void OnGameplayComplete(bool won) override {
    // A loss returns before the rewards are even looked up.
    if (!won) return OnChallengeFail.Raise();
    // The rewards go by difficulty, not by the challenge's id, so two challenges of the same
    // difficulty pay the same.
    const auto rewards = ChallengeDataAccessor::GetRewards(CurrentChallengeInfo().DifficultyId());
    Castle::CastleRewardManager::Instance()->Reward(rewards, {"challenge_reward"});
    // Raised after the payment, so that whoever listens finds the rewards already handed over.
    OnChallengeSuccess.Raise();
  }

  engine::SceneEvent<> OnChallengeSuccess;
  engine::SceneEvent<> OnChallengeFail;
};
const engine::Registered<ChallengeGameplayCompleteHandler> completeHandler;

class ChallengeGameplaySceneComponentWithEvents : public Base {
 public:
  static void Describe(engine::TypeOf<ChallengeGameplaySceneComponentWithEvents>& type) {
    using Self = ChallengeGameplaySceneComponentWithEvents;
    type.Base<Base>()
        .Field("awakeChallengeModeEnabledEvent", &Self::awakeChallengeModeEnabledEvent)
        .Field("awakeChallengeModeDisabledEvent", &Self::awakeChallengeModeDisabledEvent)
        .Field("gameplayStartEvent", &Self::gameplayStartEvent)
        .Field("gameplayEndEvent", &Self::gameplayEndEvent)
        .Field("gameplayCompleteEvent", &Self::gameplayCompleteEvent)
        .Field("gameplayFailedEvent", &Self::gameplayFailedEvent)
        .Field("gameplayTimeRemainingUpdateEvent", &Self::gameplayTimeRemainingUpdateEvent);
  }

 private:
  // Raises one of the two, by the mode at creation. A later change of mode isn't told through
  // these events.
  void WhenCreated() override {
    (IsInChallengeMode() ? awakeChallengeModeEnabledEvent : awakeChallengeModeDisabledEvent).Raise();
  }
  void OnGameplayStart() override { gameplayStartEvent.Raise(); }
  void OnGameplayComplete(bool won) override {
    // The end is told first, for a win and a loss alike; the event for the outcome follows.
    // Listeners for both can rely on that order.
    gameplayEndEvent.Raise();
    (won ? gameplayCompleteEvent : gameplayFailedEvent).Raise();
  }
  void OnGameplayTimeRemainingUpdated(int seconds) override { gameplayTimeRemainingUpdateEvent.Raise(seconds); }

  engine::SceneEvent<> awakeChallengeModeEnabledEvent;
  engine::SceneEvent<> awakeChallengeModeDisabledEvent;
  engine::SceneEvent<> gameplayStartEvent;
  engine::SceneEvent<> gameplayEndEvent;
  engine::SceneEvent<> gameplayCompleteEvent;
  engine::SceneEvent<> gameplayFailedEvent;
  engine::SceneEvent<int> gameplayTimeRemainingUpdateEvent;
};
const engine::Registered<ChallengeGameplaySceneComponentWithEvents> withEvents;

// Gives a scene the way out of challenge mode as a named operation, without the subscriptions of
// the run's other components.
class ExitChallengeHelper : public engine::Component {
 public:
  void ExitChallenge() { Manager::ExitChallengeMode(); }

  static void Describe(engine::TypeOf<ExitChallengeHelper>& type) {
    type.Base<engine::Component>().Operation("ExitChallenge", &ExitChallengeHelper::ExitChallenge);
  }
};
const engine::Registered<ExitChallengeHelper> exitHelper;

}  // namespace
}  // namespace Gameplay::Challenges
