// The weekly event of a list of tasks.
#pragma once

namespace Gameplay::Events {

// TODO(events): it never starts.
class ChecklistEventManager {
 public:
  // 0 until an event has started.
  static int WeekIndex() { return 0; }
};

}  // namespace Gameplay::Events
