// Remembers the last withdrawal, and whether the game knows what became of it.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/types/type_of.h"

namespace Game::Vuz {

enum class PostWithdrawalState { SyncedWithServer, DesyncedWithServer };

struct VuzBasicWithdrawalData {
  int withdrawalAmount = 0;
  std::string transactionId;

  // For each withdraw request that is sent. An empty id changes nothing.
  static void SetRequestId(const std::string& id);

  static void Describe(engine::TypeOf<VuzBasicWithdrawalData>& type);
};

// A withdrawal that got no answer may have been paid all the same. Until that is known the state is desynchronised, and
// the next withdrawal repeats that one under the same ids, so that the backend can answer without paying again.
class VuzPostWithdrawalStateHandler {
 public:
  static PostWithdrawalState LastPostWithdrawalState();
  static void SetLastPostWithdrawalState(PostWithdrawalState value);
  static inline engine::StaticEvent<PostWithdrawalState> PostWithdrawalStateUpdatedAction;

  static VuzBasicWithdrawalData LastWithdrawalData();
  static void SetLastWithdrawalData(const VuzBasicWithdrawalData& value);
  static std::string LastWithdrawalRequestId();
  static void SetLastWithdrawalRequestId(const std::string& value);

  // The backend has paid or refused this request for good: if it is the last, there is nothing left to repeat.
  static void NoteDecided(const std::string& requestId);
  // For whoever learns that a withdrawal was paid, which several answers may tell: true only the first time for a
  // request, and then the caller deducts the sats. It counts as decided.
  [[nodiscard]] static bool TrySettle(const std::string& requestId);
};

}  // namespace Game::Vuz
