/*
 * Supplies what the kinds of identity have in common: it wraps their own login so that the
 * logged-in flag follows the outcome, reads the linked identity, builds the meta once on first
 * use, and prepares the timed requests for logins and links.
 */
#include "game/accounts/auth/auth_component.h"

#include "engine/text/strings.h"

namespace Zorv::Authentication {

void AuthComponent::Authenticate(bool allowCreateAccount, const engine::Action<>& onComplete,
                                 const OnAuthFail& onFail) {
  OnAuthenticate(
      allowCreateAccount,
      [this, onComplete] {
        // Set before the callback runs, so code in onComplete already finds IsAuthenticated true.
        isAuthenticated = true;
        onComplete();
      },
      [this, onFail](const AuthenticateError& error) {
        isAuthenticated = false;
        onFail(error);
      });
}

std::optional<std::string> AuthComponent::TryGetPlatformUserIdFromAccountInfo(const AccountInfo& account) const {
  // An id that is present but empty counts as not linked, just like an absent one.
  return IdIn(account) == "" ? std::nullopt : IdIn(account);
}

AuthComponentMeta& AuthComponent::Meta() {
  if (!meta) meta = CreateMeta();
  return *meta;
}

std::string AuthComponent::ClassName() const { return engine::SimpleName(typeid(*this)); }
std::string AuthComponent::FullName() const { return engine::Replace(engine::CodeName(typeid(*this)), "::", "."); }

GuardedRequest AuthComponent::LoginStep(OnAuthFail onFail) const {
  return {this, AuthProcessNames::Authenticate, AuthenticateTimeoutTime(), std::move(onFail)};
}

GuardedRequest AuthComponent::LinkStep(OnAuthFail onFail) const {
  return {this, AuthProcessNames::LinkAccount, AuthenticateTimeoutTime(), std::move(onFail)};
}

}  // namespace Zorv::Authentication
