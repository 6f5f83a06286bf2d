// The fixture of tests that need a run of the engine.
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <string>
#include <vector>

#include "engine/base/log.h"

// Each test is a run of its own with an empty folder. An error in the log fails the test, unless it takes it.
class EngineFixture : public testing::Test {
 protected:
  EngineFixture();
  ~EngineFixture() override;

  // The texts logged so far at one level.
  std::vector<std::string> Logged(engine::LogLevel level) const;
  // The texts of the errors and exceptions logged so far, which thereby count as expected.
  std::vector<std::string> TakeErrors();

  const std::filesystem::path folder;
  std::vector<engine::LogEntry> log;
};
