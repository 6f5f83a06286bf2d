/*
 * Builds an error's texts from its number, and maps the failures of others to sats codes. The
 * constructor asks SatoshiSystemErrorMessageHandler for the words, so it needs the error table.
 * The mapping functions use the two constant tables below instead: backend failures are matched by
 * number or name, payment answers by one word. What matches nothing gets PlayFabError or
 * VuzResponseGeneralError.
 */
#include "game/sats/requests/satoshi_system_error.h"

#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "engine/types/enums.h"
#include "game/sats/requests/satoshi_system_error_messages.h"

namespace Zorv::Security {

using enum SatoshiSystemErrorCode;

SatoshiSystemError::SatoshiSystemError(int code)
    : title(SatoshiSystemErrorMessageHandler::GetErrorTitle(code)),
      message(SatoshiSystemErrorMessageHandler::GetErrorMessage(code)),
      resolveFlow(SatoshiSystemErrorMessageHandler::GetResolveFlow(code)),
      displayErrorCode(SatoshiSystemErrorMessageHandler::GetDisplayErrorCodeString(code)),
      number(code) {
  // A number outside the enum, such as 312, leaves errorCode empty. Is() is then false for every
  // code, while ErrorCode() still gives 312.
  if (engine::TypeFor<SatoshiSystemErrorCode>().FindValue(code)) errorCode = static_cast<SatoshiSystemErrorCode>(code);
}

bool SatoshiSystemError::TryGetEnumError(SatoshiSystemErrorCode& code) const {
  code = errorCode.value_or(UndefinedError);
  return errorCode.has_value();
}

std::string SatoshiSystemError::GetErrorLog() const {
  if (errorCode) return engine::EnumName(*errorCode);
  return engine::FormatInvariant("Error Code {0} (No satoshi error enum value found)", number);
}

namespace SatoshiSystemErrorCodeHandler {
namespace {

struct BackendError {
  int number;
  std::string_view name;
  SatoshiSystemErrorCode code;
};

// The order counts for names, as the first row whose name is found in the text wins. With
// JavascriptException last, "JavascriptException: APIRequestLimitExceeded" gives
// PlayFabErrorApiLimitHit.
constexpr BackendError kBackendErrors[] = {
    {1211, "CloudScriptHTTPRequestError", PlayFabErrorHttpRequestTimeout},
    {1130, "APIRequestLimitExceeded", PlayFabErrorApiLimitHit},
    {1199, "APIClientRequestRateLimitExceeded", PlayFabErrorApiClientRequestLimitHit},
    {1342, "APIConcurrentRequestLimitExceeded", PlayFabErrorApiConcurrentLimitHit},
    {1099, "JavascriptException", PlayFabErrorJavaScriptError},
};

constexpr std::pair<std::string_view, SatoshiSystemErrorCode> kPaymentWords[] = {
    {"VPN", VuzResponseVpnDetected},           {"vpn", VuzResponseVpnDetected},
    {"server", VuzResponseVpnDetected},        {"limit", VuzResponseWithdrawLimit},
    {"blacklisted", VuzResponseBlacklistedIp}, {"country", VuzResponseBlacklistedCountry},
    {"maintenance", VuzResponseMaintenance},
};

}  // namespace

bool IsPlayFabError(int code) {
  // Covers 200 to 205, both ends included. A PlayFab code added after the last one would fall
  // outside unless the upper end moves too.
  return code >= static_cast<int>(PlayFabError) && code <= static_cast<int>(PlayFabErrorJavaScriptError);
}

SatoshiSystemErrorCode ToSatoshiSystemCode(int backendErrorCode) {
  for (const BackendError& error : kBackendErrors) {
    if (error.number == backendErrorCode) return error.code;
  }
  return PlayFabError;
}

SatoshiSystemErrorCode PlayFab_GetSpecificErrorCode(std::string_view scriptErrorName) {
  for (const BackendError& error : kBackendErrors) {
    if (engine::Contains(scriptErrorName, error.name)) return error.code;
  }
  return PlayFabError;
}

SatoshiSystemErrorCode Traditional_GetErrorCode(std::string_view answerType) {
  for (const auto& [word, code] : kPaymentWords) {
    // The whole word has to match, case included: "vpn" and "VPN" are known, but "Vpn" gives the
    // general error.
    if (word == answerType) return code;
  }
  return VuzResponseGeneralError;
}

}  // namespace SatoshiSystemErrorCodeHandler

}  // namespace Zorv::Security
