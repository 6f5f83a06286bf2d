// A boost that runs for a time on the wall clock.
#pragma once

#include <string>

#include "engine/base/event.h"

namespace Gameplay::Economy {

// TODO(floor): nothing activates one.
class TimedBoostHandler {
 public:
  // With the boost's id.
  static inline engine::StaticEvent<std::string> OnActivateBoost;
};

}  // namespace Gameplay::Economy
