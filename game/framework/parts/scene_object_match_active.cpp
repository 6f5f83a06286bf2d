// Keeps its object on or off as another one is.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"

namespace Zorv::Helper {

class SceneObjectMatchActive : public engine::Component {
 public:
  static void Describe(engine::TypeOf<SceneObjectMatchActive>& type) {
    type.Base<engine::Component>().Field("objectToMatch", &SceneObjectMatchActive::objectToMatch);
  }

 private:
  // From the hub, which goes on calling while this object is off.
  void WhenCreated() override {
    Lifecycle::LifecycleEventBroadcaster::LateUpdateAction() += {this, &SceneObjectMatchActive::Match};
  }

  void Match() {
    if (objectToMatch && objectToMatch->IsActiveSelf() != Owner().IsActiveSelf()) {
      Owner().SetActive(objectToMatch->IsActiveSelf());
    }
  }

  engine::Ref<engine::Object> objectToMatch;
};
static const engine::Registered<SceneObjectMatchActive> registered;

}  // namespace Zorv::Helper
