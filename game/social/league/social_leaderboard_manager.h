// Runs the league.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "game/social/league/data_social_leaderboard_player.h"

namespace Game::Social {

// TODO(social): there is no league yet.
class SocialLeaderboardManager {
 public:
  static std::vector<DataSocialLeaderboardPlayer> CurrentPlayers() { return {}; }

  // When other rivals have come.
  static inline engine::StaticEvent<> OnSetPlayers;
};

}  // namespace Game::Social
