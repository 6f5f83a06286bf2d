// How a language and region write numbers and money.
#pragma once

#include <string>
#include <string_view>

namespace engine {

// What the player sees or types follows Current(). What is stored, sent or read from data follows Invariant().
struct Culture {
  // What stands around a number.
  struct Pattern {
    std::string before;
    std::string after;
  };
  struct SignedPatterns {
    Pattern positive;
    Pattern negative;

    // The number begins with "-" if it is negative.
    std::string Apply(std::string_view number) const;
  };
  struct Currency {
    std::string isoCode;
    std::string sign;
    SignedPatterns patterns;
    int digits = 2;
  };

  std::string name;        // "fr-FR"; empty for the invariant culture.
  std::string nativeName;  // What its speakers call the language: "français".
  std::string decimalSeparator;
  std::string groupSeparator;
  SignedPatterns percentPatterns;
  Currency currency;
  int upperGroupSize = 3;  // Of the groups above the thousands: India writes 12,34,567.
  std::string_view infinitySign = "Infinity";
  std::string_view notANumberSign = "NaN";

  // As the player would write it: Turkish has a dotted and a dotless i.
  std::string ToUpper(std::string_view text) const;
  std::string ToLower(std::string_view text) const;

  static const Culture& Invariant();
  // "en-US" until it is set, and again in the next run.
  static const Culture& Current();
  // Takes the closest culture that we have.
  static void SetCurrent(std::string_view name);

  // A language and a region that ICU knows, or null. Case doesn't matter.
  static const Culture* Find(std::string_view name);
  // That culture, else the likeliest of its language, else "en-US".
  static const Culture& Closest(std::string_view name);
  // The culture that stands for a currency ("EUR"), or null.
  static const Culture* OfCurrency(std::string_view isoCode);
};

}  // namespace engine
