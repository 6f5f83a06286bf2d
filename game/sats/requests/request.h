// The records in which changes of the sats balance travel to the backend.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/storage/bytes.h"
#include "engine/types/type_of.h"

namespace Zorv::Security {

enum class RequestType { Initial, Add, Remove, WithdrawCheck, Get, UpdateLog, BatchedRetry };

namespace RequestFunctionNames {
inline constexpr std::string_view InitialSatsFunctionName = "setInitial";
inline constexpr std::string_view AddSatsFunctionName = "addRequest";
inline constexpr std::string_view RemoveSatsFunctionName = "withdrawRequest";
inline constexpr std::string_view WithdrawCheckFunctionName = "withdrawCheckRequest";
inline constexpr std::string_view GetSatsFunctionName = "getSatsCount";
inline constexpr std::string_view UpdateLogFunctionName = "processCompletedRequests";
inline constexpr std::string_view BatchedRequestHandlerFunctionName = "handleBatchedRequests";
}  // namespace RequestFunctionNames

// What a record's `type` says: the name of the handler that treats its answer.
namespace RequestKinds {
inline constexpr std::string_view Add = "AddRequestHandler";
inline constexpr std::string_view Withdraw = "WithdrawRequestHandler";
inline constexpr std::string_view Initial = "InitialRequestHandler";
inline constexpr std::string_view UpdateLog = "ProcessedReceiptsHandler";
}  // namespace RequestKinds

// The backend acts on each id once, so a record may be sent as often as it takes.
struct Request {
  Request() = default;
  Request(std::string_view type, std::string value, int sats);
  // A withdrawal. While the last one's outcome is unknown it takes that one's id.
  Request(std::string_view type, std::string value, int sats, engine::Bytes postData);
  // One credit, before it joins a batch.
  Request(std::string_view type, std::string value, std::string source, int sats);

  // None for a text that is no record.
  static std::optional<Request> FromJson(std::string_view json);
  std::string ToJson() const;

  void SetAsRetry() { isRetry = true; }

  static void Describe(engine::TypeOf<Request>& type);

  std::string id;
  std::string type;
  std::string source;
  engine::Bytes postData;
  std::string value;
  int sats = 0;  // The balance when it was built.
  int iteration = 0;
  bool isRetry = false;
};

// Several records that are sent again in one call.
struct RetryRequestData {
  RetryRequestData() = default;
  explicit RetryRequestData(std::vector<Request> requests);

  std::string ToJson() const;

  static void Describe(engine::TypeOf<RetryRequestData>& type);

  std::string id;
  int sats = 0;
  std::vector<Request> requests;
};

}  // namespace Zorv::Security
