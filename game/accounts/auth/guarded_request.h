// A request to the backend that is given up when its answer takes too long.
#pragma once

#include <memory>

#include "game/accounts/auth/authenticate_error.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Authentication {

inline constexpr int kUsualTimeoutSeconds = 10;

// The first of answer, error and time-out ends it.
struct GuardedRequest {
  const AuthComponent* component;  // None for a request that is no identity's.
  const char* process;
  int timeoutSeconds;
  OnAuthFail onFail;

  // `send` makes the request with the backend and the two callbacks that it is given, and returns its id.
  template <class... Result>
  void Send(const engine::Action<Result...>& onResult, const auto& send) const {
    using Timing::TimeCallbackHandler;
    auto& backend = engine::Platform::Get<engine::Backend>();
    const auto request = std::make_shared<engine::Backend::RequestId>();
    const engine::Guid timer =
        TimeCallbackHandler::CallbackAfterUnscaledTime(static_cast<float>(timeoutSeconds), [*this, &backend, request] {
          backend.GiveUp(*request);
          onFail(AuthenticateError::Of(AuthenticateErrorType::Timeout, AuthProcessNames::Authenticate, component,
                                       "Timed out"));
        });
    const engine::Action<Result...> answered = [timer, onResult](const Result&... result) {
      TimeCallbackHandler::CancelCallback(timer);
      onResult(result...);
    };
    const engine::Backend::OnError failed = [*this, timer](const engine::BackendError& error) {
      TimeCallbackHandler::CancelCallback(timer);
      onFail(AuthenticateErrorConverter::ConvertPlayFabErrorToAuthenticateError(error, component, process));
    };
    *request = send(backend, answered, failed);
  }
};

}  // namespace Zorv::Authentication
