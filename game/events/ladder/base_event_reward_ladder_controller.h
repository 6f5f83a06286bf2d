// Base of the live events' ladders of rewards.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/events/data_event_type.h"

namespace Gameplay::Events {

// TODO(events): no event has a ladder.
class BaseEventRewardLadderController : public engine::Component {
 public:
  // False when no ladder answers.
  static bool GetAnyRewardsReady(Data::DataEventType eventType) {
    bool anyRewardsReady = false;
    OnRequestGetAnyRewardsReady().Raise(eventType, anyRewardsReady);
    return anyRewardsReady;
  }

  // The ladder of that event fills in the answer.
  static inline engine::StaticEvent<Data::DataEventType, bool&> OnRequestGetAnyRewardsReady;
  // Whenever a ladder has worked its answer out anew.
  static inline engine::StaticEvent<Data::DataEventType, bool> OnSetAnyRewardsReady;
};

}  // namespace Gameplay::Events
