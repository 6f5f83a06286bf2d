// A part of the screen, by the shares that are cut off at its edges.
#pragma once

#include "engine/math/vector.h"
#include "engine/types/type_of.h"

namespace Zorv::General {

struct Viewport {
  // In pixels.
  engine::Vec3 GetViewportCenterOnScreen() const;

  float top = 0;
  float bottom = 0;
  float left = 0;
  float right = 0;

  static void Describe(engine::TypeOf<Viewport>& type);
};

}  // namespace Zorv::General
