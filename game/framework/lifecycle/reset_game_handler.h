// Restarts the game in place by loading the boot scene again. It clears no saved value.
#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"

namespace Zorv::Lifecycle {

struct ResetGameOptions {
  ResetGameOptions() = default;
  ResetGameOptions(float displayLoadingDuration, std::optional<std::string> displayLoadingMessage)
      : dontReset(false),
        displayLoadingDuration(displayLoadingDuration),
        displayLoadingMessage(std::move(displayLoadingMessage)) {}

  bool dontReset = true;             // For those who load a save state; ResetGame doesn't look at it.
  float displayLoadingDuration = 0;  // Unscaled seconds of the loading screen before the scene is asked for.
  std::optional<std::string> displayLoadingMessage;
};

class ResetGameHandler {
 public:
  // onPreLoadFirstScene runs just before the load is asked for, and onComplete just after: still in the old scene.
  static void ResetGame(const std::optional<ResetGameOptions>& options = {}, engine::Action<> onComplete = {},
                        engine::Action<> onPreLoadFirstScene = {});
  static void SetResetGameSceneIndex(int sceneIndex);
  static int ResetGameSceneIndex();

  static bool ResetProcessActive();
  static inline engine::StaticEvent<> ResetGameCalledAction;
  // The reset scene has loaded.
  static inline engine::StaticEvent<> ResetGameProcessCompleteAction;

 private:
  template <bool HidesLoadingScreen>
  static void OnResetSceneLoaded();
};

}  // namespace Zorv::Lifecycle
