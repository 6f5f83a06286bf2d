// The rivals of the league: they are made up when the player joins, and live through each day by a clock of their own.
#pragma once

#include <vector>

#include "engine/time/date_time.h"
#include "game/social/league/data_social_leaderboard_player.h"

namespace Game::Social {

using Rivals = std::vector<DataSocialLeaderboardPlayer>;

// Makes as many as the league has places. None has a star yet.
Rivals MakeRivals();

// Lets them play from one moment to another. `par` is what a middling one gains in a day.
void AdvanceRivals(Rivals& rivals, engine::DateTime from, engine::DateTime to, float par);

}  // namespace Game::Social
