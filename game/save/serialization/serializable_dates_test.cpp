// Tests the stored date, time span and date range.
#include <gtest/gtest.h>

#include "game/save/serialization/serializable_date_range.h"
#include "game/save/serialization/serializable_time_span.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::Serialization {
namespace {

using engine::DateTime;

TEST(SerializableDateTimeTest, KeepsWholeSeconds) {
  // The 750 milliseconds have no field to go to, so the value equals one made from the bare
  // seconds.
  const SerializableDateTime date(DateTime(2024, 3, 5, 14, 7, 9).AddMilliseconds(750));
  EXPECT_EQ(Serializer::Serialize(date), R"({"year":2024,"month":3,"day":5,"hour":14,"minute":7,"second":9})");
  EXPECT_EQ(date.ToString(), "05/03/2024 14:07:09");
  EXPECT_EQ(date, SerializableDateTime(2024, 3, 5, 14, 7, 9));
  EXPECT_LT(date, SerializableDateTime(2024, 3, 5, 14, 7, 10));
}

TEST(SerializableDateTimeTest, RaisesLowFieldsAndRefusesWhatTheCalendarLacks) {
  EXPECT_EQ(SerializableDateTime(0, 0, 0, -1, -5, -3).DateTime(), DateTime::MinValue());
  const auto date = Serializer::Deserialize<SerializableDateTime>(R"({"year":2024})");
  EXPECT_EQ(date.DateTime(), DateTime(2024, 1, 1));
  // Month and day show 1 because the line above called DateTime(), which raised the stored 0s;
  // reading alone leaves them 0.
  EXPECT_EQ(Serializer::Serialize(date), R"({"year":2024,"month":1,"day":1,"hour":0,"minute":0,"second":0})");
  EXPECT_THROW(SerializableDateTime(2023, 2, 31, 0, 0, 0).DateTime(), engine::Error);
  // The same impossible day is refused at reading already, by the check that runs after the fields
  // are filled.
  EXPECT_THROW(Serializer::Deserialize<SerializableDateTime>(R"({"year":2023,"month":2,"day":31})"), engine::Error);
}

TEST(SerializableTimeSpanTest, ComparesAndAddsByItsTotal) {
  // 90 minutes and 1 hour 30 minutes differ in their fields, but both total 5400 seconds.
  const SerializableTimeSpan ninetyMinutes(0, 90, 0);
  EXPECT_EQ(ninetyMinutes, SerializableTimeSpan(1, 30, 0));
  EXPECT_EQ(ninetyMinutes.GetHashCode(), SerializableTimeSpan(1, 30, 0).GetHashCode());
  EXPECT_GT(ninetyMinutes, SerializableTimeSpan(1, 0, 0));
  // 5400 and 45 seconds make 5445, which the sum splits anew into 1 hour, 30 minutes and 45
  // seconds.
  EXPECT_EQ(Serializer::Serialize(ninetyMinutes + SerializableTimeSpan(45)),
            R"({"days":0,"hours":1,"minutes":30,"seconds":45})");
  // -90.5 seconds split into -1 minute and -30 seconds: both parts carry the sign, and the half
  // second is dropped.
  EXPECT_EQ(Serializer::Serialize(SerializableTimeSpan::FromTimeSpan(engine::TimeSpan::FromSeconds(-90.5))),
            R"({"days":0,"hours":0,"minutes":-1,"seconds":-30})");
}

TEST(SerializableDateRangeTest, AnswersByTheStoredEndsWhichAreIncluded) {
  // Month and day are left out and so read as 1: the range runs from 1 January 2024 to 1 January
  // 2025.
  const auto range = Serializer::Deserialize<SerializableDateRange>(R"({"from":{"year":2024},"to":{"year":2025}})");
  EXPECT_TRUE(range.IsWithinDateRange(DateTime(2024, 1, 1)));
  EXPECT_TRUE(range.IsWithinDateRange(DateTime(2025, 1, 1)));
  EXPECT_TRUE(range.IsBeforeDateRange(DateTime(2023, 12, 31)));
  EXPECT_TRUE(range.IsAfterDateRange(DateTime(2025, 1, 1, 0, 0, 1)));
  EXPECT_EQ(range, SerializableDateRange(DateTime(2024, 1, 1), DateTime(2025, 1, 1)));
  EXPECT_LT(range, SerializableDateRange(DateTime(2024, 1, 1), DateTime(2026, 1, 1)));
  // 1 January comes before 1 February, so it doesn't matter that the first range ends later.
  EXPECT_LT(range, SerializableDateRange(DateTime(2024, 2, 1), DateTime(2024, 3, 1)));
}

}  // namespace
}  // namespace Zorv::Serialization
