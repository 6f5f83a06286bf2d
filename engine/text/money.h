// Prices as text, in the way of a culture and its currency.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/text/culture.h"
#include "engine/text/decimal.h"

namespace engine {

// "$1,234.50", "1.234,50 €": rounded to the currency's digits, halves to the even neighbour.
std::string FormatMoney(const Decimal& amount, const Culture& culture);

// Where a group separator may stand in the whole part. Only `InPlace` tells a price of another culture from a
// hundred times as much: "4.99" in Germany.
enum class GroupSeparators { InPlace, Anywhere };

// Takes the culture's currency sign on either side, a plus or minus in front or behind or else parentheses for a
// debt, and blanks between all these.
std::optional<Decimal> ParseMoney(std::string_view text, const Culture& culture,
                                  GroupSeparators groups = GroupSeparators::InPlace);

}  // namespace engine
