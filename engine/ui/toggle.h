// A switch or a check box.
#pragma once

#include "engine/scene/scene_event.h"
#include "engine/ui/widget.h"

namespace engine {

class Graphic;

class Toggle final : public Widget, public ClickHandler {
 public:
  bool IsOn() const { return isOn; }
  void SetIsOn(bool value);
  void SetIsOnSilently(bool value);
  // On every real change, by the player or by SetIsOn.
  SceneEvent<bool>& OnChanged() { return onChanged; }

  static void Describe(TypeOf<Toggle>& type);

 private:
  void WhenEnabled() override { Show(isOn ? 1 : 0); }
  void WhenClicked(const PointerEvent&) override;
  Routine Slide();
  void Show(float share);

  bool isOn = false;
  SceneEvent<bool> onChanged;
  Ref<Graphic> checkmark;  // Seen while it is on.
  Ref<UiRect> knob;        // Stands half its travel to the left or right of its anchor.
  float knobTravel = 32;

  float shown = 0;
  RoutineHandle slide;
};

}  // namespace engine
