/*
 * Breaks rich text into lines and gives each character a cell. LineBreaker measures the advances
 * once; Fit then breaks the text at ever smaller sizes until it fits, evens out centred lines and
 * lays the cells from the top down, with y pointing up. Measure breaks once at full size and
 * neither shrinks nor balances. The lines are half-open ranges that follow each other without
 * gaps, so a cell has the same index as its character.
 */
#include "engine/ui/text_layout.h"

#include <algorithm>
#include <limits>
#include <numeric>

#include "engine/draw/font.h"

namespace engine {
namespace {

// A text that is given exactly the room it measured must fit, whatever the rounding.
constexpr float kSlack = 0.01f;
constexpr float kShrinkStep = 0.96f;
// Eight halvings bring the search to 1/256 of its first interval.
constexpr int kStepsToBalance = 8;

bool IsBlank(char32_t code) { return code == ' ' || code == '\t' || code == U'\u3000' || code == U'\u200B'; }
bool IsIdeograph(char32_t code) { return code >= 0x3040 && code <= 0x9FFF; }

// Lengths are in font sizes, so that one measuring serves every size that is tried.
class LineBreaker {
 public:
  struct Line {
    size_t first = 0;
    size_t end = 0;
    float width = 0;  // Without the blanks at its end.
  };

  LineBreaker(const RichText& text, const Font& font) : characters(text.characters) {
    for (size_t i = 0; i < characters.size(); ++i) advances.push_back(MeasureAdvance(i, font));
  }

  // Ends for every width, even 0, because LineFrom takes at least one character. An empty text has
  // no lines.
  void Break(float maxWidth) {
    lines.clear();
    hasCutWord = false;
    for (size_t first = 0; first < characters.size(); first = lines.back().end) {
      lines.push_back(LineFrom(first, maxWidth));
    }
  }

  // Two lines part between sentences if they can. Else the lines are as narrow as as many can be, and no word is left
  // alone on the last.
  void Balance(float maxWidth) {
    if (BreakBetweenSentences(maxWidth)) return;
    const size_t count = lines.size();
    float tooNarrow = 0;
    float enough = Width();
    // A binary search for the least width that needs no more lines and cuts no word. It starts
    // from the lines of an earlier Break, and the last trial may have failed, hence the final
    // Break with the width that held.
    for (int step = 0; step < kStepsToBalance; ++step) {
      const float middle = (tooNarrow + enough) / 2;
      Break(middle);
      (hasCutWord || lines.size() > count ? tooNarrow : enough) = middle;
    }
    Break(enough);
  }

  float Width() const { return lines.empty() ? 0 : std::ranges::max(lines, {}, &Line::width).width; }
  float LineCount() const { return static_cast<float>(lines.size()); }

  std::vector<float> advances;
  std::vector<Line> lines;
  bool hasCutWord = false;

 private:
  float MeasureAdvance(size_t i, const Font& font) const {
    const char32_t code = characters[i].code;
    if (characters[i].sprite >= 0) return TextLayout::kSpriteSize;
    if (code == '\t') return 4 * font.Advance(' ');
    if (code < ' ' || code == U'\u200B') return 0;
    return font.Advance(code) + (i + 1 < characters.size() ? font.Kerning(code, characters[i + 1].code) : 0);
  }

  // Needs i >= 1. "gold-digger" may part before the d, but "-500" not after its sign, since a
  // blank precedes the sign.
  bool MayBreakBefore(size_t i) const {
    const char32_t before = characters[i - 1].code;
    const bool isHyphen = before == '-' && i >= 2 && !IsBlank(characters[i - 2].code);  // and no minus sign
    return IsBlank(before) || isHyphen || IsIdeograph(characters[i].code);
  }

  bool BreakBetweenSentences(float maxWidth) {
    // A line break that the text itself asks for is kept.
    if (lines.size() != 2 || characters[lines[0].end - 1].code == '\n') return false;
    // Both halves must fit the room; among several such splits, the one whose longer line is
    // shortest wins.
    float narrowest = maxWidth + kSlack;
    for (size_t i = 2; i < characters.size(); ++i) {
      if (!EndsSentence(i)) continue;
      const Line top{0, i, WidthOf(0, i)};
      const Line bottom{i, characters.size(), WidthOf(i, characters.size())};
      if (Max(top.width, bottom.width) >= narrowest) continue;
      narrowest = Max(top.width, bottom.width);
      lines = {top, bottom};
    }
    return narrowest <= maxWidth;
  }

  // Whether a new sentence begins there. "Lv. 3" is one.
  bool EndsSentence(size_t i) const {
    // Needs i >= 2 and exactly one blank after the mark. "in! Take" parts before the T, while in
    // "Lv. 3" the digit goes on with the sentence.
    const char32_t mark = characters[i - 2].code;
    const char32_t next = characters[i].code;
    const bool goesOn = (next >= 'a' && next <= 'z') || (next >= '0' && next <= '9') || IsBlank(next);
    return IsBlank(characters[i - 1].code) && (mark == '.' || mark == '!' || mark == '?') && !goesOn;
  }

