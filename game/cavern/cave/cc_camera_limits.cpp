// Keeps the view inside the cave: it ends at the sides and at the top, while the digger drives on to the rim.
#include "engine/draw/camera.h"
#include "engine/math/scalar.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/ui/scene/follow_transform.h"

namespace Events::CrystalCavern {

using namespace engine;

class CCCameraLimits : public Component {
 public:
  static void Describe(TypeOf<CCCameraLimits>& type) {
    type.Base<Component>()
        .Field("follower", &CCCameraLimits::follower)
        .Field("view", &CCCameraLimits::view)
        .Field("left", &CCCameraLimits::left)
        .Field("right", &CCCameraLimits::right)
        .Field("top", &CCCameraLimits::top)
        .Field("lowest", &CCCameraLimits::lowest);
  }

 private:
  void WhenCreated() override { follower->updatedAction += {this, &CCCameraLimits::KeepInside}; }

  void KeepInside() {
    const Vec3 middle = Owner().Position();
    const auto onFloor = [&](Vec2 share) {
      const Ray ray = view->ViewportPointToRay(share);
      return ray.origin - ray.direction * (ray.origin.y / ray.direction.y);
    };
    const Vec3 reach = onFloor({1, 1}) - onFloor({0.5f, 0.5f});
    const float x = reach.x * 2 >= right - left ? (left + right) / 2 : Clamp(middle.x, left + reach.x, right - reach.x);
    Owner().SetPosition({x, middle.y, Clamp(middle.z, lowest, Max(lowest, top - reach.z))});
  }

  Ref<Zorv::General::FollowTransform> follower;
  Ref<Camera> view;
  float left = 0;  // On the floor, as are the others.
  float right = 0;
  float top = 0;
  float lowest = 0;  // Of the view's middle: below it lies what the thumb covers.
};
static const Registered<CCCameraLimits> registered;

}  // namespace Events::CrystalCavern
