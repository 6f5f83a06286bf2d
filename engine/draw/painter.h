// Paints sprites, shapes and letters on a texture, with smooth edges and between pixels.
#pragma once

#include <functional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/draw/affine.h"
#include "engine/draw/convex_shape.h"
#include "engine/draw/fill_from.h"
#include "engine/draw/font.h"
#include "engine/draw/sprite.h"
#include "engine/draw/vertex.h"

namespace engine {

struct SpriteStyle {
  Color tint{1, 1, 1, 1};  // Its alpha is the opacity.
  // Above 0, the sprite's border isn't stretched: each of its pixels takes this many of the rectangle's units.
  float borderScale = 0;
  FillFrom fillFrom = FillFrom::Left;
  float fillAmount = 1;
  bool greyscale = false;
};

struct PlacedGlyph {
  char32_t character = 0;
  Vec2 pen;  // On the baseline.
  float size = 0;
  Color color{1, 1, 1, 1};  // Its alpha fades the outline and the shadow too.
};

// A corner of a surface of the world, as the camera sees it.
struct FaceCorner {
  Vec2 pixel;
  Vec2 uv;                  // In repeats of the sprite.
  float pixelsPerUnit = 1;  // How large things are there; it differs among the corners only in perspective.
};

// Pixels count from the bottom left. Rectangles, pens and vertices are in units of the caller's own, which `toPixels`
// places on the texture.
class Painter {
 public:
  explicit Painter(Texture& target);

  int Width() const { return target.Width(); }
  int Height() const { return target.Height(); }

  // Nothing is painted outside the clip, which is rounded to whole pixels.
  Rect Clip() const;
  void SetClip(Rect pixels);
  // Narrows the clip, and returns the one to set again afterwards.
  Rect NarrowClip(Rect pixels);

  void FillRect(Rect rect, const Affine& toPixels, Color color, float cornerRadius = 0);
  // The share of that which a fill leaves. A straight one keeps its round end.
  void FillShare(Rect rect, const Affine& toPixels, Color color, float cornerRadius, FillFrom from, float amount);
  void DrawSprite(const Sprite& sprite, Rect rect, const Affine& toPixels, const SpriteStyle& style = {});
  // Shows the part `uv` of the picture, (0, 0, 1, 1) being all of it; beyond that it repeats.
  void DrawTexture(const Texture& texture, Rect rect, const Affine& toPixels, Rect uv = {0, 0, 1, 1},
                   Color tint = {1, 1, 1, 1});
  void DrawTiled(const Sprite& sprite, Rect rect, const Affine& toPixels, Rect uv, Color tint = {1, 1, 1, 1});

  // All shadows first, then all outlines, then the letters.
  void DrawGlyphs(const Font& font, std::span<const PlacedGlyph> glyphs, const Affine& toPixels,
                  const TextEffects& effects = {});
  // One line that starts at the origin of `toPixels`.
  void DrawText(const Font& font, std::u32string_view text, float size, const Affine& toPixels, Color color,
                const TextEffects& effects = {});

  // Three indices a triangle. Edges that two triangles share leave no seam.
  void DrawTriangles(std::span<const Vertex> vertices, std::span<const int> indices, const Affine& toPixels,
                     const Sprite* sprite = nullptr, const PixelShader& shader = {});
  // A flat convex surface, plain or covered with a sprite. Opaque ones that repeat meet each other without a seam.
  void DrawFace(std::span<const FaceCorner> corners, Color color, const Sprite* sprite, Wrap wrap);

  // A ring of that many pixels around all that `paint` draws, which itself isn't seen. `bounds` holds what it draws.
  void DrawOutline(Rect bounds, float width, Color color, const std::function<void(Painter&)>& paint);

  // Round the rectangle, from its lowest corner.
  static std::array<Vec2, 4> Corners(Rect rect, const Affine& toPixels);

 private:
  void Fill(const ConvexShape& shape, Pixel color);
  // `shade(y, left, count)` returns the pixels of a row, which are then tinted and laid on.
  template <class Shade>
  void Paint(const ConvexShape& shape, Pixel tint, Shade shade);
  // For a picture that isn't turned: `columnAt(x)` and `rowAt(y)` tell which texels a pixel shows.
  template <class ColumnAt, class RowAt>
  void PaintUpright(const ConvexShape& shape, const Texels& texels, Pixel tint, ColumnAt columnAt, RowAt rowAt);
  void DrawTexels(const Texels& texels, Rect rect, const Affine& toPixels, Rect uv, Color tint);
  void DrawGlyph(const GlyphShape& shape, const Affine& cellsToPixels, float grown, Pixel color);

  Texture& target;
  PixelBox clip;
  // Room for one row.
  std::vector<Pixel> shaded;
  std::vector<Tap> columns;
  std::vector<float> coverage;
  RowReader reader;
};

template <class Shade>
void Painter::Paint(const ConvexShape& shape, Pixel tint, Shade shade) {
  // From the top down, as the rows lie in memory.
  for (int y = shape.Box().top - 1; y >= shape.Box().bottom; --y) {
    const ConvexShape::Row row = shape.RowAt(y);
    if (row.left == row.right) continue;
    const Pixel* source = shade(y, row.left, row.right - row.left);
    Pixel* pixels = target.EditRow(y);
    const auto paintRim = [&](int from, int to) {
      for (int x = from; x < to; ++x) {
        const Pixel pixel = source[x - row.left];
        if (pixel != 0) BlendRow(pixels + x, &pixel, 1, Faded(tint, shape.Coverage(x, y)));
      }
    };
    paintRim(row.left, row.fullLeft);
    BlendRow(pixels + row.fullLeft, source + (row.fullLeft - row.left), row.fullRight - row.fullLeft, tint);
    paintRim(row.fullRight, row.right);
  }
}

template <class ColumnAt, class RowAt>
void Painter::PaintUpright(const ConvexShape& shape, const Texels& texels, Pixel tint, ColumnAt columnAt, RowAt rowAt) {
  const PixelBox& box = shape.Box();
  for (int x = box.left; x < box.right; ++x) columns[x] = columnAt(x);
  reader.Begin(texels, std::span(columns).subspan(box.left, box.right - box.left));
  Paint(shape, tint, [&](int y, int left, int) { return reader.Read(rowAt(y)) + (left - box.left); });
}

// The middle of a pixel.
inline Vec2 PixelCentre(int x, int y) { return {static_cast<float>(x) + 0.5F, static_cast<float>(y) + 0.5F}; }

}  // namespace engine
