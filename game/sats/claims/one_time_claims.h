// Claims that the backend accepts once for an account: a bonus, or an offer of the earn hub.
#pragma once

#include <string>
#include <vector>

#include "engine/base/action.h"
#include "game/save/values/typed_save_values.h"

namespace Zorv::Security {

// The backend says yes only once, and that answer may get lost. So a claim is noted in the save until it is answered,
// and one with such a note that the backend lists as claimed is still owed to the player.
//
//   constexpr OneTimeClaims kClaims{"bonusSats_getAllClaimed", "bonusSats_tryClaim",
//                                   []() -> auto& { return *unansweredClaims; }, &IsZeroCallsAnError};
struct OneTimeClaims {
  using Names = std::vector<std::string>;

  const char* listFunction;
  const char* claimFunction;
  // Has a name once for each claim of it that got neither a yes nor a no.
  Save::SaveValueListString& (*unanswered)();
  // Whether an answer is a failure when its server function asked nothing of the backend.
  bool (*failsOnZeroCalls)();

  // Without those that are still owed.
  void GetClaimed(const engine::Action<Names>& onList, const engine::Action<>& onFail) const;
  // onSuccess grants. If it throws, the grant is still owed, and the next claim of that name succeeds again.
  void TryClaim(const std::string& name, const engine::Action<>& onSuccess, const engine::Action<>& onFail) const;

  // The same on every phone of the account, and spelt like any other credit's, so that the ledger counts it once.
  static std::string CreditIdOf(const std::string& kind, const std::string& name);
  // Before its first login a phone has no account, and the above is only a draft. This is what comes of it, and of any
  // other id the same, once there is one.
  static std::string CreditIdOfDraft(const std::string& creditId);
};

}  // namespace Zorv::Security
