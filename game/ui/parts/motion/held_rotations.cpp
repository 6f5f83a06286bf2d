// Components that keep their object turned one way, whatever its parent does.
#include "engine/draw/camera.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace {

using namespace engine;

// Faces the way that the camera faces, not towards it.
class LookAtCamera : public Component {
  void WhenCreated() override { cachedCamera = Camera::Main(); }
  void EachFrame() override {
    if (cachedCamera) Owner().SetRotation(Quat::LookRotation(cachedCamera->Owner().Forward()));
  }

  Ref<Camera> cachedCamera;

 public:
  static void Describe(engine::TypeOf<LookAtCamera>& type) { type.Base<engine::Component>(); }
};
const engine::Registered<LookAtCamera> lookAtCamera;

class LockRotation : public Component {
 public:
  static void Describe(engine::TypeOf<LockRotation>& type) {
    type.Base<engine::Component>().Field("targetRotation", &LockRotation::targetRotation);
  }

 private:
  void EachFrame() override { Owner().SetEuler(targetRotation); }

  Vec3 targetRotation;
};
const engine::Registered<LockRotation> lockRotation;

}  // namespace
