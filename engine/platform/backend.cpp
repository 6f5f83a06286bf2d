/*
 * Turns a backend error code into text by a linear search through a fixed table, with the decimal
 * number as the fallback.
 */
#include "engine/platform/backend.h"

namespace engine {

std::string BackendError::Name() const {
  using enum BackendErrorCode;
  // Kept in step with BackendErrorCode by hand: an enumerator missing here still compiles, and is
  // then given as its number.
  static constexpr std::pair<BackendErrorCode, const char*> kNames[] = {
      {Success, "Success"},
      {ConnectionError, "ConnectionError"},
      {InvalidParams, "InvalidParams"},
      {AccountNotFound, "AccountNotFound"},
      {LinkedAccountAlreadyClaimed, "LinkedAccountAlreadyClaimed"},
      {NotAuthenticated, "NotAuthenticated"},
      {JavascriptException, "JavascriptException"},
      {InternalServerError, "InternalServerError"},
      {LinkedDeviceAlreadyClaimed, "LinkedDeviceAlreadyClaimed"},
      {ServiceUnavailable, "ServiceUnavailable"},
      {APIRequestLimitExceeded, "APIRequestLimitExceeded"},
      {APIClientRequestRateLimitExceeded, "APIClientRequestRateLimitExceeded"},
      {CloudScriptHTTPRequestError, "CloudScriptHTTPRequestError"},
      {InvalidServerAuthCode, "InvalidServerAuthCode"},
      {RequestViewConstraintParamsNotAllowed, "RequestViewConstraintParamsNotAllowed"},
      {APIConcurrentRequestLimitExceeded, "APIConcurrentRequestLimitExceeded"},
  };
  for (const auto& [code, name] : kNames) {
    if (code == Error) return name;
  }
  // The enum's underlying type is int, so it can hold a number that no enumerator names: 1500
  // comes out as "1500".
  return std::to_string(Number());
}

}  // namespace engine
