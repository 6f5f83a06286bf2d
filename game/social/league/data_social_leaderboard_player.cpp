/*
 * Computes the changes to a rival as altered copies, so the caller has to store the result over
 * the old value, as the stepwise simulation in league_rivals.cpp does.
 */
#include "game/social/league/data_social_leaderboard_player.h"

#include <algorithm>

#include "engine/math/scalar.h"
#include "engine/types/describe.h"

namespace Game::Social {

using Player = DataSocialLeaderboardPlayer;

// Fractions stay in the field and add up between steps; 40.9 counts as 40 here.
int Player::CurrentScore() const { return engine::FloorToInt(currentScore); }

Player Player::MutateProgressionRate(float mutation) const {
  Player changed = *this;
  // A rate of 0.2 with a mutation of -0.5 becomes 0, not -0.3.
  changed.progressionRate = std::max(progressionRate + mutation, 0.0f);
  return changed;
}

Player Player::SetProgressionCurveIndex(int index) const {
  Player changed = *this;
  changed.progressionCurveIndex = index;
  return changed;
}

Player Player::UpdateScore(float by) const {
  Player changed = *this;
  changed.currentScore += by;
  return changed;
}

void Player::Describe(engine::TypeOf<Player>& type) {
  type.Field("playerName", &Player::playerName)
      .Field("progressionRate", &Player::progressionRate)
      .Field("isPremium", &Player::isPremium)
      .Field("timeFactor", &Player::timeFactor)
      .Field("currentScore", &Player::currentScore)
      .Field("progressionCurveIndex", &Player::progressionCurveIndex)
      .Field("hatId", &Player::hatId)
      .Field("playerIndex", &Player::playerIndex);
}

}  // namespace Game::Social
