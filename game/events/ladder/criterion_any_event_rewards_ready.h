// Base of the criteria that ask whether an event's ladder has a reward to claim.
#pragma once

#include "game/events/ladder/base_event_reward_ladder_controller.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Conditions {

class CriterionAnyEventRewardsReady : public Criterion {
 public:
  bool IsEnabled() const override { return Ladder::GetAnyRewardsReady(EventType()); }

 protected:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    Ladder::OnSetAnyRewardsReady() += {this, &CriterionAnyEventRewardsReady::OnLadderReport};
  }

 private:
  using Ladder = Gameplay::Events::BaseEventRewardLadderController;

  virtual ::Data::DataEventType EventType() const = 0;

  void OnLadderReport(::Data::DataEventType eventType, bool /*anyRewardsReady*/) {
    if (eventType == EventType()) OnRefreshState();
  }
};

}  // namespace Zorv::Conditions
