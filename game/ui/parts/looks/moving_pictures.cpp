// Pictures that move: flip books, and patterns that scroll.
#include <memory>
#include <vector>

#include "engine/draw/camera.h"
#include "engine/draw/material.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/raw_image.h"

namespace Game::UI {

// Shows its sprites in turn, counting in fixed steps.
class FrameAnimation : public engine::Component {
 public:
  static void Describe(engine::TypeOf<FrameAnimation>& type) {
    type.Base<engine::Component>()
        .Abstract()
        .Field("sprites", &FrameAnimation::sprites)
        .Field("spritePerFrame", &FrameAnimation::spritePerFrame)
        .Field("loop", &FrameAnimation::loop);
  }

 protected:
  // The base doesn't describe this as a field; SpriteRendererAnimation does, while for
  // ImageAnimation it stays 0.
  int frameLoopPause = 0;  // Steps for which the last sprite stays longer.

 private:
  void FixedStep() override {
    // The first test covers both an empty list and a finished run without a loop. The order
    // matters, as frame counts up only while a sprite is due. With 6 steps to a sprite, even the
    // first one appears on the sixth step.
    if (index >= sprites.size() || ++frame < spritePerFrame) return;
    Show(sprites[index++]);
    frame = 0;
    // Without a loop the index stays past the end, so the test at the top stops later steps and
    // the last sprite remains.
    if (index < sprites.size() || !loop) return;
    index = 0;
    // Starting below zero lengthens the wait: with a pause of 10 and 6 steps to a sprite, the
    // first sprite returns after 16 steps.
    frame = -frameLoopPause;
  }
  // Called once per change of sprite, not on every step.
  virtual void Show(const std::shared_ptr<engine::Sprite>& sprite) = 0;

  std::vector<std::shared_ptr<engine::Sprite>> sprites;
  // At 1 or less the sprite changes on every step.
  int spritePerFrame = 6;  // Steps to a sprite.
  bool loop = true;

  // The sprite to show next, one past the one on screen.
  std::size_t index = 0;
  int frame = 0;
};
static const engine::Registered<FrameAnimation> frameAnimation;

class ImageAnimation : public FrameAnimation {
 public:
  static void Describe(engine::TypeOf<ImageAnimation>& type) { type.Base<FrameAnimation>(); }

 private:
  void Show(const std::shared_ptr<engine::Sprite>& sprite) override {
    Owner().Require<engine::Image>().SetSprite(sprite);
  }
};
static const engine::Registered<ImageAnimation> imageAnimation;

class SpriteRendererAnimation : public FrameAnimation {
 public:
  static void Describe(engine::TypeOf<SpriteRendererAnimation>& type) {
    type.Base<FrameAnimation>().Field("frameLoopPause", &SpriteRendererAnimation::frameLoopPause);
  }

 private:
  void Show(const std::shared_ptr<engine::Sprite>& sprite) override {
    Owner().Require<engine::SpriteRenderer>().SetSprite(sprite);
  }
};
static const engine::Registered<SpriteRendererAnimation> spriteRendererAnimation;

// Scrolls the material of the Image beside it, and so every image that shares it.
class ImageMaterialScroller : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ImageMaterialScroller>& type) {
    type.Base<engine::Component>().Field("speed", &ImageMaterialScroller::speed);
  }

 private:
  void WhenStarted() override {
    auto& image = Owner().Require<engine::Image>();
    // Gives an image without a material one to scroll, since EachFrame skips an image that has
    // none.
    if (!image.Material()) image.SetMaterial(std::make_shared<engine::Material>());
  }
  void EachFrame() override {
    // Adding up frame by frame lets the speed change without a jump in the pattern. A speed of 0.5
    // reaches an offset of 1 after two seconds.
    currentScroll += speed * engine::Time::Delta();
    // Looked up afresh each frame, so a material swapped in later takes over at the current
    // offset.
    if (const auto& material = Owner().Require<engine::Image>().Material())
      material->SetMainTextureOffset(currentScroll);
  }

  engine::Vec2 speed;
  engine::Vec2 currentScroll;
};
static const engine::Registered<ImageMaterialScroller> imageMaterialScroller;

class RawImageScroller : public engine::Component {
 public:
  static void Describe(engine::TypeOf<RawImageScroller>& type) {
    type.Base<engine::Component>()
        .Field("rawImage", &RawImageScroller::rawImage)
        .Field("scrollRate", &RawImageScroller::scrollRate)
        .Field("autoSetRect", &RawImageScroller::autoSetRect);
  }

 private:
  void WhenStarted() override {
    const engine::Camera* camera = engine::Camera::Main();
    // On a 16:9 camera the height becomes 0.5625 for a width of 1, which matches the shape of the
    // screen. Without a main camera the rectangle keeps its own size.
    if (autoSetRect && camera) rawImage->SetTextureRect({0, 0, 1, 1 / camera->Aspect()});
  }
  void EachFrame() override {
    // Computed from the clock rather than added up, so scrollers with equal rates stay in step,
    // but changing the rate makes the pattern jump. At a rate of 0.1 the corner is at 1 after ten
    // seconds.
    const engine::Vec2 corner = scrollRate * engine::Time::Now();
    const engine::Rect shown = rawImage->TextureRect();
    // Only the corner moves; width and height are read back, which preserves the size chosen in
    // WhenStarted.
    rawImage->SetTextureRect({corner.x, corner.y, shown.width, shown.height});
  }

  engine::Ref<engine::RawImage> rawImage;
  engine::Vec2 scrollRate;
  bool autoSetRect = true;  // Keeps a pattern square on an image that fills the screen.
};
static const engine::Registered<RawImageScroller> rawImageScroller;

}  // namespace Game::UI
