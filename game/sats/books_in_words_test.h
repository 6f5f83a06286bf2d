// The sats' books in one line, for tests to compare.
#pragma once

#include <string>

#include "game/sats/requests/add_batch_manager.h"
#include "game/sats/wallet/vuz_manager.h"
#include "services/sats/sats_ledger.h"

namespace Game::Vuz {

// "20 = 15 + 5, paid 0": the balance, the ledger and what is unsent.
inline std::string Books() {
  const auto ledger = services::SatsLedger::OfThisPlayer();
  return std::to_string(VuzManager::Satoshis()) + " = " + std::to_string(ledger.Balance()) + " + " +
         std::to_string(Zorv::Security::AddBatchManager::UnsentSats()) + ", paid " + std::to_string(ledger.Paid());
}

}  // namespace Game::Vuz
