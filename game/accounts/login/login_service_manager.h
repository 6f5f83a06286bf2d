// Signs the player in to the accounts of the phone's own platform, apart from the login to the backend.
#pragma once

#include <typeindex>

#include "engine/base/event.h"
#include "game/accounts/login/login_service_platform.h"

namespace Zorv::LoginService {

struct LoginStartInfo {
  std::type_index LoginPlatformType;
  std::string RequestOrigin;  // Who asked: "auto", "auth_service".
};

struct LoginConcludedInfo {
  std::type_index LoginPlatformType;
  std::string RequestOrigin;
  std::optional<LoginService::LoginError> LoginError;
  double Duration = 0;  // Seconds.
};

// A platform is named by its class:  IsPlatformLoggedIn(typeid(LoginServicePlatformGooglePlayGames))
// One that isn't enabled on this system answers as if it were not initialised yet.
class LoginServiceManager {
 public:
  using Platform = std::type_index;

  static void OnRuntimeInitialize();
  // The platforms may still be initialising.
  static bool IsInitialized();
  static inline engine::StaticEvent<> InitializedAction;

  static void Login(Platform platform, const std::string& requestOrigin, const engine::Action<>& onComplete = {},
                    const OnLoginFail& onFail = {});
  static void Login(const std::string& requestOrigin, LoginServicePlatform& platform,
                    const engine::Action<>& onComplete = {}, const OnLoginFail& onFail = {});
  static void AfterFirstLogin(Platform platform, const engine::Action<>& action);
  static void AfterActiveLogin(Platform platform, const engine::Action<>& action);
  // Logs in now too, unless that was tried in this run.
  static void EnableForceLoginOnInitialize(Platform platform, const std::string& requestOrigin);
  static inline engine::StaticEvent<LoginStartInfo> PlatformLoginStartAction;
  static inline engine::StaticEvent<LoginConcludedInfo> PlatformLoginEndAction;

  static bool IsPlatformInitialized(Platform platform);
  static bool IsPlatformLoginActive(Platform platform);
  static bool IsPlatformLoggedIn(Platform platform);
  static bool HasPlatformConcludedLoginAttemptThisSession(Platform platform);
  static bool HasPlatformTriedLogin(Platform platform);
  static bool WillPlatformTryLoginOnInitialize(Platform platform);
  static std::optional<std::string> TryGetPlatformUserId(Platform platform);

  // Called after each successful login. A change made by one of them holds from the next login on.
  static void SubscribeToPlatformLogin(Platform platform, const engine::Action<>& action);
  static void UnsubscribeFromPlatformLogin(Platform platform, const engine::Action<>& action);
  static inline engine::StaticEvent<> IterationThroughLoginCallbacksCompleteAction;
};

}  // namespace Zorv::LoginService
