// An account of the phone's own platform, which the player can be signed in to.
#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"
#include "game/save/values/save_handle.h"
#include "game/save/values/save_value_variant.h"
#include "game/save/values/typed_save_values.h"

namespace Zorv::LoginService {

enum class LoginErrorType {
  Connection,
  UserCancelled,
  SystemError,
  LoginAlreadyActive,
  PlatformNotInitialized,
  TimedOut,
  GameCenterBlocksSubsequentLoginAttempts,
};

struct LoginError {
  std::string ErrorCode;
  std::string ErrorMessage;
  LoginErrorType ErrorType = LoginErrorType::Connection;
};

using OnLoginFail = engine::Action<LoginError>;

// A family, made and driven by the LoginServiceManager.
class LoginServicePlatform : public engine::Trackable, public Save::ISaveValueVariant {
 public:
  std::string SaveValueVariant() const override;
  virtual std::optional<std::string> UserId() const = 0;
  virtual bool TryLoginOnInitialize() const = 0;
  virtual bool EnabledOnCurrentPlatform() const = 0;

  void Initialize(const engine::Action<>& onComplete);
  void Login(const engine::Action<>& onComplete, const OnLoginFail& onFail);
  // Now, or when the run's first login has ended. It is silent, and nobody waits more than ten seconds for it.
  void AfterFirstLogin(const engine::Action<>& action);
  // Now, or when the login that is under way has ended, however long that takes.
  void AfterActiveLogin(const engine::Action<>& action);
  void EnableForceLoginOnInitialize() { forceLoginOnInitialize = true; }

  bool IsInitialized() const { return isInitialized; }
  bool IsLoggedIn() const { return isLoggedIn; }
  bool IsLoginActive() const { return isLoginActive; }
  bool ForceLoginOnInitialize() const { return forceLoginOnInitialize; }
  bool HasTriedLoginThisSession() const { return hasTriedLoginThisSession; }
  bool HasConcludedLoginProcessThisSession() const { return hasConcludedLoginProcessThisSession; }
  const std::optional<LoginError>& LastLoginErrorThisSession() const { return lastLoginErrorThisSession; }
  // These two are saved from run to run.
  bool HasTriedLogin() const { return saveValueHasTriedLogin->Value(); }
  bool WasLoggedInLastSession() const { return saveValueWasLoggedInLastSession->Value(); }

  static void Describe(engine::TypeOf<LoginServicePlatform>& type);

 private:
  virtual void ProcessInitialize(const engine::Action<>& onComplete) = 0;
  virtual void ProcessLogin(const engine::Action<>& onComplete, const OnLoginFail& onFail) = 0;

  void OnFocusChanged(bool hasFocus);
  void EndAttempt(bool succeeded);
  void StopWaiting();
  void TellOfEnd();

  Save::Saved<Save::SaveValueBool> saveValueHasTriedLogin;
  Save::Saved<Save::SaveValueBool> saveValueWasLoggedInLastSession;
  bool isInitialized = false;
  bool isLoggedIn = false;
  bool isLoginActive = false;
  bool forceLoginOnInitialize = false;
  bool hasTriedLoginThisSession = false;
  bool hasConcludedLoginProcessThisSession = false;
  std::optional<LoginError> lastLoginErrorThisSession;
  bool isFirstLoginAwaited = false;
  engine::Event<> waitingForFirstLogin;
  engine::Event<> waitingForActiveLogin;
};

}  // namespace Zorv::LoginService
