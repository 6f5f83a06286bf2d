// Reads an enumeration from a reward's alias or note.
#pragma once

#include "engine/text/values.h"
#include "engine/types/enums.h"

namespace Gameplay::Castle {

template <class Enum>
std::optional<Enum> ParseNameOrNumber(std::string_view text) {
  if (const std::optional<int> number = engine::ParseInt(text)) return static_cast<Enum>(*number);
  return engine::ParseEnum<Enum>(text);
}

}  // namespace Gameplay::Castle
