// Why a login or a link failed.
#pragma once

#include <string>

#include "engine/platform/backend.h"

namespace Zorv::Authentication {

class AuthComponent;

enum class AuthenticateErrorType {
  Undefined,
  Connectivity,
  AccountResolveIssue,
  AccountDoesntExist,
  UserCancelled,
  Timeout,
  ExternalLoginFail,
  LogicError,
};

struct AuthenticateError {
  AuthenticateErrorType MainErrorType = AuthenticateErrorType::Undefined;
  std::string AuthenticateProcess;
  std::string AuthComponentType;  // The class's name, or "null".
  std::string ErrorMessage;
  std::string AuthPlatformErrorType;  // Empty when the error is the game's own.

  static AuthenticateError Of(AuthenticateErrorType type, std::string process, const AuthComponent* component,
                              std::string message, std::string platformType = "");
  std::string TypeName() const;
  std::string ToString() const;
};

using OnAuthFail = engine::Action<AuthenticateError>;

namespace AuthenticateErrorConverter {
AuthenticateError ConvertPlayFabErrorToAuthenticateError(const engine::BackendError& error,
                                                         const AuthComponent* component, std::string process);
}

}  // namespace Zorv::Authentication
