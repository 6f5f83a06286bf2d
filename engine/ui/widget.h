// Base of the controls that the player works: it knows whether it is on, and looks pressed or off.
#pragma once

#include "engine/ui/pointer_handlers.h"
#include "engine/ui/ui_component.h"

namespace engine {

class Widget : public UiComponent, public PressHandler, public HoverHandler {
 public:
  // One that isn't still stops the pointer, but does nothing.
  bool IsInteractable() const { return interactable; }
  void SetInteractable(bool value);
  // Also below a group that is not interactable.
  bool LooksOff() const;
  // Held down, with the pointer still on it.
  bool IsPressed() const { return isHeld && isUnderPointer; }

  void Adjust(CanvasLook& look) const override;

  static void Describe(TypeOf<Widget>& type);

 protected:
  // How far it has sunk under the finger, 0 to 1. Only for drawing.
  float PressDepth() const;

  virtual void WhenInteractableChanged() {}
  void WhenDisabled() override;

  float disabledOpacity = 0.5f;

 private:
  void WhenPointerDown(const PointerEvent&) override { SetPress(interactable, true); }
  void WhenPointerUp(const PointerEvent&) override { SetPress(false, isUnderPointer); }
  void WhenPointerEntered(const PointerEvent&) override { SetPress(isHeld, true); }
  void WhenPointerExited(const PointerEvent&) override { SetPress(isHeld, false); }
  void SetPress(bool held, bool underPointer);

  bool interactable = true;
  bool isHeld = false;
  bool isUnderPointer = false;
  double restsFrom = 0;  // The unscaled time at which it has risen again.
};

}  // namespace engine
