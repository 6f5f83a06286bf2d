// The properties that tweens know by themselves.
#include "engine/animation/tween.h"
#include "engine/scene/object.h"
#include "engine/sound/audio_source.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"

namespace engine::Tweens {
namespace {

// A step carries its values as four floats whatever the property's type, so that one kind of
// TweenStep fits all of them. Components that a type lacks are zero.
Vec4 Packed(float value) { return {value, 0, 0, 0}; }
Vec4 Packed(Vec2 value) { return {value.x, value.y, 0, 0}; }
Vec4 Packed(Vec3 value) { return {value.x, value.y, value.z, 0}; }
Vec4 Packed(Color value) { return {value.r, value.g, value.b, value.a}; }

// Undoes Packed. The branch is picked at compile time by Value alone, so a type that gets a Packed
// overload needs a branch here too, or no return is left for it.
template <class Value>
Value Unpacked(Vec4 packed) {
  if constexpr (std::is_same_v<Value, float>) return packed.x;
  if constexpr (std::is_same_v<Value, Vec2>) return {packed.x, packed.y};
  if constexpr (std::is_same_v<Value, Vec3>) return {packed.x, packed.y, packed.z};
  if constexpr (std::is_same_v<Value, Color>) return {packed.x, packed.y, packed.z, packed.w};
}

// Value is deduced from `to` and decides how many components reach `write`, while the Packed
// overload for `read` follows from what that returns. Both should be of one type: a Vec2 goes out
// as {x, y, 0, 0} and comes back as {x, y}.
template <class Value>
TweenStep Step(const Trackable& target, std::string_view property, auto read, auto write, Value to, float seconds) {
  return {.target = target,
          .property = property,
          .read = [read] { return Packed(read()); },
          .write = [write](Vec4 packed) { write(Unpacked<Value>(packed)); },
          .to = Packed(to),
          .seconds = seconds};
}

// The getter and setter are bound to the target's address. They neither copy it nor keep it alive.
TweenStep OfMember(auto& target, std::string_view property, auto getter, auto setter, auto to, float seconds) {
  return Step(target, property, std::bind_front(getter, &target), std::bind_front(setter, &target), to, seconds);
}

}  // namespace

TweenStep Move(UiRect& rect, Vec2 anchoredPosition, float seconds) {
  return OfMember(rect, "position", &UiRect::AnchoredPosition, &UiRect::SetAnchoredPosition, anchoredPosition, seconds);
}

TweenStep Move(Object& object, Vec3 localPosition, float seconds) {
  return OfMember(object, "position", &Object::LocalPosition, &Object::SetLocalPosition, localPosition, seconds);
}

TweenStep Scale(Object& object, Vec3 localScale, float seconds) {
  return OfMember(object, "scale", &Object::LocalScale, &Object::SetLocalScale, localScale, seconds);
}

TweenStep Opacity(CanvasGroup& group, float opacity, float seconds) {
  return OfMember(group, "opacity", &CanvasGroup::Opacity, &CanvasGroup::SetOpacity, opacity, seconds);
}

// All four components are animated, so the alpha moves to the one in `color` as well.
TweenStep Tint(Graphic& graphic, Color color, float seconds) {
  return OfMember(graphic, "color", &Graphic::Color, &Graphic::SetColor, color, seconds);
}

TweenStep Fill(Image& image, float amount, float seconds) {
  return OfMember(image, "fill", &Image::FillAmount, &Image::SetFillAmount, amount, seconds);
}

TweenStep Value(Slider& slider, float value, float seconds) {
  return OfMember(slider, "value", &Slider::Value, &Slider::SetValue, value, seconds);
}

TweenStep Scroll(ScrollView& view, Vec2 position, float seconds) {
  return OfMember(view, "position", &ScrollView::Position, &ScrollView::SetPosition, position, seconds);
}

TweenStep Volume(AudioSource& source, float volume, float seconds) {
  return OfMember(source, "volume", &AudioSource::Volume, &AudioSource::SetVolume, volume, seconds);
}

// For a number that has no step of its own. Both functions are stored in the step, so whatever
// they capture by reference must last as long as the step may run. An empty one is noticed only
// when the step calls it, as std::bad_function_call.
TweenStep Number(const Trackable& target, std::string_view property, std::function<float()> read,
                 std::function<void(float)> write, float to, float seconds) {
  return Step(target, property, std::move(read), std::move(write), to, seconds);
}

// Differs from Number in the type of `to`, which makes Step unpack four components for `write`
// instead of one.
TweenStep Tint(const Trackable& target, std::string_view property, std::function<Color()> read,
               std::function<void(Color)> write, Color to, float seconds) {
  return Step(target, property, std::move(read), std::move(write), to, seconds);
}

}  // namespace engine::Tweens
