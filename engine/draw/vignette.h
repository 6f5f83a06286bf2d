// Darkens the world towards the rim of the screen, or away from a light. The canvases lie over it.
#pragma once

#include <optional>

#include "engine/draw/texture.h"
#include "engine/scene/component.h"

namespace engine {

class Vignette final : public Component {
 public:
  // At 0 there is none; at 1 the corners have its full colour.
  float Intensity() const { return intensity; }
  void SetIntensity(float value) { intensity = Clamp01(value); }

  // For the renderer: those that are on.
  static void PaintAllOn(Texture& frame);

  static void Describe(TypeOf<Vignette>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void PaintOn(Texture& frame) const;
  void FillShade(int width, int height) const;
  // Round it nothing is dark.
  Vec2 ClearPlace(Vec2 size) const;

  float intensity = 0;
  Color color = Color::Black();
  Ref<Object> light;  // In place of the screen's middle, and round.

  // For any clear place in the frame: each row is that far above it, or below, and the place is in the middle of row 0.
  mutable std::optional<Texture> shade;
  mutable float shadeIntensity = 0;
};

}  // namespace engine
