// A text on a canvas. It wraps, and shrinks when that isn't enough.
#pragma once

#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/ui/graphic.h"
#include "engine/ui/text_layout.h"

namespace engine {

class Font;
class Sprite;
class SpriteSheet;
struct TextEffects;

// RichText says which tags it knows. All of this works without a window, and before the label was ever active.
class Label : public Graphic {
 public:
  static constexpr float kAllLetters = std::numeric_limits<float>::infinity();

  Label() { SetBlocksInput(false); }

  const std::string& Text() const { return text; }
  void SetText(std::string value);
  const std::optional<engine::Color>& Outline() const { return outline; }
  // How many of its characters are drawn; a fraction fades the last one in.
  float ShownLetters() const { return shownLetters; }
  void SetShownLetters(float count) { shownLetters = count; }

  // The game's bold font unless set. Setting one puts its default material on.
  std::shared_ptr<engine::Font> Font() const;
  void SetFont(std::shared_ptr<engine::Font> value);
  // The material that was set, or else the font's own.
  std::shared_ptr<engine::Material> FontMaterial() const;
  // "ui/Icons" unless set.
  std::shared_ptr<engine::SpriteSheet> SpriteSheet() const;
  void SetSpriteSheet(std::shared_ptr<engine::SpriteSheet> value) { spriteSheet = std::move(value); }

  // The id of the link at a point of the screen.
  std::optional<std::string> LinkAt(Vec2 pixel) const;
  std::vector<std::string> Words() const;
  // An index into Words().
  std::optional<int> WordAt(Vec2 pixel) const;
  // The text taken apart, without its tags.
  const RichText& Parsed() const;
  // Where its characters stand, in local space.
  const TextLayout& Characters() const;

  Vec2 ContentSize(float width) const override;
  void DrawOnCanvas(Painter& painter, const CanvasLook& look) const override;

  static void Describe(TypeOf<Label>& type);

 private:
  virtual RichText Parse(std::string_view source) const { return RichText::Parse(source); }

  std::shared_ptr<Sprite> SpriteFor(const RichText::InlineSprite& wanted) const;
  TextStyle Style() const { return {size, minScale, lineSpacing, align, wrap}; }
  TextEffects Effects() const;
  int CharacterAt(Vec2 pixel) const;
  void Forget();

  std::string text;
  float size = 24;
  Alignment align = Alignment::Center;
  bool wrap = true;
  float minScale = 0.6f;
  float lineSpacing = 1.2f;
  std::optional<engine::Color> outline;
  float outlineWidth = 0.1f;  // In font sizes, as is the shadow's offset.
  std::optional<engine::Color> shadow;
  Vec2 shadowOffset{0, -0.08f};
  std::shared_ptr<engine::Font> font;
  std::shared_ptr<engine::SpriteSheet> spriteSheet;
  float shownLetters = kAllLetters;

  // Worked out when somebody asks: a text that nobody sees or measures costs nothing.
  mutable std::optional<RichText> parsed;
  mutable std::optional<TextLayout> layout;
  mutable Rect layoutArea;
  mutable std::optional<Vec2> unwrappedSize;
  mutable std::optional<Vec2> wrappedSize;
  mutable float wrapWidth = 0;
};

// A label that shows tags as they stand: for what the player or a server wrote.
class PlainLabel final : public Label {
 public:
  static void Describe(TypeOf<PlainLabel>& type);

 private:
  RichText Parse(std::string_view source) const override { return RichText::Plain(source); }
};

}  // namespace engine
