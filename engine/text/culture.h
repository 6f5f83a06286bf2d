// How a language and region write numbers and money.
#pragma once

#include <span>
#include <string>
#include <string_view>

namespace engine {

// What the player sees or types follows Current(). What is stored, sent or read from data follows Invariant().
struct Culture {
  struct Currency {
    std::string_view isoCode;
    std::string_view sign;
    std::string_view pattern;  // "$" stands for the sign and "n" for the amount.
    int digits = 2;
  };

  std::string_view name;        // "fr-FR"; empty for the invariant culture.
  std::string_view nativeName;  // What its speakers call the language: "français".
  std::string_view decimalSeparator;
  std::string_view groupSeparator;
  std::string_view percentPattern;  // "n" stands for the number.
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

  // The first culture of each language and of each currency is the one that stands for it.
  static std::span<const Culture> All();
  // Null when we don't have it. Case doesn't matter.
  static const Culture* Find(std::string_view name);
  // That culture, else the first of its language, else "en-US".
  static const Culture& Closest(std::string_view name);
};

}  // namespace engine
