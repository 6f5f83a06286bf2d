// The tasks of the week's checklist.
#pragma once

#include "engine/base/event.h"

namespace Gameplay::Events::ChecklistEvent {

// TODO(events): there are no tasks.
class ChecklistEventTaskManager {
 public:
  // Whether one is done and waits to be claimed.
  static bool AnyTaskReady() { return false; }
  // Of what the table's rows ask for.
  static float TaskRequirementMultiplier() { return 1; }

  static inline engine::StaticEvent<bool> OnSetAnyTaskReady;
};

}  // namespace Gameplay::Events::ChecklistEvent
