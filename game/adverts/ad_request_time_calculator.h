// Measures how long a request or a display of an advert has taken.
#pragma once

#include "engine/time/time.h"

namespace Zorv::Adverts {

struct AdRequestTimeCalculator {
  engine::DateTime StartTime = engine::Time::UtcNow();

  float GetTime() const { return static_cast<float>((engine::Time::UtcNow() - StartTime).TotalSeconds()); }
};

}  // namespace Zorv::Adverts
