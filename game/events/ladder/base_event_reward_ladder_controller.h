// Base of the live events' ladders of rewards.
#pragma once

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/scene/component.h"
#include "game/events/data_event_type.h"

namespace Gameplay::Events {

// No event has a ladder yet.
class BaseEventRewardLadderController : public engine::Component {
 public:
  // False when no ladder answers.
  static bool GetAnyRewardsReady(Data::DataEventType eventType) {
    bool anyRewardsReady = false;
    OnRequestGetAnyRewardsReady().Raise(eventType, anyRewardsReady);
    return anyRewardsReady;
  }

  // The ladder of that event fills in the answer.
  static engine::Event<Data::DataEventType, bool&>& OnRequestGetAnyRewardsReady() {
    return state->onRequestGetAnyRewardsReady;
  }
  // Whenever a ladder has worked its answer out anew.
  static engine::Event<Data::DataEventType, bool>& OnSetAnyRewardsReady() { return state->onSetAnyRewardsReady; }

 private:
  struct State {
    engine::Event<Data::DataEventType, bool&> onRequestGetAnyRewardsReady;
    engine::Event<Data::DataEventType, bool> onSetAnyRewardsReady;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Gameplay::Events
