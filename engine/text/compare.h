// The orders of texts. Each comparison is negative when `a` comes first, 0 when the two are alike, else positive.
#pragma once

#include <string_view>

namespace engine {

// By UTF-16 code unit.
int CompareOrdinal(std::string_view a, std::string_view b);
int CompareIgnoringCase(std::string_view a, std::string_view b);
bool EqualsIgnoringCase(std::string_view a, std::string_view b);

// The one order in which ids are sorted, wherever the game runs: signs, then digits, then letters regardless of
// case. Texts that differ only in case put the small letter first.
int Collate(std::string_view a, std::string_view b);
inline bool CollatesBefore(std::string_view a, std::string_view b) { return Collate(a, b) < 0; }

}  // namespace engine
