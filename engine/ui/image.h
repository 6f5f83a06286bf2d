// Shows a sprite in its rectangle, or without one a plain colour.
#pragma once

#include <memory>
#include <optional>

#include "engine/draw/fill_from.h"
#include "engine/ui/graphic.h"

namespace engine {

class Button;
class Sprite;

// What becomes of a sprite whose shape isn't the rectangle's. One with a border always stretches, around that border.
enum class ImageFit { Contain, Stretch, Cover };

class Image : public Graphic {
 public:
  const std::shared_ptr<engine::Sprite>& Sprite() const { return sprite; }
  void SetSprite(std::shared_ptr<engine::Sprite> value);
  // While that button is off, its disabled sprite is shown in place of this one.
  void ServeAsFaceOf(Button& value);

  // The share that shows, 0 to 1. A sprite with a border is shortened rather than cut, so a bar keeps its round end.
  float FillAmount() const { return fillAmount; }
  void SetFillAmount(float value) { fillAmount = value > 0 ? Min(value, 1) : 0; }

  Vec2 ContentSize(float width) const override;
  void DrawOnCanvas(Painter& painter, const CanvasLook& look) const override;

  static void Describe(TypeOf<Image>& type);

 protected:
  const engine::Sprite* ShownSprite() const;
  // Where the whole sprite lies, and the part of that which a straight fill leaves.
  Rect SpriteRect() const;
  Rect Filled(Rect whole) const;
  float BorderScale() const { return borderScale; }

 private:
  void DrawGradient(Painter& painter, const Affine& toPixels, engine::Color top, engine::Color bottom) const;
  void DrawIn(engine::Color tint, Painter& painter, const Affine& toPixels) const;
  void DrawSprite(engine::Color tint, Painter& painter, const Affine& toPixels) const;

  std::optional<engine::Color> bottomColor;
  std::shared_ptr<engine::Sprite> sprite;
  ImageFit fit = ImageFit::Contain;
  float fillAmount = 1;
  FillFrom fillFrom = FillFrom::Left;
  float borderScale = 1;
  float cornerRadius = 0;  // Without a sprite.
  Ref<Button> button;
};

}  // namespace engine
