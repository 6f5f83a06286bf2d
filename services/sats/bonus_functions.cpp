// The backend's side of the bonus sats: it accepts each placement once for a player. The game credits the sats itself.
#include "services/backend/server_function.h"
#include "services/sats/sats_ledger.h"

namespace services {
namespace {

using engine::Json;

const BackendTables tables(R"(
  CREATE TABLE IF NOT EXISTS bonus_claims (
    player TEXT NOT NULL, placement TEXT NOT NULL,
    PRIMARY KEY (player, placement));
)");

Json GetAllClaimed(ServerCall& call) {
  ++call.requestsIssued;
  Json::List placements;
  for (const auto& row :
       call.database.Rows("SELECT placement FROM bonus_claims WHERE player = ? ORDER BY rowid", {call.playerId})) {
    placements.push_back(row.front());
  }
  return Json::Object{{"data", std::move(placements)}};
}

// Of a login to VUZ the backend sees nothing, but a withdrawal is in its ledger.
bool HasEarned(const ServerCall& call, const std::string& placement) {
  if (placement == "FirstWithdrawal") return SatsLedger(call.database, call.playerId).Paid() > 0;
  return placement == "SignUp";
}

Json TryClaim(ServerCall& call) {
  ++call.requestsIssued;
  const std::string placement = call.parameter.value_or("");
  const bool isAccepted =
      HasEarned(call, placement) &&
      call.database.Run("INSERT OR IGNORE INTO bonus_claims VALUES (?, ?)", {call.playerId, placement}) > 0;
  return Json::Object{{"data", isAccepted}};
}

const ServerFunction getAllClaimed("bonusSats_getAllClaimed", &GetAllClaimed);
const ServerFunction tryClaim("bonusSats_tryClaim", &TryClaim);

}  // namespace
}  // namespace services
