/*
 * Turns its object's transform, its own colour and its flips into one sprite call on the world
 * painter. Drawing changes nothing here. Describe lists the fields and operations by name, and the
 * static at the end of the file registers the type.
 */
#include "engine/draw/sprite_renderer.h"

#include "engine/draw/world_painter.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {

void SpriteRenderer::DrawInWorld(WorldPainter& world) const {
  if (!sprite) return;
  const Object& object = Owner();
  const engine::Color tint = color * MaterialIn(0).MainColor();
  const Vec2 flip{flipX ? -1.0F : 1.0F, flipY ? -1.0F : 1.0F};
  const Vec3 scale = object.Scale();
  if (flat) {
    // The sprite's height runs along the object's forward, so the scale's z stretches it and y
    // plays no part. A flip negates an axis, which mirrors the sprite about its pivot.
    world.DrawFlatSprite(*sprite, object.Position(), object.Right() * (scale.x * flip.x),
                         object.Forward() * (scale.z * flip.y), tint, SortingOrder());
  } else {
    world.DrawSprite(*sprite, {object.Position(), Scaled(ToVec2(scale), flip), object.Euler().z, tint, SortingOrder()});
  }
}

void SpriteRenderer::Describe(TypeOf<SpriteRenderer>& type) {
  type.Base<ObjectRenderer>()
      .Field("sprite", &SpriteRenderer::sprite)
      .Field("color", &SpriteRenderer::color)
      .Field("flipX", &SpriteRenderer::flipX)
      .Field("flipY", &SpriteRenderer::flipY)
      .Field("flat", &SpriteRenderer::flat)
      .Operation("SetSprite", &SpriteRenderer::SetSprite)
      .Operation("SetColor", &SpriteRenderer::SetColor)
      .Operation("SetFlipX", &SpriteRenderer::SetFlipX);
}
static const Registered<SpriteRenderer> registered;

}  // namespace engine
