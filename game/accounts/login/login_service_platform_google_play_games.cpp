/*
 * Ties the shared login logic to the engine's games sign-in service. Initialisation activates the
 * service, at once or at the next scene start, and only then reports completion. A login is silent
 * or manual depending on whether an attempt has already ended in this run, and the status that
 * comes back is turned into a completion or a LoginError.
 */
#include "game/accounts/login/login_service_platform_google_play_games.h"

#include "engine/platform/games_sign_in.h"
#include "engine/types/enums.h"
#include "game/accounts/log_categories.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/platform/platform_helper.h"

namespace Zorv::LoginService {
namespace {

using engine::SignInStatus;
using Hub = Lifecycle::LifecycleEventBroadcaster;
using Self = LoginServicePlatformGooglePlayGames;

engine::GamesSignIn& Games() { return engine::Platform::Get<engine::GamesSignIn>(); }
constexpr Debugging::CategoryLog<LoginServiceLogs> kLog(typeid(Self));

}  // namespace

std::optional<std::string> LoginServicePlatformGooglePlayGames::UserId() const {
  return Games().IsAuthenticated() ? std::optional(Games().UserId()) : std::nullopt;
}

bool LoginServicePlatformGooglePlayGames::EnabledOnCurrentPlatform() const {
  return Helper::PlatformHelper::BuildRuntimePlatform() == engine::RuntimePlatform::Android;
}

void LoginServicePlatformGooglePlayGames::ProcessInitialize(const engine::Action<>& onComplete) {
  onActivated = onComplete;
  // Once the first scene has started, another scene start may be long in coming, so the service is
  // activated directly.
  if (Hub::HasStartedFirstScene()) return Activate();
  Hub::SceneStartAction() += {this, &Self::Activate};
}

void LoginServicePlatformGooglePlayGames::Activate() {
  // Without this each later scene start would activate the service and report completion again.
  // After a direct call there is nothing to remove.
  Hub::SceneStartAction() -= {this, &Self::Activate};
  kLog.Info("Activating GPGS service");
  Games().Activate();
  onActivated();
}

void LoginServicePlatformGooglePlayGames::ProcessLogin(const engine::Action<>& onComplete, const OnLoginFail& onFail) {
  const auto onStatus = [=](SignInStatus status) {
    const std::string name = engine::EnumName(status);
    kLog.Info("GPGS login complete. Obtained sign in status: " + name);
    if (status != SignInStatus::Success) {
      // A status of Canceled gives the error code "Canceled" and the type UserCancelled; every
      // other status but Success counts as a SystemError.
      return onFail({name, "Login failed with signin status: " + name,
                     status == SignInStatus::Canceled ? LoginErrorType::UserCancelled : LoginErrorType::SystemError});
    }
    kLog.Info("Authentication complete, is logged in with user ID: " + Games().UserId());
    onComplete();
  };
  // The base class sets this when an attempt ends, whatever its result. A failed silent try is
  // therefore enough to make the next one manual, while a login refused for being early or doubled
  // doesn't count.
  if (HasConcludedLoginProcessThisSession()) {
    kLog.Info("Manual GPGS login called");
    return Games().ManuallyAuthenticate(onStatus);
  }
  kLog.Info("Auto (silent) GPGS login called");
  Games().Authenticate(onStatus);
}

void LoginServicePlatformGooglePlayGames::Describe(engine::TypeOf<Self>& type) { type.Base<LoginServicePlatform>(); }
static const engine::Registered<Self> registered;

}  // namespace Zorv::LoginService
