// Makes the phone vibrate.
#pragma once

namespace Zorv::Haptic {

enum class HapticType { Selection, Success, Warning, Failure, Light, Medium, Heavy, Rigid, Soft };

// It has no controller to play through yet, so the phone stays still.
class HapticManager {
 public:
  static void Haptic(HapticType /*hapticType*/) {}
};

}  // namespace Zorv::Haptic
