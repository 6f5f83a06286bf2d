// Lets a row of the hub answer a press with an effect that ends a while after the last one.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/framework/time/set_timer.h"

namespace Zorv::EarningHub::V3 {
namespace {

// Raises onPress for each click and, if stopAfterX is set, onStop once no click has come for
// timeUntilStop seconds. The timer is created when the row is first enabled and then used again.
class ButtonPressListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ButtonPressListener>& type) {
    type.Base<engine::Component>()
        .Field("target", &ButtonPressListener::target)
        .Field("stopAfterX", &ButtonPressListener::stopAfterX)
        .Field("timeUntilStop", &ButtonPressListener::timeUntilStop)
        .Field("onPress", &ButtonPressListener::onPress)
        .Field("onStop", &ButtonPressListener::onStop);
  }

 private:
  void WhenEnabled() override {
    target->OnClick().Resubscribe({this, &ButtonPressListener::OnPressed});
    // A row that is enabled again already has its timer; a second one would raise onStop twice.
    if (!stopAfterX || stopTimer) return;
    stopTimer = Timing::SetTimer::CreateTimerInScene("[DND] [V3] Offer Button Press Effect Reset", true, true);
    if (engine::Object* parent = EarningHubManager::TimersParent()) stopTimer->Owner().SetParent(parent);
    stopTimer->SetTimerDuration(timeUntilStop);
    stopTimer->TimerCompleteAction() += {this, [this] { onStop.Raise(); }};
  }

  void WhenDestroyed() override {
    // The timer may hang below the hub's own parent and not below this row, so it wouldn't go with
    // the row by itself.
    if (stopTimer) stopTimer->Owner().Destroy();
  }

  void OnPressed() {
    onPress.Raise();
    if (!stopTimer) return;
    // Starts the time anew with each press: with 3 s until the stop, presses at 0 and 2 end the
    // effect at 5.
    stopTimer->ResetTimer();
    stopTimer->ActivateTimer(true);
  }

  engine::Ref<engine::Button> target;
  bool stopAfterX = false;
  float timeUntilStop = 0;
  engine::SceneEvent<> onPress;
  engine::SceneEvent<> onStop;
  engine::Ref<Timing::SetTimer> stopTimer;
};
const engine::Registered<ButtonPressListener> registered;

}  // namespace
}  // namespace Zorv::EarningHub::V3
