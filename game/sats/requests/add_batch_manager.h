// Credits wait here until there are enough of them to be worth a call to the backend.
#pragma once

#include <string>
#include <vector>

#include "game/sats/requests/request_response.h"

namespace Zorv::Security {

// One credit.
struct AddRequestData {
  static void Describe(engine::TypeOf<AddRequestData>& type);

  std::string id;
  std::string addTime;  // "12/18/2025 08:51:22", UTC
  std::string source;
  std::string amount;
};

// Its JSON is the `value` of a batch's record.
struct AddRequestBatchContainer {
  // Empty when the record's value is no batch.
  static AddRequestBatchContainer Of(const Request& request);
  std::string ToJson() const;

  const std::vector<AddRequestData>& Sent() const { return data; }
  bool HasAnyToSend() const { return !data.empty(); }

  static void Describe(engine::TypeOf<AddRequestBatchContainer>& type);

  std::vector<AddRequestData> data;
};

// A credit is in exactly one place: this saved list, or the receipt of its batch.
class AddBatchManager {
 public:
  static void AddRequestToBatch(const Request& credit);
  static void TrySendAddRequests();
  // However few there are. With none, ServerRequestManager raises AddSkipped.
  static void ForceSendAddRequests();
  // Drops the credits that this batch record carries.
  static void RemoveLastSend(const Request& batch);

  static bool HasRequest(const Request& credit);
  static bool HasAnyBatched() { return CurrentBatchSize() > 0; }
  static int CurrentBatchSize();
  static int MaxAutoBatchSize();
  static bool CanSendBatch() { return CurrentBatchSize() >= MaxAutoBatchSize(); }

  // The sats of all credits that the backend hasn't confirmed: those here, and those in open receipts.
  static int UnsentSats();
  // Whether a credit of that id is among them.
  static bool IsUnsent(const std::string& creditId);

 private:
  static void SendBatched();
  static void OnAddRequestCompleted(const RequestResponse& response);
};

}  // namespace Zorv::Security
