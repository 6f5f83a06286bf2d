// A date and time in whole seconds, stored field by field.
#pragma once

#include <compare>
#include <string>

#include "engine/time/date_time.h"
#include "engine/types/type_of.h"

namespace Zorv::Serialization {

// It has no zone: its users agree on UTC or local time. One that may be absent is a std::optional, which sorts first.
// Fields that form no date are an error of DateTime() and of all that is built on it. A text with such fields isn't
// read.
class SerializableDateTime {
 public:
  // All fields 0, as a text leaves those that it doesn't name. That reads as the first moment of the year 1.
  SerializableDateTime() = default;
  explicit SerializableDateTime(engine::DateTime dateTime) { SetDateTime(dateTime); }
  SerializableDateTime(int year, int month, int day, int hour, int minute, int second) {
    SetSerializableFields(year, month, day, hour, minute, second);
  }

  // Year, month and day are raised to 1, the others to 0.
  void SetSerializableFields(int year, int month, int day, int hour, int minute, int second);

  engine::DateTime DateTime() const;
  void SetDateTime(engine::DateTime value);
  operator engine::DateTime() const { return DateTime(); }  // NOLINT(google-explicit-constructor)

  // "05/03/2024 14:07:09"
  std::string ToString() const;
  int GetHashCode() const;
  bool operator==(const SerializableDateTime& other) const { return DateTime() == other.DateTime(); }
  std::strong_ordering operator<=>(const SerializableDateTime& other) const { return DateTime() <=> other.DateTime(); }

  static void Describe(engine::TypeOf<SerializableDateTime>& type);

 private:
  void CheckCalendar();

  // Reading the date raises these to 1 for good.
  mutable int year = 0;
  mutable int month = 0;
  mutable int day = 0;
  int hour = 0;
  int minute = 0;
  int second = 0;
};

}  // namespace Zorv::Serialization
