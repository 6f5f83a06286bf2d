// The painter's letters.
#include <algorithm>
#include <cmath>

#include "engine/draw/painter.h"

namespace engine {
namespace {

// Small letters are made a little fuller: thin strokes fade when they fall between pixels.
constexpr float kFullerPixels = 0.06F;
// A share of the letter size: at 80 pixels an outline is at most 16 wide.
constexpr float kWidestOutline = 0.2F;

}  // namespace

// Paints in layers from back to front: shadow, outline, then the letters. Each layer runs through
// the whole text before the next begins, so a letter's outline can't cover its neighbour.
void Painter::DrawGlyphs(const Font& font, std::span<const PlacedGlyph> glyphs, const Affine& toPixels,
                         const TextEffects& effects) {
  const bool outlined = effects.outlineWidth > 0 && effects.outlineColor.a > 0;
  const float outline = outlined ? std::min(effects.outlineWidth, kWidestOutline) * GlyphShape::kEm : 0;
  const auto drawLayer = [&](Vec2 offset, float grown, const Color* layerColor) {
    for (const PlacedGlyph& glyph : glyphs) {
      const float cell = glyph.size / GlyphShape::kEm;
      const Affine placed{{cell, 0}, {0, cell}, glyph.pen + offset * glyph.size};
      // Shadow and outline fade along with their letter; a null layer colour means the glyph's
      // own.
      const Pixel color = layerColor ? Faded(ToPixel(*layerColor), glyph.color.a) : ToPixel(glyph.color);
      DrawGlyph(font.Shape(glyph.character), toPixels * placed, grown, color);
    }
  };
  if (effects.shadowColor.a > 0) drawLayer(effects.shadowOffset, outline, &effects.shadowColor);
  if (outlined) drawLayer({}, outline, &effects.outlineColor);
  drawLayer({}, 0, nullptr);
}

void Painter::DrawText(const Font& font, std::u32string_view text, float size, const Affine& toPixels, Color color,
                       const TextEffects& effects) {
  std::vector<PlacedGlyph> glyphs;
  float pen = 0;
  for (const char32_t character : text) {
    // Kerning belongs to a pair, so it moves the pen before the second letter is placed, and the
    // first letter has none.
    if (!glyphs.empty()) pen += font.Kerning(glyphs.back().character, character) * size;
    glyphs.push_back({character, {pen, 0}, size, color});
    pen += font.Advance(character) * size;
  }
  DrawGlyphs(font, glyphs, toPixels, effects);
}

void Painter::DrawGlyph(const GlyphShape& shape, const Affine& cellsToPixels, float grown, Pixel color) {
  const float pixelsPerCell = std::sqrt(std::abs(cellsToPixels.Determinant()));
  // Written as a negation so that a scale that isn't a number also returns here. So does a zero
  // determinant, which leaves no inverse to take below.
  if (shape.Empty() || color == 0 || !(pixelsPerCell * GlyphShape::kEm > 1)) return;
  grown += kFullerPixels / pixelsPerCell;
  // Beyond its reach a shape knows no distances, so the soft rim must end before that.
  const float sharpness = std::max(pixelsPerCell, 0.5F / std::max(GlyphShape::kReach - 1 - grown, 1.0F));

  const Rect ink = shape.Ink();
  const Rect reached{ink.x - grown, ink.y - grown, ink.width + 2 * grown, ink.height + 2 * grown};
  const PixelBox box = clip.Around(Corners(reached, cellsToPixels));
  if (box.Empty()) return;
  const Affine toCells = cellsToPixels.Inverse();
  const int count = box.right - box.left;
  for (int y = box.bottom; y < box.top; ++y) {
    shape.Cover(toCells.Point(PixelCentre(box.left, y)), toCells.xAxis, grown, sharpness, coverage.data(), count);
    // Coverage in four equal bytes is white premultiplied by it, which BlendRow then tints: 0.5
    // gives 127 and 0x7f7f7f7f. Coverage above 1 would spill into the next channel.
    for (int i = 0; i < count; ++i) shaded[i] = static_cast<Pixel>(static_cast<int>(coverage[i] * 255)) * 0x01010101;
    BlendRow(target.EditRow(y) + box.left, shaded.data(), count, color);
  }
}

}  // namespace engine
