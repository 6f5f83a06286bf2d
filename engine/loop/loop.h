// One run of the game: its start, its frames and its end.
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/event.h"

namespace engine {

struct StartOptions {
  std::string firstScene;  // Empty for the scene with build index 0.
  std::uint32_t hookShuffleSeed = 0;
};

// Whoever drives it lets time pass on the Clock between frames, and ends the run with DropStatics().
class Loop {
 public:
  // Runs the start-up hooks and loads the first scene.
  static void Start(const StartOptions& options = {});
  // Does nothing while the game is in the background, or after it quit.
  static void RunFrame();
  // What closing the window means: the focus is lost, then components hear of the quit.
  static void Quit();

  // False in tools, which use the game's code without starting it.
  static bool IsGameRunning();
  static bool HasQuit();

  // The moment in a frame at which a window draws it.
  static Event<>& ReadyToDraw();
};

}  // namespace engine
