// Brings the balance in line with the ledger, which also knows what other phones earned and withdrew.
#pragma once

namespace Zorv::Security {

// The balance becomes what the backend has counted, plus what it hasn't been told yet. Asked for after each login, also
// to another account, after a save was restored, and after a refusal.
class LedgerCount {
 public:
  // Tells the ledger all that is open first, and asks until it is answered.
  static void Ask();
};

}  // namespace Zorv::Security
