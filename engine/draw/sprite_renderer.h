// Shows a sprite at its object's place in the world, as large as the sprite says and the object is scaled.
#pragma once

#include "engine/draw/object_renderer.h"

namespace engine {

// An upright sprite faces the camera wherever its object is heading, and leans with the object's roll. A flat one lies
// along the object's right and forward. The colour is multiplied by that of the first material.
class SpriteRenderer : public ObjectRenderer {
 public:
  const std::shared_ptr<engine::Sprite>& Sprite() const { return sprite; }
  void SetSprite(std::shared_ptr<engine::Sprite> value) { sprite = std::move(value); }
  engine::Color Color() const { return color; }
  void SetColor(engine::Color value) { color = value; }
  void SetFlipX(bool value) { flipX = value; }
  void SetFlat(bool value) { flat = value; }

  void DrawInWorld(WorldPainter& world) const override;

  static void Describe(TypeOf<SpriteRenderer>& type);

 private:
  std::shared_ptr<engine::Sprite> sprite;
  engine::Color color;
  bool flipX = false;
  bool flipY = false;
  bool flat = false;
};

}  // namespace engine
