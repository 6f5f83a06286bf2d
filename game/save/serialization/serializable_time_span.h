// A duration in days, hours, minutes and seconds, stored field by field.
#pragma once

#include <compare>

#include "engine/time/time_span.h"
#include "engine/types/type_of.h"

namespace Zorv::Serialization {

// A component may be negative or beyond its usual range; spans compare by their total.
struct SerializableTimeSpan {
  SerializableTimeSpan() = default;
  explicit SerializableTimeSpan(int seconds) : seconds(seconds) {}
  SerializableTimeSpan(int minutes, int seconds) : minutes(minutes), seconds(seconds) {}
  SerializableTimeSpan(int hours, int minutes, int seconds) : hours(hours), minutes(minutes), seconds(seconds) {}
  SerializableTimeSpan(int days, int hours, int minutes, int seconds)
      : days(days), hours(hours), minutes(minutes), seconds(seconds) {}

  // Drops the fraction of a second.
  static SerializableTimeSpan FromTimeSpan(engine::TimeSpan span) {
    return {span.Days(), span.Hours(), span.Minutes(), span.Seconds()};
  }

  engine::TimeSpan TimeSpan() const { return {days, hours, minutes, seconds}; }
  operator engine::TimeSpan() const { return TimeSpan(); }  // NOLINT(google-explicit-constructor)

  SerializableTimeSpan operator+(const SerializableTimeSpan& other) const {
    return FromTimeSpan(TimeSpan() + other.TimeSpan());
  }

  int GetHashCode() const;
  bool operator==(const SerializableTimeSpan& other) const { return TimeSpan() == other.TimeSpan(); }
  std::strong_ordering operator<=>(const SerializableTimeSpan& other) const { return TimeSpan() <=> other.TimeSpan(); }

  static void Describe(engine::TypeOf<SerializableTimeSpan>& type);

  int days = 0;
  int hours = 0;
  int minutes = 0;
  int seconds = 0;
};

}  // namespace Zorv::Serialization
