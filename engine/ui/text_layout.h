// Breaks a text into lines and places its characters in a rectangle. It needs no window.
#pragma once

#include <vector>

#include "engine/math/rect.h"
#include "engine/ui/alignment.h"
#include "engine/ui/rich_text.h"

namespace engine {

class Font;

struct TextStyle {
  float size = 24;
  // The share of its size to which a text may shrink to fit.
  float minScale = 1;
  float lineSpacing = 1.2f;
  Alignment alignment = Alignment::Center;
  bool wrap = true;
};

struct TextLayout {
  // The side of a sprite between letters, in font sizes.
  static constexpr float kSpriteSize = 1.15f;

  // Lines break at blanks, after hyphens and between ideographs; a word is cut only when it is longer than a line.
  static TextLayout Fit(const RichText& text, const Font& font, const TextStyle& style, Rect area);
  // What the text needs at its full size when lines may be that long.
  static Vec2 Measure(const RichText& text, const Font& font, const TextStyle& style, float width);

  // -1 beside the text.
  int CharacterAt(Vec2 point) const;

  // For each character: as wide as it advances, as high as its line.
  std::vector<Rect> cells;
  Rect bounds;  // Around all lines.
  float fontSize = 0;
  // False when, even at its smallest size, the text leaves its room or a word is cut.
  bool fits = true;
  // Above the bottom of a cell.
  float baseline = 0;
};

}  // namespace engine
