// Pictures that move: flip books, and patterns that scroll.
#pragma once

#include <memory>
#include <vector>

#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace engine {
class RawImage;
class Sprite;
}  // namespace engine

namespace Game::UI {

// Shows its sprites in turn, counting in fixed steps.
class FrameAnimation : public engine::Component {
 public:
  static void Describe(engine::TypeOf<FrameAnimation>& type);

 protected:
  int frameLoopPause = 0;  // Steps for which the last sprite stays longer.

 private:
  void FixedStep() override;
  virtual void Show(const std::shared_ptr<engine::Sprite>& sprite) = 0;

  std::vector<std::shared_ptr<engine::Sprite>> sprites;
  int spritePerFrame = 6;  // Steps to a sprite.
  bool loop = true;

  std::size_t index = 0;
  int frame = 0;
};

class ImageAnimation : public FrameAnimation {
 public:
  static void Describe(engine::TypeOf<ImageAnimation>& type);

 private:
  void Show(const std::shared_ptr<engine::Sprite>& sprite) override;
};

class SpriteRendererAnimation : public FrameAnimation {
 public:
  static void Describe(engine::TypeOf<SpriteRendererAnimation>& type);

 private:
  void Show(const std::shared_ptr<engine::Sprite>& sprite) override;
};

// Scrolls the material of the Image beside it, and so every image that shares it.
class ImageMaterialScroller : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ImageMaterialScroller>& type);

 private:
  void WhenStarted() override;
  void EachFrame() override;

  engine::Vec2 speed;
  engine::Vec2 currentScroll;
};

class RawImageScroller : public engine::Component {
 public:
  static void Describe(engine::TypeOf<RawImageScroller>& type);

 private:
  void WhenStarted() override;
  void EachFrame() override;

  engine::Ref<engine::RawImage> rawImage;
  engine::Vec2 scrollRate;
  bool autoSetRect = true;  // Keeps a pattern square on an image that fills the screen.
};

}  // namespace Game::UI
