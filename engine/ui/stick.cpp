/*
 * Follows one finger from its press to its end and turns its distance from a movable middle into a
 * direction. WhenFingerCame stores the finger and the middle; Advance looks the finger up again,
 * then lets go or pulls the middle along, and Show brings base and knob up to date. The middle is
 * in pixels, while pulls and the radius are in canvas units.
 */
#include "engine/ui/stick.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"

namespace engine {
namespace {

const Touch* TouchOf(std::optional<int> finger) {
  // An empty finger equals no touch, so a stick that isn't held gets null.
  const auto touch = std::ranges::find(Input::Touches(), finger, &Touch::finger);
  return touch == Input::Touches().end() || touch->IsOver() ? nullptr : &*touch;
}

}  // namespace

Vec2 Stick::Direction() const {
  const Vec2 pull = Pull();
  const float share = Length(pull) / radius;
  if (share <= restZone) return {};
  // Grows from 0 at the edge of the rest zone instead of jumping: at half the radius, (0.5 - 0.12)
  // / 0.88 gives about 0.43.
  return Normalized(pull) * Min(1, (share - restZone) / (1 - restZone));
}

void Stick::LetGo() {
  finger.reset();
  Show();
}

void Stick::WhenCreated() {
  UiComponent::WhenCreated();
  Show();
}

void Stick::WhenFingerCame(int newFinger, Vec2 pixel) {
  if (TouchOf(finger)) return;
  finger = newFinger;
  middle = pixel;
  Show();
}

void Stick::Advance() {
  if (!finger) return;
  if (!TouchOf(finger)) return LetGo();
  const Vec2 pull = Pull();
  const float excess = Length(pull) - radius;
  const Canvas* canvas = Canvas::RootAbove(Owner());
  // With a radius of 70 and a scale of 2, a thumb 100 units out moves the middle by 60 pixels,
  // which brings the pull back to 70.
  if (excess > 0 && canvas) middle += Normalized(pull) * excess * canvas->ScaleFactor();
  Show();
}

Vec2 Stick::Pull() const {
  const Touch* touch = TouchOf(finger);
  const Canvas* canvas = Canvas::RootAbove(Owner());
  return touch && canvas ? (touch->position - middle) / canvas->ScaleFactor() : Vec2{};
}

void Stick::Show() const {
  if (!base) return;
  base->Owner().SetActive(finger.has_value());
  if (!finger) return;
  const std::optional<Vec2> place = Canvas::PixelToLocal(Owner(), middle);
  if (place) base->Owner().SetLocalPosition({place->x, place->y, 0});
  const Vec2 pull = Pull();
  if (knob) knob->SetAnchoredPosition(Normalized(pull) * Min(Length(pull), radius));
}

void Stick::Describe(TypeOf<Stick>& type) {
  type.Base<UiComponent>()
      .Field("base", &Stick::base)
      .Field("knob", &Stick::knob)
      .Field("radius", &Stick::radius)
      .Field("restZone", &Stick::restZone);
}
static const Registered<Stick> registered;

}  // namespace engine
