// An area of a layout that holds no rocks.
#include "engine/colliders/box_collider.h"
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/cavern/cave/cc_level_generator.h"

namespace Events::CrystalCavern {

using namespace engine;

class CCClearRocksWithinBounds : public Component {
 public:
  static void Describe(TypeOf<CCClearRocksWithinBounds>& type) {
    type.Base<Component>()
        .Field("bounds", &CCClearRocksWithinBounds::bounds)
        .Field("disableBoundsOnComplete", &CCClearRocksWithinBounds::disableBoundsOnComplete);
  }

 private:
  void WhenStarted() override {
    // Read while the collider is still enabled; it is switched off only at the end. The shape has
    // to be a TurnedBox, or std::get throws.
    const auto box = std::get<TurnedBox>(bounds->WorldShape());
    // Half the box's length along a world direction: the direction is turned into the box's own
    // axes, and each extent counts by its share. Extents of 2, 1, 1 turned a quarter about the
    // upright axis reach 1 to the right and 2 forward; turned by 45 degrees, about 2.12 both ways.
    const auto reach = [&](Vec3 direction) {
      const Vec3 local = Abs(box.rotation.Inverse() * direction);
      return Dot(local, box.extents);
    };
    const Vec3 extents{reach(Vec3::Right()), 0, reach(Vec3::Forward())};
    const Vec3 middle{box.center.x, 0, box.center.z};
    if (CCLevelGenerator* generator = CCLevelGenerator::Instance()) {
      generator->ClearGridElements(middle - extents, middle + extents);
    }
    if (disableBoundsOnComplete) bounds->SetEnabled(false);
  }

  Ref<BoxCollider> bounds;  // Its upright surroundings count.
  bool disableBoundsOnComplete = true;
};
static const Registered<CCClearRocksWithinBounds> registered;

}  // namespace Events::CrystalCavern
