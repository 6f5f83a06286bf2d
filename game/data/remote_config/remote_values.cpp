/*
 * Turns the text of a single remote value into its type, or into nothing when it doesn't fit, upon
 * which the caller uses its default. The type picks the engine's parser at compile time, and
 * fractional numbers must also pass a check for being finite.
 */
#include "game/data/remote_config/remote_values.h"

#include <cmath>

#include "engine/text/values.h"

namespace Zorv::RemoteConfig {

// A factor that isn't finite would spoil whatever it touches, and much of that is saved.
template <class T>
static std::optional<T> IfFinite(std::optional<T> number) {
  // Tests for a number before looking at it. Infinity and NaN become nothing, so "Infinity" gives
  // the default like any unreadable text.
  return number && std::isfinite(*number) ? number : std::nullopt;
}

template <class T>
std::optional<T> ParseRemoteScalar(const std::string& text) {
  if constexpr (std::is_same_v<T, bool>) {
    return engine::ParseBool(text);
  } else if constexpr (std::is_same_v<T, int>) {
    return engine::ParseInt(text);
  } else if constexpr (std::is_same_v<T, float>) {
    return IfFinite(engine::ParseFloat(text));
  } else if constexpr (std::is_same_v<T, double>) {
    return IfFinite(engine::ParseDouble(text));
  } else {
    // A text can't fail to parse, so blanks and even an empty text are kept.
    return text;
  }
}

// The header only declares the template, so each type it is used with needs a line here, or the
// program won't link.
template std::optional<bool> ParseRemoteScalar(const std::string&);
template std::optional<int> ParseRemoteScalar(const std::string&);
template std::optional<float> ParseRemoteScalar(const std::string&);
template std::optional<double> ParseRemoteScalar(const std::string&);
template std::optional<std::string> ParseRemoteScalar(const std::string&);

}  // namespace Zorv::RemoteConfig
