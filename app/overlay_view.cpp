/*
 * Paints the phone's overlay above a copy of the game's frame and tells which button lies at a
 * pixel. Both tasks compute the same layout from the overlay and the same scale from the screen,
 * so a button is hit where it is painted. The layout is in canvas units around the middle of the
 * screen, with y upwards, and becomes pixels only when drawn. Nothing of it is kept between calls
 * but the finished picture.
 */
#include "app/overlay_view.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/palette.h"
#include "engine/assets/resources.h"
#include "engine/base/errors.h"
#include "engine/draw/painter.h"
#include "engine/draw/renderer.h"
#include "engine/input/screen.h"
#include "engine/ui/text_layout.h"
#include "engine/ui/ui_rect.h"

namespace app::OverlayView {
namespace {

using engine::Affine;
using engine::Color;
using engine::Font;
using engine::Overlay;
using engine::OverlayKind;
using engine::Palette;
using engine::Rect;
using engine::RichText;
using engine::Screen;
using engine::TextLayout;
using engine::TextStyle;
using engine::Vec2;

// Lengths are in the units of a canvas, from the middle of the screen. They follow the template ui/Dialog.
constexpr float kPanelWidth = 480;
// Leaves (480 - 420) / 2 = 30 units free on either side within the panel.
constexpr float kContentWidth = 420;
// Only the message gives way to this limit; picture, countdown and buttons keep their size.
constexpr float kTallestPanel = 840;
constexpr float kTopPadding = 58;
constexpr float kBottomPadding = 34;
constexpr float kGap = 20;
constexpr float kButtonHeight = 64;
constexpr float kButtonGap = 12;
constexpr float kLoneButtonWidth = 240;
constexpr float kCaptionMargin = 16;
constexpr Vec2 kCountdownSize{108, 40};

constexpr TextStyle kTitleStyle{.size = 28, .minScale = 0.5F, .wrap = false};
constexpr TextStyle kMessageStyle{.size = 22, .minScale = 0.5F};
constexpr TextStyle kCaptionStyle{.size = 26, .minScale = 0.5F, .wrap = false};

// What stands above the message. An overlay with a picture fills the screen; one without only dims the game.
struct Picture {
  // Empty means that there is no picture, and the game stays visible under the dimming.
  std::string_view sprite;
  float side = 0;
};

Picture PictureOf(OverlayKind kind) {
  switch (kind) {
    case OverlayKind::Advert:
      return {"sprites/logo/emblem", 280};
    case OverlayKind::WebPage:
      return {"sprites/icons/link", 112};
    case OverlayKind::OtherApp:
      return {"sprites/icons/gear", 112};
    case OverlayKind::Dialog:
      break;
  }
  return {};
}

// What the overlay doesn't have is empty.
struct Layout {
  Rect panel;
  Rect picture;
  Rect message;
  Rect countdown;
  // In the order of the overlay's own buttons, so an index into one is an index into the other.
  std::vector<Rect> buttons;
};

// The smaller ratio makes the whole reference area fit on the screen. On a screen wider in shape
// than the reference, the height decides and room is left at the sides. The unit origin lands in
// the middle of the screen.
Affine UnitsToPixels() {
  const Vec2 size = Screen::Size();
  const float scale = std::min(size.x / Screen::kReferenceWidth, size.y / Screen::kReferenceHeight);
  return Affine::At(size / 2, 0, {scale, scale});
}

// Measured at full size and rounded up, so that the place made from it is not a fraction too low.
// An empty message has height 0, which takes neither room nor gap in the stack.
float TextHeight(const std::string& message) {
  if (message.empty()) return 0;
  return std::ceil(TextLayout::Measure(RichText::Plain(message), *Font::Bold(), kMessageStyle, kContentWidth).y);
}

// Side by side where every caption has room, else one above the other. They stand on `bottom`.
std::vector<Rect> PlaceButtons(const std::vector<Overlay::Button>& buttons, float bottom) {
  const auto count = static_cast<float>(buttons.size());
  // Must come before the division by count.
  if (buttons.empty()) return {};
  // Two buttons get (420 - 12) / 2 = 204 units each and three get 132. A lone one would get 420
  // and is held to 240.
  const float width = std::min((kContentWidth - (count - 1) * kButtonGap) / count, kLoneButtonWidth);
  // Captions are measured unshrunk: with two buttons, each may be up to 204 - 32 = 172 wide. One
  // that is wider sends them all into a stack.
  const bool inARow = std::ranges::all_of(buttons, [&](const Overlay::Button& button) {
    const Vec2 needed = TextLayout::Measure(RichText::Plain(button.text), *Font::Bold(), kCaptionStyle, kContentWidth);
    return needed.x + 2 * kCaptionMargin <= width;
  });

  std::vector<Rect> places;
  // Centres the row: two buttons of 204 start at -(2 * 216 - 12) / 2 = -210.
  const float rowLeft = -(count * (width + kButtonGap) - kButtonGap) / 2;
  while (places.size() < buttons.size()) {
    const auto before = static_cast<float>(places.size());
    // The first button stands highest. Three above a bottom of 34 stand at 186, 110 and 34. LayOut
    // relies on this when it takes the front button's upper edge as the top of them all.
    const float stackedBottom = bottom + (count - 1 - before) * (kButtonHeight + kButtonGap);
    places.push_back(inARow ? Rect{rowLeft + before * (width + kButtonGap), bottom, width, kButtonHeight}
                            : Rect{-kContentWidth / 2, stackedBottom, kContentWidth, kButtonHeight});
  }
  return places;
}

// Stacks from the bottom up, then moves it all to the middle.
Layout LayOut(const Overlay& overlay) {
  Layout layout{.buttons = PlaceButtons(overlay.buttons, kBottomPadding)};
  float next = layout.buttons.empty() ? kBottomPadding : layout.buttons.front().YMax() + kGap;
  // Gives out the next free place, centred, and moves on by its height and a gap. An empty place
  // moves nothing, so a missing part leaves no hole.
  const auto stack = [&](Vec2 size) {
    const Rect place{-size.x / 2, next, size.x, size.y};
    if (!place.IsEmpty()) next += size.y + kGap;
    return place;
  };
  const float side = PictureOf(overlay.kind).side;
  if (overlay.secondsLeft) layout.countdown = stack(kCountdownSize);
  // The picture goes above the message but is set aside for now. An advert with a row of buttons
  // and a countdown has next at 178, which leaves 840 - 58 - 280 - 20 - 178 = 304 for the text.
  const float roomForText = kTallestPanel - kTopPadding - side - kGap - next;
  layout.message = stack({kContentWidth, std::min(TextHeight(overlay.message), roomForText)});
  layout.picture = stack({side, side});
  // The last gap has nothing above it and is taken back before the padding is added.
  layout.panel = {-kPanelWidth / 2, 0, kPanelWidth, next - kGap + kTopPadding};

  // Rounded, so that whole coordinates stay whole. A panel 820 high then reaches from -410 to 410.
  const float drop = std::round(layout.panel.height / 2);
  for (Rect* place : {&layout.panel, &layout.picture, &layout.message, &layout.countdown}) place->y -= drop;
  for (Rect& place : layout.buttons) place.y -= drop;
  return layout;
}

// Made anew for each picture, because the scale is taken from the screen's size at construction.
// Paint works from back to front: ground, panel, title, picture, texts, then buttons, each above
// what came before.
class OverlayPainter {
 public:
  explicit OverlayPainter(engine::Texture& target) : painter(target) {}

