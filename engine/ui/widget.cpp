/*
 * Turns pointer events into the pressed or switched-off look of a control. The handlers in the
 * header go through SetPress, which notes when the control will have risen again. PressDepth works
 * out the depth from that time whenever it is asked, so nothing has to run each frame, and Adjust
 * darkens the tint by it.
 */
#include "engine/ui/widget.h"

#include "engine/time/clock.h"
#include "engine/types/describe.h"
#include "engine/ui/ui_hits.h"

namespace engine {
namespace {

// It sinks at once, so that the shortest tap is seen, and takes this long to rise.
constexpr float kRiseSeconds = 0.12f;
constexpr float kPressedShade = 0.9f;

}  // namespace

void Widget::SetInteractable(bool value) {
  if (interactable == value) return;
  interactable = value;
  SetPress(false, isUnderPointer);
  WhenInteractableChanged();
}

bool Widget::LooksOff() const { return !interactable || ShutGroupAbove(Owner()); }

void Widget::SetPress(bool held, bool underPointer) {
  // Must come before the flags change, since IsPressed reads them: the rise counts from the last
  // moment it was pressed.
  if (IsPressed()) restsFrom = Clock::UnscaledSeconds() + kRiseSeconds;
  isHeld = held;
  isUnderPointer = underPointer;
}

void Widget::WhenDisabled() {
  isHeld = false;
  restsFrom = 0;
}

float Widget::PressDepth() const {
  if (IsPressed()) return 1;
  // Halfway, with 0.06 of the 0.12 seconds left, the depth is 0.5 * 0.5 = 0.25.
  const float left = Clamp01(static_cast<float>(restsFrom - Clock::UnscaledSeconds()) / kRiseSeconds);
  return left * left;
}

void Widget::Adjust(CanvasLook& look) const {
  const float shade = Lerp(1, kPressedShade, PressDepth());
  look.tint *= {shade, shade, shade, LooksOff() ? disabledOpacity : 1};
}

void Widget::Describe(TypeOf<Widget>& type) {
  type.Base<UiComponent>()
      .Abstract()
      .Field("interactable", &Widget::interactable)
      .Field("disabledOpacity", &Widget::disabledOpacity)
      .Operation("SetInteractable", &Widget::SetInteractable);
}
static const Registered<Widget> registered;

}  // namespace engine
