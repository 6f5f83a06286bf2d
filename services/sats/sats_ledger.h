// One player's sats as the backend has them: a list of entries, of which none is ever changed.
#pragma once

#include <optional>
#include <string>

#include "services/backend/database.h"
#include "services/sats/sats_limits.h"

namespace services {

class SatsLedger {
 public:
  SatsLedger(Database& database, std::string playerId) : database(database), playerId(std::move(playerId)) {}
  // Of the player who is logged in, or else of this phone's.
  static SatsLedger OfThisPlayer();

  const std::string& PlayerId() const { return playerId; }
  int Balance() const;
  int Paid() const;
  int CreditedBy(std::string_view source) const;
  bool IsEmpty() const;
  SatsLimits Limits() const { return {database, playerId}; }

  // An entry's id is that of a credit, or a withdrawal's transaction id. A second one with the same id is ignored,
  // whoever's the first is: a phone that changes accounts may send a credit again.
  bool HasEntry(const std::string& id) const;
  void Credit(const std::string& id, int sats, const std::string& source);
  void Pay(const std::string& id, int sats, const std::string& gamerTag);

  // A request is decided once, and gets the same answer ever after.
  std::optional<engine::Json> AnswerTo(const std::string& requestId) const;
  void KeepAnswer(const std::string& requestId, const engine::Json& answer);

 private:
  Database& database;
  std::string playerId;
};

// For tests: until it is called with none, every sats request that isn't decided yet gets this "errorCode".
void RefuseSatsRequestsWith(std::optional<int> errorCode);

}  // namespace services
