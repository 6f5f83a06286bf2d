// Other ways to write an amount than the game's usual one of CurrencyHelper.
#pragma once

#include <string>

#include "game/localisation/formats/loc_ids_zorv_currency.h"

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
  // One of each for each power of a thousand. Formatting reads only the keys.
  static constexpr auto SuffixLocIds = LocIdsZorvCurrency::AllValues;
  static constexpr std::array<std::string_view, SuffixLocIds.size()> NonLocalizedSuffix = {
      "",  "k",  "m",  "b",  "t",  "A",  "B",  "C",  "D",  "E",  "F",  "G",  "H",  "I",  "J",
      "K", "L",  "M",  "N",  "O",  "P",  "Q",  "R",  "S",  "T",  "U",  "V",  "W",  "X",  "Y",
      "Z", "AA", "BB", "CC", "DD", "EE", "FF", "GG", "HH", "II", "JJ", "KK", "LL", "MM", "NN"};

  std::string GetCurrencyString(double amount) const override;
};

}  // namespace Zorv::Helper
