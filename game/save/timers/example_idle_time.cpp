// Shows how to hear for how long the player was away.
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/save/timers/idle_time_manager.h"

namespace Zorv::Samples {

class ExampleIdleTime : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ExampleIdleTime>& type) {
    type.Base<engine::Component>().Field("textSecondsAway", &ExampleIdleTime::textSecondsAway);
  }

 private:
  // This early, since the time between two runs is reported in the first frame.
  void WhenCreated() override {
    Timing::IdleTimeManager::RecoverFromIdleAppStartOrPauseAction() += {this, &ExampleIdleTime::Show};
  }

  void Show(int secondsAway) { textSecondsAway->SetText(std::to_string(secondsAway)); }

  engine::Ref<engine::Label> textSecondsAway;
};
static const engine::Registered<ExampleIdleTime> registered;

}  // namespace Zorv::Samples
