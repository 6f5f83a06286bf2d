// A coloured rim around what its object shows: a selected thing in the world, the rarity of an item on a canvas.
#pragma once

#include "engine/draw/world_drawable.h"
#include "engine/math/color.h"
#include "engine/ui/canvas_drawable.h"

namespace engine {

// In the world it runs round all that stands on the object and below it, on a canvas round the object's own picture.
// Switch it off while it isn't needed: it draws its object twice.
class Outline final : public Component, public IWorldDrawable, public CanvasDrawable {
 public:
  engine::Color Color() const { return color; }
  void SetColor(engine::Color value) { color = value; }
  // In units of a canvas, and as wide in the world.
  float Width() const { return width; }
  void SetWidth(float value) { width = value; }

  void DrawInWorld(WorldPainter& world) const override;
  void DrawOnCanvas(Painter& painter, const CanvasLook& look) const override;

  static void Describe(TypeOf<Outline>& type);

 private:
  engine::Color color;
  float width = 3;
};

}  // namespace engine
