// Starts an offline timer, finds it again in a later run, and passes its time on to the scene.
#include "engine/types/describe.h"
#include "game/save/timers/offline_timer_manager.h"

namespace app {

using namespace engine;
using Zorv::Timing::OfflineTimerManager;

// Both ways in, a press of Start and a timer found when the scene starts, end in Follow, which
// keeps the timer and has Report called at its updates. Report hands the seconds left and the
// share done to the scene's events.
class OfflineCountdown : public Component {
 public:
  void Start() { Follow(OfflineTimerManager::CreateAndStartTimer(timerId, seconds, /*isRepeating=*/false)); }

  static void Describe(TypeOf<OfflineCountdown>& type) {
    type.Base<Component>()
        .Field("timerId", &OfflineCountdown::timerId)
        .Field("seconds", &OfflineCountdown::seconds)
        .Field("onSecondsLeft", &OfflineCountdown::onSecondsLeft)
        .Field("onShareDone", &OfflineCountdown::onShareDone)
        .Operation("Start", &OfflineCountdown::Start);
  }

 private:
  // With no timer under this id nothing is raised, and the scene's listeners keep what they show
  // until Start.
  void WhenStarted() override {
    if (OfflineTimerManager::Timer* running = OfflineTimerManager::TryGetTimer(timerId)) Follow(*running);
  }

  // The timer is set before Report reads it. That first Report fills the display at once, without
  // waiting for an update.
  void Follow(OfflineTimerManager::Timer& followed) {
    timer = followed;
    timer->SecondsRemainingUpdatedAction().Resubscribe({this, &OfflineCountdown::Report});
    Report();
  }

  void Report() {
    onSecondsLeft.Raise(timer->SecondsRemaining());
    onShareDone.Raise(timer->CompleteFraction());
  }

  std::string timerId;
  float seconds = 0;
  SceneEvent<int> onSecondsLeft;
  SceneEvent<float> onShareDone;

  Ref<OfflineTimerManager::Timer> timer;
};
static const Registered<OfflineCountdown> registered;

}  // namespace app
