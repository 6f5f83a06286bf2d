// Shows a part of a texture, which repeats beyond its edges.
#pragma once

#include <memory>

#include "engine/ui/graphic.h"

namespace engine {

class Camera;
class Sprite;
class Texture;

class RawImage final : public Graphic {
 public:
  const std::shared_ptr<engine::Texture>& Texture() const { return texture; }
  void SetTexture(std::shared_ptr<engine::Texture> value) { texture = std::move(value); }
  // (0, 0, 1, 1) is the picture once.
  Rect TextureRect() const { return textureRect; }
  void SetTextureRect(Rect value) { textureRect = value; }

  void DrawOnCanvas(Painter& painter, const CanvasLook& look) const override;

  static void Describe(TypeOf<RawImage>& type);

 private:
  std::shared_ptr<Sprite> pattern;  // A drawing that serves while there is no texture.
  std::shared_ptr<engine::Texture> texture;
  Ref<Camera> camera;  // Its target serves while there is no texture.
  Rect textureRect{0, 0, 1, 1};
};

}  // namespace engine
