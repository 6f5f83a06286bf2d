#include "game/accounts/login/login_service_platform.h"

#include "engine/types/registry.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/save/fields/attributes.h"
#include "game/save/save_manager.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::LoginService {

constexpr const char* HasTriedLoginSaveKey = "HasTriedLogin";
constexpr const char* WasLoggedInLastSessionSaveKey = "WasLoggedInLastSession";

std::string LoginServicePlatform::SaveValueVariant() const { return engine::SimpleName(typeid(*this)); }

void LoginServicePlatform::Initialize(const engine::Action<>& onComplete) {
  Save::SaveManager::InitializeVariantSaveValues(*this, *engine::TypeRegistry::Find(typeid(*this)));
  Lifecycle::LifecycleEventBroadcaster::ApplicationFocusAction() += {this, &LoginServicePlatform::OnFocusChanged};
  ProcessInitialize([this, onComplete] {
    isInitialized = true;
    onComplete();
  });
}

void LoginServicePlatform::OnFocusChanged(bool hasFocus) {
  if (!hasFocus && isInitialized) saveValueWasLoggedInLastSession->SetValue(isLoggedIn);
}

void LoginServicePlatform::Login(const engine::Action<>& onComplete, const OnLoginFail& onFail) {
  if (isLoginActive) return onFail({"", "Login already active", LoginErrorType::LoginAlreadyActive});
  hasTriedLoginThisSession = true;
  isLoginActive = true;
  ProcessLogin(
      [this, onComplete] {
        isLoggedIn = true;
        EndAttempt(true);
        onComplete();
      },
      [this, onFail](const LoginError& error) {
        EndAttempt(false);
        lastLoginErrorThisSession = error;
        onFail(error);
      });
  saveValueHasTriedLogin->SetValue(true);
}

void LoginServicePlatform::EndAttempt(bool succeeded) {
  saveValueWasLoggedInLastSession->SetValue(succeeded);
  isLoginActive = false;
  hasConcludedLoginProcessThisSession = true;
}

void LoginServicePlatform::Describe(engine::TypeOf<LoginServicePlatform>& type) {
  using Self = LoginServicePlatform;
  using Save::ManagedSaveValueAttribute;
  type.Implements<Save::ISaveValueVariant>()
      .Field("saveValueHasTriedLogin", &Self::saveValueHasTriedLogin, ManagedSaveValueAttribute(HasTriedLoginSaveKey))
      .Field("saveValueWasLoggedInLastSession", &Self::saveValueWasLoggedInLastSession,
             ManagedSaveValueAttribute(WasLoggedInLastSessionSaveKey), CloudSave::ExcludeSaveValueFromCloudAttribute());
}
static const engine::Registered<LoginServicePlatform> registered;

}  // namespace Zorv::LoginService
