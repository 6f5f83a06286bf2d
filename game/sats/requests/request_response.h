// The answer of one of the backend's sats functions.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/json/json.h"
#include "game/sats/requests/request.h"
#include "game/sats/requests/satoshi_system_error.h"

namespace Zorv::Security {

class RequestResponse {
 public:
  // None when the function gave no result.
  explicit RequestResponse(std::optional<engine::Json> result);

  bool HasResponse() const { return responseArgs.has_value(); }
  bool HasError() const { return serverError && serverError->ErrorCode() != 0; }
  const std::optional<SatoshiSystemError>& Error() const { return serverError; }

  // A text as it is, "True" and "False", numbers in decimals, the rest as JSON. A missing key is logged and gives "".
  std::string GetResponse(std::string_view key) const;
  // None in place of "".
  std::optional<std::string> TryGetResponse(std::string_view key) const;

  std::optional<engine::Json> responseArgs;
  std::optional<SatoshiSystemError> serverError;  // Of code 0 when the result names none.
};

namespace ResponseHelper {
// How many of a batch's sats the ledger had before, as it does when an older save earns them again. They are on the
// balance until the LedgerCount has taken them off.
int SatsAlreadyCounted(const engine::Json& answer);
// Whether the answer echoes the request's id.
bool IdMatches(const RequestResponse& response, const Request& request);
}  // namespace ResponseHelper

// What became of one record of a batched re-send.
struct RetryResponse {
  static void Describe(engine::TypeOf<RetryResponse>& type);

  std::string id;
  bool processed = false;
  std::string response;  // Its own answer, as JSON text.
};

struct RetryResponseWrapper {
  static void Describe(engine::TypeOf<RetryResponseWrapper>& type);

  std::vector<RetryResponse> responses;
};

// The "data" of the payment service's answer, as far as it tells of an error.
struct VuzDataResponseError {
  static void Describe(engine::TypeOf<VuzDataResponseError>& type);

  bool error = false;
  std::int64_t code = 0;
};

// An answer's text, fit for the log. It echoes its request, and a withdrawal's packet opens with a key that is in every
// copy of the game.
std::string WithoutPackets(std::string answer);

}  // namespace Zorv::Security
