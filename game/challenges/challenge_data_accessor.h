// Reads the tables of the challenge mode.
#pragma once

#include <string_view>

namespace Gameplay::Challenges {

// TODO(challenges): it has no tables.
class ChallengeDataAccessor {
 public:
  // The factor that the booster brings.
  static double GetBoosterValue(std::string_view /*boosterId*/) { return 1; }
};

}  // namespace Gameplay::Challenges
