/*
 * Answers questions about a typeface through SDL_ttf and remembers the answers. The file is opened
 * at first need at a very large size for measuring, and a second time at GlyphShape::kEm once a
 * shape is wanted. Measurements become shares of the font size, while rendered letters become
 * GlyphShapes. The const methods fill shared caches without a lock, so one font must not be used
 * from several threads at once. `face` may only be used directly after Opened() has run.
 */
#include "engine/draw/font.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <unordered_map>

#include "engine/assets/resources.h"
#include "engine/base/errors.h"
#include "engine/base/static.h"
#include "engine/draw/surface.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

// The library measures in whole pixels, so it is asked about a very large size.
constexpr int kMeasuredEm = 1000;

// SDL_ttf counts its TTF_Init calls, and each open font holds one of them. The font must be closed
// before its count is given back.
struct CloseFont {
  void operator()(TTF_Font* font) const {
    TTF_CloseFont(font);
    TTF_Quit();
  }
};
using OpenFont = std::unique_ptr<TTF_Font, CloseFont>;

OpenFont Open(const std::string& file, int size) {
  if (TTF_Init() != 0) throw Error(std::string("Fonts can't be used: ") + SDL_GetError());
  OpenFont font(TTF_OpenFont(file.c_str(), size));
  if (!font) {
    // An empty pointer never runs CloseFont, so the count is given back by hand. The reason is
    // copied first, because later library calls may replace it.
    const std::string reason = SDL_GetError();
    TTF_Quit();
    throw Error("The font " + file + " can't be read: " + reason);
  }
  // Hinting would bend outlines to the pixel grid of one size, but these results serve all sizes.
  TTF_SetFontHinting(font.get(), TTF_HINTING_NONE);
  return font;
}

struct Metrics {
  int left = 0;
  int right = 0;
  int bottom = 0;
  int top = 0;
  int advance = 0;
};

// Sides are measured from the pen and the baseline, upwards positive, so a letter that hangs below
// the line has a negative `bottom`.
Metrics MetricsOf(const OpenFont& font, char32_t character) {
  Metrics m;
  TTF_GlyphMetrics32(font.get(), character, &m.left, &m.right, &m.bottom, &m.top, &m.advance);
  return m;
}

// Between spaces, so that ink which hangs over the ends doesn't count.
int SpacedWidth(const OpenFont& font, std::initializer_list<char32_t> characters) {
  // The library wants 16-bit characters with a 0 at the end, so callers may pass none above
  // 0xffff. An empty list measures the two spaces alone.
  std::vector<Uint16> text{' '};
  for (const char32_t character : characters) text.push_back(static_cast<Uint16>(character));
  text.insert(text.end(), {' ', 0});
  int width = 0;
  TTF_SizeUNICODE(font.get(), text.data(), &width, nullptr);
  return width;
}

float InEms(int measured) { return static_cast<float>(measured) / kMeasuredEm; }

std::shared_ptr<Font> Required(const std::string& path) {
  auto font = Resources::Load<Font>(path);
  if (!font) throw Error("There is no font " + path + ".");
  return font;
}

struct Family {
  std::shared_ptr<Font> bold = Required("fonts/bold");
  std::shared_ptr<Font> medium = Required("fonts/medium");
};
constinit Static<Family> family;

}  // namespace

struct Font::Face {
  OpenFont measured;
  OpenFont drawn;
  std::unordered_map<char32_t, float> advances;
  std::unordered_map<std::uint64_t, float> kernings;
  std::unordered_map<char32_t, GlyphShape> shapes;
};

Font::Font() = default;
Font::~Font() = default;

std::shared_ptr<Font> Font::Bold() { return family->bold; }
std::shared_ptr<Font> Font::Medium() { return family->medium; }

float Font::Ascent() const { return InEms(TTF_FontAscent(Opened().measured.get())); }
// The library gives the descent as a negative height; the sign is turned to keep the result
// positive.
float Font::Descent() const { return -InEms(TTF_FontDescent(Opened().measured.get())); }
float Font::LineHeight() const { return InEms(TTF_FontLineSkip(Opened().measured.get())); }
float Font::CapHeight() const { return InEms(MetricsOf(Opened().measured, 'H').top); }

