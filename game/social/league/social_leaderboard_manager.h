// Runs the league: from when to when, who has joined, what counts, and what the player has won at its end.
#pragma once

#include <optional>

#include "engine/base/event.h"
#include "game/economy/data/castle_reward.h"
#include "game/social/league/league_rivals.h"
#include "game/social/league/social_leaderboard_tables.h"

namespace Game::Social {

// The remote table names the week, and there is no league before it has come. Dates follow the phone's UTC clock. A
// position is a place counted from 0.
class SocialLeaderboardManager {
 public:
  using Reward = Gameplay::Castle::CastleReward;

  static SocialLeaderboardStatus CurrentState();
  // When the league begins, or when it ends.
  static engine::DateTime NextStatusUpdate();
  static bool LeaderboardEnabled();
  // What a rival gains in a day whose multiplier is 1. After a strong week it is more.
  static float ParStarsPerDay();

  // The rivals and the player's stars in the league that was joined last, also when it is over.
  static const Rivals& CurrentPlayers();
  static int CurrentScore();
  static int CurrentPosition();

  // Does nothing unless a league is on that the player hasn't joined.
  static void JoinLeaderboard();
  // Until when the rivals have played.
  static engine::DateTime LastUpdate();
  // Lets them play until now.
  static void RequestRefresh();

  // The result of a league that is over, until its reward is claimed.
  static bool ShouldShowFinalResult();
  static int FinalPosition();
  static Reward FinalReward();
  static std::optional<Reward> ClaimPositionReward();

  static inline engine::StaticEvent<Rivals> OnPlayersUpdated;
  static inline engine::StaticEvent<int> OnScoreUpdated;
  static inline engine::StaticEvent<SocialLeaderboardStatus> OnStatusUpdated;
  static inline engine::StaticEvent<> OnNotifyConcluded;
  static inline engine::StaticEvent<engine::DateTime> OnSetNextUpdate;
  // When other rivals have come.
  static inline engine::StaticEvent<> OnSetPlayers;

  static void Initialise();
};

}  // namespace Game::Social
