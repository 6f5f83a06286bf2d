// Tells its scene that it has begun.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"

namespace Events::CrystalCavern {
namespace {

class CCOnLoadBehaviour : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCOnLoadBehaviour>& type) {
    type.Base<engine::Component>().Field("onLoad", &CCOnLoadBehaviour::onLoad);
  }

 private:
  // Raised on creation and not on start, so handlers should not count on what other components
  // only set up in their WhenStarted.
  void WhenCreated() override { onLoad.Raise(); }

  engine::SceneEvent<> onLoad;
};
const engine::Registered<CCOnLoadBehaviour> registered;

}  // namespace
}  // namespace Events::CrystalCavern
