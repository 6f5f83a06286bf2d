/*
 * Turns a shape's size and its object's place, directions and scale into a block for the world
 * painter, and into an upright box around it. Both start from HalfSize and move the middle up from
 * the object's position by half the height, so that the shape stands there.
 */
#include "engine/draw/mesh_renderer.h"

#include "engine/draw/world_painter.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {

Vec3 MeshRenderer::HalfSize() const {
  Vec3 half = Scaled(size, Owner().Scale()) / 2;
  if (shape == MeshShape::Floor) half.y = 0;
  return half;
}

Box MeshRenderer::WorldBounds() const {
  const Object& object = Owner();
  const Vec3 half = HalfSize();
  // Each half axis adds its absolute parts. Half sizes of 1, turned by 45 degrees about the up
  // axis, reach 0.71 + 0.71 = 1.41 to the sides.
  const Vec3 reach = Abs(object.Right() * half.x) + Abs(object.Up() * half.y) + Abs(object.Forward() * half.z);
  return {object.Position() + object.Up() * half.y, reach};
}

void MeshRenderer::DrawInWorld(WorldPainter& world) const {
  const Object& object = Owner();
  const Vec3 half = HalfSize();
  const Vec3 up = object.Up();
  // A negative scale gives negative half sizes. The block gets them without their sign, but its
  // middle still follows it and moves downwards.
  const Block block{object.Position() + up * half.y, {object.Right(), up, object.Forward()}, Max(half, -half)};
  const EdgeLine edges = outline ? EdgeLine{*outline, outlineWidth} : EdgeLine{};
  world.DrawBlock(block, MaterialIn(0), MaterialIn(1), SortingOrder(), edges);
}

void MeshRenderer::Describe(TypeOf<MeshRenderer>& type) {
  type.Base<ObjectRenderer>()
      .Field("shape", &MeshRenderer::shape)
      .Field("size", &MeshRenderer::size)
      .Field("outline", &MeshRenderer::outline)
      .Field("outlineWidth", &MeshRenderer::outlineWidth);
}
static const Registered<MeshRenderer> registered;

}  // namespace engine
