// An area of a layout that holds no rocks.
#pragma once

#include "engine/scene/component.h"

namespace engine {
class BoxCollider;
}

namespace Events::CrystalCavern {

class CCClearRocksWithinBounds : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCClearRocksWithinBounds>& type);

 private:
  void WhenStarted() override;

  engine::Ref<engine::BoxCollider> bounds;  // Its upright surroundings count.
  bool disableBoundsOnComplete = true;
};

}  // namespace Events::CrystalCavern
