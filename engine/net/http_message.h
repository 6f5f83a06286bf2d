// What is asked over HTTP, and what comes of it.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/storage/bytes.h"

namespace engine {

struct HttpRequest {
  std::string url;
  // Seconds of real time; 0 for none. Half a minute without a byte ends any request, as a connection error.
  double timeout = 0;
  // With a body the request is a POST, without one a GET.
  std::optional<std::string> body;
  std::string contentType;
};

enum class HttpResult {
  InProgress,
  Success,
  ConnectionError,  // No answer came, or none in time.
  StatusError,      // The status is 400 or above.
  DataError,        // The address or the answer can't be read.
};

struct HttpResponse {
  static constexpr std::string_view kTimeoutError = "Request timeout";

  bool IsDone() const { return result != HttpResult::InProgress; }
  bool Succeeded() const { return result == HttpResult::Success; }
  ByteView BodyBytes() const { return AsBytes(body); }

  HttpResult result = HttpResult::InProgress;
  int status = 0;     // 0 without an answer.
  std::string error;  // Names the status, if there is one, and never the address.
  std::string body;
};

}  // namespace engine
