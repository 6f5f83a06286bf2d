// Components that let a scene follow the haptics switch, and play a haptic on an event.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/device/haptics/haptic_manager.h"

namespace Zorv::Haptic {

// Mirrors the manager's switch into scene events. It keeps no copy of the state: it reads it once
// at the start and then follows the manager's action.
class HapticEnabledHandler : public engine::Component {
 public:
  void ToggleEnabled() { HapticManager::ToggleHapticEnabled(); }

  static void Describe(engine::TypeOf<HapticEnabledHandler>& type) {
    type.Base<engine::Component>()
        .Field("hapticEnabledStateChangeEvent", &HapticEnabledHandler::hapticEnabledStateChangeEvent)
        .Field("hapticEnabledEvent", &HapticEnabledHandler::hapticEnabledEvent)
        .Field("hapticDisabledEvent", &HapticEnabledHandler::hapticDisabledEvent)
        .Operation("ToggleEnabled", &HapticEnabledHandler::ToggleEnabled);
  }

 private:
  void WhenStarted() override {
    hapticEnabledStateChangeEvent.Raise(HapticManager::HapticEnabled());
    HapticManager::HapticEnabledStateChangeAction() += {this, &HapticEnabledHandler::Refresh};
    // The action reports only later changes, so the present state is put out by hand.
    Refresh(HapticManager::HapticEnabled());
  }

  // Raises the event that carries the state first, then one of the two plain ones, so a scene can
  // wire up either kind.
  void Refresh(bool isEnabled) {
    hapticEnabledStateChangeEvent.Raise(isEnabled);
    (isEnabled ? hapticEnabledEvent : hapticDisabledEvent).Raise();
  }

  engine::SceneEvent<bool> hapticEnabledStateChangeEvent;
  engine::SceneEvent<> hapticEnabledEvent;
  engine::SceneEvent<> hapticDisabledEvent;
};
static const engine::Registered<HapticEnabledHandler> enabledHandler;

// The base of components that play one haptic when told to. The operation is described here once,
// and the call through the member pointer is virtual, so it reaches the derived class's DoHaptic.
class HapticListener : public engine::Component {
 public:
  virtual void DoHaptic() = 0;

  static void Describe(engine::TypeOf<HapticListener>& type) {
    type.Base<engine::Component>().Operation("DoHaptic", &HapticListener::DoHaptic);
  }
};

class HapticListenerSimple : public HapticListener {
 public:
  // Before the manager has a controller, this does nothing.
  void DoHaptic() override { HapticManager::Haptic(hapticType); }

  static void Describe(engine::TypeOf<HapticListenerSimple>& type) {
    type.Base<HapticListener>().Field("hapticType", &HapticListenerSimple::hapticType);
  }

 private:
  HapticType hapticType = HapticType::Selection;
};
static const engine::Registered<HapticListenerSimple> simpleListener;

}  // namespace Zorv::Haptic
