// The recovery identity: the player's games account, which leads back to the mine from any phone.
#include "engine/assets/resources.h"
#include "engine/draw/sprite.h"
#include "engine/platform/games_sign_in.h"
#include "engine/storage/preferences.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "game/accounts/auth/auth_component.h"
#include "game/accounts/log_categories.h"
#include "game/accounts/login/login_service_manager.h"
#include "game/accounts/login/login_service_platform_google_play_games.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/platform/platform_helper.h"

namespace Zorv::Authentication {

using engine::Action;
using engine::Backend;
using engine::ToText;
using LoginService::LoginServiceManager;
using Timing::TimeCallbackHandler;

constexpr Debugging::CategoryLog<Debugging::AuthenticationLogs> kLog;

// Reaching the backend takes up to three steps in a fixed order: the platform sign-in, a new
// server auth code, and the backend request that spends the code. Each step has its own time
// limit, and a failure in one ends the chain through onFail, so the later steps don't run.
class AuthComponentGooglePlayGames : public AuthComponent {
 public:
  bool ValidOnCurrentPlatform() const override {
    return Helper::PlatformHelper::BuildRuntimePlatform() == engine::RuntimePlatform::Android;
  }
  bool IsPrimaryAuth() const override { return false; }
  bool IsFirstPartyLogin() const override { return true; }
  std::optional<std::string> PlatformUserId() const override {
    return LoginServiceManager::TryGetPlatformUserId(typeid(Games));
  }
  bool IsLoggedIntoPlatform() const override { return LoginServiceManager::IsPlatformLoggedIn(typeid(Games)); }
  // Without a stored value this reads as not tried. The mark is kept in the preferences, so it
  // holds over restarts, and the link step uses it to leave alone a player who was asked before.
  bool HasTriedLoginToPlatform() const override { return engine::Preferences::GetInt(kHasAttemptedLoginKey) != 0; }

  void AfterPlatformSignIn(const Action<>& action) const override {
    LoginServiceManager::AfterFirstLogin(typeid(Games), action);
  }
  void AfterLatePlatformSignIn(const Action<>& action) const override {
    LoginServiceManager::AfterActiveLogin(typeid(Games), action);
  }

  static void Describe(engine::TypeOf<AuthComponentGooglePlayGames>& type) { type.Base<AuthComponent>(); }

 private:
  using Games = LoginService::LoginServicePlatformGooglePlayGames;
  // The stored mark is found by this name. Under another name, players who have already declined
  // would be asked once more.
  static constexpr const char* kHasAttemptedLoginKey = "AuthGPGSHasAttemptedLogin";
  // Counted in frames, and none run while the player is being asked.
  static constexpr int kSecondsForSignIn = 30;

  AuthComponentMeta CreateMeta() const override {
    return {"Google Play Games", engine::Resources::Load<engine::Sprite>("sprite_auth_platform_gpgs")};
  }
  const std::optional<std::string>& IdIn(const AccountInfo& account) const override {
    return account.GooglePlayGamesPlayerId;
  }

  void OnAuthenticate(bool allowCreateAccount, const Action<>& onComplete, const OnAuthFail& onFail) override {
    kLog.Info("Authentication begins. Is already logged in to Google Play Games: " + ToText(IsLoggedIntoPlatform()));
    const Action<> succeeded = [onComplete] {
      kLog.Info("PlayFab auth with Google success");
      onComplete();
    };
    // Used for the backend request only. The sign-in and the code step get the bare onFail, since
    // they write their own log lines.
    const auto failed = [onFail](const AuthenticateError& error) {
      kLog.Info("PlayFab auth with Google fail. Error: " + error.ToString());
      onFail(error);
    };
    // Captured by value, because it runs long after this method may have returned. It also holds
    // this, so the component has to outlive a login that is under way.
    const auto logIn = [=, this](const std::string& code) {
      kLog.Info("Calling PlayFab login with Google");
      LoginStep(failed).Send(succeeded, [&](Backend& backend, const auto&... callbacks) {
        return backend.LoginWithGooglePlayGamesServices(code, allowCreateAccount, callbacks...);
      });
    };
    // The code is requested only once the sign-in has succeeded, so a player who isn't signed in
    // never gets as far as the backend request.
    LoginToGooglePlay(AuthProcessNames::Authenticate, onFail, [=, this] {
      kLog.Info("Begin auth Google with PlayFab");
      kLog.Info("Has used Server Auth Code. Getting a new one");
      GetNewServerAuthCode(AuthProcessNames::Authenticate, onFail, logIn);
    });
  }

