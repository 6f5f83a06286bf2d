// The event of a new player's first days.
#pragma once

#include "engine/base/event.h"

namespace Zorv::StarterEvent {

enum class StarterEventState { Pending, Active, Concluded, Inactive };

// TODO(events): it never starts.
class StarterEventManager {
 public:
  static StarterEventState CurrentStarterEventState();

  static inline engine::StaticEvent<StarterEventState> OnEventStateUpdated;
};

}  // namespace Zorv::StarterEvent
