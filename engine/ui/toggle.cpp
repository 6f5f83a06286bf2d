/*
 * Keeps an on/off state and draws it as one share from 0 to 1, which sets both checkmark and knob.
 * A click starts Slide, which follows isOn frame by frame; a change by code is drawn at once
 * unless a slide is running.
 */
#include "engine/ui/toggle.h"

#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/graphic.h"

namespace engine {
namespace {

constexpr float kSlideSeconds = 0.14f;

}  // namespace

void Toggle::SetIsOn(bool value) {
  if (isOn == value) return;
  SetIsOnSilently(value);
  onChanged.Raise(value);
}

void Toggle::SetIsOnSilently(bool value) {
  isOn = value;
  // Only the player's own tap slides: a screen that code fills in opens as it should be.
  if (!slide.IsRunning()) Show(isOn ? 1 : 0);
}

void Toggle::WhenClicked(const PointerEvent&) {
  if (!IsInteractable()) return;
  // Must start before SetIsOn, which would otherwise draw the end state at once.
  if (!slide.IsRunning()) slide = StartRoutine(Slide());
  SetIsOn(!isOn);
}

Routine Toggle::Slide() {
  do {
    co_await NextFrame{};
    // Reads isOn anew each frame, so a second tap turns the slide around midway.
    Show(MoveTowards(shown, isOn ? 1 : 0, Time::UnscaledDelta() / kSlideSeconds));
  } while (shown != (isOn ? 1 : 0));
}

void Toggle::Show(float share) {
  shown = share;
  // Eases both ends: a share of 0.25 becomes 0.156.
  const float eased = share * share * (3 - 2 * share);
  if (checkmark) checkmark->SetOpacity(eased);
  if (knob) knob->SetAnchoredPosition({(eased - 0.5f) * knobTravel, knob->AnchoredPosition().y});
}

void Toggle::Describe(TypeOf<Toggle>& type) {
  type.Base<Widget>()
      .Field("isOn", &Toggle::isOn)
      .Field("onChanged", &Toggle::onChanged)
      .Field("checkmark", &Toggle::checkmark)
      .Field("knob", &Toggle::knob)
      .Field("knobTravel", &Toggle::knobTravel)
      .Operation("SetIsOn", &Toggle::SetIsOn);
}
static const Registered<Toggle> registered;

}  // namespace engine
