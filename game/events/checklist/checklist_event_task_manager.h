// The tasks of the week's checklist.
#pragma once

#include "engine/base/event.h"

namespace Gameplay::Events::ChecklistEvent {

// There are no tasks yet.
class ChecklistEventTaskManager {
 public:
  // Whether one is done and waits to be claimed.
  static bool AnyTaskReady() { return false; }

  static inline engine::StaticEvent<bool> OnSetAnyTaskReady;
};

}  // namespace Gameplay::Events::ChecklistEvent
