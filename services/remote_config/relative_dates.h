// Dates of the remote table that move on with the calendar, so that an event's week comes round without anybody's edit.
#pragma once

#include <string>

#include "engine/time/date_time.h"

namespace services {

// Writes a date, as the saved JSON of one, for each
//   <thursday 08:00>                  the latest Thursday at that time, in UTC
//   <thursday 08:00 + 6.23:00:00>     6 days and 23 hours after it
//   <thursday/4 08:00>                every fourth Thursday
//   <today 00:00>                     every day
// Within quotes it is a text: "2026-12-24T08:00:00Z".
//   "<monday 08:00: moon | sun>"      one of these words, another with each Monday
//   "<monday 08:00: moon | sun | snow@december 24-31>"   the last in each week with one of these days, and only there
std::string FillInDates(std::string text, engine::DateTime now);

}  // namespace services
