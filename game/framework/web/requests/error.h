// Why a web request failed.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/types/any.h"
#include "engine/types/type_of.h"

namespace Zorv::Web {

class Error {
 public:
  Error() = default;
  // The payload is a JSON body that describes the error, if there is one.
  Error(std::int64_t status, std::string message, std::string payload = "")
      : status(status), errorMessage(std::move(message)), payload(std::move(payload)) {}

  std::int64_t Status() const { return status; }
  const std::string& Message() const { return errorMessage; }
  // No HTTP answer came at all.
  bool InternetDisconnected() const { return status == 0; }

  // The payload as a T, provided that it fills every field of T.
  template <class T>
  std::optional<T> TryGetPayloadInstance() const {
    const engine::Any record = ReadFilledPayload(engine::TypeFor<T>());
    return record ? std::optional<T>(std::move(*record.As<T>())) : std::nullopt;
  }

  static void Describe(engine::TypeOf<Error>& type);

 private:
  engine::Any ReadFilledPayload(const engine::Type& type) const;

  std::int64_t status = 0;
  std::string errorMessage;
  std::string payload;
};

}  // namespace Zorv::Web
