// How fast a player's sats may come and go. The backend keeps to it whatever a phone says.
#pragma once

#include <cstdint>
#include <string>

#include "services/backend/database.h"

namespace services {

class SatsLimits {
 public:
  SatsLimits(Database& database, std::string playerId);

  // Whether that many more are at most twice what an eager player would have by now. If not, they may be in an hour.
  bool MayHaveEarned(int sats) const;
  // The same of what events have paid, with those. Their prizes can be claimed from an older save again.
  bool MayHaveWonInEvents(int sats) const;
  // And of what the earn hub has paid: its offers once, and a special offer a day.
  bool MayHaveFoundInHub(int sats) const;
  bool MayWithdrawAgain() const;

  // What was credited, or paid out as a negative number.
  void Note(int sats) const;

 private:
  int EarnedSince(std::int64_t second) const;
  std::int64_t Begun(std::int64_t span) const;  // How many days or weeks.
  std::int64_t First() const;
  std::int64_t Latest() const;

  Database& database;
  std::string playerId;
  std::int64_t now;
};

}  // namespace services
