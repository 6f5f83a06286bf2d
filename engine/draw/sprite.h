// A picture with a pivot and a size in the world: an SVG drawing, or a rectangle of a texture.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/draw/texture.h"
#include "engine/math/rect.h"

namespace engine {

// The rim of a sprite that keeps its size when the rest is stretched, in the sprite's pixels.
struct Border {
  float left = 0;
  float top = 0;
  float right = 0;
  float bottom = 0;

  bool Any() const { return left > 0 || top > 0 || right > 0 || bottom > 0; }
};

class Sprite : public Asset {
 public:
  // Besides its width and height (or viewBox) the root element may state
  //   data-border="left top right bottom"   in pixels
  //   data-pivot="x y"                      0 to 1 from the bottom left; else the centre
  //   data-pixels-per-unit="100"
  // Throws an Error when it can't be understood.
  static std::shared_ptr<Sprite> FromSvg(std::string document);
  // The rectangle is in pixels from the bottom left, and must lie inside the texture.
  static std::shared_ptr<Sprite> FromTexture(std::shared_ptr<engine::Texture> texture, Rect rect,
                                             Vec2 pivot = {0.5F, 0.5F}, float pixelsPerUnit = 100);
  static std::shared_ptr<Sprite> FromTexture(const std::shared_ptr<engine::Texture>& whole);

  Vec2 Size() const { return size; }
  Vec2 Pivot() const { return pivot; }
  float PixelsPerUnit() const { return pixelsPerUnit; }
  const engine::Border& Border() const { return border; }
  // None for a drawing.
  const std::shared_ptr<engine::Texture>& Texture() const { return texture; }

  // The sprite's rectangle around its pivot, in world units.
  Rect Bounds() const;

  // The pixels from which to paint the whole sprite at a size. They last until the next call.
  Texels TexelsFor(Vec2 shownSize) const;

  // Between frames: of the drawings that the last frame didn't show, those unused longest go until so many pixels stay.
  static void ForgetDrawingsBeyond(std::size_t pixels);

  struct Drawing;

 private:
  const engine::Texture& Drawn(Vec2 shownSize) const;

  Vec2 size;
  Vec2 pivot{0.5F, 0.5F};
  float pixelsPerUnit = 100;
  engine::Border border;

  std::shared_ptr<engine::Texture> texture;
  Vec2 corner;

  std::string document;
  std::size_t rootEnd = 0;                               // Where the root element's attributes end.
  mutable std::vector<std::weak_ptr<Drawing>> drawings;  // At several sizes.
};

}  // namespace engine
