// Numbers and composite formats as text, and values read back.
#include "engine/text/format.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/base/errors.h"
#include "engine/base/static.h"
#include "engine/text/long_date.h"
#include "engine/time/time_span.h"

namespace engine {
namespace {

// Several rows guard a rounding rule. 2.675 is a little less than that in binary, yet must give
// 2.68, because only 15 digits are looked at; E17 asks for more and gets them. -0.3 rounds to "0"
// without a sign, and 0.0009996 carries into the next power of ten.
TEST(NumberFormat, WritesEachFormat) {
  const struct {
    FormatArgument number;
    const char* format;
    const char* text;
  } cases[] = {
      {2.5, "0", "3"},
      {-2.5, "0", "-3"},
      {-0.3, "0", "0"},
      {999.5, "0", "1000"},
      {7, "00", "07"},
      {123, "00", "123"},
      {3.0, "0.##", "3"},
      {7.5, "0.##", "7.5"},
      {2.675, "0.00", "2.68"},
      {0.005, "0.00", "0.01"},
      {0.0004, "0.00", "0.00"},
      {0.05, "#.##", ".05"},
      {1.15f, "0.#", "1.2"},
      {0.1f, "0.##########", "0.1"},
      {1.0, "+0.# min", "+1 min"},
      {0.1255, "0.#%", "12.6%"},
      {0.0, "0.#%", "0%"},
      {1234567, "#,##0", "1,234,567"},
      {5, "'No. '0\\%", "No. 5%"},
      {1e20, "0", "100000000000000000000"},
      {1e249, "e2", "1.00e+249"},
      {0.0009996, "E2", "1.00E-003"},
      {0.0, "E1", "0.0E+000"},
      {1e15 + 2, "E17", "1.00000000000000200E+015"},
      {1.5, "F2", "1.50"},
      {999999999999999.0, "F0", "999999999999999"},
      {-1234.5, "N0", "-1,235"},
      {100, "N", "100.00"},
      {-0.255, "P0", "-26%"},
      {-5, "D2", "-05"},
      {123, "D2", "123"},
      {0.1f, "", "0.1"},
      {1e7f, "", "1E+07"},
      {1e15, "", "1E+15"},
      {-0.0, "", "0"},
      {-HUGE_VAL, "0.00", "-Infinity"},
      {std::nan(""), "F0", "NaN"},
  };
  for (const auto& [number, format, text] : cases) EXPECT_EQ(number.Write(format, *Culture::Find("en-US")), text);
  // D is for whole numbers only, and Q is read as a letter format that no number knows, not as a
  // pattern.
  EXPECT_THROW(FormatNumber(1.5, "D2"), Error);
  EXPECT_THROW(FormatNumber(1, "Q"), Error);
}

TEST(Culture, ThePlayerSeesItAndDataDoesNot) {
  // No row has this region, so the first German one is taken. The current culture is shared by the
  // whole program.
  Culture::SetCurrent("de-XX");
  EXPECT_EQ(Culture::Current().nativeName, "Deutsch");
  EXPECT_EQ(Format("{0} {0:N2} {1:P0}", 1234.5, 0.5), "1234,5 1.234,50 50\u00A0%");
  EXPECT_EQ(FormatInvariant("{0}", 1234.5), "1234.5");
  EXPECT_EQ(ToText(1.5), "1.5");
  EXPECT_EQ(ParseDouble("1.5"), 1.5);
  EXPECT_EQ(ParseDouble("1.234,5", Culture::Current()), 1234.5);

  // Puts the default culture back, on which the tests of Format below rely.
  DropStatics();
  EXPECT_EQ(Culture::Current().name, "en-US");
  EXPECT_EQ(Culture::Closest("xx-YY").name, "en-US");
  // The name is found in any case, and groups above the last three digits have two.
  EXPECT_EQ(FormatNumber(12345678, "N0", *Culture::Find("EN-in")), "1,23,45,678");
}

TEST(Dates, AreWrittenAsInALetterOrInAList) {
  // Late in the day on purpose: in a zone eight hours or more ahead of UTC it is already January
  // 4, so a shift into such a zone would show.
  const DateTime date = DateTime::Parse("2027-01-03T16:05:06Z");
  EXPECT_EQ(FormatLongDate(date, Culture::Closest("en-US")), "January 3, 2027");
  EXPECT_EQ(FormatDateAndTime(date, Culture::Closest("en-US")), "1/3/27, 4:05:06 PM");
  EXPECT_EQ(FormatDateAndTime(date, Culture::Closest("de-DE")), "03.01.27, 16:05:06");
}

TEST(Format, FillsPlacesWithAnyKindOfArgument) {
  // The bool, the size_t and the char each have to find their own constructor; a char taken for a
  // number would print as 99.
  EXPECT_EQ(Format("{1}-{0:D2} {2} {3} {4}", 5, "x", true, size_t{3}, 'c'), "x-05 True 3 c");
  EXPECT_EQ(Format("{{{0}}} [{0,3}] [{0,-3:00}]", 7), "{7} [  7] [07 ]");
  EXPECT_EQ(Format("{0} {0:hh\\:mm}", TimeSpan::FromSeconds(3725)), "01:02:05 01:02");
}

TEST(Format, FlawsAreErrorsOnlyWhenThereAreArguments) {
  // These fail at different points: "{1}" has no argument, "{0{}" meets the wrong brace, "{-1}"
  // has a negative index, and the last is wider than the limit of 1000. Without arguments the same
  // texts come back untouched.
  for (const char* text : {"{1}", "{", "a}", "{0", "{}", "{x}", "{-1}", "{0{}", "{0,99999999}"}) {
    EXPECT_THROW(Format(text, 1), Error) << text;
    EXPECT_EQ(Format(text), text);
  }
}

TEST(Values, ReadBackWhatWasWritten) {
  // Hard cases for a round trip: a sum that needs 17 digits, the largest double, the smallest
  // above zero, and an infinity.
  for (const double number : {0.1 + 0.2, -1e-5, 1.7976931348623157e308, 5e-324, -HUGE_VAL}) {
    EXPECT_EQ(ParseDouble(ToText(number)), number);
  }
  // Blanks around it, a plus, a group separator and an exponent are all accepted at once.
  EXPECT_EQ(ParseFloat(" +1,000.25e1 "), 10002.5f);
  EXPECT_EQ(ParseInt(" -12\n"), -12);
  EXPECT_EQ(ParseInt64("2147483648"), 2147483648);
  EXPECT_EQ(ParseBool(" tRUE "), true);
  EXPECT_EQ(ParseBool(ToText(false)), false);
}

TEST(Values, RefuseWhatIsNoValue) {
  // "1,5" and ",100" have a separator where no group ends, and "1e999" is too large for a double.
  for (const char* text : {"", "1,5", ",100", "1.2.3", "1 2", "+-1", "inf", "0x10", "1e", "1e999"}) {
    EXPECT_FALSE(ParseDouble(text)) << text;
  }
  // The last is one more than an int holds; ParseInt64 reads it above.
  for (const char* text : {"", "1.0", "12a", "2147483648"}) EXPECT_FALSE(ParseInt(text)) << text;
  EXPECT_FALSE(ParseBool("1"));
}

}  // namespace
}  // namespace engine
