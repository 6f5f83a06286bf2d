/*
 * Moves pictures in two ways: by swapping sprites and by shifting texture coordinates.
 * FrameAnimation counts fixed steps and passes the sprite that is due to Show, which its two
 * subclasses send to the Image or SpriteRenderer on the same object. The two scrollers work in
 * each frame instead: one adds up an offset for the image's material, the other works out the
 * texture rectangle from the time.
 */
#include "game/ui/widgets/moving_pictures.h"

#include "engine/draw/camera.h"
#include "engine/draw/material.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/raw_image.h"

namespace Game::UI {

void FrameAnimation::FixedStep() {
  // The index names the sprite to show next, so an empty list, or a finished one that doesn't
  // loop, stops here. At six steps to a sprite, the first appears on the sixth step.
  if (index >= sprites.size() || ++frame < spritePerFrame) return;
  Show(sprites[index++]);
  frame = 0;
  if (index < sprites.size() || !loop) return;
  index = 0;
  // Counting up from below zero makes the wait longer: with a pause of 10 and six steps to a
  // sprite, the first one returns after 16 steps.
  frame = -frameLoopPause;
}

void FrameAnimation::Describe(engine::TypeOf<FrameAnimation>& type) {
  type.Base<engine::Component>()
      .Abstract()
      .Field("sprites", &FrameAnimation::sprites)
      .Field("spritePerFrame", &FrameAnimation::spritePerFrame)
      .Field("loop", &FrameAnimation::loop);
}
static const engine::Registered<FrameAnimation> frameAnimation;

void ImageAnimation::Show(const std::shared_ptr<engine::Sprite>& sprite) {
  Owner().Require<engine::Image>().SetSprite(sprite);
}

void ImageAnimation::Describe(engine::TypeOf<ImageAnimation>& type) { type.Base<FrameAnimation>(); }
static const engine::Registered<ImageAnimation> imageAnimation;

void SpriteRendererAnimation::Show(const std::shared_ptr<engine::Sprite>& sprite) {
  Owner().Require<engine::SpriteRenderer>().SetSprite(sprite);
}

void SpriteRendererAnimation::Describe(engine::TypeOf<SpriteRendererAnimation>& type) {
  type.Base<FrameAnimation>().Field("frameLoopPause", &SpriteRendererAnimation::frameLoopPause);
}
static const engine::Registered<SpriteRendererAnimation> spriteRendererAnimation;

void ImageMaterialScroller::WhenStarted() {
  auto& image = Owner().Require<engine::Image>();
  if (!image.Material()) image.SetMaterial(std::make_shared<engine::Material>());
}

void ImageMaterialScroller::EachFrame() {
  currentScroll += speed * engine::Time::Delta();
  if (const auto& material = Owner().Require<engine::Image>().Material()) material->SetMainTextureOffset(currentScroll);
}

void ImageMaterialScroller::Describe(engine::TypeOf<ImageMaterialScroller>& type) {
  type.Base<engine::Component>().Field("speed", &ImageMaterialScroller::speed);
}
static const engine::Registered<ImageMaterialScroller> imageMaterialScroller;

void RawImageScroller::WhenStarted() {
  const engine::Camera* camera = engine::Camera::Main();
  // An aspect of 0.5 gives a height of 2, so the rectangle spans two texture heights.
  if (autoSetRect && camera) rawImage->SetTextureRect({0, 0, 1, 1 / camera->Aspect()});
}

void RawImageScroller::EachFrame() {
  const engine::Vec2 corner = scrollRate * engine::Time::Now();
  // The size is read back, so that scrolling keeps the height set at the start.
  const engine::Rect shown = rawImage->TextureRect();
  rawImage->SetTextureRect({corner.x, corner.y, shown.width, shown.height});
}

void RawImageScroller::Describe(engine::TypeOf<RawImageScroller>& type) {
  type.Base<engine::Component>()
      .Field("rawImage", &RawImageScroller::rawImage)
      .Field("scrollRate", &RawImageScroller::scrollRate)
      .Field("autoSetRect", &RawImageScroller::autoSetRect);
}
static const engine::Registered<RawImageScroller> rawImageScroller;

}  // namespace Game::UI
