// A player's milestones. Each feature reports its own.
#pragma once

#include <string>

namespace Game::Analytics {

class Milestones {
 public:
  // Tells the measurement partners the milestone's token, under a name that a person can read, and analytics of some by
  // name. What has no token in MmpCustomEventTokenConstants is no milestone, and nothing happens.
  static void Report(const std::string& milestone, const std::string& readableName = "");
};

}  // namespace Game::Analytics
