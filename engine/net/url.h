// The pieces of web addresses.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// An http or https address, taken apart.
struct Url {
  // None for any other text.
  static std::optional<Url> Parse(const std::string& text);

  bool IsLoopback() const { return host == "127.0.0.1" || host == "[::1]" || host == "localhost"; }

  std::string host;   // In lower case, without the port.
  std::string path;   // Begins with "/".
  std::string query;  // Without the "?". Never log it: it may carry a token.
};

// For a query value or a path segment: every byte but letters, digits and "-._~" becomes "%XX".
std::string PercentEncode(std::string_view text);
// A "%" without two hexadecimal digits stays as it is, and so does "+".
std::string PercentDecode(std::string_view text);

}  // namespace engine
