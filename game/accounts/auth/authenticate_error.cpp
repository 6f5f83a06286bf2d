/*
 * Builds the error value that logins and links hand to their failure callbacks, from the game's
 * own reasons or from an error of the backend. A backend error is first sorted into a main type by
 * its code, and its name and message are kept beside that type. Both routes end in Of, which
 * stores the component as a class name, so the error holds no pointer to it.
 */
#include "game/accounts/auth/authenticate_error.h"

#include "engine/types/enums.h"
#include "game/accounts/auth/auth_component.h"

namespace Zorv::Authentication {
namespace {

AuthenticateErrorType TypeFor(engine::BackendErrorCode code) {
  using enum engine::BackendErrorCode;
  if (code == AccountNotFound) return AuthenticateErrorType::AccountDoesntExist;
  if (code == LinkedAccountAlreadyClaimed || code == LinkedDeviceAlreadyClaimed) {
    return AuthenticateErrorType::AccountResolveIssue;
  }
  // An error that carries the code Success counts as UserCancelled. Codes without a case here
  // become Undefined, and the platform's error name is then what tells them apart.
  return code == Success ? AuthenticateErrorType::UserCancelled : AuthenticateErrorType::Undefined;
}

}  // namespace

AuthenticateError AuthenticateError::Of(AuthenticateErrorType type, std::string process, const AuthComponent* component,
                                        std::string message, std::string platformType) {
  return {type, std::move(process), component ? component->ClassName() : "null", std::move(message),
          std::move(platformType)};
}

std::string AuthenticateError::TypeName() const { return engine::EnumName(MainErrorType); }

std::string AuthenticateError::ToString() const {
  return TypeName() + " in " + AuthenticateProcess + " of " + AuthComponentType + ": " + ErrorMessage +
         (AuthPlatformErrorType.empty() ? "" : " (" + AuthPlatformErrorType + ")");
}

AuthenticateError AuthenticateErrorConverter::ConvertPlayFabErrorToAuthenticateError(const engine::BackendError& error,
                                                                                     const AuthComponent* component,
                                                                                     std::string process) {
  return AuthenticateError::Of(TypeFor(error.Error), std::move(process), component, error.ErrorMessage, error.Name());
}

}  // namespace Zorv::Authentication