  void Paint(const Overlay& overlay, std::optional<int> heldButton) {
    const Layout layout = LayOut(overlay);
    const Picture picture = PictureOf(overlay.kind);
    PaintGround(/*hidesGame=*/!picture.sprite.empty());
    PaintSprite("sprites/ui/panel", layout.panel);
    if (!overlay.title.empty()) PaintTitle(overlay.title, layout.panel);
    if (!picture.sprite.empty()) PaintSprite(picture.sprite, layout.picture);
    PaintMessage(overlay.message, layout.message);
    if (overlay.secondsLeft) PaintCountdown(*overlay.secondsLeft, layout.countdown);
    for (int i = 0; i < std::ssize(layout.buttons); ++i) {
      const bool leads = i == 0 && overlay.kind == OverlayKind::Dialog;
      // An empty heldButton equals no index, so no button is then painted as held.
      PaintButton(overlay.buttons[i].text, layout.buttons[i], leads, i == heldButton);
    }
  }

 private:
  void PaintGround(bool hidesGame) {
    // The bounds are in pixels already, hence the empty transformation in place of toPixels.
    if (!hidesGame) return painter.FillRect(Screen::Bounds(), {}, Palette::Parse("night 70%"));
    const Vec2 screen = Screen::Size() / toPixels.Scale().x;
    const Vec2 design{Screen::kReferenceWidth, Screen::kReferenceHeight};
    // Here the larger ratio counts, so the backdrop keeps its shape and covers the screen. If the
    // screen is 1.5 times the design's width and just its height, the backdrop grows by 1.5 both
    // ways and is cut at top and bottom.
    const Vec2 half = design * (std::max(screen.x / design.x, screen.y / design.y) / 2);
    PaintSprite("sprites/logo/backdrop", Rect::FromMinMax(-half, half));
  }

