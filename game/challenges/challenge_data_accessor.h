// Reads the tables of the challenge mode.
#pragma once

#include <string_view>

namespace Gameplay::Challenges {

// TODO(challenges): it has no tables.
class ChallengeDataAccessor {
 public:
  // The factor on what the debuff slows down or makes dearer.
  static double GetDebuffValue(std::string_view /*debuffId*/) { return 1; }
};

}  // namespace Gameplay::Challenges
