// A request of a login to the backend, whose errors and time-out become an AuthenticateError.
#pragma once

#include "game/accounts/auth/authenticate_error.h"
#include "game/accounts/backend_time_out.h"

namespace Zorv::Authentication {

inline constexpr int kUsualTimeoutSeconds = 10;

struct GuardedRequest {
  const AuthComponent* component;  // None for a request that is no identity's.
  const char* process;
  int timeoutSeconds;
  OnAuthFail onFail;

  // `send` makes the request with the backend and the two callbacks that it is given, and returns its id.
  template <class... Result>
  void Send(const engine::Action<Result...>& onResult, const auto& send) const {
    const auto onError = [*this](const engine::BackendError& error) {
      onFail(AuthenticateErrorConverter::ConvertPlayFabErrorToAuthenticateError(error, component, process));
    };
    SendWithTimeOut(static_cast<float>(timeoutSeconds), send, onResult, onError, [*this] {
      onFail(AuthenticateError::Of(AuthenticateErrorType::Timeout, AuthProcessNames::Authenticate, component,
                                   "Timed out"));
    });
  }
};

}  // namespace Zorv::Authentication
