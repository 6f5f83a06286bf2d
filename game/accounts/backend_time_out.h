// Gives up a request to the backend when its answer takes too long.
#pragma once

#include <memory>

#include "engine/platform/backend.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv {

// `send` makes the request with the backend and the two callbacks that it is given, and returns its id.
// The first of answer, error and time-out ends it.
template <class... Result>
void SendWithTimeOut(float seconds, const auto& send, const engine::Action<Result...>& onResult,
                     const engine::Backend::OnError& onError, const engine::Action<>& onTimeOut) {
  using Timing::TimeCallbackHandler;
  auto& backend = engine::Platform::Get<engine::Backend>();
  const auto request = std::make_shared<engine::Backend::RequestId>();
  const engine::Guid timer = TimeCallbackHandler::CallbackAfterUnscaledTime(seconds, [&backend, request, onTimeOut] {
    backend.GiveUp(*request);
    onTimeOut();
  });
  const auto inTime = [timer]<class... Args>(const engine::Action<Args...>& callback) -> engine::Action<Args...> {
    return [timer, callback](const Args&... args) {
      TimeCallbackHandler::CancelCallback(timer);
      callback(args...);
    };
  };
  *request = send(backend, inTime(onResult), inTime(onError));
}

}  // namespace Zorv
