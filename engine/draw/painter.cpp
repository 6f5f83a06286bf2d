/*
 * Keeps the painter's clip and fills rectangles with one colour. A fill turns the rectangle's
 * corners into a convex shape in pixels, cut to the clip, and goes through its rows: the covered
 * middle is painted in one run, and the pixels at the rim one by one, faded by their coverage. The
 * row buffers made by the constructor are as wide as the target, so a clipped row fits into them.
 */
#include "engine/draw/painter.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/round_corners.h"

namespace engine {

Painter::Painter(Texture& target)
    : target(target),
      clip{0, 0, target.Width(), target.Height()},
      shaded(target.Width()),
      columns(target.Width()),
      coverage(target.Width()) {}

Rect Painter::Clip() const {
  return {static_cast<float>(clip.left), static_cast<float>(clip.bottom), static_cast<float>(clip.right - clip.left),
          static_cast<float>(clip.top - clip.bottom)};
}

void Painter::SetClip(Rect pixels) {
  // Starts again from the whole target, as NarrowClip works from the clip that is set.
  clip = {0, 0, Width(), Height()};
  NarrowClip(pixels);
}

Rect Painter::NarrowClip(Rect pixels) {
  const Rect before = Clip();
  // Rounds the edges and not the size, so that neighbours stay flush: rectangles from 0 to 10.4
  // and from 10.4 to 20 meet at 10.
  const std::array corners{Vec2{std::round(pixels.x), std::round(pixels.y)},
                           Vec2{std::round(pixels.x + pixels.width), std::round(pixels.y + pixels.height)}};
  clip = pixels.width > 0 && pixels.height > 0 ? clip.Around(corners) : PixelBox{};
  return before;
}

void Painter::FillRect(Rect rect, const Affine& toPixels, Color color, float cornerRadius) {
  const Pixel pixel = ToPixel(color);
  if (pixel == 0 || rect.width <= 0 || rect.height <= 0) return;
  const ConvexShape shape(Corners(rect, toPixels), clip);
  if (cornerRadius <= 0) return Fill(shape, pixel);
  if (shape.Box().Empty()) return;

  const RoundCorners corners(rect, toPixels, cornerRadius);
  for (int y = shape.Box().bottom; y < shape.Box().top; ++y) {
    const ConvexShape::Row row = shape.RowAt(y);
    int left = row.left;
    int right = row.right;
    Pixel* pixels = target.EditRow(y);
    // From both ends inwards, as far as the rim reaches.
    const auto paintRim = [&](int x) {
      // The round corner and the straight edge both cut the pixel, and the one that leaves less of
      // it decides.
      const float covered = std::min(corners.Coverage(PixelCentre(x, y)), shape.Coverage(x, y));
      if (covered < 1) FillRow(pixels + x, Faded(pixel, covered), 1);
      return covered < 1;
    };
    while (left < right && paintRim(left)) ++left;
    while (left < right && paintRim(right - 1)) --right;
    FillRow(pixels + left, pixel, right - left);
  }
}

std::array<Vec2, 4> Painter::Corners(Rect rect, const Affine& toPixels) {
  const float right = rect.x + rect.width;
  const float top = rect.y + rect.height;
  return {toPixels.Point({rect.x, rect.y}), toPixels.Point({right, rect.y}), toPixels.Point({right, top}),
          toPixels.Point({rect.x, top})};
}

void Painter::Fill(const ConvexShape& shape, Pixel color) {
  for (int y = shape.Box().bottom; y < shape.Box().top; ++y) {
    const ConvexShape::Row row = shape.RowAt(y);
    Pixel* pixels = target.EditRow(y);
    for (int x = row.left; x < row.fullLeft; ++x) FillRow(pixels + x, Faded(color, shape.Coverage(x, y)), 1);
    FillRow(pixels + row.fullLeft, color, row.fullRight - row.fullLeft);
    for (int x = row.fullRight; x < row.right; ++x) FillRow(pixels + x, Faded(color, shape.Coverage(x, y)), 1);
  }
}

}  // namespace engine
