// The tasks of the week's checklist.
#pragma once

#include "engine/base/event.h"
#include "engine/base/static.h"

namespace Gameplay::Events::ChecklistEvent {

// There are no tasks yet.
class ChecklistEventTaskManager {
 public:
  // Whether one is done and waits to be claimed.
  static bool AnyTaskReady() { return false; }

  static engine::Event<bool>& OnSetAnyTaskReady() { return state->onSetAnyTaskReady; }

 private:
  struct State {
    engine::Event<bool> onSetAnyTaskReady;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Gameplay::Events::ChecklistEvent
