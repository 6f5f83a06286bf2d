/*
 * Holds the login state that all platforms share and leaves the actual work to ProcessInitialize
 * and ProcessLogin of the derived class. Login allows one attempt at a time, records its result,
 * tells the caller and then releases the actions that waited for its end. Initialize must come
 * first, as it binds the saved values that Login writes.
 */
#include "game/accounts/login/login_service_platform.h"

#include "engine/types/registry.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/save/fields/attributes.h"
#include "game/save/save_manager.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::LoginService {

constexpr const char* HasTriedLoginSaveKey = "HasTriedLogin";
constexpr const char* WasLoggedInLastSessionSaveKey = "WasLoggedInLastSession";
constexpr float kLongestWaitSeconds = 10;

// The concrete class name keeps the saved values of platforms apart: "HasTriedLogin" becomes
// "HasTriedLoginLoginServicePlatformGooglePlayGames".
std::string LoginServicePlatform::SaveValueVariant() const { return engine::SimpleName(typeid(*this)); }

void LoginServicePlatform::Initialize(const engine::Action<>& onComplete) {
  // Must precede ProcessInitialize, whose completion may start a login that writes these values.
  Save::SaveManager::InitializeVariantSaveValues(*this, *engine::TypeRegistry::Find(typeid(*this)));
  Lifecycle::LifecycleEventBroadcaster::ApplicationFocusAction() += {this, &LoginServicePlatform::OnFocusChanged};
  ProcessInitialize([this, onComplete] {
    isInitialized = true;
    onComplete();
  });
}

void LoginServicePlatform::OnFocusChanged(bool hasFocus) {
  // Until initialisation is done isLoggedIn is merely its default, and writing it would wipe what
  // the last run saved.
  if (!hasFocus && isInitialized) saveValueWasLoggedInLastSession->SetValue(isLoggedIn);
}

void LoginServicePlatform::Login(const engine::Action<>& onComplete, const OnLoginFail& onFail) {
  // Refused before anything changes, so the attempt under way keeps its flags and its waiting
  // actions.
  if (isLoginActive) return onFail({"", "Login already active", LoginErrorType::LoginAlreadyActive});
  // The exchange returns the old value, so only the first login of a run starts the wait and its
  // timer.
  if (!std::exchange(hasTriedLoginThisSession, true)) {
    isFirstLoginAwaited = true;
    Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kLongestWaitSeconds,
                                                           {this, &LoginServicePlatform::StopWaiting});
  }
  isLoginActive = true;
  ProcessLogin(
      [this, onComplete] {
        isLoggedIn = true;
        // The attempt is closed before the caller hears of it, so its callback sees the login as
        // no longer active.
        EndAttempt(true);
        onComplete();
        TellOfEnd();
      },
      [this, onFail](const LoginError& error) {
        EndAttempt(false);
        lastLoginErrorThisSession = error;
        onFail(error);
        TellOfEnd();
      });
  saveValueHasTriedLogin->SetValue(true);
}

void LoginServicePlatform::AfterFirstLogin(const engine::Action<>& action) {
  // Before any login has started nothing is awaited either, and the action runs at once.
  if (!isFirstLoginAwaited) return action();
  waitingForFirstLogin += action;
}

void LoginServicePlatform::AfterActiveLogin(const engine::Action<>& action) {
  if (!isLoginActive) return action();
  waitingForActiveLogin += action;
}

void LoginServicePlatform::TellOfEnd() {
  StopWaiting();
  std::exchange(waitingForActiveLogin, {}).RaiseGuarded();
}

void LoginServicePlatform::StopWaiting() {
  // Cleared before the raise, so an action that calls AfterFirstLogin again runs directly. Both
  // the timer and the end of a login come here; the second finds the list empty.
  isFirstLoginAwaited = false;
  std::exchange(waitingForFirstLogin, {}).RaiseGuarded();
}

void LoginServicePlatform::EndAttempt(bool succeeded) {
  saveValueWasLoggedInLastSession->SetValue(succeeded);
  isLoginActive = false;
  hasConcludedLoginProcessThisSession = true;
}

void LoginServicePlatform::Describe(engine::TypeOf<LoginServicePlatform>& type) {
  using Self = LoginServicePlatform;
  using Save::ManagedSaveValueAttribute;
  // Both values describe this phone, so they are saved locally but kept out of the cloud record.
  type.Implements<Save::ISaveValueVariant>()
      .Field("saveValueHasTriedLogin", &Self::saveValueHasTriedLogin, ManagedSaveValueAttribute(HasTriedLoginSaveKey),
             CloudSave::ExcludeSaveValueFromCloudAttribute())
      .Field("saveValueWasLoggedInLastSession", &Self::saveValueWasLoggedInLastSession,
             ManagedSaveValueAttribute(WasLoggedInLastSessionSaveKey), CloudSave::ExcludeSaveValueFromCloudAttribute());
}
static const engine::Registered<LoginServicePlatform> registered;

}  // namespace Zorv::LoginService