bool Font::Has(char32_t character) const { return TTF_GlyphIsProvided32(Opened().measured.get(), character) != 0; }

float Font::Advance(char32_t character) const {
  const auto [entry, isNew] = Opened().advances.try_emplace(character);
  if (isNew) entry->second = InEms(MetricsOf(face->measured, character).advance);
  return entry->second;
}

// The library's own question about a pair misses the kerning of newer fonts, which only shows in a shaped text.
float Font::Kerning(char32_t left, char32_t right) const {
  // The left character fills the upper 32 bits, so "AV" and "VA" are kept apart.
  const auto [entry, isNew] = Opened().kernings.try_emplace(std::uint64_t{left} << 32 | right);
  // Spaces, control characters, those beyond 16 bits and those the font lacks keep the kerning of
  // 0 that try_emplace put in.
  const auto kerns = [this](char32_t character) { return character > ' ' && character <= 0xffff && Has(character); };
  if (isNew && kerns(left) && kerns(right)) {
    const OpenFont& font = face->measured;
    // Each single width includes both spaces, so one pair of spaces is taken off again. With
    // spaces of 250, A of 700 and V of 680: 1200 + 1180 - 500 = 1880; if the pair measures 1820,
    // the kerning is -60, or -0.06.
    const int apart = SpacedWidth(font, {left}) + SpacedWidth(font, {right}) - SpacedWidth(font, {});
    entry->second = InEms(SpacedWidth(font, {left, right}) - apart);
  }
  return entry->second;
}

float Font::Width(std::u32string_view text) const {
  float width = 0;
  for (std::size_t i = 0; i < text.size(); ++i) width += Advance(text[i]) + (i > 0 ? Kerning(text[i - 1], text[i]) : 0);
  return width;
}

// The reference outlives later calls, since an unordered_map doesn't move its entries when it
// grows. Blanks and letters that can't be rendered keep an empty shape and aren't tried again.
const GlyphShape& Font::Shape(char32_t character) const {
  const auto [entry, isNew] = Opened().shapes.try_emplace(character);
  if (!isNew || character <= ' ') return entry->second;
  if (!face->drawn) face->drawn = Open(file, GlyphShape::kEm);
  const Surface surface(TTF_RenderGlyph32_Blended(face->drawn.get(), character, {255, 255, 255, 255}));
  if (!surface) return entry->second;

  std::vector<std::uint8_t> coverage(static_cast<std::size_t>(surface->w) * surface->h);
  std::uint8_t* next = coverage.data();
  // The surface starts with its top row, GlyphShape with the bottom one. Only alpha is taken, as
  // the colour is plain white.
  for (int y = surface->h - 1; y >= 0; --y) {
    const Pixel* row = RowOf(surface, y);
    for (int x = 0; x < surface->w; ++x) *next++ = row[x] >> 24;
  }
  // The picture starts at the pen and the font's ascent, or further out where the ink does.
  const Metrics metrics = MetricsOf(face->drawn, character);
  // With a height of 110 and an ascent of 90 the baseline lies 20 rows up; ink that rises to 95
  // lowers it to 15. Ink that starts 3 left of the pen puts the pen at x = 3.
  const int baseline = surface->h - std::max(TTF_FontAscent(face->drawn.get()), metrics.top);
  const Vec2 pen{static_cast<float>(std::max(0, -metrics.left)), static_cast<float>(baseline)};
  return entry->second = GlyphShape(coverage, surface->w, pen);
}

// If opening throws, `face` stays empty and the next call tries again.
Font::Face& Font::Opened() const {
  if (!face) face = std::make_unique<Face>(Face{.measured = Open(file, kMeasuredEm)});
  return *face;
}

void Font::Describe(TypeOf<Font>& type) {
  // These names are the keys in asset files, as in `file: "lost.ttf"`.
  type.Base<Asset>().Field("file", &Font::file).Field("material", &Font::material);
}
static const Registered<Font> registered;

}  // namespace engine
