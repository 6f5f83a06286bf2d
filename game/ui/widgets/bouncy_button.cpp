// Lets a control answer the finger: it shrinks, clicks and ticks.
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/pointer_handlers.h"
#include "engine/ui/widget.h"
#include "game/device/haptics/haptic_manager.h"
#include "game/ui/audio/audio_manager.h"

namespace Game::UI {

using Audio::AudioManager;

// Stands beside a button, a switch or any other widget.
class BouncyButton : public engine::Component, public engine::PressHandler, public engine::HoverHandler {
 public:
  static void Describe(engine::TypeOf<BouncyButton>& type) {
    type.Base<engine::Component>()
        .Field("pressedScale", &BouncyButton::pressedScale)
        .Field("scaleTime", &BouncyButton::scaleTime)
        .Field("withAudio", &BouncyButton::withAudio)
        .Field("withHaptic", &BouncyButton::withHaptic);
  }

 private:
  // The scale at the start is the one every release returns to, so a control may have any size in
  // its scene.
  void WhenStarted() override { startScale = Owner().LocalScale(); }
  // A button that closes its own screen would otherwise come back shrunk.
  void WhenDisabled() override {
    scaling.Stop();
    pressed = false;
    // Restores the scale only if a press has changed it, so a scale set by other code survives a
    // switch-off.
    if (std::exchange(isOutOfShape, false)) Owner().SetLocalScale(startScale);
  }
  void WhenPointerDown(const engine::PointerEvent&) override {
    pressed = true;
    const engine::Widget* myButton = Owner().Get<engine::Widget>();
    // A control without a widget always answers; one whose widget is off or not interactable
    // doesn't shrink.
    if (myButton && !(myButton->IsInteractable() && myButton->IsActiveAndEnabled())) return;
    scaling.Stop();
    if (withAudio) AudioManager::Instance()->Play("ButtonDown");
    if (withHaptic) Zorv::Haptic::HapticManager::Haptic(Zorv::Haptic::HapticType::Selection);
    scaling = StartRoutine(ScaleTo(pressedScale));
  }
  void WhenPointerUp(const engine::PointerEvent&) override { Release(); }
  void WhenPointerExited(const engine::PointerEvent&) override { Release(); }

  void Release() {
    // Lifting the finger and sliding off both end here. The first clears the flag, so the second,
    // or an exit without a press, does nothing.
    if (!std::exchange(pressed, false)) return;
    scaling.Stop();
    if (withAudio) AudioManager::Instance()->Play("ButtonUp");
    scaling = StartRoutine(ScaleTo(startScale));
  }
  // Each frame starts from the scale reached so far, not from the first one. From 1 to 0.9 in 0.2
  // with frames of 0.1, the factors are 0 and 0.5, giving 1, 0.95 and then exactly 0.9. A
  // scaleTime of 0 skips the loop and its division.
  engine::Routine ScaleTo(engine::Vec3 endScale) {
    isOutOfShape = true;
    for (float elapsed = 0; elapsed < scaleTime;) {
      Owner().SetLocalScale(engine::Slerp(Owner().LocalScale(), endScale, elapsed / scaleTime));
      elapsed += engine::Time::Delta();
      co_await engine::NextFrame{};
    }
    Owner().SetLocalScale(endScale);
    // Still true after shrinking, as the finger is down; false once a release has brought the
    // scale back.
    isOutOfShape = pressed;
  }

  engine::Vec3 pressedScale{0.9f, 0.9f, 0.9f};
  float scaleTime = 0.2f;
  bool withAudio = true;
  bool withHaptic = true;

  engine::Vec3 startScale = engine::Vec3::One();
  bool pressed = false;
  bool isOutOfShape = false;
  engine::RoutineHandle scaling;
};
static const engine::Registered<BouncyButton> registered;

}  // namespace Game::UI
