/*
 * Spells amounts briefly, with a suffix for the thousands. `DivideIntoThousands` finds the
 * quotient and the number of divisions, which `CurrencyToString` uses as the index into `kSuffix`.
 * `ProgressToString` puts two such amounts side by side and first rounds down the one that isn't
 * complete.
 */
#include "game/framework/text/currency_helper.h"

#include <array>
#include <cmath>

#include "engine/text/number_format.h"
#include "game/framework/numbers/significant_digits.h"

namespace Zorv::Helper::CurrencyHelper {

constexpr int kShownDigits = 3;

// One for each power of a thousand.
// clang-format off
constexpr auto kSuffix = std::to_array<std::string_view>({
    "", "k", "m", "b", "t",
    "A",  "B",  "C",  "D",  "E",  "F",  "G",  "H",  "I",  "J",  "K",  "L",  "M",
    "N",  "O",  "P",  "Q",  "R",  "S",  "T",  "U",  "V",  "W",  "X",  "Y",  "Z",
    "AA", "AB", "AC", "AD", "AE", "AF", "AG", "AH", "AI", "AJ", "AK", "AL", "AM",
    "AN", "AO", "AP", "AQ", "AR", "AS", "AT", "AU", "AV", "AW", "AX", "AY", "AZ",
    "BA", "BB", "BC", "BD", "BE", "BF", "BG", "BH", "BI", "BJ", "BK", "BL", "BM",
    "BN", "BO", "BP", "BQ", "BR", "BS", "BT", "BU", "BV", "BW", "BX", "BY", "BZ"});
// clang-format on

std::optional<Thousands> DivideIntoThousands(double amount, int suffixCount) {
  // 2500000 becomes 2500 and then 2.5 after two divisions, hence "m". A negative amount is below
  // 1000 at once and is never divided.
  for (int divisions = 0; divisions < suffixCount; ++divisions, amount /= 1000) {
    if (amount < 1000) return Thousands{amount, divisions};
  }
  return std::nullopt;
}

std::string CurrencyToString(double amount) {
  const std::optional<Thousands> thousands = DivideIntoThousands(amount, kSuffix.size());
  // The 83 suffixes reach to about 1e249; larger amounts are written with an exponent.
  if (!thousands) return engine::FormatNumber(amount, "e2");
  if (thousands->divisions == 0) return engine::FormatNumber(amount, "0");
  return SignificantDigits::ToString(thousands->quotient, kShownDigits).append(kSuffix.at(thousands->divisions));
}

std::string ProgressToString(float done, float required) {
  const auto spelt = [](float amount) {
    return amount < 1000 ? engine::FormatNumber(amount) : CurrencyToString(amount);
  };
  // Rounded up, it would read as done while the prize still waits for the last few.
  if (done >= 1000 && done < required) {
    // The value of the last digit shown: for 99999 it is 10 to the power of 4 + 1 - 3, so 100, and
    // the amount drops to 99900, "99.9k".
    const double lastDigit = std::pow(10, std::floor(std::log10(done)) + 1 - kShownDigits);
    done = static_cast<float>(std::floor(done / lastDigit) * lastDigit);
  }
  return spelt(done) + "/" + spelt(required);
}

}  // namespace Zorv::Helper::CurrencyHelper
