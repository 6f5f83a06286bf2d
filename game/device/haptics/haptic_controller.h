// What plays the HapticManager's requests.
#pragma once

#include "game/device/haptics/haptic_manager.h"

namespace Zorv::Haptic {

// The manager calls Initialize first and stores the controller only after it returns. It then
// passes on the saved switch, so an implementation can start switched off and wait for
// SetHapticEnabled.
class HapticController : public engine::Trackable {
 public:
  virtual void Initialize() = 0;
  virtual void SetHapticEnabled(bool enabled) = 0;
  virtual void Haptic(HapticType hapticType) = 0;
  virtual void Haptic(std::string_view hapticId) = 0;
  virtual void TransientHaptic(float amplitude, float frequency) = 0;
  virtual void StartContinuousHaptic(float amplitude, float frequency, float duration) = 0;
  virtual void StopAllHaptic() = 0;
};

}  // namespace Zorv::Haptic
