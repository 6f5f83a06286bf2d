#include "engine/ui/image.h"

#include "engine/draw/painter.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"

namespace engine {

void Image::SetSprite(std::shared_ptr<engine::Sprite> value) {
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
  const Vec2 half = shown->Size() * (fit == ImageFit::Cover ? Max(scales.x, scales.y) : Min(scales.x, scales.y)) / 2;
  return Rect::FromMinMax(rect.Center() - half, rect.Center() + half);
}

Rect Image::Filled(Rect whole) const { return FilledPart(whole, fillFrom, Clamp01(fillAmount)); }

void Image::DrawOnCanvas(Painter& painter, const CanvasLook& look) const {
  if (!(fillAmount > 0)) return;
  if (!ShownSprite()) {
    return painter.FillShare(SpriteRect(), look.toPixels, TintFor(look), cornerRadius, fillFrom, fillAmount);
  }
  if (fit != ImageFit::Cover) return DrawSprite(painter, look);
  const Rect outerClip = painter.NarrowClip(Canvas::PixelBounds(GetRect().LocalRect(), look.toPixels));
  DrawSprite(painter, look);
  painter.SetClip(outerClip);
}

void Image::DrawSprite(Painter& painter, const CanvasLook& look) const {
  const engine::Sprite& shown = *ShownSprite();
  const Vec2 scroll = Material() ? Material()->MainTextureOffset() : Vec2{};
  if (scroll != Vec2{}) {
    const Rect uv{scroll.x, scroll.y, 1, 1};
    return painter.DrawTiled(shown, SpriteRect(), look.toPixels, uv, TintFor(look));
  }
  const bool greyscale = Material() && Material()->Shader() == "Greyscale";
  if (shown.Border().Any() && !IsRadial(fillFrom)) {
    return painter.DrawSprite(shown, Filled(SpriteRect()), look.toPixels,
                              {.tint = TintFor(look), .borderScale = borderScale, .greyscale = greyscale});
  }
  painter.DrawSprite(shown, SpriteRect(), look.toPixels, {TintFor(look), borderScale, fillFrom, fillAmount, greyscale});
}

void Image::Describe(TypeOf<Image>& type) {
  type.Base<Graphic>()
      .Field("sprite", &Image::sprite)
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
