// The fixture of tests that need the game, with stand-ins for the phone and the outside parties.
#pragma once

#include "testing/engine_fixture.h"

// The game isn't started yet, so that a test can first write assets and preferences and instruct the stand-ins.
class GameFixture : public EngineFixture {
 protected:
  GameFixture();

  // Runs every start-up hook and loads a first scene with these roots and nothing else. No frame has run.
  void Start(std::string_view roots = "[]");
  // Starts as a player does, from the boot scene.
  static void Boot();

  // Neither starts the game again.
  void KillAndReopen(double secondsLater = 0) override;
  void CloseAndReopen(double secondsLater = 0);
};
