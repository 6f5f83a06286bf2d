// For what a layout places among the rocks: it takes the place of the one that it stands on.
#pragma once

#include "engine/base/event.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace Events::CrystalCavern {

class CCReplaceNearestRock : public engine::Component {
 public:
  // With its place in the world.
  static inline engine::StaticEvent<engine::Vec3> OnRegisterClearNearest;

  static void Describe(engine::TypeOf<CCReplaceNearestRock>& type);

 private:
  void WhenStarted() override;
};

}  // namespace Events::CrystalCavern
