// A date range that can be stored.
#pragma once

#include "game/save/serialization/date_range.h"
#include "game/save/serialization/serializable_date_time.h"

namespace Zorv::Serialization {

// Ranges sort by their beginning, then by their end.
class SerializableDateRange : public General::DateRange {
 public:
  // The stored ends start with all fields 0, which read as the first moment of the year 1.
  SerializableDateRange() : DateRange({}, {}) {}
  SerializableDateRange(engine::DateTime from, engine::DateTime to) : DateRange(from, to), from(from), to(to) {}

  // From() and To() answer from the stored fields, so a range that was filled by reading a text
  // goes by those ends and not by what the constructor gave the base.
  engine::DateTime From() const override { return from.DateTime(); }
  engine::DateTime To() const override { return to.DateTime(); }

  int GetHashCode() const;
  bool operator==(const SerializableDateRange& other) const { return from == other.from && to == other.to; }
  std::strong_ordering operator<=>(const SerializableDateRange& other) const {
    return from == other.from ? to <=> other.to : from <=> other.from;
  }

  static void Describe(engine::TypeOf<SerializableDateRange>& type);

 private:
  SerializableDateTime from;
  SerializableDateTime to;
};

}  // namespace Zorv::Serialization
