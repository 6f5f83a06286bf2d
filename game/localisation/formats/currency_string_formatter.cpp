/*
 * Writes an amount of currency in one of two ways, each behind GetCurrencyString. The short way
 * takes a quotient and a count of divisions from CurrencyHelper, cuts the quotient's text and adds
 * the localized suffix found at that count.
 */
#include "game/localisation/formats/currency_string_formatter.h"

#include <cmath>

#include "engine/text/number_format.h"
#include "engine/text/strings.h"
#include "game/framework/text/currency_helper.h"
#include "game/localisation/localization_manager.h"

namespace Zorv::Helper {

using engine::Culture;

// The point counts as one of the four: "12.345" is cut to "12.3", "1.234" to "1.23".
constexpr std::size_t kLongestWithPoint = 4;

std::string CurrencyStringFormatterFloorValue::GetCurrencyString(double amount) const {
  return engine::FormatNumber(std::floor(amount), "", Culture::Invariant());
}

std::string CurrencyStringFormatterLargeNumbersAlphabet::GetCurrencyString(double amount) const {
  const auto thousands = CurrencyHelper::DivideIntoThousands(amount, SuffixLocIds.size());
  // No result from the division means scientific notation without a suffix.
  if (!thousands) return engine::FormatNumber(amount, "e2");

  std::string text =
      engine::FormatNumber(thousands->quotient, thousands->divisions == 0 ? "0" : "0.###", Culture::Invariant());
  if (engine::Contains(text, ".")) {
    text = text.substr(0, kLongestWithPoint);
    // Three whole digits leave a bare point: "123.456" is cut to "123.", then to "123".
    if (text.ends_with('.')) text.pop_back();
    // Swapped in after the cut, which relies on a point one character wide.
    text = engine::Replace(text, ".", Culture::Current().decimalSeparator);
  }
  return text + Localization::LocalizationManager::GetText(SuffixLocIds.at(thousands->divisions));
}

}  // namespace Zorv::Helper
