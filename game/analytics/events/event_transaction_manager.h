// Ties a spend to the earns that it paid for, by an id that their reports share.
#pragma once

#include <optional>
#include <string>

namespace Zorv::Analytics {

enum class TransactionType { Undefined = 0, VirtualCurrency = 2 };

struct TransactionId {
  // The first of the two that is short enough to be sent.
  std::optional<std::string> TryGetAnalyticsFriendlyTransactionId() const;

  std::string MainId;
  std::optional<std::string> BackupId;
};

struct TransactionInfo {
  Analytics::TransactionId TransactionId;
  float GenerationTime = 0;  // On the game's clock.
  Analytics::TransactionType TransactionType = Analytics::TransactionType::Undefined;
};

namespace EventTransactionManager {

// Seconds of game time.
inline constexpr float TransactionLifespan = 0.04F;

// Both open a transaction, which takes over from the last.
TransactionInfo GenerateVirtualCurrencyTransaction();
TransactionInfo CreateLastGeneratedTransactionInfo(TransactionId transactionId, TransactionType transactionType);

// The last one, while its lifespan lasts.
std::optional<TransactionInfo> TryGetCurrentValidTransactionIdInfo();

}  // namespace EventTransactionManager

}  // namespace Zorv::Analytics
