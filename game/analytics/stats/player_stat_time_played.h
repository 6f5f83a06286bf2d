// How long the player has played, over all sessions.
#pragma once

#include "engine/base/static.h"
#include "engine/time/time_span.h"
#include "engine/types/type_of.h"

namespace Zorv::PlayerStats {

// Counts game time, so it stands still in a pause. There is no manager of the stats yet: it starts by itself.
class PlayerStatTimePlayed {
 public:
  static double TotalSecondsPlayed();
  static engine::TimeSpan GetTimePlayed() { return engine::TimeSpan::FromSeconds(TotalSecondsPlayed()); }
  static void ManuallySetTimePlayed(double seconds);

  static void InitializePlayerStat();
  static void Describe(engine::TypeOf<PlayerStatTimePlayed>& type);

 private:
  static void OnUpdate();

  struct State;
  static engine::Static<State> state;
};

}  // namespace Zorv::PlayerStats
