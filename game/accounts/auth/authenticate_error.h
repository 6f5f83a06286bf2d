// Why a login or a link failed.
#pragma once

#include <string>

#include "engine/platform/backend.h"

namespace Zorv::Authentication {

// A declaration is enough, as this header only passes pointers to it; the source that asks for the
// class name includes the full type.
class AuthComponent;

// What errors and reports call the processes.
namespace AuthProcessNames {
// AuthenticationController also puts this into the error of a login refused because another
// process runs, whatever process was asked for.
inline constexpr const char* Authenticate = "authenticate";
inline constexpr const char* AuthenticatePrimary = "authenticate_primary";
inline constexpr const char* CreateNewAccount = "create_new_account";
inline constexpr const char* AutoAuthFirstParty = "auto_auth_first_party";
inline constexpr const char* GetPlayerAccountInfo = "get_player_account_info";
inline constexpr const char* LinkAccount = "link_account";
}  // namespace AuthProcessNames

enum class AuthenticateErrorType {
  Undefined,
  Connectivity,
  // From the backend this means that the login or device to be linked belongs to an account
  // already. LinkProcess then raises MultipleAccountsDetectedAction.
  AccountResolveIssue,
  // LoginProcess may answer this one with a link instead of a failure.
  AccountDoesntExist,
  UserCancelled,
  Timeout,
  ExternalLoginFail,
  LogicError,
};

struct AuthenticateError {
  AuthenticateErrorType MainErrorType = AuthenticateErrorType::Undefined;
  // LoginProcess and LinkProcess overwrite this with their own process name before they pass on a
  // component's error.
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
