// The primary identities: the device's own id, on a phone and in the editor.
#include "engine/base/log.h"
#include "engine/platform/app_facts.h"
#include "engine/types/describe.h"
#include "game/accounts/auth/auth_component.h"
#include "game/accounts/log_categories.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::Authentication {

using engine::Action;
using engine::Backend;

constexpr Debugging::CategoryLog<Debugging::AuthenticationLogs> kLog;

// The device's id is at hand without a sign-in, so this kind counts as logged into its platform at
// all times, and a login can go straight to the backend.
class AuthComponentDevice : public AuthComponent {
 public:
  bool IsPrimaryAuth() const override { return true; }
  std::optional<std::string> PlatformUserId() const override { return Facts().deviceId; }
  bool IsLoggedIntoPlatform() const override { return true; }

  // A template, so that each subclass is described under its own type while sharing this one body.
  template <class Device>
  static void Describe(engine::TypeOf<Device>& type) {
    type.template Base<AuthComponent>();
  }

 protected:
  static const engine::AppFacts& Facts() { return engine::Platform::Get<engine::AppFacts>(); }
};

class AuthComponentDeviceAndroid : public AuthComponentDevice {
  bool ValidOnCurrentPlatform() const override { return Facts().platform == engine::RuntimePlatform::Android; }
  AuthComponentMeta CreateMeta() const override { return {.DisplayName = "Android"}; }
  const std::optional<std::string>& IdIn(const AccountInfo& account) const override { return account.AndroidDeviceId; }

  void OnAuthenticate(bool allowCreateAccount, const Action<>& onComplete, const OnAuthFail& onFail) override {
    // The error is logged and then passed on unchanged, because the login flow chooses its next
    // step by the error's type.
    const auto failed = [onFail](const AuthenticateError& error) {
      engine::Log::Info("PlayFab auth with device ID failed: " + error.ErrorMessage);
      onFail(error);
    };
    // The request lambda borrows the parameters by reference, so it must run before this method
    // returns. The callbacks come later and therefore hold copies of what they need.
    LoginStep(failed).Send(onComplete, [&](Backend& backend, const auto&... callbacks) {
      return backend.LoginWithAndroidDeviceID(Facts().deviceId, Facts().deviceModel, allowCreateAccount, callbacks...);
    });
  }

  // Failures go to the caller as they come, without a log line of their own.
  void OnLinkAccount(bool forceLink, const Action<>& onComplete, const OnAuthFail& onFail) override {
    LinkStep(onFail).Send(onComplete, [&](Backend& backend, const auto&... callbacks) {
      return backend.LinkAndroidDeviceID(Facts().deviceId, forceLink, callbacks...);
    });
  }
};
// The class can't be named outside this source file, so this object is its tie to the rest of the
// program.
static const engine::Registered<AuthComponentDeviceAndroid> android;

class AuthComponentEditor : public AuthComponentDevice {
  bool ValidOnCurrentPlatform() const override { return Facts().isEditor; }
  AuthComponentMeta CreateMeta() const override { return {.DisplayName = "Editor"}; }
  // The editor uses the custom id, not the Android one, so the two kinds fill different fields of
  // an account. An account linked only to an Android device has no identity of this kind.
  const std::optional<std::string>& IdIn(const AccountInfo& account) const override { return account.CustomId; }

  void OnAuthenticate(bool allowCreateAccount, const Action<>& onComplete, const OnAuthFail& onFail) override {
    kLog.Info("Authenticate Editor Auth Component with PlayFab");
    // Wrapped so that the log line comes before whatever the caller does next, which may be the
    // whole rest of the login flow.
    const Action<> succeeded = [onComplete] {
      kLog.Info("Editor Auth Component authentication success");
      onComplete();
    };
    const auto failed = [onFail](const AuthenticateError& error) {
      kLog.Info("Failed to authenticate PlayFab Editor Anon: " + error.AuthPlatformErrorType);
      onFail(error);
    };
    LoginStep(failed).Send(succeeded, [&](Backend& backend, const auto&... callbacks) {
      return backend.LoginWithCustomID(Facts().deviceId, allowCreateAccount, callbacks...);
    });
  }

  void OnLinkAccount(bool forceLink, const Action<>& onComplete, const OnAuthFail& onFail) override {
    kLog.Info("Link Editor Auth Component with PlayFab");
    const Action<> succeeded = [onComplete] {
      kLog.Info("Editor Auth Component link success");
      onComplete();
    };
    // Only the fact of the failure is logged here; the details travel on in the error.
    const auto failed = [onFail](const AuthenticateError& error) {
      kLog.Info("Editor Auth Component link fail");
      onFail(error);
    };
    // As with the login, only the two callbacks outlive this call, while forceLink is borrowed.
    LinkStep(failed).Send(succeeded, [&](Backend& backend, const auto&... callbacks) {
      return backend.LinkCustomID(Facts().deviceId, forceLink, callbacks...);
    });
  }
};
static const engine::Registered<AuthComponentEditor> editor;

}  // namespace Zorv::Authentication
