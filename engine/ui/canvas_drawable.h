// What a component implements to be drawn inside a canvas, in sibling order.
#pragma once

#include "engine/ui/ui_component.h"

namespace engine {

class Painter;

class CanvasDrawable {
 public:
  virtual ~CanvasDrawable() = default;

  // Called while the component is active and enabled, before its object's children are drawn. It needs no rectangle.
  virtual void DrawOnCanvas(Painter& painter, const CanvasLook& look) const = 0;
};

}  // namespace engine
