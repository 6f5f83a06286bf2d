// Starts the game again, so that it runs on changed remote data.
#pragma once

#include "game/framework/lifecycle/reset_game_handler.h"

namespace Gameplay::Stages {

// It listens to nothing by itself: a fetch never takes the stage from under the player.
class RemoteDataChangeListener {
 public:
  static void OnRemoteDataChangeDetected() { ResetGameToSyncData(); }
  static void ResetGameToSyncData() {
    Zorv::Lifecycle::ResetGameHandler::ResetGame(Zorv::Lifecycle::ResetGameOptions(1, "Reloading..."));
  }
};

}  // namespace Gameplay::Stages
