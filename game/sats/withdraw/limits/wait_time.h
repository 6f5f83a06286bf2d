// A cooldown in words.
#pragma once

#include <string>

#include "engine/time/time_span.h"

namespace Game::Vuz {

// "2 hours", "1 hour", "5 minutes", and never less than "1 minute".
std::string FormatWaitTime(engine::TimeSpan wait);

}  // namespace Game::Vuz
