// Every failure of the sats client: its number, and what the player is told.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Zorv::Security {

enum class SatoshiSystemErrorCode {
  None = 0,
  NoSatsOnServer = 1,
  IpRegistrationError = 2,
  GeneralError = 3,

  TriedAddingTooManySats = 10,
  TriedAddingSatsTooSoonSinceLastRequest = 11,
  InvalidAddSatsSource = 12,

  SatsAlreadySetOnServer = 20,
  StartingValueWasTooHigh = 21,
  StartingValueWasZero = 22,

  NotEnoughSatsOnServer = 30,
  VuzError = 31,
  VuzErrorMessageOnly = 32,
  VuzErrorAlreadyProcessedRequest = 33,
  VuzUrlTimeout = 34,
  TooSoonSinceLastWithdrawRequest = 35,
  PreWithdrawAddFailed = 36,

  RequestAlreadyProcessed = 100,
  NoResponseFromServer = 101,
  InvalidIteration = 102,
  WithdrawalNotProcessedClientSide = 103,

  PlayFabError = 200,
  PlayFabErrorHttpRequestTimeout = 201,
  PlayFabErrorApiLimitHit = 202,
  PlayFabErrorApiClientRequestLimitHit = 203,
  PlayFabErrorApiConcurrentLimitHit = 204,
  PlayFabErrorJavaScriptError = 205,

  VuzResponseGeneralError = 300,
  VuzResponseWithdrawLimit = 301,
  VuzResponseMaintenance = 302,
  VuzResponseBlacklistedCountry = 303,
  VuzResponseBlacklistedIp = 304,
  VuzResponseVpnDetected = 305,
  VuzResponseAccountDiscrepancy = 306,
  VuzResponseBlacklistGeneral = 307,
  VuzResponseBlacklistGamerTag = 308,
  VuzResponseBlacklistIsp = 309,
  VuzResponseBlacklistPlayFabId = 310,
  VuzResponseBlacklistDeviceName = 311,
  VuzRequestedMoreThanLimit = 313,

  ZorvWalletOutOfSatoshi = 400,
  UndefinedError = 502,
};

enum class SatoshiSystemResolveFlow { DoNothing, ConfirmPopup, EmailHelp };

// Its texts come from data/sats/Errors.asset, in the language of the moment when it is built.
class SatoshiSystemError {
 public:
  explicit SatoshiSystemError(SatoshiSystemErrorCode code) : SatoshiSystemError(static_cast<int>(code)) {}
  explicit SatoshiSystemError(int code);

  int ErrorCode() const { return number; }
  bool Is(SatoshiSystemErrorCode code) const { return errorCode == code; }
  // Gives UndefinedError and false for a number that is no member.
  bool TryGetEnumError(SatoshiSystemErrorCode& code) const;
  std::string GetErrorLog() const;
  void SetMessage(std::string text) { message = std::move(text); }

  std::optional<SatoshiSystemErrorCode> errorCode;
  std::string title;
  std::string message;
  SatoshiSystemResolveFlow resolveFlow = SatoshiSystemResolveFlow::DoNothing;
  std::string displayErrorCode;

 private:
  int number;
};

// Turns the failures of others into sats error codes.
namespace SatoshiSystemErrorCodeHandler {

bool IsPlayFabError(int code);
inline bool IsPlayFabError(SatoshiSystemErrorCode code) { return IsPlayFabError(static_cast<int>(code)); }
// The code for a call that failed.
SatoshiSystemErrorCode ToSatoshiSystemCode(int backendErrorCode);
// The code for a server function that failed.
SatoshiSystemErrorCode PlayFab_GetSpecificErrorCode(std::string_view scriptErrorName);
// By the `type` of the payment service's answer.
SatoshiSystemErrorCode Traditional_GetErrorCode(std::string_view answerType);

}  // namespace SatoshiSystemErrorCodeHandler

}  // namespace Zorv::Security