  void OnLinkAccount(bool forceLink, const Action<>& onComplete, const OnAuthFail& onFail) override {
    kLog.Info("Begin link Google account process. Is already logged in to Google Play Games: " +
              ToText(IsLoggedIntoPlatform()));
    // The same chain as for a login, ending in a link request. The process name given to the steps
    // below marks their errors as belonging to a link.
    const auto link = [=, this](const std::string& code) {
      kLog.Info("Calling PlayFab link with Google. Force link: " + ToText(forceLink));
      LinkStep(onFail).Send(onComplete, [&](Backend& backend, const auto&... callbacks) {
        return backend.LinkGooglePlayGamesServicesAccount(code, forceLink, callbacks...);
      });
    };
    LoginToGooglePlay(AuthProcessNames::LinkAccount, onFail, [=, this] {
      kLog.Info("Begin try link account");
      GetNewServerAuthCode(AuthProcessNames::LinkAccount, onFail, link);
    });
  }

  // A games service that never answers mustn't hold the login, or the loading screen, for ever.
  engine::Guid StartTimer(int seconds, const char* process, const OnAuthFail& onFail) const {
    // The id that is returned serves two ends: it cancels the timer, and it shows who came first.
    // Cancelling fails once the timer has fired, and the steps below rely on that to call just one
    // callback.
    return TimeCallbackHandler::CallbackAfterUnscaledTime(static_cast<float>(seconds), [=, this] {
      onFail(AuthenticateError::Of(AuthenticateErrorType::Timeout, process, this, "Timed out"));
    });
  }

  // Goes on at once for a player who is signed in.
  void LoginToGooglePlay(const char* process, const OnAuthFail& onFail, const Action<>& onComplete) const {
    if (IsLoggedIntoPlatform()) return onComplete();
    // Who says no isn't asked again at every start.
    engine::Preferences::SetInt(kHasAttemptedLoginKey, 1);
    // Marked before the sign-in starts and not when it answers, so a run that ends while the
    // player is being asked still counts as a try.
    engine::Preferences::FlushSoon();

    // Started before the login call, so that the callbacks have a timer to cancel even if the
    // answer comes at once.
    const engine::Guid timer = StartTimer(kSecondsForSignIn, process, onFail);
    const auto succeeded = [=] {
      // An answer that comes after the timeout is dropped here. If the 30 seconds ran out first,
      // the caller has already heard Timeout and may have begun another attempt.
      if (!TimeCallbackHandler::CancelCallback(timer)) return;
      kLog.Info("GPGS login success");
      onComplete();
    };
    const auto failed = [=, this](const LoginService::LoginError& error) {
      if (!TimeCallbackHandler::CancelCallback(timer)) return;
      kLog.Info("GPGS login fail. Error code: " + error.ErrorCode + ", Error message: " + error.ErrorMessage);
      using enum AuthenticateErrorType;
      // The two cases are kept apart because recovery treats them differently: a player who
      // cancels goes straight on to a new account, while another failure is tried again a few
      // times.
      const bool wasCancelled = error.ErrorType == LoginService::LoginErrorType::UserCancelled;
      onFail(AuthenticateError::Of(wasCancelled ? UserCancelled : ExternalLoginFail, process, this, error.ErrorMessage,
                                   error.ErrorCode));
    };
    LoginServiceManager::Login(typeid(Games), "auth_service", succeeded, failed);
  }

  // A code is good for one request, so each request gets its own and none is kept.
  void GetNewServerAuthCode(const char* process, const OnAuthFail& onFail, const Action<std::string>& onCode) const {
    using enum AuthenticateErrorType;
    kLog.Info("Begin get another auth server code");
    // The limit is for this step alone. The backend request that follows gets the same number of
    // seconds afresh, so a login may take longer than one limit in all.
    const engine::Guid timer = StartTimer(AuthenticateTimeoutTime(), process, onFail);

    engine::Platform::Get<engine::GamesSignIn>().RequestServerSideAccess([=, this](const std::string& code) {
      if (!TimeCallbackHandler::CancelCallback(timer)) return;
      // A failure arrives as an empty code and not through a callback of its own. Passed on, it
      // would cost a backend request that can't succeed.
      if (code.empty()) {
        kLog.Error("Auth server code retrieval fail");
        return onFail(
            AuthenticateError::Of(ExternalLoginFail, process, this, "Failed to get Google Play server auth code"));
      }
      kLog.Info("Auth server code retrieval success");
      onCode(code);
    });
  }
};
static const engine::Registered<AuthComponentGooglePlayGames> registered;

}  // namespace Zorv::Authentication
