// How many sessions the player has begun.
#pragma once

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/types/type_of.h"

namespace Zorv::PlayerStats {

// The running one counts. There is no manager of the stats yet: it starts by itself.
class PlayerStatTotalSessions {
 public:
  static int TotalSessions();

  // With the new total.
  static engine::Event<int>& UpdatedTotalSessionsAction();

  static void InitializePlayerStat();
  static void Describe(engine::TypeOf<PlayerStatTotalSessions>& type);

 private:
  static void OnDetectedNewSession();

  struct State;
  static engine::Static<State> state;
};

}  // namespace Zorv::PlayerStats
