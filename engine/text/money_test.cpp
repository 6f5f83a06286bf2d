// Exact decimals, and prices in every culture.
#include "engine/text/money.h"

#include <gtest/gtest.h>

#include <climits>

#include "engine/base/errors.h"

namespace engine {
namespace {

// Two to the power of 96, less one. The next whole number is refused below.
constexpr const char* kLargest = "79228162514264337593543950335";

// Throws when the text is no decimal, so a mistyped number can't go unnoticed.
Decimal Exactly(std::string_view text) { return Decimal::Parse(text).value(); }

TEST(Decimal, HoldsNinetySixBits) {
  EXPECT_EQ(Exactly(kLargest).ToString(), kLargest);
  EXPECT_FALSE(Decimal::Parse("79228162514264337593543950336"));
  EXPECT_EQ(Exactly("9.99999999999999999999999999999").ToString(), "10.000000000000000000000000000");
  EXPECT_EQ(Exactly("-.050").ToString(), "-0.050");
}

TEST(Decimal, DividesToTheLastPlaceAndRoundsHalvesToEven) {
  EXPECT_EQ((Decimal(2) / 3).ToString(), "0.6666666666666666666666666667");
  EXPECT_EQ((Exactly("4.50") / -4).ToString(), "-1.125");
  // INT_MIN has no positive counterpart as an int, so the divisor must be widened before it loses
  // its sign. The exact quotient is just short of two to the power of 65, to which it rounds.
  EXPECT_EQ((Exactly(kLargest) / INT_MIN).Round(0).ToString(), "-36893488147419103232");
  EXPECT_THROW(Decimal(1) / 0, Error);

  // The first two are ties and go to the even neighbour, 0.0051 is past the tie and goes up, and
  // -0.001 loses its sign along with its value.
  for (const auto& [exact, rounded] :
       {std::pair{"0.005", "0.00"}, {"0.015", "0.02"}, {"0.0051", "0.01"}, {"-0.025", "-0.02"}, {"-0.001", "0.00"}}) {
    EXPECT_EQ(Exactly(exact).Round(2).ToString(), rounded);
  }
}

TEST(Decimal, ComparesByValue) {
  EXPECT_TRUE(Exactly("1.50") == Exactly("1.5"));
  EXPECT_TRUE(Exactly("1.25") < Exactly("1.5"));
  EXPECT_TRUE(Exactly("-2") < Exactly("-1.5"));
  // The smallest number above zero, with all 28 places in use.
  EXPECT_TRUE(Exactly("-2") < Exactly("0.0000000000000000000000000001"));
}

TEST(Money, ACultureReadsWhatItWrites) {
  for (const char* name : {"en-US", "en-IN", "en-ZA", "de-DE", "de-CH", "fr-FR", "nl-NL", "sv-SE", "nb-NO", "da-DK",
                           "es-CL", "es-PE", "pt-BR", "pl-PL", "ru-RU", "tr-TR", "vi-VN", "ja-JP", "zh-TW"}) {
    const Culture& culture = *Culture::Find(name);
    for (const Decimal& amount : {Exactly("1234567.89"), Exactly("-3")}) {
      // Compared with the rounded amount, since es-CL, vi-VN and ja-JP write no decimals: there
      // 1234567.89 comes back as 1234568.
      EXPECT_TRUE(ParseMoney(FormatMoney(amount, culture), culture) == amount.Round(culture.currency.digits))
          << culture.name;
    }
  }
  EXPECT_EQ(FormatMoney(Exactly("-1234.5"), *Culture::Find("en-US")), "-$1,234.50");
  // The pattern places the whole number, minus included, behind the euro sign.
  EXPECT_EQ(FormatMoney(Exactly("-1234.5"), *Culture::Find("nl-NL")), "€\u00A0-1.234,50");
  EXPECT_EQ(Culture::OfCurrency("chf")->name, "de-CH");
  // A tie that goes down to the even 1234.
  EXPECT_EQ(FormatMoney(Exactly("1234.5"), *Culture::Find("ja-JP")), "¥1,234");
}

TEST(Money, SignsMayStandOnEitherSide) {
  const Culture& us = *Culture::Find("en-US");
  for (const char* text : {"($5)", " $ -5 ", "5.0-", "-5$"}) EXPECT_TRUE(ParseMoney(text, us) == Decimal(-5)) << text;
  // Each breaks one rule: another currency's sign, a sign given twice, a parenthesis left open, a
  // separator out of place, or an exponent, which prices don't have.
  for (const char* text : {"", "$", "€5", "$5$", "--5", "+-5", "(5", ",5", "1.2,3", "1e3"}) {
    EXPECT_FALSE(ParseMoney(text, us)) << text;
  }
}

}  // namespace
}  // namespace engine