  void PaintTitle(const std::string& title, Rect panel) {
    constexpr float kTails = 40;
    const float needed = TextLayout::Measure(RichText::Plain(title), *Font::Bold(), kTitleStyle, kPanelWidth).x;
    // A title 250 wide gets a ribbon of 370, of which 290 remain between the tails. From 360 on
    // the ribbon is as wide as the panel, and the title must make do with 400.
    const float width = std::clamp(needed + 3 * kTails, 320.0F, kPanelWidth);
    const Rect ribbon{-width / 2, panel.YMax() - 36, width, 56};
    PaintSprite("sprites/ui/ribbon", ribbon);
    const Color ink = Palette::Parse("ink");
    PaintText(title, {ribbon.x + kTails, ribbon.y + 12, width - 2 * kTails, 42}, kTitleStyle, "white",
              {.outlineWidth = 0.1F, .outlineColor = ink, .shadowOffset = {0, -0.06F}, .shadowColor = ink});
  }

  // Only lack of height shrinks it. A word longer than a line, such as a web address, goes on in the next.
  void PaintMessage(const std::string& message, Rect place) {
    TextStyle style = kMessageStyle;
    // Equal heights mean that LayOut didn't cut the message, so it must not shrink for a long
    // word's sake. If it was cut, the style's half size remains the limit.
    if (TextHeight(message) <= std::round(place.height)) style.minScale = 1;
    PaintText(message, place, style, "ink");
  }

  void PaintCountdown(double secondsLeft, Rect place) {
    PaintSprite("sprites/ui/pill", place);
    PaintSprite("sprites/icons/clock", {place.x - 2, place.y - 2, place.height + 4, place.height + 4});
    // Rounded up: 4.2 shows as 5, and 0 appears only when no time is left.
    const std::string seconds = std::to_string(std::lround(std::ceil(secondsLeft)));
    const Rect beside = Rect::FromMinMax({place.x + place.height, place.y}, {place.XMax() - 10, place.YMax()});
    PaintText(seconds, beside, kCaptionStyle, "white");
  }

