// What the game asks of the device it runs on.
#pragma once

#include "engine/base/static.h"

namespace engine {

enum class ScreenSleep { SystemSetting, Never };

enum class LoadPriority { Low, Normal, High };

// Kept for the run. The target frame rate paces the frames, with a window and without.
class DeviceSettings {
 public:
  static int TargetFrameRate() { return state->targetFrameRate; }
  // A rate below 1 asks for the device's own.
  static void SetTargetFrameRate(int rate) { state->targetFrameRate = rate > 0 ? rate : kDeviceFrameRate; }

  // 0 spares the battery, 1 is the best.
  static int QualityLevel() { return state->qualityLevel; }
  static void SetQualityLevel(int level) { state->qualityLevel = level > 0 ? 1 : 0; }

  static engine::ScreenSleep ScreenSleep() { return state->screenSleep; }
  static void SetScreenSleep(engine::ScreenSleep sleep) { state->screenSleep = sleep; }

  static LoadPriority BackgroundLoadPriority() { return state->backgroundLoadPriority; }
  static void SetBackgroundLoadPriority(LoadPriority priority) { state->backgroundLoadPriority = priority; }

 private:
  static constexpr int kDeviceFrameRate = 30;

  struct State {
    int targetFrameRate = kDeviceFrameRate;
    int qualityLevel = 1;
    engine::ScreenSleep screenSleep = engine::ScreenSleep::SystemSetting;
    LoadPriority backgroundLoadPriority = LoadPriority::Normal;
  };
  static inline constinit Static<State> state;
};

}  // namespace engine
