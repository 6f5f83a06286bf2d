#include "game/ui/widgets/bouncy_button.h"

#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/widget.h"
#include "game/device/haptics/haptic_manager.h"
#include "game/ui/audio/audio_manager.h"

namespace Game::UI {

using Audio::AudioManager;

void BouncyButton::WhenStarted() { startScale = Owner().LocalScale(); }

// A button that closes its own screen would otherwise come back shrunk.
void BouncyButton::WhenDisabled() {
  scaling.Stop();
  pressed = false;
  if (std::exchange(isOutOfShape, false)) Owner().SetLocalScale(startScale);
}

void BouncyButton::WhenPointerDown(const engine::PointerEvent&) {
  pressed = true;
  const engine::Widget* myButton = Owner().Get<engine::Widget>();
  if (myButton && !(myButton->IsInteractable() && myButton->IsActiveAndEnabled())) return;
  scaling.Stop();
  if (withAudio) AudioManager::Instance()->Play("ButtonDown");
  if (withHaptic) Zorv::Haptic::HapticManager::Haptic(Zorv::Haptic::HapticType::Selection);
  scaling = StartRoutine(ScaleTo(pressedScale));
}

void BouncyButton::Release() {
  if (!std::exchange(pressed, false)) return;
  scaling.Stop();
  if (withAudio) AudioManager::Instance()->Play("ButtonUp");
  scaling = StartRoutine(ScaleTo(startScale));
}

engine::Routine BouncyButton::ScaleTo(engine::Vec3 endScale) {
  isOutOfShape = true;
  for (float elapsed = 0; elapsed < scaleTime;) {
    Owner().SetLocalScale(engine::Slerp(Owner().LocalScale(), endScale, elapsed / scaleTime));
    elapsed += engine::Time::Delta();
    co_await engine::NextFrame{};
  }
  Owner().SetLocalScale(endScale);
  isOutOfShape = pressed;
}

void BouncyButton::Describe(engine::TypeOf<BouncyButton>& type) {
  type.Base<engine::Component>()
      .Field("pressedScale", &BouncyButton::pressedScale)
      .Field("scaleTime", &BouncyButton::scaleTime)
      .Field("withAudio", &BouncyButton::withAudio)
      .Field("withHaptic", &BouncyButton::withHaptic);
}
static const engine::Registered<BouncyButton> registered;

}  // namespace Game::UI
