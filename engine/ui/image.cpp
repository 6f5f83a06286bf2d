/*
 * Draws a sprite or a plain colour into a rectangle, whole or in part. DrawOnCanvas settles the
 * tint; with a second colour DrawGradient calls DrawIn once per band under a narrowed clip. DrawIn
 * separates plain colours from sprites, and DrawSprite picks the painter call. ShownSprite decides
 * what is drawn, while ContentSize measures the image's own sprite, so a button going off doesn't
 * change the layout.
 */
#include "engine/ui/image.h"

#include <algorithm>

#include "engine/draw/painter.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"

namespace engine {

void Image::SetSprite(std::shared_ptr<engine::Sprite> value) {
  // ContentSize ignores its width, so any will do. A new sprite of the same size can't move
  // anything and leaves the layout alone.
  const Vec2 oldSize = ContentSize(0);
  sprite = std::move(value);
  if (ContentSize(0) != oldSize) GetRect().MarkLayoutDirty();
}

void Image::ServeAsFaceOf(Button& value) { button = value; }

const Sprite* Image::ShownSprite() const {
  return button && button->LooksOff() ? button->DisabledSprite().get() : sprite.get();
}

Vec2 Image::ContentSize(float) const { return sprite ? sprite->Size() : Vec2{}; }

Rect Image::SpriteRect() const {
  const Rect rect = GetRect().LocalRect();
  const engine::Sprite* shown = ShownSprite();
  if (!shown || fit == ImageFit::Stretch || shown->Border().Any()) return rect;
  const Vec2 scales{rect.width / shown->Size().x, rect.height / shown->Size().y};
  // A 100 by 50 sprite in a 200 by 200 rectangle has scales 2 and 4: Contain takes 2 and gives 200
  // by 100, Cover takes 4 and gives 400 by 200, which sticks out.
  const Vec2 half = shown->Size() * (fit == ImageFit::Cover ? Max(scales.x, scales.y) : Min(scales.x, scales.y)) / 2;
  return Rect::FromMinMax(rect.Center() - half, rect.Center() + half);
}

Rect Image::Filled(Rect whole) const { return FilledPart(whole, fillFrom, Clamp01(fillAmount)); }

void Image::DrawOnCanvas(Painter& painter, const CanvasLook& look) const {
  if (!(fillAmount > 0)) return;
  const engine::Color tint = TintFor(look);
  if (!bottomColor) return DrawIn(tint, painter, look.toPixels);
  const engine::Color bottom = TintFor(look, bottomColor->WithAlpha(bottomColor->a * Color().a));
  DrawGradient(painter, look.toPixels, tint, bottom);
}

// In bands of one colour each: as many as there are steps between the two colours, so none can be told from the next.
void Image::DrawGradient(Painter& painter, const Affine& toPixels, engine::Color top, engine::Color bottom) const {
  const Rect bounds = Canvas::PixelBounds(SpriteRect(), toPixels).Expanded(1);
  const engine::Color way = top - bottom;
  const float steps = 255 * std::max({std::abs(way.r), std::abs(way.g), std::abs(way.b), std::abs(way.a)});
  // A largest difference of 0.2 makes 51 steps; on bounds 30 pixels high that is cut to 30 bands.
  // Equal colours still need one band.
  const int bands = std::max(CeilToInt(Min(steps, bounds.height)), 1);
  const float height = bounds.height / static_cast<float>(bands);
  for (int i = 0; i < bands; ++i) {
    const auto below = static_cast<float>(i);
    const Rect outerClip = painter.NarrowClip({bounds.x, bounds.y + below * height, bounds.width, height});
    // The colour at the middle of the band, counted from the bottom: two bands take 0.25 and 0.75
    // of the way up.
    DrawIn(Lerp(bottom, top, (below + 0.5f) / static_cast<float>(bands)), painter, toPixels);
    painter.SetClip(outerClip);
  }
}

void Image::DrawIn(engine::Color tint, Painter& painter, const Affine& toPixels) const {
  if (!ShownSprite()) return painter.FillShare(SpriteRect(), toPixels, tint, cornerRadius, fillFrom, fillAmount);
  if (fit != ImageFit::Cover) return DrawSprite(tint, painter, toPixels);
  // A covering sprite can reach past the rectangle, so it is clipped to that, and the former clip
  // is put back afterwards.
  const Rect outerClip = painter.NarrowClip(Canvas::PixelBounds(GetRect().LocalRect(), toPixels));
  DrawSprite(tint, painter, toPixels);
  painter.SetClip(outerClip);
}

void Image::DrawSprite(engine::Color tint, Painter& painter, const Affine& toPixels) const {
  const engine::Sprite& shown = *ShownSprite();
  const Vec2 scroll = Material() ? Material()->MainTextureOffset() : Vec2{};
  if (scroll != Vec2{}) return painter.DrawTiled(shown, SpriteRect(), toPixels, {scroll.x, scroll.y, 1, 1}, tint);
  const bool greyscale = Material() && Material()->Shader() == "Greyscale";
  // A straight fill shortens the rectangle, so the border stays at the new end. A radial one has
  // no shorter rectangle and is left to the painter as a share.
  if (shown.Border().Any() && !IsRadial(fillFrom)) {
    return painter.DrawSprite(shown, Filled(SpriteRect()), toPixels,
                              {.tint = tint, .borderScale = borderScale, .greyscale = greyscale});
  }
  painter.DrawSprite(shown, SpriteRect(), toPixels, {tint, borderScale, fillFrom, fillAmount, greyscale});
}

void Image::Describe(TypeOf<Image>& type) {
  type.Base<Graphic>()
      .Field("sprite", &Image::sprite)
      .Field("bottomColor", &Image::bottomColor)
      .Field("fit", &Image::fit)
      .Field("fillAmount", &Image::fillAmount)
      .Field("fillFrom", &Image::fillFrom)
      .Field("borderScale", &Image::borderScale)
      .Field("cornerRadius", &Image::cornerRadius)
      .Operation("SetSprite", &Image::SetSprite)
      .Operation("SetFillAmount", &Image::SetFillAmount);
}
static const Registered<Image> registered;

}  // namespace engine
