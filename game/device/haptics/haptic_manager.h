// Makes the phone vibrate.
#pragma once

namespace Zorv::Haptic {

enum class HapticType { Selection, Success, Warning, Failure, Light, Medium, Heavy, Rigid, Soft };

// TODO(device): it has no controller to play through, so the phone stays still.
class HapticManager {
 public:
  static void Haptic(HapticType /*hapticType*/) {}
  static void SetHapticEnabled(bool /*enabled*/) {}
};

}  // namespace Zorv::Haptic
