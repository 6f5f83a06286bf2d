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

  // Where the frame's middle is in the shade.
  Vec2 PlaceOnShade(const Texture& frame) const;

  float intensity = 0;
  Color color = Color::Black();
  Ref<Object> light;  // In place of the screen's middle, and round.

  mutable std::optional<Texture> shade;  // At full intensity. A light moves about in one of twice the frame's size.
  mutable std::optional<Texture> faded;  // The same at fadedIntensity, so that a steady one isn't tinted every frame.
  mutable float fadedIntensity = 0;
};

}  // namespace engine
