// Turn one scene event into another, or into a call of a service.
#include <vector>

#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/framework/time/set_timer.h"
#include "game/ui/services/pause_gameplay_manager.h"

using namespace engine;

// Lets a scene event end a timer early.
class SkipTimerHelper : public Component {
 public:
  // Sets the time left to zero and leaves the rest to the timer. `targetTimer` must be set in the
  // scene, as it is used without a test.
  void SkipTimer() { targetTimer->SetTimeRemaining(0); }

  static void Describe(TypeOf<SkipTimerHelper>& type) {
    type.Base<Component>()
        .Field("targetTimer", &SkipTimerHelper::targetTimer)
        .Operation("SkipTimer", &SkipTimerHelper::SkipTimer);
  }

 private:
  Ref<Zorv::Timing::SetTimer> targetTimer;
};
static const Registered<SkipTimerHelper> skipTimerHelper;

// Holds no state: both operations pass straight to static functions of the manager, so it does not
// matter which object carries the component.
class PauseGameplayHelper : public Component {
 public:
  void PauseGameplay(bool withTransition) { Pause(true, withTransition); }
  void UnpauseGameplay(bool withTransition) { Pause(false, withTransition); }

  static void Describe(TypeOf<PauseGameplayHelper>& type) {
    type.Base<Component>()
        .Operation("PauseGameplay", &PauseGameplayHelper::PauseGameplay)
        .Operation("UnpauseGameplay", &PauseGameplayHelper::UnpauseGameplay);
  }

 private:
  // `withTransition` picks the function, and `pause` goes to either one unchanged, so pausing and
  // unpausing take the same route.
  static void Pause(bool pause, bool withTransition) {
    using Game::UI::PauseGameplayManager;
    withTransition ? PauseGameplayManager::PauseWithTransition(pause) : PauseGameplayManager::Pause(pause);
  }
};
static const Registered<PauseGameplayHelper> pauseGameplayHelper;

namespace Gameplay::Castle {

// Joins an event that carries a float to listeners that take an int.
class FloatToIntEvent : public Component {
 public:
  // The fraction is dropped, not rounded: 2.9 gives 2, and -2.9 gives -2.
  void Trigger(float value) { intEvent.Raise(TruncateToInt(value)); }

  static void Describe(TypeOf<FloatToIntEvent>& type) {
    type.Base<Component>()
        .Field("intEvent", &FloatToIntEvent::intEvent)
        .Operation("Trigger", &FloatToIntEvent::Trigger);
  }

 private:
  SceneEvent<int> intEvent;
};
static const Registered<FloatToIntEvent> floatToIntEvent;

namespace Extensions {

class IndexedTrigger : public Component {
 public:
  void TriggerEvent(int eventIndex) {
    // An index outside the list is ignored. std::ssize is signed, so a negative index is compared
    // as it is, not as a huge unsigned number.
    if (eventIndex >= 0 && eventIndex < std::ssize(indexedEvents)) indexedEvents[eventIndex].Raise();
  }

  static void Describe(TypeOf<IndexedTrigger>& type) {
    type.Base<Component>()
        .Field("indexedEvents", &IndexedTrigger::indexedEvents)
        .Operation("TriggerEvent", &IndexedTrigger::TriggerEvent);
  }

 private:
  // The position in this list is the index that callers pass, so reordering the entries changes
  // what existing calls raise.
  std::vector<SceneEvent<>> indexedEvents;
};
static const Registered<IndexedTrigger> indexedTrigger;

}  // namespace Extensions
}  // namespace Gameplay::Castle
