// Trades quality and frame rate for battery life.
#pragma once

namespace Zorv::Lifecycle {

// It starts on for a weak device, and off for any other.
class BatterySaverManager {
 public:
  static bool Enabled();
  static void SetBatterySaverMode(bool batterySaveEnabled);

  static void Initialise();
};

}  // namespace Zorv::Lifecycle
