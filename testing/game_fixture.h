// The fixture of tests that need the game, with stand-ins for the phone and the outside parties.
#pragma once

#include <map>

#include "testing/engine_fixture.h"

// The game isn't started yet, so that a test can first write assets and preferences and instruct the stand-ins.
class GameFixture : public EngineFixture {
 protected:
  GameFixture();

  // Runs every start-up hook and loads a first scene with these roots and nothing else. No frame has run.
  void Start(std::string_view roots = "[]");
  // Starts as a player does, from the boot scene.
  static void Boot();

  // None of these starts the game again.
  void KillAndReopen(double secondsLater = 0) override;
  void CloseAndReopen(double secondsLater = 0);
  // Kills the run, and begins one on the phone with that id, which is empty the first time. "" is the first phone.
  void SwitchToPhone(const std::string& id);
  // Kills the run, and begins one on the same phone without any of its files.
  void WipePhone();

  // What the outside parties know, for all phones: services::Outside::File finds its files here.
  const std::filesystem::path outside = folder / "outside";

 private:
  void JoinTheWorld();

  std::string phone;
  std::map<std::string, std::filesystem::path> phoneFolders{{"", folder}};
  int foldersMade = 0;
};
