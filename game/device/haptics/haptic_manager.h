// The one door through which the game makes the phone vibrate.
#pragma once

#include <string_view>

#include "engine/base/event.h"

namespace Zorv::Haptic {

enum class HapticType { Selection, Success, Warning, Failure, Light, Medium, Heavy, Rigid, Soft };

// Nothing plays before the first valid scene, or while the player has switched haptics off.
class HapticManager {
 public:
  static void Haptic(HapticType hapticType);
  // A row of data/device/Haptics.asset.
  static void Haptic(std::string_view hapticId);
  static void TransientHaptic(float amplitude, float frequency);
  static void StartContinuousHaptic(float amplitude, float frequency, float duration);
  static void StopAllHaptic();

  // Saved, and on at first.
  static bool HapticEnabled();
  static void SetHapticEnabled(bool enabled);
  static void ToggleHapticEnabled() { SetHapticEnabled(!HapticEnabled()); }
  static inline engine::StaticEvent<bool> HapticEnabledStateChangeAction;

  static bool IsInitialized();
};

}  // namespace Zorv::Haptic
