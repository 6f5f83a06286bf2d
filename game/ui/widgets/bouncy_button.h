// Lets a control answer the finger: it shrinks, clicks and ticks.
#pragma once

#include "engine/scene/component.h"
#include "engine/ui/pointer_handlers.h"

namespace Game::UI {

// Stands beside a button, a switch or any other widget.
class BouncyButton : public engine::Component, public engine::PressHandler, public engine::HoverHandler {
 public:
  static void Describe(engine::TypeOf<BouncyButton>& type);

 private:
  void WhenStarted() override;
  void WhenDisabled() override;
  void WhenPointerDown(const engine::PointerEvent&) override;
  void WhenPointerUp(const engine::PointerEvent&) override { Release(); }
  void WhenPointerExited(const engine::PointerEvent&) override { Release(); }

  void Release();
  engine::Routine ScaleTo(engine::Vec3 endScale);

  engine::Vec3 pressedScale{0.9f, 0.9f, 0.9f};
  float scaleTime = 0.2f;
  bool withAudio = true;
  bool withHaptic = true;

  engine::Vec3 startScale = engine::Vec3::One();
  bool pressed = false;
  bool isOutOfShape = false;
  engine::RoutineHandle scaling;
};

}  // namespace Game::UI
