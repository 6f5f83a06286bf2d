// The player's login to the cloud backend, and the identities that are linked to the account.
#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"
#include "engine/platform/backend.h"
#include "game/accounts/auth/authenticate_error.h"

namespace Zorv::Authentication {

struct AuthStartInfo {
  const AuthComponent* Component;
  std::string AuthProcess;
};

struct AuthConcludedInfo {
  const AuthComponent* Component;
  std::string AuthProcess;
  std::optional<AuthenticateError> AuthError;
  double Duration = 0;  // Seconds.
};

struct AuthMultipleAccountsInfo {
  AuthComponent* PrimaryAuthComponent = nullptr;
  AuthComponent* RecoverableAuthComponent = nullptr;  // Its identity belongs to another account.
};

// Runs one login or link at a time. The primary account is the one that the device's identity leads to.
class AuthenticationController {
 public:
  using CombinedInfo = engine::Backend::PlayerCombinedInfo;
  using InfoRequestParameters = engine::Backend::InfoRequestParameters;

  // What the rest of the game needs.

  static bool IsAuthenticated() { return PrimaryAccountPlayerCombinedInfo().has_value(); }
  // While not logged in, that of an earlier run; empty on the first.
  static std::string PlayerId();
  static const std::optional<CombinedInfo>& PrimaryAccountPlayerCombinedInfo();
  // False before the login, and while the backend's session is that of another account.
  static bool PrimaryAccountIsActive();
  // The way to the backend's server functions. A call waits here while the primary account isn't active, and fails
  // if the player has moved to another account by then.
  static void ExecuteServerFunction(const engine::Backend::FunctionCall& call,
                                    engine::Action<engine::Backend::FunctionAnswer> onResult,
                                    engine::Backend::OnError onError);

  // All three at a successful read of the account's information; the first two only of the primary account's.
  static inline engine::StaticEvent<std::string> AssignedPlayerIdAction;
  static inline engine::StaticEvent<> AssignedIdForFirstTimeOnDeviceAction;
  static inline engine::StaticEvent<> AccountStateUpdatedAction;
  // The device has logged in or moved to another account, which may happen more than once in a run.
  static inline engine::StaticEvent<> PrimaryAuthenticationCompleteAction;

  // What those need who log in and link.

  static void Initialize();
  static AuthComponent& PrimaryAuthComponent() { return GetAuthComponent(0); }
  static AuthComponent& GetAuthComponent(int id);
  static AuthComponent* GetPlatformFirstPartyAuthComponent();
  // False where the platform has no primary identity: nobody can log in there.
  static bool HasAuthComponents();

  static void AuthenticatePrimary(const engine::Action<>& onComplete, const OnAuthFail& onFail);
  static void CreateNewLocalAccount(const engine::Action<>& onComplete, const OnAuthFail& onFail);
  static void AuthenticateComponent(const std::string& authProcess, AuthComponent& authComponent,
                                    bool allowCreateAccount, const engine::Action<>& onComplete,
                                    const OnAuthFail& onFail);
  static void LinkAccount(AuthComponent& authComponent, bool forceLink, const engine::Action<>& onComplete = {},
                          const OnAuthFail& onFail = {});
  static void LinkAccount(int authId, bool forceLink, const engine::Action<>& onComplete = {},
                          const OnAuthFail& onFail = {}) {
    LinkAccount(GetAuthComponent(authId), forceLink, onComplete, onFail);
  }

  static InfoRequestParameters DefaultGetAccountInfoRequestParams() { return {true, true, true, true}; }
  static void RefreshPlayerAccountInfo(const engine::Action<CombinedInfo>& onComplete, const OnAuthFail& onFail);
  // An identity that isn't linked to the primary account is logged in first, and the session is its account's then.
  static void GetPlayerAccountInfo(AuthComponent* forSpecificAuthComponent,
                                   const std::optional<InfoRequestParameters>& infoRequestParams,
                                   const engine::Action<CombinedInfo>& onComplete, const OnAuthFail& onFail);

  static bool IsAuthenticating();
  // Whether a running process shows the loading screen.
  static bool LoadingUiEnabled();
  static void EnableLoadingUi(bool enable);

  // A link has a start too, but no conclusion.
  static inline engine::StaticEvent<AuthStartInfo> StartedAuthenticateProcessAction;
  static inline engine::StaticEvent<AuthConcludedInfo> ConcludedAuthenticateProcessAction;
  static inline engine::StaticEvent<const AuthComponent*> AuthenticationCompleteAction;
  static inline engine::StaticEvent<> AuthenticateUnhandledErrorAction;
  static inline engine::StaticEvent<const AuthComponent*> AccountNotFoundAction;
  static inline engine::StaticEvent<AuthMultipleAccountsInfo> MultipleAccountsDetectedAction;
};

}  // namespace Zorv::Authentication
