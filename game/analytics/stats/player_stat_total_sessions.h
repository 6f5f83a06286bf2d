// How many sessions the player has begun.
#pragma once

#include "engine/base/event.h"
#include "engine/types/type_of.h"
#include "game/analytics/stats/player_stats_manager.h"

namespace Zorv::PlayerStats {

// The running one counts.
class PlayerStatTotalSessions : public IPlayerStat {
 public:
  static int TotalSessions();
  // With the new total.
  static inline engine::StaticEvent<int> UpdatedTotalSessionsAction;

  void InitializePlayerStat() override;
  static void Describe(engine::TypeOf<PlayerStatTotalSessions>& type);
};

}  // namespace Zorv::PlayerStats
