// Amounts as reports write them.
#pragma once

#include <string>
#include <string_view>

namespace Zorv::Analytics::Helpers::AnalyticsHelper {

inline constexpr std::string_view DoubleDefaultStringFormat = "E17";

// Whole up to fifteen digits, "1234"; beyond that by the format and the culture of that name, "1.2345E+18". Empty
// text when either is unknown.
std::string ConvertNumberToUniformReadableString(double number, bool removeDecimal, std::string_view stringFormat = "",
                                                 std::string_view culture = "");

}  // namespace Zorv::Analytics::Helpers::AnalyticsHelper
