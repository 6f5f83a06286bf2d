// Dates as people write them.
#pragma once

#include <string>

#include "engine/text/culture.h"
#include "engine/time/date_time.h"

namespace engine {

// As in a letter: "January 3, 2027", "3. Januar 2027".
std::string FormatLongDate(DateTime date, const Culture& culture);
// As in a list: "1/3/27, 4:05:06 PM", "03.01.27, 16:05:06".
std::string FormatDateAndTime(DateTime date, const Culture& culture);

}  // namespace engine
