/*
 * Keeps a single slot for the latest transaction, stamped with the game's clock. Opening another
 * overwrites it. Reading checks only the age and leaves the slot filled, so several reports that
 * follow one spend closely can share its id.
 */
#include "game/analytics/events/event_transaction_manager.h"

#include <cmath>

#include "engine/base/static.h"
#include "engine/storage/guid.h"
#include "engine/text/unicode.h"
#include "engine/time/time.h"

namespace Zorv::Analytics {
namespace {

constexpr std::size_t kLongestId = 99;

constinit engine::Static<std::optional<TransactionInfo>> lastGeneratedTransactionInfo;

}  // namespace

std::optional<std::string> TransactionId::TryGetAnalyticsFriendlyTransactionId() const {
  // Counted in UTF-16 units: 99 still pass, 100 fall through to the backup. An id that is too long
  // is passed over whole, never shortened.
  if (engine::Utf16Length(MainId) <= kLongestId) return MainId;
  if (BackupId && engine::Utf16Length(*BackupId) <= kLongestId) return BackupId;
  return std::nullopt;
}

TransactionInfo EventTransactionManager::GenerateVirtualCurrencyTransaction() {
  return CreateLastGeneratedTransactionInfo({engine::Guid::New().ToString(), std::nullopt},
                                            TransactionType::VirtualCurrency);
}

TransactionInfo EventTransactionManager::CreateLastGeneratedTransactionInfo(TransactionId transactionId,
                                                                            TransactionType transactionType) {
  TransactionInfo info{std::move(transactionId), engine::Time::Now(), transactionType};
  *lastGeneratedTransactionInfo = info;
  return info;
}

std::optional<TransactionInfo> EventTransactionManager::TryGetCurrentValidTransactionIdInfo() {
  const std::optional<TransactionInfo>& last = *lastGeneratedTransactionInfo;
  // The gap counts in both directions, so a clock that went back by more than the lifespan ends
  // the transaction too.
  if (!last || std::abs(last->GenerationTime - engine::Time::Now()) > TransactionLifespan) return std::nullopt;
  return last;
}

}  // namespace Zorv::Analytics
