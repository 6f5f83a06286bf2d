// Lets a scene event write a line to the log, in any build.
#include "engine/base/log.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Zorv::Debugging {

class DebugLogBehaviour : public engine::Component {
 public:
  void Log(const std::string& message) { engine::Log::Info(message, &Owner()); }

  static void Describe(engine::TypeOf<DebugLogBehaviour>& type) {
    type.Base<engine::Component>().Operation("Log", &DebugLogBehaviour::Log);
  }
};
static const engine::Registered<DebugLogBehaviour> registered;

}  // namespace Zorv::Debugging
