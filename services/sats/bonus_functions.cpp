// The backend's side of the bonus sats: it accepts each placement once for a player. The game credits the sats itself.
#include "services/sats/claim_list.h"
#include "services/sats/sats_ledger.h"

namespace services {
namespace {

using engine::Json;

const BackendTables tables(R"(
  CREATE TABLE IF NOT EXISTS bonus_claims (
    player TEXT NOT NULL, placement TEXT NOT NULL,
    PRIMARY KEY (player, placement));
)");

constexpr ClaimList kClaims{"bonus_claims", "placement"};

Json GetAllClaimed(ServerCall& call) { return kClaims.All(call); }

// Of a login to VUZ the backend sees nothing, but a withdrawal is in its ledger.
bool HasEarned(const ServerCall& call, const std::string& placement) {
  if (placement == "FirstWithdrawal") return SatsLedger(call.database, call.playerId).Paid() > 0;
  return placement == "SignUp";
}

Json TryClaim(ServerCall& call) { return kClaims.TryAdd(call, HasEarned(call, call.parameter.value_or(""))); }

const Inheritance inheritance([](Database& database, const std::string& formerPlayer, const std::string& heir) {
  kClaims.PassOn(database, formerPlayer, heir);
});
const ServerFunction getAllClaimed("bonusSats_getAllClaimed", &GetAllClaimed);
const ServerFunction tryClaim("bonusSats_tryClaim", &TryClaim);

}  // namespace
}  // namespace services
