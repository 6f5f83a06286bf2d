// The language that the game is shown in.
#pragma once

#include <string>
#include <string_view>

namespace Zorv::Localization {

// No language is chosen or saved yet: everybody plays in the default one.
class LocalizationLanguageManager {
 public:
  static constexpr std::string_view DefaultLanguageCode = "en-US";

  static std::string CurrentLanguageCode() { return std::string(DefaultLanguageCode); }
};

}  // namespace Zorv::Localization
