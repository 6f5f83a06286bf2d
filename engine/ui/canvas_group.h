// Fades an object with everything below it, or shuts the pointer out of it.
#pragma once

#include "engine/ui/ui_component.h"

namespace engine {

class CanvasGroup final : public UiComponent {
 public:
  // An invisible group still takes input.
  float Opacity() const { return opacity; }
  void SetOpacity(float value) { opacity = Clamp01(value); }
  // When not, nothing in it answers, though it still covers what lies behind.
  bool IsInteractable() const { return interactable; }
  void SetInteractable(bool value) { interactable = value; }
  // When not, the pointer passes through it.
  bool BlocksInput() const { return blocksInput; }
  void SetBlocksInput(bool value) { blocksInput = value; }

  void Adjust(CanvasLook& look) const override { look.tint.a *= opacity; }

  static void Describe(TypeOf<CanvasGroup>& type);

 private:
  float opacity = 1;
  bool interactable = true;
  bool blocksInput = true;
};

}  // namespace engine
