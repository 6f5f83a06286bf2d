// Keeps a gate's sign clear of the counters at the top of the screen.
#include "engine/draw/camera.h"
#include "engine/math/scalar.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Events::CrystalCavern {

using namespace engine;

// It hangs lower while the gate is far ahead, but no further down than the gate itself.
class CCGateSign : public Component {
 public:
  static void Describe(TypeOf<CCGateSign>& type) {
    type.Base<Component>().Field("highest", &CCGateSign::highest).Field("reach", &CCGateSign::reach);
  }

 private:
  void WhenCreated() override { place = Owner().LocalPosition(); }

  void AfterUpdate() override {
    const Camera* view = Camera::Main();
    if (!view) return;
    Owner().SetLocalPosition(place);
    const Vec3 hung = Owner().Position();
    Vec3 point = view->WorldToViewportPoint(hung);
    if (point.y <= highest) return;
    point.y = highest;
    const Vec3 lowered = view->ViewportToWorldPoint(point) - hung;
    Owner().SetPosition(hung + lowered * Min(1, reach / Length(lowered)));
  }

  float highest = 0.88f;  // Its middle, as a share of the screen.
  float reach = 2.4f;
  Vec3 place;
};
static const Registered<CCGateSign> registered;

}  // namespace Events::CrystalCavern
