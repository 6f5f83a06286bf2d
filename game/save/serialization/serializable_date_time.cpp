/*
 * Converts between six separate calendar fields and the engine's date. Text, hash and comparison
 * go through DateTime(), so two values are equal when they name the same moment, even if one still
 * holds a 0 where the other holds a 1. A value read from a text passes CheckCalendar, which
 * refuses fields that form no date.
 */
#include "game/save/serialization/serializable_date_time.h"

#include <algorithm>
#include <tuple>

#include "engine/json/json.h"
#include "engine/types/describe.h"

namespace Zorv::Serialization {

void SerializableDateTime::SetSerializableFields(int year, int month, int day, int hour, int minute, int second) {
  this->year = std::max(year, 1);
  this->month = std::max(month, 1);
  this->day = std::max(day, 1);
  this->hour = std::max(hour, 0);
  this->minute = std::max(minute, 0);
  this->second = std::max(second, 0);
}

engine::DateTime SerializableDateTime::DateTime() const {
  // A text that doesn't name a field leaves it 0, which no calendar has for these three. Hour,
  // minute and second may be 0 and are passed on as they are.
  for (int* field : {&year, &month, &day}) *field = std::max(*field, 1);
  return {year, month, day, hour, minute, second};
}

// Tried on a copy, because DateTime() raises the fields of the object it is called on.
void SerializableDateTime::CheckCalendar() { std::ignore = SerializableDateTime(*this).DateTime(); }

void SerializableDateTime::SetDateTime(engine::DateTime value) {
  SetSerializableFields(value.Year(), value.Month(), value.Day(), value.Hour(), value.Minute(), value.Second());
}

std::string SerializableDateTime::ToString() const {
  return DateTime().ToString(engine::DateTime::kBritishGeneralFormat);
}

int SerializableDateTime::GetHashCode() const {
  // Folds the upper half of the ticks into the lower, so that both count in the int.
  const std::int64_t ticks = DateTime().Ticks();
  return static_cast<int>(ticks ^ (ticks >> 32));
}

void SerializableDateTime::Describe(engine::TypeOf<SerializableDateTime>& type) {
  type.Field("year", &SerializableDateTime::year)
      .Field("month", &SerializableDateTime::month)
      .Field("day", &SerializableDateTime::day)
      .Field("hour", &SerializableDateTime::hour)
      .Field("minute", &SerializableDateTime::minute)
      .Field("second", &SerializableDateTime::second)
      .ShortForm([](SerializableDateTime& date, const engine::Json& json) {
        date.SetDateTime(engine::DateTime::Parse(json.AsText()));
      })
      .AfterRead(&SerializableDateTime::CheckCalendar);
}
static const engine::Registered<SerializableDateTime> registered;

}  // namespace Zorv::Serialization
