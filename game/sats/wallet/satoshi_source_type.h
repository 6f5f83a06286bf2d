// Where a credit of sats came from.
#pragma once

namespace Game::Vuz {

// The backend is sent these names.
enum class SatoshiSourceType {
  Undefined,
  TappedSat,
  RowUnlock,
  DailyReward,
  SatoshiHunt,
  EventTiny,
  EventSmall,
  EventMedium,
  EventLarge,
  EventMega,
  Mission,
  WeekendEvent,
  EarnHub,
  Leaderboard
};

}  // namespace Game::Vuz
