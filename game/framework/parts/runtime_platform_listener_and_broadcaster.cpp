// Tells its scene, each time it is enabled, whether the game runs on a certain platform.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/framework/platform/platform_helper.h"

namespace Zorv::Helper {

class RuntimePlatformListenerAndBroadcaster : public engine::Component {
 public:
  static void Describe(engine::TypeOf<RuntimePlatformListenerAndBroadcaster>& type) {
    using Self = RuntimePlatformListenerAndBroadcaster;
    type.Base<engine::Component>()
        .Field("runtimePlatform", &Self::runtimePlatform)
        .Field("invertMatch", &Self::invertMatch)
        .Field("matchEvent", &Self::matchEvent)
        .Field("mismatchEvent", &Self::mismatchEvent);
  }

 private:
  // Raises exactly one of the two events on every enabling, so whatever hangs on them must bear
  // being told the same thing again. A match counts when isSame differs from invertMatch: with the
  // platform equal to runtimePlatform, invertMatch false raises matchEvent and true raises
  // mismatchEvent.
  void WhenEnabled() override {
    const bool isSame = PlatformHelper::BuildRuntimePlatform() == runtimePlatform;
    (isSame != invertMatch ? matchEvent : mismatchEvent).Raise();
  }

  engine::RuntimePlatform runtimePlatform = engine::RuntimePlatform::Android;
  bool invertMatch = false;
  engine::SceneEvent<> matchEvent;
  engine::SceneEvent<> mismatchEvent;
};
static const engine::Registered<RuntimePlatformListenerAndBroadcaster> registered;

}  // namespace Zorv::Helper