  void PaintButton(const std::string& caption, Rect place, bool leads, bool isHeld) {
    constexpr float kLip = 9;
    // Changes only this copy, so a held button looks smaller but is hit in its full place.
    if (isHeld) place = place.Expanded(-3);
    PaintSprite(leads ? "sprites/ui/button_green" : "sprites/ui/button_blue", place);
    const Rect face = Rect::FromMinMax(place.Min() + Vec2{kCaptionMargin, kLip}, place.Max() - Vec2{kCaptionMargin, 4});
    PaintText(caption, face, kCaptionStyle, "white",
              {.shadowOffset = {0, -0.06F}, .shadowColor = Palette::Parse("night 45%")});
  }

  void PaintSprite(std::string_view path, Rect place) {
    const auto sprite = engine::Resources::Load<engine::Sprite>(path);
    if (!sprite) throw engine::Error("There is no sprite " + std::string(path) + ".");
    painter.DrawSprite(*sprite, place, toPixels, {.borderScale = sprite->Border().Any() ? 1.0F : 0.0F});
  }

  // Of a text that is too long even when shrunk, the beginning is shown.
  void PaintText(const std::string& text, Rect area, TextStyle style, std::string_view colorName,
                 const engine::TextEffects& effects = {}) {
    const RichText plain = RichText::Plain(text);
    const auto font = Font::Bold();
    TextLayout placed = TextLayout::Fit(plain, *font, style, area);
    // One unit of tolerance, so that rounding alone doesn't count as overflow.
    const Rect limit = area.Expanded(1);
    if (placed.bounds.height > limit.height || placed.bounds.width > limit.width) {
      // Moves the text's beginning to the edge where reading starts, so that what falls outside
      // the area is its end.
      style.alignment = style.wrap ? engine::Alignment::Top : engine::Alignment::Left;
      placed = TextLayout::Fit(plain, *font, style, area);
    }
    const Color color = Palette::Parse(colorName);
    std::vector<engine::PlacedGlyph> glyphs;
    for (size_t i = 0; i < placed.cells.size(); ++i) {
      const Rect& cell = placed.cells[i];
      const char32_t code = plain.characters[i].code;
      // Blanks have nothing to draw. A glyph is dropped whole when its middle lies outside, never
      // cut in half.
      if (code <= ' ' || !limit.Contains(cell.Center())) continue;
      glyphs.push_back({code, {cell.x, cell.y + placed.baseline}, placed.fontSize, color});
    }
    painter.DrawGlyphs(*font, glyphs, toPixels, effects);
  }

  engine::Painter painter;
  const Affine toPixels = UnitsToPixels();
};

struct State {
  // Kept here because DrawScreen returns a reference to it.
  std::optional<engine::Texture> covered;
};
constinit engine::Static<State> state;

}  // namespace

const engine::Texture& DrawScreen(std::optional<int> heldButton) {
  // The screen may have changed its size since the last frame.
  engine::UiRect::LayOutNow();
  const engine::Texture& game = engine::Renderer::DrawFrame();
  const Overlay* overlay = engine::SystemOverlay::Current();
  if (!overlay) return game;

  // Replaces the previous picture, which ends earlier references to it. The copy takes the frame's
  // current size and leaves the game's own texture as it was.
  engine::Texture& covered = state->covered.emplace(game.Width(), game.Height());
  for (int y = 0; y < game.Height(); ++y) std::copy_n(game.View().Row(y), game.Width(), covered.EditRow(y));
  OverlayPainter(covered).Paint(*overlay, heldButton);
  return covered;
}

// Lays the overlay out afresh, so nothing needs to have been drawn before. A pixel in a gap
// between buttons belongs to none.
std::optional<int> ButtonAt(const Overlay& overlay, Vec2 pixel) {
  const Vec2 point = UnitsToPixels().Inverse().Point(pixel);
  const Layout layout = LayOut(overlay);
  for (int i = 0; i < std::ssize(layout.buttons); ++i) {
    if (layout.buttons[i].Contains(point)) return i;
  }
  return std::nullopt;
}

}  // namespace app::OverlayView
