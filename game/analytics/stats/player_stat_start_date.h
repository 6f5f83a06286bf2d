// When the player first played.
#pragma once

#include "engine/time/date_time.h"
#include "engine/types/type_of.h"
#include "game/analytics/stats/player_stats_manager.h"

namespace Zorv::PlayerStats {

// Set with the first valid scene of the first run, or when it is read before that.
class PlayerStatStartDate : public IPlayerStat {
 public:
  // UTC, in whole seconds.
  static engine::DateTime DateStart();

  void InitializePlayerStat() override;
  static void Describe(engine::TypeOf<PlayerStatStartDate>& type);
};

}  // namespace Zorv::PlayerStats
