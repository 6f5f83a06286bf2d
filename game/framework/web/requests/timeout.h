// The usual budget of a request, and how to tell that it ran out.
#pragma once

#include "engine/net/http_message.h"
#include "engine/text/compare.h"

namespace Zorv::Web::Timeout {

inline constexpr std::string_view TimeoutErrorMessage = engine::HttpResponse::kTimeoutError;
inline constexpr int TimeoutMaxRetries = 2;
inline constexpr int DefaultDuration = 7;

constexpr int MaxRetries() { return TimeoutMaxRetries; }
constexpr int StandardDuration() { return DefaultDuration; }

inline bool IsTimeout(const engine::HttpResponse& response) {
  return engine::EqualsIgnoringCase(response.error, TimeoutErrorMessage);
}

}  // namespace Zorv::Web::Timeout
