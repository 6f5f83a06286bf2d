/*
 * Carries a level-up from gained experience to rewards through separate components, joined by
 * events. RewardXp feeds the PlayerLevelManager, whose event reaches the availability listeners;
 * these raise their scene event at once or wait for a dialog turn. PlayerLevelUpRequest then
 * performs the level-up and passes the rewards on. The begin and complete behaviours turn a
 * scene's call into a static event, so that objects elsewhere can follow the flow.
 */
#include "game/stages/player/level_up_flow.h"

#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/stages/player/player_level_manager.h"
#include "game/ui/hud/dialog_turns.h"

namespace Gameplay::Stages {

// Several hear of one level-up, and it is offered once.
static constinit engine::Static<engine::Ref<PlayerLevelUpBecomeAvailableListener>> queuedListener;
// Empty until the first offer. An empty optional equals no frame number, so that offer isn't held
// back.
static constinit engine::Static<std::optional<int>> frameOfLastOffer;

void PlayerLevelXpRewardBehaviour::RewardXp(int amount) {
  // A float holds whole numbers exactly up to 16,777,216; larger amounts may be rounded.
  PlayerLevelManager::Instance().AddXp(static_cast<float>(amount));
}

void PlayerLevelXpRewardBehaviour::Describe(engine::TypeOf<PlayerLevelXpRewardBehaviour>& type) {
  type.Base<engine::Component>().Operation("RewardXp", &PlayerLevelXpRewardBehaviour::RewardXp);
}
static const engine::Registered<PlayerLevelXpRewardBehaviour> registeredXpReward;

void PlayerLevelUpBecomeAvailableListener::WhenStarted() {
  PlayerLevelManager::OnLevelUpBecomeAvailable() += {this, &PlayerLevelUpBecomeAvailableListener::Offer};
  // Catches a level-up that became available before this listener had subscribed.
  if (triggerOnStart) CheckAvailable();
}

void PlayerLevelUpBecomeAvailableListener::CheckAvailable() {
  // Offer may still hold the level-up back, in a challenge or while another offer is queued, and
  // then neither event is raised here.
  if (PlayerLevelManager::Instance().LevelUpAvailable()) return Offer();
  OnRegisterFlowComplete().Raise();
}

// In the mine it takes its turn behind the offline earnings and whatever else is open. The map has no such queue.
void PlayerLevelUpBecomeAvailableListener::Offer() {
  if (GameplayMode::IsChallenge()) return;  // The mine offers it after the run.
  if (!Game::UI::DialogTurns::AreGiven()) return onLevelUpBecomeAvailable.Raise();
  // With a clear view the first listener's turn has come already when the second hears.
  if (*queuedListener || *frameOfLastOffer == engine::Time::FrameCount()) return;
  *frameOfLastOffer = engine::Time::FrameCount();
  *queuedListener = this;
  // Both guards must be set before this call, because the turn may come at once. TakeTurn would
  // then clear queuedListener first, and setting it afterwards would leave it filled and block
  // later offers.
  Game::UI::DialogTurns::Ask({this, &PlayerLevelUpBecomeAvailableListener::TakeTurn}, Game::UI::Weight::Guide);
}

void PlayerLevelUpBecomeAvailableListener::TakeTurn() {
  *queuedListener = nullptr;
  // The level-up may have been taken during the wait, so it is checked again. The queue's guard is
  // cleared either way, or a stale offer would shut out the next one.
  if (PlayerLevelManager::Instance().LevelUpAvailable()) onLevelUpBecomeAvailable.Raise();
}

void PlayerLevelUpBecomeAvailableListener::Describe(engine::TypeOf<PlayerLevelUpBecomeAvailableListener>& type) {
  using Self = PlayerLevelUpBecomeAvailableListener;
  type.Base<engine::Component>()
      .Field("onLevelUpBecomeAvailable", &Self::onLevelUpBecomeAvailable)
      .Field("triggerOnStart", &Self::triggerOnStart)
      .Operation("CheckAvailable", &Self::CheckAvailable);
}
static const engine::Registered<PlayerLevelUpBecomeAvailableListener> registeredAvailableListener;

void PlayerLevelUpFlowBeginBehaviour::Describe(engine::TypeOf<PlayerLevelUpFlowBeginBehaviour>& type) {
  type.Base<engine::Component>().Operation("RegisterBegin", &PlayerLevelUpFlowBeginBehaviour::RegisterBegin);
}
static const engine::Registered<PlayerLevelUpFlowBeginBehaviour> registeredBegin;

void PlayerLevelUpFlowCompleteBehaviour::Describe(engine::TypeOf<PlayerLevelUpFlowCompleteBehaviour>& type) {
  type.Base<engine::Component>().Operation("RegisterCompleted", &PlayerLevelUpFlowCompleteBehaviour::RegisterCompleted);
}
static const engine::Registered<PlayerLevelUpFlowCompleteBehaviour> registeredComplete;

// Each started listener raises its own scene event when RegisterBegin is called on any begin
// behaviour, so the two need no reference to each other.
class PlayerLevelUpFlowBeginListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PlayerLevelUpFlowBeginListener>& type) {
    type.Base<engine::Component>().Field("onFlowBegin", &PlayerLevelUpFlowBeginListener::onFlowBegin);
  }

 private:
  void WhenStarted() override {
    PlayerLevelUpFlowBeginBehaviour::OnRegisterFlowBegin() += {this, [this] { onFlowBegin.Raise(); }};
  }

  engine::SceneEvent<> onFlowBegin;
};
static const engine::Registered<PlayerLevelUpFlowBeginListener> registeredBeginListener;

class PlayerLevelUpRequest : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PlayerLevelUpRequest>& type) {
    type.Base<engine::Component>()
        .Field("onLevelUp", &PlayerLevelUpRequest::onLevelUp)
        .Field("consumeRewardsInstant", &PlayerLevelUpRequest::consumeRewardsInstant)
        .Field("onStoreReward", &PlayerLevelUpRequest::onStoreReward)
        .Operation("LevelUp", &PlayerLevelUpRequest::LevelUp);
  }

 private:
  // Does nothing more when the manager refuses. Otherwise onLevelUp comes before onStoreReward,
  // and the rewards go out only if they weren't to be consumed at once. The collection is local to
  // this call, so a receiver must keep its own copy, as PlayerLevelUpRewardHolder does.
  void LevelUp() {
    PlayerLevelUpRewardCollection rewards;
    if (!PlayerLevelManager::Instance().LevelUp(consumeRewardsInstant, rewards)) return;
    onLevelUp.Raise();
    if (!consumeRewardsInstant) onStoreReward.Raise(rewards);
  }

  engine::SceneEvent<> onLevelUp;
  bool consumeRewardsInstant = false;
  engine::SceneEvent<PlayerLevelUpRewardCollection> onStoreReward;
};
static const engine::Registered<PlayerLevelUpRequest> registeredRequest;

}  // namespace Gameplay::Stages
