// The client of the cloud backend, which keeps the players' accounts and their data and runs the server functions.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/action.h"
#include "engine/json/json.h"
#include "engine/platform/platform.h"

namespace engine {

// The backend may also send numbers that have no name here.
enum class BackendErrorCode {
  Success = 0,
  ConnectionError = 2,
  InvalidParams = 1000,
  AccountNotFound = 1001,
  LinkedAccountAlreadyClaimed = 1012,
  NotAuthenticated = 1074,
  JavascriptException = 1099,
  InternalServerError = 1110,
  LinkedDeviceAlreadyClaimed = 1118,
  ServiceUnavailable = 1123,
  APIRequestLimitExceeded = 1130,
  APIClientRequestRateLimitExceeded = 1199,
  CloudScriptHTTPRequestError = 1211,
  InvalidServerAuthCode = 1271,
  RequestViewConstraintParamsNotAllowed = 1303,
  APIConcurrentRequestLimitExceeded = 1342,
};

struct BackendError {
  BackendErrorCode Error = BackendErrorCode::Success;
  std::string ErrorMessage;

  int Number() const { return static_cast<int>(Error); }
  // "ConnectionError"; of a code without a name, its number.
  std::string Name() const;
};

// It has one session, which every successful login replaces. A request goes out under the session of the moment at
// which it is made, and calls at most one of its callbacks, in a later frame. Nothing here has a time-out.
class Backend {
 public:
  using RequestId = std::uint64_t;
  using OnError = Action<BackendError>;
  using UserDataMap = std::map<std::string, std::string, std::less<>>;

  struct Location {
    std::string city;
    std::optional<std::string> countryCode;  // "DE"
  };

  // The identities are none where the account has no such link.
  struct UserAccountInfo {
    std::string PlayFabId;
    std::optional<std::string> AndroidDeviceId;
    std::optional<std::string> CustomId;
    std::optional<std::string> GooglePlayGamesPlayerId;
  };

  struct Profile {
    std::vector<Location> Locations;  // From where the player has connected, the latest last.
  };

  struct InfoRequestParameters {
    bool GetUserAccountInfo = false;
    bool GetUserData = false;
    bool GetPlayerProfile = false;
    bool ShowLocations = false;
  };

  // What wasn't asked for is empty.
  struct PlayerCombinedInfo {
    UserAccountInfo AccountInfo;
    UserDataMap UserData;
    Profile PlayerProfile;
  };

  struct FunctionCall {
    std::string FunctionName;
    std::optional<std::string> FunctionParameter;
    bool GeneratePlayStreamEvent = false;
  };

  struct FunctionAnswer {
    std::optional<Json> FunctionResult;
    std::optional<std::string> ScriptError;  // Its name, when the function broke off: "JavascriptException".
    int APIRequestsIssued = 0;
  };

  virtual ~Backend() = default;

  // For an identity without an account they fail with AccountNotFound, unless they may create one.
  virtual RequestId LoginWithAndroidDeviceID(const std::string& deviceId, const std::string& deviceModel,
                                             bool createAccount, Action<> onResult, OnError onError) = 0;
  virtual RequestId LoginWithCustomID(const std::string& customId, bool createAccount, Action<> onResult,
                                      OnError onError) = 0;
  virtual RequestId LoginWithGooglePlayGamesServices(const std::string& serverAuthCode, bool createAccount,
                                                     Action<> onResult, OnError onError) = 0;

  // To the session's account. An identity of another account is "already claimed"; with force it moves over.
  virtual RequestId LinkAndroidDeviceID(const std::string& deviceId, bool forceLink, Action<> onResult,
                                        OnError onError) = 0;
  virtual RequestId LinkCustomID(const std::string& customId, bool forceLink, Action<> onResult, OnError onError) = 0;
  virtual RequestId LinkGooglePlayGamesServicesAccount(const std::string& serverAuthCode, bool forceLink,
                                                       Action<> onResult, OnError onError) = 0;

  virtual RequestId GetPlayerCombinedInfo(const InfoRequestParameters& wanted, Action<PlayerCombinedInfo> onResult,
                                          OnError onError) = 0;
  // A player's data is private: for any but the session's player this fails.
  virtual RequestId GetUserData(const std::string& playerId, Action<UserDataMap> onResult, OnError onError) = 0;
  // Keys that aren't named keep their texts.
  virtual RequestId UpdateUserData(const UserDataMap& data, Action<> onResult, OnError onError) = 0;

  // The game calls it through AuthenticationController::ExecuteServerFunction, which knows whose session it is.
  virtual RequestId ExecuteFunction(const FunctionCall& call, Action<FunctionAnswer> onResult, OnError onError) = 0;

  // No callback follows, and a login no longer changes the session. The backend may have acted already.
  virtual void GiveUp(RequestId request) = 0;
};

}  // namespace engine
