// One rival of the league, as he is saved.
#pragma once

#include <string>

#include "engine/types/type_of.h"

namespace Game::Social {

struct DataSocialLeaderboardPlayer {
  std::string playerName;
  float progressionRate = 0;
  bool isPremium = false;
  float timeFactor = 0;  // His clock's offset, in hours.
  float currentScore = 0;
  int progressionCurveIndex = 0;
  std::string hatId;  // Empty for none.
  int playerIndex = 0;

  static void Describe(engine::TypeOf<DataSocialLeaderboardPlayer>& type);
};

}  // namespace Game::Social
