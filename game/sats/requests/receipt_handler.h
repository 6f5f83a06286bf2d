// Every request is kept as a receipt until the backend has acknowledged it, whatever happens to network or phone.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "game/sats/requests/request.h"

namespace Zorv::Security {

struct Receipt {
  // With a withdrawal's packet made anew. None when `json` is no record.
  std::optional<Request> ToRequest() const;

  static void Describe(engine::TypeOf<Receipt>& type);

  std::string json;      // The record, without its packet.
  std::string postData;  // The withdraw record. It holds a token: it is stored encrypted, and stays on this phone.
  bool processed = false;
};

class ReceiptHandler {
 public:
  // A second one for the same id leaves the first as it is.
  static void AddReceipt(const Request& request);
  static void LogAsProcessed(const std::string& requestId);
  static bool IsProcessed(const std::string& requestId);
  // In this save, under whichever account.
  static bool WasAnyEverProcessed();
  static void RemoveAllProcessedReceipt();

  // Takes a paid withdrawal off the balance and marks its receipt. However many answers tell of the payment, only the
  // first deducts, announces it and gives true.
  static bool SettleWithdrawal(const std::string& requestId, int satsPaid);

  // By request id, oldest first.
  static engine::OrderedMap<std::string, Receipt>& Receipts();
  static bool HasAnyReceipts() { return !Receipts().empty(); }
  static bool HasAnyProcessed() { return !ProcessedRequests().empty(); }
  static std::vector<std::string> ProcessedRequests();
  // These three are about unprocessed receipts only.
  static bool HasAnyNotProcessedOfType(std::string_view type) { return !GetReceiptsOfType(type).empty(); }
  static std::vector<Receipt> GetReceiptsOfType(std::string_view type);
  static std::vector<Request> UnprocessedRequests();

  // Empty for a receipt without a withdraw record.
  static engine::Bytes GeneratePostDataFromStored(const Receipt& receipt);

  // Sends the open receipts again after the run's first login.
  static void Init();

 private:
  static void OnFirstTimeAuthenticated();
};

}  // namespace Zorv::Security
