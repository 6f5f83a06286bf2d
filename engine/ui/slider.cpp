/*
 * Holds a number between two ends and shows it by moving anchors. Clicks and drags go to MoveTo,
 * which turns a pixel into a share of the track and calls SetValue, as code may do directly.
 * SetValue stores the value, calls Show and then raises onChanged, so a handler finds everything
 * in place.
 */
#include "engine/ui/slider.h"

#include "engine/types/describe.h"
#include "engine/ui/canvas.h"

namespace engine {

void Slider::SetValue(float wanted) {
  // Rounded first and clamped after, so the ends hold even if they aren't whole: with max at 2.5,
  // 2.7 becomes 3 and then 2.5.
  wanted = std::isnan(wanted) ? min : Clamp(wholeNumbers ? RoundHalfEven(wanted) : wanted, min, max);
  if (value == wanted) return;
  value = wanted;
  Show();
  onChanged.Raise(wanted);
}

void Slider::SetRange(float least, float most) {
  min = least;
  max = std::max(least, most);
  SetValue(value);
  // SetValue returns early if the value stays, yet its place changes: 1 is the end of 0 to 1 but a
  // quarter of 0 to 4.
  Show();
}

bool Slider::WantsDrag(Vec2 direction) const {
  return IsInteractable() && std::abs(direction.x) >= std::abs(direction.y);
}

void Slider::MoveTo(Vec2 pixel) {
  const UiRect& track = handle && handle->ParentRect() ? *handle->ParentRect() : GetRect();
  const std::optional<Vec2> point = Canvas::PixelToLocal(track.Owner(), pixel);
  if (!point || !IsInteractable()) return;
  SetValue(Lerp(min, max, InverseLerp(track.LocalRect().x, track.LocalRect().XMax(), point->x)));
}

void Slider::Show() {
  const float share = InverseLerp(min, max, value);
  if (fill) fill->SetAnchors({0, fill->AnchorMin().y}, {share, fill->AnchorMax().y});
  if (handle) handle->SetAnchors({share, handle->AnchorMin().y}, {share, handle->AnchorMax().y});
}

void Slider::Describe(TypeOf<Slider>& type) {
  type.Base<Widget>()
      .Field("value", &Slider::value)
      .Field("min", &Slider::min)
      .Field("max", &Slider::max)
      .Field("wholeNumbers", &Slider::wholeNumbers)
      .Field("onChanged", &Slider::onChanged)
      .Field("fill", &Slider::fill)
      .Field("handle", &Slider::handle)
      .Operation("SetValue", &Slider::SetValue);
}
static const Registered<Slider> registered;

}  // namespace engine
