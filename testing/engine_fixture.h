// The fixture of tests that need a run of the engine.
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/log.h"

namespace engine {
class Object;
}

// Each test is a run of its own with an empty folder. No start-up hook runs unless the test starts the Loop. An error
// in the log fails the test, unless the test takes it.
class EngineFixture : public testing::Test {
 protected:
  static constexpr double kFrameSeconds = 1.0 / 60;

  EngineFixture();
  ~EngineFixture() override;

  // While an advert or a page covers the game, its time passes in place of the frames.
  static void Step(int frames = 1, double secondsEach = kFrameSeconds);
  static void Play(double seconds);
  // Into the background for that long, and back. No frame runs.
  static void Leave(double seconds);
  // Ends the run as a kill does, and begins another on the same files, that much later.
  virtual void KillAndReopen(double secondsLater = 0);

  // An object as a scene file writes it:  Build(R"({ name: "Door", Hinge: { angle: 90 } })")
  static engine::Object& Build(std::string_view description, engine::Object* parent = nullptr);
  // A file for this test alone, in place of or beside the game's assets:  WriteAsset("scenes/Cellar.scene", "[]")
  void WriteAsset(std::string_view path, std::string_view contents) const;

  // The texts logged so far at one level.
  std::vector<std::string> Logged(engine::LogLevel level) const;
  // The texts of the errors and exceptions logged so far, which thereby count as expected.
  std::vector<std::string> TakeErrors();

  const std::filesystem::path folder;
  // Where the next run keeps its files.
  std::filesystem::path dataFolder = folder;
  std::vector<engine::LogEntry> log;

 private:
  void BeginRun();
};
