// One kind of identity, with which the player logs in to the backend or which is linked to the account.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/types/type_of.h"
#include "game/accounts/auth/guarded_request.h"

namespace engine {
class Sprite;
}

namespace Zorv::Authentication {

struct AuthComponentMeta {
  std::string DisplayName;
  std::shared_ptr<engine::Sprite> Sprite;
  int Id = 0;  // Its place among the controller's components.
};

// A family, made and driven by the AuthenticationController. A login or a link calls exactly one of its callbacks.
class AuthComponent {
 public:
  using AccountInfo = engine::Backend::UserAccountInfo;

  virtual ~AuthComponent() = default;

  virtual bool ValidOnCurrentPlatform() const = 0;
  virtual bool IsPrimaryAuth() const = 0;
  virtual bool IsFirstPartyLogin() const { return false; }
  virtual bool CanCurrentlyCallAuth() const { return true; }
  virtual int AuthenticateTimeoutTime() const { return kUsualTimeoutSeconds; }
  virtual void Initialize() {}
  virtual std::optional<std::string> PlatformUserId() const = 0;
  virtual bool IsLoggedIntoPlatform() const = 0;
  virtual bool HasTriedLoginToPlatform() const { return false; }
  // Now, or when the sign-in that the platform begins with the run has ended.
  virtual void AfterPlatformSignIn(const engine::Action<>& action) const { action(); }
  // The same, for whoever has all the time: that sign-in may hang for minutes.
  virtual void AfterLatePlatformSignIn(const engine::Action<>& action) const { action(); }

  void Authenticate(bool allowCreateAccount, const engine::Action<>& onComplete, const OnAuthFail& onFail);
  // To the account of the backend's session.
  void LinkAccount(bool forceLink, const engine::Action<>& onComplete, const OnAuthFail& onFail) {
    OnLinkAccount(forceLink, onComplete, onFail);
  }

  // Logged in, or linked to the account of the backend's session.
  bool IsAuthenticated() const { return isAuthenticated; }
  void RefreshState(const AccountInfo& account) { isAuthenticated = IsPlatformAuthenticated(account); }
  bool IsPlatformAuthenticated(const AccountInfo& account) const {
    return TryGetPlatformUserIdFromAccountInfo(account).has_value();
  }
  // The identity of this kind that the account is linked to.
  std::optional<std::string> TryGetPlatformUserIdFromAccountInfo(const AccountInfo& account) const;

  AuthComponentMeta& Meta();
  std::string ClassName() const;
  // "Zorv.Authentication.AuthComponentEditor"
  std::string FullName() const;

  static void Describe(engine::TypeOf<AuthComponent>&) {}

 protected:
  GuardedRequest LoginStep(OnAuthFail onFail) const;
  GuardedRequest LinkStep(OnAuthFail onFail) const;

 private:
  virtual AuthComponentMeta CreateMeta() const = 0;
  virtual const std::optional<std::string>& IdIn(const AccountInfo& account) const = 0;
  virtual void OnLinkAccount(bool forceLink, const engine::Action<>& onComplete, const OnAuthFail& onFail) = 0;
  virtual void OnAuthenticate(bool allowCreateAccount, const engine::Action<>& onComplete,
                              const OnAuthFail& onFail) = 0;

  bool isAuthenticated = false;
  std::optional<AuthComponentMeta> meta;
};

}  // namespace Zorv::Authentication
