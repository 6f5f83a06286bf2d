// Plays haptic clips, any number at once, on one clock and through one vibrator.
#pragma once

#include <string_view>

#include "engine/assets/resources.h"
#include "engine/base/event.h"
#include "game/device/brumvel/brumvel.h"
#include "game/device/brumvel/haptic_info.h"

namespace Brumvels {

enum class AndroidPredefinedEffect { Click, DoubleClick, Tick, Thud, Pop, HeavyClick, TextureTick };

enum class iOSPredefinedEffect {
  NotificationError,
  NotificationSuccess,
  NotificationWarning,
  ImpactLight,
  ImpactMedium,
  ImpactHeavy,
  ImpactSoft,
  ImpactRigid,
  SelectionFeedback,
};

// The vibrator gets one waveform of all clips to their ends, and a new one whenever a clip begins or ends. Where
// nothing begins, the handle is empty. Only the Android side is here.
class BrumvelsPlayer {
 public:
  // A text that is no clip is an error in the log.
  static HapticHandle PlayBrumvel(std::string_view json);
  static HapticHandle PlayBrumvel(const std::shared_ptr<engine::TextAsset>& file);
  static HapticHandle PlayBrumvel(const Brumvel& clip);
  // Intensity and sharpness run from 0 to 1.
  static HapticHandle PlayFlat(float duration, float intensity, float sharpness);
  static HapticHandle PlaySimpleTap(float intensity, float sharpness);
  // One that isn't playing is no matter.
  static void StopHaptic(const HapticHandle& handle);

  // These join neither the clips nor the clock.
  static void PlayPredefinedHaptic(iOSPredefinedEffect iosEffect, AndroidPredefinedEffect androidEffect);
  static void PlayAndroidPredefined(int effectCode);

  static bool HasAmplitudeControl();
  // Seconds, in steps of 10 ms; 0 while nothing plays.
  static float PlaybackTime();

  static inline engine::StaticEvent<HapticHandle> OnHapticStarted;
  static inline engine::StaticEvent<HapticHandle> OnHapticEnded;
};

}  // namespace Brumvels
