// A countdown that goes on after a restart, and may count the time away.
#include <algorithm>

#include "engine/base/log.h"
#include "engine/types/describe.h"
#include "game/framework/time/set_timer.h"
#include "game/save/saved.h"
#include "game/save/timers/idle_time_manager.h"

using Zorv::Timing::IdleTimeManager;
using namespace Zorv::Save;

class SavedTimer : public Zorv::Timing::SetTimer, public ISaveValueVariant {
 public:
  // Two timers with the same id give the same variant, so each needs its own.
  std::string SaveValueVariant() const override { return timerID; }
  double SavedTimeRemaining() const { return saveValueTimeRemaining->Value(); }

  static void Describe(engine::TypeOf<SavedTimer>& type) {
    type.Base<SetTimer>()
        .Implements<ISaveValueVariant>()
        .Field("timerID", &SavedTimer::timerID)
        .Field("saveValueTimeRemaining", &SavedTimer::saveValueTimeRemaining,
               ManagedSaveValueAttribute("TimeRemaining"))
        .Field("playCompleteActionOnLoad", &SavedTimer::playCompleteActionOnLoad)
        .Field("countdownWhileOffline", &SavedTimer::countdownWhileOffline);
  }

 private:
  void WhenStarted() override {
    // A stored value replaces the ordinary start, which is then not run. It is read before the
    // function below is set, which supplies the live time for saving.
    saveValueTimeRemaining->IsPopulated() ? LoadTimerState() : SetTimer::WhenStarted();
    saveValueTimeRemaining->SetGrabSaveValueFunction({this, [this] { return TimeRemaining(); }});
    IdleTimeManager::RecoverFromIdleAppStartOrPauseAction() += {this, &SavedTimer::OnReturn};
  }

  void LoadTimerState() {
    engine::Log::Info("Loading timer...");
    // Zero or less means that the timer had run out. It is then not activated, and its completion
    // event is raised again only if asked for.
    if (const double stored = SavedTimeRemaining(); stored > 0) {
      ActivateTimer(true);
      // Set after the activation, so that the stored time is the one that stands.
      SetTimeRemaining(stored);
    } else if (playCompleteActionOnLoad) {
      timerCompleteEvent.Raise();
    }
  }

  void OnReturn(int secondsAway) {
    // A disabled timer does not count the time away.
    if (!IsActiveAndEnabled()) return;
    engine::Log::Info("Recovery from idle...");
    if (!countdownWhileOffline) return;
    engine::Log::Info("Processing idle time...");
    // Takes off no more than is left: 50 seconds away with 30 remaining removes 30. A negative
    // absence removes nothing, and the inner max keeps the upper bound from falling below the
    // lower, which std::clamp requires.
    IncrementRemainingTime(-static_cast<float>(std::clamp(secondsAway, 0, std::max(SecondsRemaining(), 0))));
  }

  std::string timerID;
  Saved<SaveValueDouble> saveValueTimeRemaining;
  bool playCompleteActionOnLoad = false;
  bool countdownWhileOffline = false;
};
static const engine::Registered<SavedTimer> registered;
