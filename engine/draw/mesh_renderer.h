// Shows a plain shape in the world: floors, walls, counters and conveyors.
#pragma once

#include <optional>

#include "engine/draw/object_renderer.h"
#include "engine/math/geometry.h"

namespace engine {

// Both are centred on the object's place: a box stands on it, and a floor, which has no height, lies there.
enum class MeshShape { Box, Floor };

// The first material covers the top and the second the sides, or the first both.
class MeshRenderer : public ObjectRenderer {
 public:
  MeshShape Shape() const { return shape; }
  // Before the object's scale.
  Vec3 Size() const { return size; }
  void SetSize(Vec3 value) { size = value; }
  // The upright box around the shape as it stands in the world.
  Box WorldBounds() const;

  void DrawInWorld(WorldPainter& world) const override;

  static void Describe(TypeOf<MeshRenderer>& type);

 private:
  // From its middle to its faces, scaled.
  Vec3 HalfSize() const;

  MeshShape shape = MeshShape::Box;
  Vec3 size = Vec3::One();
  std::optional<Color> outline;  // Along the edges that are seen, as drawings have it.
  float outlineWidth = 0.028F;   // In the world.
};

}  // namespace engine
