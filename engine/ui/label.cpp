/*
 * Turns a text into placed glyphs and inline sprites, and answers what lies at a point of the
 * screen. The text is parsed once, then measured by ContentSize and laid out by Characters, each
 * only when asked. These results are kept in mutable members that Forget drops, so a change to the
 * text or font has to go through it. Drawing and hit tests use the same parsed characters and
 * layout, whose indices match.
 */
#include "engine/ui/label.h"

#include <limits>

#include "engine/assets/resources.h"
#include "engine/draw/painter.h"
#include "engine/draw/sprite_sheet.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"

namespace engine {
namespace {

constexpr std::string_view kDefaultSpriteSheet = "ui/Icons";

std::shared_ptr<SpriteSheet> SheetNamed(const std::string& name) { return Resources::Load<SpriteSheet>("ui/" + name); }

// In the middle of its cell, with its own shape.
void DrawInline(Painter& painter, const Sprite& sprite, Rect cell, const Affine& toPixels, Color tint) {
  // The longer side gets the cell's width: a sprite of 64 by 32 in a cell 20 wide has a half size
  // of 10 by 5.
  const Vec2 half = sprite.Size() * (cell.width / Max(sprite.Size().x, sprite.Size().y) / 2);
  painter.DrawSprite(sprite, Rect::FromMinMax(cell.Center() - half, cell.Center() + half), toPixels, {tint});
}

}  // namespace

void Label::SetText(std::string value) {
  if (text == value) return;
  text = std::move(value);
  Forget();
}

std::shared_ptr<Font> Label::Font() const { return font ? font : Font::Bold(); }

void Label::SetFont(std::shared_ptr<engine::Font> value) {
  font = std::move(value);
  // A material set for the old font would otherwise win over the new font's own in FontMaterial.
  SetMaterial(nullptr);
  Forget();
}

std::shared_ptr<Material> Label::FontMaterial() const { return Material() ? Material() : Font()->DefaultMaterial(); }

std::shared_ptr<SpriteSheet> Label::SpriteSheet() const {
  return spriteSheet ? spriteSheet : Resources::Load<engine::SpriteSheet>(kDefaultSpriteSheet);
}

std::shared_ptr<Sprite> Label::SpriteFor(const RichText::InlineSprite& wanted) const {
  const auto sheet = wanted.sheet.empty() ? SpriteSheet() : SheetNamed(wanted.sheet);
  if (!sheet) return nullptr;
  // A name goes before an index. The result can be null, so callers have to check it.
  return wanted.name.empty() ? sheet->At(wanted.index) : sheet->Find(wanted.name);
}

void Label::Forget() {
  parsed.reset();
  layout.reset();
  // Both sizes come from the parsed text and the font, so they go stale together with the layout.
  unwrappedSize = wrappedSize = std::nullopt;
  GetRect().MarkLayoutDirty();
}

const RichText& Label::Parsed() const {
  if (!parsed) parsed = Parse(text);
  return *parsed;
}

const TextLayout& Label::Characters() const {
  const Rect area = GetRect().LocalRect();
  // The fit depends on the rectangle, so a moved or resized one needs a new layout even though
  // nobody called Forget.
  if (!layout || area != layoutArea) layout = TextLayout::Fit(Parsed(), *Font(), Style(), area);
  layoutArea = area;
  return *layout;
}

Vec2 Label::ContentSize(float width) const {
  const auto measure = [this](float limit) { return TextLayout::Measure(Parsed(), *Font(), Style(), limit); };
  if (!unwrappedSize) unwrappedSize = measure(std::numeric_limits<float>::infinity());
  // With this much width no line has to break, so the unwrapped size holds for every such width
  // and needs no further measuring.
  if (width >= unwrappedSize->x) return *unwrappedSize;
  // Only the last width is remembered. Asking for two narrow widths in turn measures each time.
  if (!wrappedSize || width != wrapWidth) wrappedSize = measure(width);
  wrapWidth = width;
  return *wrappedSize;
}

int Label::CharacterAt(Vec2 pixel) const {
  const std::optional<Vec2> point = Canvas::PixelToLocal(Owner(), pixel);
  return point ? Characters().CharacterAt(*point) : -1;
}

std::optional<std::string> Label::LinkAt(Vec2 pixel) const {
  const int index = CharacterAt(pixel);
  // A miss is -1 and mustn't be used as an index; a character outside a link has a negative link
  // too.
  const int link = index < 0 ? -1 : Parsed().characters[index].link;
  return link < 0 ? std::nullopt : std::optional(Parsed().linkIds[link]);
}

std::vector<std::string> Label::Words() const {
  std::vector<std::string> words;
  for (RichText::Word& word : Parsed().Words()) words.push_back(std::move(word.text));
  return words;
}

std::optional<int> Label::WordAt(Vec2 pixel) const {
  const int character = CharacterAt(pixel);
  int index = 0;
  // Counts in the order in which Words() lists them, so the index fits that list. A character
  // between two words belongs to neither.
  for (const RichText::Word& word : Parsed().Words()) {
    if (character >= word.first && character < word.end) return index;
    ++index;
  }
  return std::nullopt;
}

TextEffects Label::Effects() const {
  // The material gives the base, and the label's own outline and shadow each replace their part of
  // it.
  TextEffects effects = FontMaterial()->Effects();
  if (outline) {
    effects.outlineColor = *outline;
    effects.outlineWidth = outlineWidth;
  }
  if (shadow) {
    effects.shadowColor = *shadow;
    effects.shadowOffset = shadowOffset;
  }
  return effects;
}

void Label::DrawOnCanvas(Painter& painter, const CanvasLook& look) const {
  const TextLayout& placed = Characters();
  // The bounds grow by one font size, since outlines and shadows reach outside the cells. A label
  // wholly outside the clip stops here, before any glyph is gathered.
  if (!Canvas::PixelBounds(placed.bounds.Expanded(placed.fontSize), look.toPixels).Overlaps(painter.Clip())) return;

  // A tag's colour and a sprite keep their hue, but fade with the label.
  const engine::Color fading = look.tint.WithAlpha(TintFor(look).a);
  std::vector<PlacedGlyph> glyphs;
  for (size_t i = 0; i < placed.cells.size(); ++i) {
    const RichText::Character& character = Parsed().characters[i];
    const Rect& cell = placed.cells[i];
    // With 2.5 letters shown, characters 0 and 1 get 1, character 2 gets 0.5 and character 3 gets
    // 0, which ends the loop. With kAllLetters it stays 1 throughout.
    const float shown = Clamp01(shownLetters - static_cast<float>(i));
    if (shown == 0) break;
    const engine::Color ink = character.color ? *character.color * fading : TintFor(look);
    if (character.sprite >= 0) {
      const RichText::InlineSprite& wanted = Parsed().sprites[character.sprite];
      const auto sprite = SpriteFor(wanted);
      if (sprite) DrawInline(painter, *sprite, cell, look.toPixels, wanted.isTinted ? ink : fading);
    } else if (character.code > ' ' && cell.width > 0) {
      glyphs.push_back(
          {character.code, {cell.x, cell.y + placed.baseline}, placed.fontSize, ink.WithAlpha(ink.a * shown)});
    }
  }
  // Glyphs are gathered to go out in one call with shared effects, so they come after the inline
  // sprites.
  painter.DrawGlyphs(*Font(), glyphs, look.toPixels, Effects());
}

void Label::Describe(TypeOf<Label>& type) {
  type.Base<Graphic>()
      .Field("text", &Label::text)
      .Field("size", &Label::size)
      .Field("align", &Label::align)
      .Field("wrap", &Label::wrap)
      .Field("minScale", &Label::minScale)
      .Field("lineSpacing", &Label::lineSpacing)
      .Field("outline", &Label::outline)
      .Field("outlineWidth", &Label::outlineWidth)
      .Field("shadow", &Label::shadow)
      .Field("shadowOffset", &Label::shadowOffset)
      .Field("font", &Label::font)
      .Field("spriteSheet", &Label::spriteSheet)
      .Operation("SetText", &Label::SetText);
}
static const Registered<Label> registered;

void PlainLabel::Describe(TypeOf<PlainLabel>& type) { type.Base<Label>(); }
static const Registered<PlainLabel> registeredPlain;

}  // namespace engine
