// How long the player has played, over all sessions.
#pragma once

#include "engine/time/time_span.h"
#include "engine/types/type_of.h"
#include "game/analytics/stats/player_stats_manager.h"

namespace Zorv::PlayerStats {

// Counts game time, so it stands still in a pause.
class PlayerStatTimePlayed : public IPlayerStat {
 public:
  static double TotalSecondsPlayed();
  static engine::TimeSpan GetTimePlayed() { return engine::TimeSpan::FromSeconds(TotalSecondsPlayed()); }
  static void ManuallySetTimePlayed(double seconds);

  void InitializePlayerStat() override;
  static void Describe(engine::TypeOf<PlayerStatTimePlayed>& type);
};

}  // namespace Zorv::PlayerStats
