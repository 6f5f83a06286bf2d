// Other ways to write an amount than the game's usual one of CurrencyHelper.
#pragma once

#include <string>

namespace Zorv::Helper {

class CurrencyStringFormatter {
 public:
  virtual ~CurrencyStringFormatter() = default;
  virtual std::string GetCurrencyString(double amount) const = 0;
};

// Rounded down, and in full.
class CurrencyStringFormatterFloorValue : public CurrencyStringFormatter {
 public:
  std::string GetCurrencyString(double amount) const override;
};

// Cut to three digits, with the suffix of the player's language: "1.5k", "12.3m".
class CurrencyStringFormatterLargeNumbersAlphabet : public CurrencyStringFormatter {
 public:
  std::string GetCurrencyString(double amount) const override;
};

}  // namespace Zorv::Helper
