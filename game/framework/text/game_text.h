// The player's texts for the rooms below the localisation, which hands them in.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/text/format.h"

namespace Zorv::Helper {

class GameText {
 public:
  using FormatParams = std::vector<engine::FormatArgument>;
  using Source = std::string (*)(std::string_view locId, const FormatParams& formatParams);

  // In the player's language. Until somebody calls SetSource, a text is its id.
  static std::string Get(std::string_view locId, const FormatParams& formatParams = {});
  static void SetSource(Source source);
};

}  // namespace Zorv::Helper