  float WidthOf(size_t first, size_t end) const {
    while (end > first && IsBlank(characters[end - 1].code)) --end;
    return std::accumulate(advances.begin() + static_cast<std::ptrdiff_t>(first),
                           advances.begin() + static_cast<std::ptrdiff_t>(end), 0.f);
  }

  Line LineFrom(size_t first, float maxWidth) {
    Line line{first, first};
    std::optional<Line> toLastBreak;
    for (float pen = 0; line.end < characters.size(); ++line.end) {
      const size_t i = line.end;
      if (characters[i].code == '\n') return {first, i + 1, line.width};
      pen += advances[i];
      // Blanks move the pen but never overflow, so they hang over the edge of the line they end.
      if (IsBlank(characters[i].code)) continue;
      // Noted before the overflow test, so that the character that overflows can itself begin the
      // next line. In "dig the   gold" with room for "dig the", the g at index 10 notes a line
      // that ends at 10 with the width of "dig the", and that line is returned.
      if (i > first && MayBreakBefore(i)) toLastBreak = line;
      if (i > first && pen > maxWidth + kSlack) {
        // With no break to go back to, the word is cut before this character.
        hasCutWord |= !toLastBreak;
        return toLastBreak.value_or(line);
      }
      line.width = pen;
    }
    return line;
  }

  const std::vector<RichText::Character>& characters;
};

// Without wrapping, only a newline in the text ends a line.
float LineLimit(const TextStyle& style, float width, float size) {
  return style.wrap ? width / size : std::numeric_limits<float>::infinity();
}

bool Fits(const LineBreaker& breaker, const TextStyle& style, Vec2 room, float size) {
  // The last line counts as one font size, not a whole spacing: two lines at 1.2 need 2.2, or 52.8
  // at size 24.
  const float height = (breaker.LineCount() - 1) * style.lineSpacing + 1;
  return !breaker.hasCutWord && breaker.Width() <= room.x / size + kSlack && height <= room.y / size + kSlack;
}

// Leaves the lines broken for the size that it returns.
float LargestSizeThatFits(LineBreaker& breaker, const TextStyle& style, Vec2 room) {
  // The lower bound keeps a zero scale from shrinking the text to nothing. The loop tries this
  // size exactly, and returns it even if the text does not fit.
  const float smallest = style.size * Clamp(style.minScale, 0.05f, 1.0f);
  for (float size = style.size;; size = Max(size * kShrinkStep, smallest)) {
    breaker.Break(LineLimit(style, room.x, size));
    if (Fits(breaker, style, room, size) || !(size > smallest)) return size;
  }
}

}  // namespace

TextLayout TextLayout::Fit(const RichText& text, const Font& font, const TextStyle& style, Rect area) {
  LineBreaker breaker(text, font);
  TextLayout layout;
  layout.fontSize = LargestSizeThatFits(breaker, style, area.Size());
  // Asked again, because the search may have stopped at the smallest size without success.
  layout.fits = Fits(breaker, style, area.Size(), layout.fontSize);
  const float lineHeight = layout.fontSize * style.lineSpacing;
  // Capitals and digits stand in the middle of their line, so a caption looks centred on its button.
  layout.baseline = (lineHeight - font.CapHeight() * layout.fontSize) / 2;

  const Vec2 shares = SharesOf(style.alignment);
  // Balancing would undo nothing useful for a text that overflows, and text against an edge keeps
  // its full lines.
  if (shares.x == 0.5f && layout.fits && breaker.lines.size() > 1) {
    breaker.Balance(LineLimit(style, area.width, layout.fontSize));
  }
  const Vec2 size{breaker.Width() * layout.fontSize, breaker.LineCount() * lineHeight};
  // If the text is larger than the area, the difference is negative and the text sticks out
  // according to its alignment.
  const Vec2 corner = area.Min() + Scaled(area.Size() - size, shares);
  layout.bounds = Rect::FromMinMax(corner, corner + size);

  float y = layout.bounds.YMax();
  for (const LineBreaker::Line& line : breaker.lines) {
    y -= lineHeight;
    // Each line is placed by its own width without the blanks at its end, so those do not push a
    // centred line aside.
    float x = area.x + (area.width - line.width * layout.fontSize) * shares.x;
    for (size_t i = line.first; i < line.end; ++i) {
      layout.cells.push_back({x, y, breaker.advances[i] * layout.fontSize, lineHeight});
      x = layout.cells.back().XMax();
    }
  }
  return layout;
}

Vec2 TextLayout::Measure(const RichText& text, const Font& font, const TextStyle& style, float width) {
  LineBreaker breaker(text, font);
  breaker.Break(LineLimit(style, width, style.size));
  return Vec2{breaker.Width(), breaker.LineCount() * style.lineSpacing} * style.size;
}

int TextLayout::CharacterAt(Vec2 point) const {
  const auto cell = std::ranges::find_if(cells, [point](const Rect& each) { return each.Contains(point); });
  return cell == cells.end() ? -1 : static_cast<int>(cell - cells.begin());
}

}  // namespace engine
