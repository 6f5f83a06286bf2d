// The backend's side of the earn hub's own offers: a receipt for each that the player was paid for.
#include "services/sats/claim_list.h"

namespace services {
namespace {

const BackendTables tables(R"(
  CREATE TABLE IF NOT EXISTS hub_offer_receipts (
    player TEXT NOT NULL, uid TEXT NOT NULL,
    PRIMARY KEY (player, uid));
)");

constexpr ClaimList kReceipts{"hub_offer_receipts", "uid"};

const Inheritance inheritance([](Database& database, const std::string& formerPlayer, const std::string& heir) {
  kReceipts.PassOn(database, formerPlayer, heir);
});
const ServerFunction getAllRedeemed("earnHub_getAllRedeemed", [](ServerCall& call) { return kReceipts.All(call); });
const ServerFunction tryRegisterOfferRedeem("earnHub_tryRegisterOfferRedeem", [](ServerCall& call) {
  return kReceipts.TryAdd(call, /*isEarned=*/!call.parameter.value_or("").empty());
});

}  // namespace
}  // namespace services
