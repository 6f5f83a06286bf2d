// Components that hand what happens on the map to the scene.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/stages/map/map_animations.h"
#include "game/stages/map/mine_progression_map_manager.h"
#include "game/stages/map/reward_sequence.h"

namespace Gameplay::Stages {

// Tells the scene, for the state at the start and for each one announced later, whether it is
// among validStates. The event is raised with false as well as true, so one listener can both show
// and hide an object.
class MineProgressionMapStateListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MineProgressionMapStateListener>& type) {
    type.Base<engine::Component>()
        .Field("validStates", &MineProgressionMapStateListener::validStates)
        .Field("onStateMatch", &MineProgressionMapStateListener::onStateMatch);
  }

 private:
  void WhenStarted() override {
    // The manager may have set its state before this component started, so the current one is
    // tested by hand. The manager must exist by then, as Instance() is used at once.
    Test(MineProgressionMapManager::Instance()->CurrentState());
    MineProgressionMapManager::OnSetMapState() += {this, &MineProgressionMapStateListener::Test};
  }

  // An empty validStates matches nothing and gives false each time. A state listed twice counts as
  // one match, and the event is raised even if the answer is the same as before.
  void Test(MineMapState state) { onStateMatch.Raise(std::ranges::count(validStates, state) > 0); }

  std::vector<MineMapState> validStates;
  engine::SceneEvent<bool> onStateMatch;
};
static const engine::Registered<MineProgressionMapStateListener> registeredState;

// For the floor's way to the map: tells whether a finished stage's rewards still wait there.
class MineProgressionMapUnclaimedListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MineProgressionMapUnclaimedListener>& type) {
    type.Base<engine::Component>().Field("onSetUnclaimed", &MineProgressionMapUnclaimedListener::onSetUnclaimed);
  }

 private:
  // Asked once, at the start: rewards that are claimed or earned afterwards don't raise the event
  // again.
  void WhenStarted() override { onSetUnclaimed.Raise(MineProgressionMapManager::HasUnclaimedRewards()); }

  engine::SceneEvent<bool> onSetUnclaimed;
};
static const engine::Registered<MineProgressionMapUnclaimedListener> registeredUnclaimed;

// Carries the static end-of-sequence event over to an event that a scene can wire up in its data.
// It listens from its start on, so a sequence that ended earlier goes unnoticed.
class MineProgressionMapRewardSequenceCompleteListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MineProgressionMapRewardSequenceCompleteListener>& type) {
    using Self = MineProgressionMapRewardSequenceCompleteListener;
    type.Base<engine::Component>().Field("onSequenceComplete", &Self::onSequenceComplete);
  }

 private:
  void WhenStarted() override {
    MineProgressionMapRewardSequence::OnSequenceCompleted() += {this, [this] { onSequenceComplete.Raise(); }};
  }

  engine::SceneEvent<> onSequenceComplete;
};
static const engine::Registered<MineProgressionMapRewardSequenceCompleteListener> registeredSequenceComplete;

// The sending half of a pair: the scene calls HandleArrive by name, and the static event carries
// the news to the pulse listeners without a reference between them. It doesn't tell which reward
// arrived.
class MineProgressionMapRewardArriveBehaviour : public engine::Component {
 public:
  void HandleArrive() { OnRewardArrived().Raise(); }
  static inline engine::StaticEvent<> OnRewardArrived;

  static void Describe(engine::TypeOf<MineProgressionMapRewardArriveBehaviour>& type) {
    type.Base<engine::Component>().Operation("HandleArrive", &MineProgressionMapRewardArriveBehaviour::HandleArrive);
  }
};
static const engine::Registered<MineProgressionMapRewardArriveBehaviour> registeredArrive;

// The receiving half: each listener whose object is active pulses at each arrival, whichever
// reward it was.
class MineProgressionMapRewardArrivePulseListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MineProgressionMapRewardArrivePulseListener>& type) {
    type.Base<engine::Component>().Field("onArrive", &MineProgressionMapRewardArrivePulseListener::onArrive);
  }

 private:
  // Subscribes on creation, while the other subscribers here wait for their start. Whether the
  // object is showing is therefore checked in Pulse, at each arrival.
  void WhenCreated() override {
    using Self = MineProgressionMapRewardArrivePulseListener;
    MineProgressionMapRewardArriveBehaviour::OnRewardArrived() += {this, &Self::Pulse};
  }

  void Pulse() {
    // A hidden parent counts too. An arrival that is missed this way isn't made up for when the
    // object shows again.
    if (Owner().IsActiveInHierarchy()) onArrive.Raise();
  }

  engine::SceneEvent<> onArrive;
};
static const engine::Registered<MineProgressionMapRewardArrivePulseListener> registeredPulse;

// Reports skips that took effect, not taps: the handler raises its event only after it has cut a
// running sequence short.
class MineProgressionAnimationSkippedListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MineProgressionAnimationSkippedListener>& type) {
    using Self = MineProgressionAnimationSkippedListener;
    type.Base<engine::Component>().Field("onAnimationSkipped", &Self::onAnimationSkipped);
  }

 private:
  void WhenStarted() override {
    // By now the handler has jumped to the sequence's end and sent any unlock that was still
    // waiting, so the scene reacts to a move that is over.
    MineProgressAnimationHandler::OnAnimationSkipped() += {this, [this] { onAnimationSkipped.Raise(); }};
  }

  engine::SceneEvent<> onAnimationSkipped;
};
static const engine::Registered<MineProgressionAnimationSkippedListener> registeredSkipped;

}  // namespace Gameplay::Stages
