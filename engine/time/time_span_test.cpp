/*
 * Checks the signs, texts and limits of spans, none of which needs a clock.
 */
#include "engine/time/time_span.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/base/errors.h"

namespace engine {
namespace {

TEST(TimeSpanTest, ComponentsCarryTheSign) {
  const TimeSpan span = TimeSpan::FromSeconds(-90.25);
  EXPECT_EQ(span.Minutes(), -1);
  EXPECT_EQ(span.Seconds(), -30);
  EXPECT_EQ(span.Milliseconds(), -250);
  EXPECT_EQ(TimeSpan(0, 90, 0), TimeSpan(1, 30, 0));
}

TEST(TimeSpanTest, TheConstantFormGoesBothWays) {
  // -1 tick shows its sign only beside the decimals, and INT64_MIN can be read only if no positive
  // form of it is built on the way.
  for (const auto& [span, text] : std::vector<std::pair<TimeSpan, std::string>>{
           {TimeSpan::Zero(), "00:00:00"},
           {TimeSpan(-3, 0, 0), "-03:00:00"},
           {TimeSpan(12, 1, 2, 3, 500), "12.01:02:03.5000000"},
           {TimeSpan::FromTicks(-1), "-00:00:00.0000001"},
           {TimeSpan::FromTicks(INT64_MIN), "-10675199.02:48:05.4775808"},
       }) {
    EXPECT_EQ(span.ToString(), text);
    EXPECT_EQ(TimeSpan::Parse(text), span);
  }
  // The last has valid fields, but its days exceed the 10,675,199 that 64-bit ticks can hold.
  for (const char* text : {"", "1:2", "24:00:00", "00:60:00", "00:00:00x", "99999999.00:00:00"}) {
    EXPECT_FALSE(TimeSpan::TryParse(text)) << text;
  }
}

TEST(TimeSpanTest, PatternsShowComponents) {
  // One tick short of six seconds, which must show as 05 and 999999 because nothing is rounded.
  const TimeSpan span = TimeSpan(1, 1, 2, 5) + TimeSpan::FromTicks(9'999'999);
  EXPECT_EQ(span.ToString("hh\\:mm\\:ss"), "01:02:05");
  EXPECT_EQ(span.ToString("ffffff"), "999999");
  EXPECT_EQ(span.ToString("%h"), "1");
  EXPECT_EQ(span.ToString("d'd 'm\\m"), "1d 2m");
}

TEST(TimeSpanTest, TooLongIsAnError) {
  EXPECT_THROW(TimeSpan(INT32_MAX, 0, 0, 0), Error);
  // Makes 1e19 ticks, above the limit of about 9.2e18.
  EXPECT_THROW(TimeSpan::FromSeconds(1e12), Error);
  EXPECT_THROW(TimeSpan::FromSeconds(NAN), Error);
  EXPECT_THROW(-TimeSpan::FromTicks(INT64_MIN), Error);
}

}  // namespace
}  // namespace engine
