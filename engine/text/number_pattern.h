// Lays a number out by a pattern such as "0.##" or "+0.# min". FormatNumber tells the signs and is the way in.
#pragma once

#include <string>
#include <string_view>

#include "engine/text/digits.h"

namespace engine {

std::string FillNumberPattern(Digits number, std::string_view text, const Culture& culture);

}  // namespace engine
