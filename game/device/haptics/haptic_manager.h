// Makes the phone vibrate.
#pragma once

#include <string_view>

namespace Zorv::Haptic {

enum class HapticType { Selection, Success, Warning, Failure, Light, Medium, Heavy, Rigid, Soft };

// TODO(device): it has no controller to play through, so the phone stays still.
class HapticManager {
 public:
  static void Haptic(HapticType /*hapticType*/) {}
  static void Haptic(std::string_view /*patternName*/) {}
  static void SetHapticEnabled(bool /*enabled*/) {}
};

}  // namespace Zorv::Haptic
