// Draws a line through points of the world: a link between two things, a way, a rope.
#pragma once

#include <vector>

#include "engine/draw/object_renderer.h"

namespace engine {

// The points are places in the world, or with `isLocal` in the object's own space. Two at least make a line.
class LineRenderer : public ObjectRenderer {
 public:
  const std::vector<Vec3>& Points() const { return points; }
  void SetPoints(std::vector<Vec3> value) { points = std::move(value); }
  engine::Color Color() const { return color; }
  void SetColor(engine::Color value) { color = value; }
  // In world units.
  float Width() const { return width; }
  void SetWidth(float value) { width = value; }

  void DrawInWorld(WorldPainter& world) const override;

  static void Describe(TypeOf<LineRenderer>& type);

 private:
  std::vector<Vec3> points;
  bool isLocal = false;
  float width = 0.1F;
  engine::Color color;
};

}  // namespace engine
