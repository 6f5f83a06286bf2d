// How the stage's stars are put before the player.
#pragma once

#include <string>

#include "game/economy/place/stage_star_handling.h"

namespace Gameplay::Stages {

// "7/20"
inline std::string StarsOfTotal(int stars) {
  return std::to_string(stars) + "/" + std::to_string(StageStarHandling::TotalStarsRequired());
}

// A stage without stars is complete.
inline float ShareOfTotal(int stars) {
  const int total = StageStarHandling::TotalStarsRequired();
  return total > 0 ? static_cast<float>(stars) / static_cast<float>(total) : 1;
}

}  // namespace Gameplay::Stages
