/*
 * Turns taps and calls by name into one event, and shrinks the drawn button while it is pressed.
 * Both ways in end at Click, which checks the state of the button before it raises the event.
 */
#include "engine/ui/button.h"

#include "engine/draw/sprite.h"
#include "engine/scene/object.h"
#include "engine/time/clock.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"

namespace engine {

// Set anew at each enabling. HasComeSince compares against it, so its argument must come from the
// unscaled clock too.
void Button::WhenEnabled() { shownSince = Clock::UnscaledSeconds(); }

void Button::Click() {
  if (IsInteractable() && IsActiveAndEnabled()) onClick.Raise();
}

// Null when the scene names no image and the object has none, so callers must check.
Image* Button::Image() const { return image ? image.Get() : Owner().Get<engine::Image>(); }

void Button::WhenCreated() {
  Widget::WhenCreated();
  if (disabledSprite && Image()) Image()->ServeAsFaceOf(*this);
}

void Button::Adjust(CanvasLook& look) const {
  Widget::Adjust(look);
  const float scale = Lerp(1, pressedScale, PressDepth());
  // The offset keeps the center in place: at scale 0.96 a center of 100 goes to 96 + 4 = 100. The
  // shrinking stands on the right because it applies to local points, before they become pixels.
  look.toPixels = look.toPixels * Affine{{scale, 0}, {0, scale}, GetRect().LocalRect().Center() * (1 - scale)};
}

void Button::Describe(TypeOf<Button>& type) {
  type.Base<Widget>()
      .Field("onClick", &Button::onClick)
      .Field("image", &Button::image)
      .Field("disabledSprite", &Button::disabledSprite)
      .Field("pressedScale", &Button::pressedScale)
      .Operation("Click", &Button::Click);
}
static const Registered<Button> registered;

}  // namespace engine
