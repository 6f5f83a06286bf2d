// Offers to end a process timer for hard currency, at the price of the moment when the screen opens.
#include <cmath>
#include <utility>

#include "engine/types/describe.h"
#include "game/economy/upgrades/process_timer_manager.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/localisation/formats/timer_display.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Economy {

// Holds one offer at a time: offeredTimerId names its timer, and is empty when there is none.
// Countdown ticks and removals of other timers are ignored by comparing ids.
class SkipTimerScreenHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<SkipTimerScreenHandler>& type) {
    type.Base<engine::Component>().Field("screen", &SkipTimerScreenHandler::screen);
  }

 private:
  void WhenCreated() override {
    ProcessTimerManager::OnSkipRequested() += {this, &SkipTimerScreenHandler::DisplaySkipRequest};
    ProcessTimerManager::OnTimerRemoved() += {this, &SkipTimerScreenHandler::OnTimerRemoved};
  }

  Zorv::UI::UiScreen& Screen() const { return screen->Get<Zorv::UI::UiScreen>(); }

  template <class Part>
  Part& PartOfScreen() const {
    // Inactive parts count too, since the button is set up before the screen is displayed.
    return *engine::Ref<Part>(Screen().Owner().GetBelow<Part>(engine::Include::Inactive));
  }

  void DisplaySkipRequest(const std::string& timerId) {
    // A timer at 0 still exists until its completion has run, so both checks are needed.
    if (!ProcessTimerManager::CheckTimerExists(timerId) || ProcessTimerManager::GetTimeRemaining(timerId) <= 0) return;
    offeredTimerId = timerId;
    PartOfScreen<CurrencyDependentButton>().Setup(ProcessTimerManager::GetSkipCost(timerId),
                                                  {this, &SkipTimerScreenHandler::Skip}, {"skip_timer", timerId});
    Screen().Display(false);
    CurrencyDependentButton::HoldBackUntilRead();
    ShowTimeLeft(timerId);
    // The action stays on the timer after the screen closes, hence its own copy of the id and the
    // comparison in ShowTimeLeft.
    ProcessTimerManager::AddTimerSecondsUpdatedAction(timerId, {this, [this, timerId](int) { ShowTimeLeft(timerId); }});
  }

  void ShowTimeLeft(const std::string& timerId) const {
    if (timerId != offeredTimerId) return;
    // Rounded up, so 0.2 seconds show as 1 and 0 appears only at the end.
    const double seconds = std::ceil(ProcessTimerManager::GetTimeRemaining(timerId));
    PartOfScreen<Zorv::Timing::TimerDisplay>().UpdateDisplay(seconds);
  }

  void Skip() {
    // The id is emptied before the skip runs, so the removal that follows no longer matches and
    // doesn't hide the screen again.
    ProcessTimerManager::SkipTimer(std::exchange(offeredTimerId, {}));
    Screen().Hide(true);
  }

  // At once, so that nothing is charged for a timer that is gone.
  void OnTimerRemoved(const std::string& timerId) {
    if (timerId != offeredTimerId) return;
    offeredTimerId.clear();
    Screen().Hide(true);
  }

  engine::Ref<Zorv::UI::OnDemand> screen;
  std::string offeredTimerId;
};
static const engine::Registered<SkipTimerScreenHandler> registered;

}  // namespace Gameplay::Economy
