#include "services/sats/sats_limits.h"

#include <algorithm>

#include "services/backend/server_function.h"
#include "services/world_clock.h"

namespace services {
namespace {

using engine::Json;

const BackendTables tables(R"(
  CREATE TABLE IF NOT EXISTS sats_moves (
    player TEXT NOT NULL,
    second INTEGER NOT NULL,  -- Since 1970.
    sats INTEGER NOT NULL);   -- Negative for a withdrawal.
  CREATE INDEX IF NOT EXISTS sats_moves_by_player ON sats_moves (player, second);
)");

constexpr std::int64_t kHour = 3600;
constexpr std::int64_t kDay = 24 * kHour;
constexpr std::int64_t kWeek = 7 * kDay;
// The game waits as long.
constexpr std::int64_t kBetweenWithdrawals = 600;
constexpr int kEventsOfWeek = 30 + 60 + 10;
constexpr int kHub = 180;
constexpr int kSpecialOffer = 500;

// Twice what an eager player earns, who has neither slept nor missed an event.
int MostSatsIn(std::int64_t seconds) {
  constexpr int kHourOfPlay = 60;
  const std::int64_t eager = kHub + kEventsOfWeek * (seconds / kWeek + 1) + kHourOfPlay * (seconds / kHour + 1);
  return static_cast<int>(2 * eager);
}

}  // namespace

// The account begins when the first sats arrive.
SatsLimits::SatsLimits(Database& database, std::string playerId)
    : database(database),
      playerId(std::move(playerId)),
      now((WorldClock::UtcNow() - engine::DateTime::UnixEpoch()).Ticks() / engine::TimeSpan::kTicksPerSecond) {
  const Json first = database.Value("SELECT min(second) FROM sats_moves WHERE player = ?", {this->playerId});
  if (first.IsNull()) Note(0);
}

// A special offer may come on the first evening, when all else that can be earned is less.
bool SatsLimits::MayHaveEarned(int sats) const {
  return EarnedSince(First()) + sats <= MostSatsIn(Latest() - First()) + kSpecialOffer &&
         EarnedSince(Latest() - kDay) + sats <= MostSatsIn(kDay);
}

bool SatsLimits::MayHaveWonInEvents(int sats) const { return sats <= 2 * kEventsOfWeek * Begun(kWeek); }

// An account's days begin at the hour of its first sats, so one may have an evening's offer and the next morning's.
bool SatsLimits::MayHaveFoundInHub(int sats) const { return sats <= 2 * (kHub + kSpecialOffer * (Begun(kDay) + 1)); }

bool SatsLimits::MayWithdrawAgain() const {
  return database
      .Value("SELECT 1 FROM sats_moves WHERE player = ? AND sats < 0 AND second > ? AND second <= ? LIMIT 1",
             {playerId, now - kBetweenWithdrawals, now})
      .IsNull();
}

void SatsLimits::Note(int sats) const {
  database.Run("INSERT INTO sats_moves VALUES (?, ?, ?)", {playerId, now, sats});
}

std::int64_t SatsLimits::First() const {
  return database.Value("SELECT min(second) FROM sats_moves WHERE player = ?", {playerId}).AsInteger();
}

// Of two games that share this backend, one may live in the other's past.
std::int64_t SatsLimits::Latest() const {
  return std::max(now, database.Value("SELECT max(second) FROM sats_moves WHERE player = ?", {playerId}).AsInteger());
}

std::int64_t SatsLimits::Begun(std::int64_t span) const { return (Latest() - First()) / span + 1; }

int SatsLimits::EarnedSince(std::int64_t second) const {
  const Json sum = database.Value("SELECT total(sats) FROM sats_moves WHERE player = ? AND sats > 0 AND second >= ?",
                                  {playerId, second});
  return static_cast<int>(sum.AsNumber());
}

}  // namespace services
