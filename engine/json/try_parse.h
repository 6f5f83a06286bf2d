// Reads JSON from a source that may send anything.
#pragma once

#include <optional>
#include <string_view>

#include "engine/base/errors.h"
#include "engine/json/json.h"

namespace engine {

// None for a text that is no JSON. The parser's error is dropped, since it may quote a secret.
inline std::optional<Json> TryParseJson(std::string_view text) {
  try {
    return Json::Parse(text);
  } catch (const Error&) {
    return std::nullopt;
  }
}

}  // namespace engine
