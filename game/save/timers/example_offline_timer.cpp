// Shows how to start an offline timer, find it again, and delete it.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/save/timers/offline_timer_manager.h"

namespace Zorv::Samples {

using Timing::OfflineTimerManager;

constexpr std::string_view kTimerId = "ExampleOfflineTimer";
constexpr float kSeconds = 60;

class ExampleOfflineTimer : public engine::Component {
 public:
  // If a timer with this id exists already, the manager restarts that same one with a fresh 60
  // seconds, so a second press extends the wait and adds no second timer.
  void CreateTimer() {
    OfflineTimerManager::CreateAndStartTimer(kTimerId, kSeconds, /*isRepeating=*/false);
    FindTimer();
  }

  void DeleteTimer() {
    // The manager drops the id along with the timer, so Show finds nothing and turns to the
    // no-timer state.
    OfflineTimerManager::DeleteTimer(kTimerId);
    Show();
  }

  static void Describe(engine::TypeOf<ExampleOfflineTimer>& type) {
    type.Base<engine::Component>()
        .Field("textSecondsRemaining", &ExampleOfflineTimer::textSecondsRemaining)
        .Field("noTimerUi", &ExampleOfflineTimer::noTimerUi)
        .Field("runningUi", &ExampleOfflineTimer::runningUi)
        .Field("completedUi", &ExampleOfflineTimer::completedUi)
        .Operation("CreateTimer", &ExampleOfflineTimer::CreateTimer)
        .Operation("DeleteTimer", &ExampleOfflineTimer::DeleteTimer);
  }

 private:
  void WhenStarted() override { FindTimer(); }

  void WhenFocusChanged(bool hasFocus) override {
    if (hasFocus) FindTimer();
  }

  // One that ended while the game was closed raises nothing any more, so its state is read at once.
  void FindTimer() {
    // This runs at the start, on each regained focus and after each creation, often for the same
    // timer, hence Resubscribe and not another += that would add Show again.
    if (OfflineTimerManager::Timer* timer = OfflineTimerManager::TryGetTimer(kTimerId)) {
      timer->SecondsRemainingUpdatedAction().Resubscribe({this, &ExampleOfflineTimer::Show});
    }
    Show();
  }

  void Show() {
    // Looks the timer up anew instead of keeping a pointer, which DeleteTimer would leave
    // dangling. No timer, running and complete exclude each other, so exactly one of the three
    // objects is active afterwards.
    const OfflineTimerManager::Timer* timer = OfflineTimerManager::TryGetTimer(kTimerId);
    textSecondsRemaining->SetText(timer ? std::to_string(timer->SecondsRemaining()) : "");
    noTimerUi->SetActive(!timer);
    runningUi->SetActive(timer && !timer->IsComplete());
    completedUi->SetActive(timer && timer->IsComplete());
  }

  engine::Ref<engine::Label> textSecondsRemaining;
  engine::Ref<engine::Object> noTimerUi;
  engine::Ref<engine::Object> runningUi;
  engine::Ref<engine::Object> completedUi;
};
static const engine::Registered<ExampleOfflineTimer> registered;

}  // namespace Zorv::Samples
