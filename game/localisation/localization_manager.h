// Turns a loc id into the text that the player reads.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/text/format.h"

namespace Zorv::Localization {

struct DataLocalization;

// An id or a language that the tables lack is an error. No remote overrides, wildcards or graphics yet.
class LocalizationManager {
 public:
  using FormatParams = std::vector<engine::FormatArgument>;

  static std::string CurrentLanguageCode();
  static const DataLocalization& GetLocData(std::string_view locId);

  // Without parameters a text's numbered places stay as they are written.
  static std::string GetText(std::string_view locId, const FormatParams& formatParams = {});
  static std::string GetTextForLanguage(std::string_view locId, std::string_view languageCode,
                                        const FormatParams& formatParams = {});
};

}  // namespace Zorv::Localization
