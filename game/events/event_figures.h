// What a run's line of figures says of events: the tasks and the rungs of ladders that were claimed in it, and the
// points of this week's checklist.
#pragma once

namespace Gameplay::Events {

// The day's tasks, the checklist's and the ladders of BaseEventRewardLadderController count by themselves.
class EventFigures {
 public:
  static void CountTask();
  static void CountRung();
};

}  // namespace Gameplay::Events
