#include "game/social/league/data_social_leaderboard_player.h"

#include "engine/types/describe.h"

namespace Game::Social {

void DataSocialLeaderboardPlayer::Describe(engine::TypeOf<DataSocialLeaderboardPlayer>& type) {
  type.Field("playerName", &DataSocialLeaderboardPlayer::playerName)
      .Field("progressionRate", &DataSocialLeaderboardPlayer::progressionRate)
      .Field("isPremium", &DataSocialLeaderboardPlayer::isPremium)
      .Field("timeFactor", &DataSocialLeaderboardPlayer::timeFactor)
      .Field("currentScore", &DataSocialLeaderboardPlayer::currentScore)
      .Field("progressionCurveIndex", &DataSocialLeaderboardPlayer::progressionCurveIndex)
      .Field("hatId", &DataSocialLeaderboardPlayer::hatId)
      .Field("playerIndex", &DataSocialLeaderboardPlayer::playerIndex);
}

}  // namespace Game::Social
