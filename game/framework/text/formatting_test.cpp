// Amounts, numbers and placeholders as text.
#include "engine/scene/object.h"
#include "engine/text/culture.h"
#include "game/framework/numbers/significant_digits.h"
#include "game/framework/text/currency_helper.h"
#include "game/framework/text/custom_formatters.h"
#include "game/framework/text/event_listener_convert_to_string_event.h"
#include "game/framework/text/text_formatter.h"
#include "game/localisation/formats/currency_string_formatter.h"
#include "game/save/parts/zorv_math.h"
#include "game/save/saved.h"
#include "testing/game_fixture.h"

namespace Zorv::Helper {
namespace {

using CurrencyHelper::CurrencyToString;
using CurrencyHelper::ProgressToString;
using Formatting = GameFixture;
using Cases = std::initializer_list<std::pair<double, const char*>>;

constexpr double kInfinity = std::numeric_limits<double>::infinity();

// Three significant digits, without decimals when the scaled number comes out whole. The suffix is
// chosen before rounding, so 999999 is "1000k" and not "1m". A negative amount gets no suffix.
// After the single letters come pairs: Z stands for 10^90, AA for 10^93 and BA, 26 steps on, for
// 10^171.
TEST_F(Formatting, ShortAmounts) {
  for (const auto& [amount, text] : Cases{{0, "0"},
                                          {999, "999"},
                                          {-5000, "-5000"},
                                          {1000, "1k"},
                                          {1500, "1.50k"},
                                          {12345, "12.3k"},
                                          {123456, "123k"},
                                          {999999, "1000k"},
                                          {2e6, "2m"},
                                          {9996, "10k"},
                                          {1e15, "1A"},
                                          {2e90, "2Z"},
                                          {2e93, "2AA"},
                                          {2e171, "2BA"},
                                          {2e248, "200BZ"},
                                          {2e249, "2.00e+249"},
                                          {kInfinity, "Infinity"}}) {
    EXPECT_EQ(CurrencyToString(amount), text);
  }
  // Goes through all the three-digit thousands with 400 left over, which must be rounded away:
  // 999400 is 999.4 thousand and gives "999k".
  for (int thousands = 100; thousands < 1000; ++thousands) {
    EXPECT_EQ(CurrencyToString(thousands * 1000.0 + 400), std::to_string(thousands) + "k");
  }
  // The decimal mark is that of the current culture.
  engine::Culture::SetCurrent("de-DE");
  EXPECT_EQ(CurrencyToString(1500), "1,50k");
}

// The number on the left is cut, not rounded: 1.499 thousand would round to "1.50k" and make an
// unfinished task look done. Cutting must not go too far either. The float nearest to 2.5e12 is
// 2499999956992, which cut plainly would show a finished task as "2.49t".
TEST_F(Formatting, ATasksProgressSpellsItsNumberAsTheTaskDoes) {
  EXPECT_EQ(ProgressToString(2.5f, 10), "2.5/10");
  EXPECT_EQ(ProgressToString(980, 1500), "980/" + CurrencyToString(1500));
  EXPECT_EQ(ProgressToString(1234, 1500), "1.23k/1.50k");
  EXPECT_EQ(ProgressToString(1499, 1500), "1.49k/1.50k");
  EXPECT_EQ(ProgressToString(2.5e12f, 2.5e12f), "2.50t/2.50t");
}

TEST_F(Formatting, SignificantDigits) {
  EXPECT_EQ(SignificantDigits::ToString(0.0021, 2), "0.0021");
  EXPECT_EQ(SignificantDigits::ToString(9.96, 2), "10");
  EXPECT_EQ(SignificantDigits::ToString(2, 3, true), "2.00");
  // Halves go away from zero here; to even, it would be -12000.
  EXPECT_EQ(SignificantDigits::ToString(-12500, 2), "-13000");
  EXPECT_EQ(SignificantDigits::ToString(1.234e15, 3), "1.23E+015");
  // What is too small for the rounding becomes zero, while asking for 16 digits is an error.
  EXPECT_EQ(SignificantDigits::Round(1e-20, 3), 0);
  EXPECT_THROW(SignificantDigits::Round(1, 16), engine::Error);
  // As doubles, 0.1 + 0.2 isn't exactly 0.3, so == would fail.
  EXPECT_TRUE(Precision::AlmostEquals(0.1 + 0.2, 0.3));
}

// Unlike CurrencyToString, this formatter cuts instead of rounding, so 12399 gives "12.3k", and it
// drops a zero at the end, so 1500 gives "1.5k". Its suffixes reach further, up to NN for 10^132.
TEST_F(Formatting, AmountsWithLocalisedSuffixes) {
  Start();
  const CurrencyStringFormatterLargeNumbersAlphabet formatter;
  for (const auto& [amount, text] : Cases{{999, "999"},
                                          {1000, "1k"},
                                          {1500, "1.5k"},
                                          {12399, "12.3k"},
                                          {123456, "123k"},
                                          {2e132, "2NN"},
                                          {2e135, "2.00e+135"}}) {
    EXPECT_EQ(formatter.GetCurrencyString(amount), text);
  }
  double amount = 2;
  // The exchange hands out the old amount and leaves one a thousand times as large, so every
  // suffix is checked in the order of the list: 2, 2000, 2000000 and so on.
  for (const std::string_view suffix : formatter.NonLocalizedSuffix) {
    EXPECT_EQ(formatter.GetCurrencyString(std::exchange(amount, amount * 1000)), "2" + std::string(suffix));
  }
  engine::Culture::SetCurrent("de-DE");
  EXPECT_EQ(formatter.GetCurrencyString(1500), "1,5k");
  EXPECT_EQ(CurrencyStringFormatterFloorValue().GetCurrencyString(1234.9), "1234");
}

// Whatever isn't finite becomes the largest double, even NaN and negative infinity. Rounding takes
// halves to the even neighbour, so 2.5 gives 2 but 3.5 gives 4.
TEST_F(Formatting, CappingKeepsAmountsFinite) {
  constexpr double kLargest = std::numeric_limits<double>::max();
  EXPECT_EQ(ZorvMath::Capped(std::nan("")), kLargest);
  EXPECT_EQ(ZorvMath::RoundAndCap(2.5), 2);
  EXPECT_EQ(ZorvMath::RoundAndCap(3.5), 4);
  EXPECT_EQ(ZorvMath::FloorAndCap(-kInfinity), kLargest);
  const auto coins = Save::SaveValue::CreateInstance<Save::SaveValueDouble>("Coins");
  coins->SetValue(kInfinity);
  EXPECT_EQ(ZorvMath::CappedValue(*coins), kLargest);
  // The saved value itself must hold the cap afterwards, not only the number returned.
  EXPECT_EQ(coins->Value(), kLargest);
}

// Two components feed a third through events set up in the scene data. The texts are appended to
// one string, which shows their order as well as their content.
TEST_F(Formatting, ComponentsPassValuesOnAsText) {
  engine::Object& object = Build(R"({ name: "Chain",
      CustomNumberFormatter: { format: "{0:N0} m", onSetValue: { call: "CustomFormatter.SetWithFormat" } },
      EventListenerConvertToStringEvent: { receivedValueEvent: { call: "CustomFormatter.SetWithFormat" } },
      CustomFormatter: { format: "<{0}>" } })");
  std::string shown;
  object.Require<CustomFormatter>().onSetWithFormat += [&](const std::string& text) { shown += text; };
  object.Require<CustomNumberFormatter>().SetDoubleValue(1234.5);
  // Switched between the calls: the amount is already written with its comma for thousands, 0.1
  // now gets a decimal comma, and the point keeps its invariant form.
  engine::Culture::SetCurrent("de-DE");
  auto& converter = object.Require<EventListenerConvertToStringEvent>();
  converter.OnReceiveValue(0.1f);
  converter.OnReceiveValue(engine::Vec3{1, 2.5f, 0});
  EXPECT_EQ(shown, "<1,235 m><0,1><(1.00, 2.50, 0.00)>");
}

TEST_F(Formatting, PlaceholdersAreReplacedInOrderAndThenNumbered) {
  TextFormatter formatter(TextFormatter::Entries{{"()", "a"}, {"a", "{1}"}});
  // "()" becomes "a", which the second entry turns into "{1}". There are no arguments yet, so all
  // the braces stay.
  EXPECT_EQ(formatter.FormatText("() {0} {{"), "{1} {0} {{");
  // Brings only arguments, and the entries already there keep working: {1} is now "y", {0} is "x",
  // and "{{" shrinks to one brace.
  formatter.AddOtherFormattersRules(TextFormatter(TextFormatter::Arguments{"x", "y"}));
  EXPECT_EQ(formatter.FormatText("() {0} {{"), "y x {");
  EXPECT_THROW(formatter.FormatText("{2}"), engine::Error);
  // An empty search text is accepted here and fails only when a text is formatted.
  formatter.AddTextReplaceEntries({{"", "z"}});
  EXPECT_THROW(formatter.FormatText("text"), engine::Error);
}

}  // namespace
}  // namespace Zorv::Helper
