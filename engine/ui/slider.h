// A number that the player sets by moving a handle from left to right. One that isn't interactable is a progress bar.
#pragma once

#include "engine/scene/scene_event.h"
#include "engine/ui/widget.h"

namespace engine {

class Slider final : public Widget, public ClickHandler, public DragHandler {
 public:
  float Value() const { return value; }
  // Held between the ends.
  void SetValue(float wanted);
  float MinValue() const { return min; }
  float MaxValue() const { return max; }
  // The value is drawn in between them.
  void SetRange(float least, float most);
  // On every real change, by the player or by code.
  SceneEvent<float>& OnChanged() { return onChanged; }

  static void Describe(TypeOf<Slider>& type);

 private:
  void WhenEnabled() override { Show(); }
  // A mere press moves nothing: it may be the start of scrolling the list that the slider is in.
  void WhenClicked(const PointerEvent& event) override { MoveTo(event.position); }
  bool WantsDrag(Vec2 direction) const override;
  void WhenDragged(const PointerEvent& event) override { MoveTo(event.position); }
  void MoveTo(Vec2 pixel);
  void Show();

  float value = 0;
  float min = 0;
  float max = 1;
  bool wholeNumbers = false;
  SceneEvent<float> onChanged;
  // Each moves across the rectangle above it, by its anchors.
  Ref<UiRect> fill;
  Ref<UiRect> handle;
};

}  // namespace engine
