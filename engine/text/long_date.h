// A date as one would write it in a letter.
#pragma once

#include <string>

#include "engine/text/culture.h"
#include "engine/time/date_time.h"

namespace engine {

// "January 3, 2027", "3. Januar 2027".
std::string FormatLongDate(DateTime date, const Culture& culture);

}  // namespace engine
