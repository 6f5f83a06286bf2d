// The time between two dates, both ends included.
#pragma once

#include "engine/time/time.h"

namespace Zorv::General {

class DateRange {
 public:
  // The order is not checked: with "to" before "from", no time is within the range.
  DateRange(engine::DateTime from, engine::DateTime to) : dateFrom(from), dateTo(to) {}
  virtual ~DateRange() = default;

  virtual engine::DateTime From() const { return dateFrom; }
  virtual engine::DateTime To() const { return dateTo; }

  // Asks From and To rather than the fields, so a class that overrides them changes all three
  // checks. The default time is read anew at each call.
  bool IsWithinDateRange(engine::DateTime query = engine::Time::UtcNow()) const {
    return From() <= query && query <= To();
  }
  bool IsBeforeDateRange(engine::DateTime query = engine::Time::UtcNow()) const { return query < From(); }
  bool IsAfterDateRange(engine::DateTime query = engine::Time::UtcNow()) const { return query > To(); }

 private:
  engine::DateTime dateFrom;
  engine::DateTime dateTo;
};

}  // namespace Zorv::General
