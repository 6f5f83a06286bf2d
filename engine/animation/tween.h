// Tweens: motion that code makes up as it goes, from wherever a value stands to where it should be.
//
//   Tween(*this).Then(Tweens::Value(*slider, 0.5f, 0.2f)).Play();
//
//   opening = Tween(*this)
//                 .Then(Tweens::Move(*panel, {0, 80}, 0.4f))
//                 .With(Tweens::Opacity(*group, 1, 0.2f))
//                 .Then(Tweens::Move(*panel, {0, 0}, 0.2f).Eased(Ease::Overshoot))
//                 .Call({this, &Shop::Opened});
//   opening.Play();
#pragma once

#include <functional>
#include <memory>

#include "engine/animation/clip.h"
#include "engine/base/action.h"

namespace engine {

class AudioSource;
class CanvasGroup;
class Graphic;
class Image;
class Object;
class ScrollView;
class Slider;
class UiRect;

// One property on its way. It sets out from the value that it finds when its time comes, and takes the property over
// from any step that is still moving it.
struct TweenStep {
  TweenStep Eased(Ease value) &&;
  TweenStep WhenStarted(Action<> action) &&;
  TweenStep WhenDone(Action<> action) &&;

  // These two tell properties apart. Once the target is gone, the step only takes its time.
  Ref<const Trackable> target;
  std::string_view property;
  std::function<Vec4()> read;
  std::function<void(Vec4)> write;

  Vec4 to;
  float seconds = 0;
  Ease ease = Ease::Out;
  Action<> started;
  Action<> done;
};

namespace Tweens {

TweenStep Move(UiRect& rect, Vec2 anchoredPosition, float seconds);
TweenStep Move(Object& object, Vec3 localPosition, float seconds);
TweenStep Scale(Object& object, Vec3 localScale, float seconds);
TweenStep Opacity(CanvasGroup& group, float opacity, float seconds);
TweenStep Tint(Graphic& graphic, Color color, float seconds);
TweenStep Fill(Image& image, float amount, float seconds);
TweenStep Value(Slider& slider, float value, float seconds);
// To a ScrollView::Position.
TweenStep Scroll(ScrollView& view, Vec2 position, float seconds);
TweenStep Volume(AudioSource& source, float volume, float seconds);

// Any other property, under a name that is a literal.
TweenStep Number(const Trackable& target, std::string_view property, std::function<float()> read,
                 std::function<void(float)> write, float to, float seconds);
TweenStep Tint(const Trackable& target, std::string_view property, std::function<Color()> read,
               std::function<void(Color)> write, Color to, float seconds);

}  // namespace Tweens

// Steps along one stretch of time. Copies are the same tween, and one that plays needs nobody to keep it.
// It goes on while its owner is switched off, and ends with it.
class Tween {
 public:
  // An empty one, which can only be stopped and asked.
  Tween() = default;
  explicit Tween(const Trackable& owner);

  // After all so far; together with the step added last; at that second.
  Tween& Then(TweenStep step);
  Tween& With(TweenStep step);
  Tween& At(float second, TweenStep step);
  Tween& Wait(float seconds) { return Then({.seconds = seconds}); }
  Tween& Call(Action<> action) { return Then({.done = std::move(action)}); }

  // Until it is stopped.
  Tween& Loop();
  Tween& InUnscaledTime();

  // From its beginning, also when it is playing already.
  Tween& Play();
  // The values stay where they got to, and nobody is told.
  void Stop();
  bool IsPlaying() const;

  struct Run;

 private:
  Run& Own() const;

  std::shared_ptr<Run> run;
};

}  // namespace engine
