// One rival of the league, as he is saved.
#pragma once

#include <string>
#include <vector>

#include "engine/types/type_of.h"
#include "game/save/saved.h"

namespace Game::Social {

// A value: who changes is replaced by the changed copy.
struct DataSocialLeaderboardPlayer {
  // What the table shows, in whole stars.
  int CurrentScore() const;

  // The rate never falls below 0.
  DataSocialLeaderboardPlayer MutateProgressionRate(float mutation) const;
  DataSocialLeaderboardPlayer SetProgressionCurveIndex(int index) const;
  DataSocialLeaderboardPlayer UpdateScore(float by) const;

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

using SaveValueSocialLeaderboardPlayers = Zorv::Save::SaveValueOf<std::vector<DataSocialLeaderboardPlayer>>;

}  // namespace Game::Social
