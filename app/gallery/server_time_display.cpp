// Shows the time that the server told, as soon as it has.
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/framework/time/server_time_manager.h"

namespace app {

using namespace engine;
using Zorv::Timing::ServerTimeManager;

class ServerTimeDisplay : public Component {
 public:
  static void Describe(TypeOf<ServerTimeDisplay>& type) {
    type.Base<Component>().Field("label", &ServerTimeDisplay::label);
  }

 private:
  void WhenEnabled() override { StartRoutine(Show()); }

  // The manager's event is only for those who were there when the first scene started.
  Routine Show() {
    while (!ServerTimeManager::HasServerTime()) co_await Seconds{0.25};
    label->SetText(ServerTimeManager::TryGetServerUtcDateTime()->ToString("HH:mm:ss") + " UTC");
  }

  Ref<Label> label;
};
static const Registered<ServerTimeDisplay> registered;

}  // namespace app
