// How the mine and a popup show what an event's ladder still owed. The features that have a ladder name one of each:
//
//   struct PostFairRewardList : PostEventRewardList<PostFairRewardList, PostFairRewards> {};
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/events/ladder/post_event_rewards.h"
#include "game/events/schedule/event_status_info.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/rewards/display/event_reward_display.h"
#include "game/ui/hud/dialog_turns.h"

namespace Gameplay::Events {

// In the mine: notices the event's end, and shows what is left of it in its turn. Self says how, in OpenPopup, and when
// the event of the save began, in EventStart.
template <class Self, class Rewards, class Scheduler>
class PostEventRewardListener : public engine::Component {
  using EventState = Zorv::LimitedTimeEvents::EventState;

 public:
  static void Describe(engine::TypeOf<Self>& type) { type.template Base<engine::Component>(); }

 private:
  void WhenStarted() override {
    Rewards::OnRequestShowRewards() += {this, &PostEventRewardListener::RequestDisplay};
    Scheduler::EventStateChangeAction() += {this, &PostEventRewardListener::FlushIfOver};
    FlushIfOver();
    RequestDisplay();
  }

  // An end that only an old table tells of is that of an earlier event.
  void FlushIfOver() {
    const bool isOver = Scheduler::LastRefreshedEventState() == EventState::Concluded;
    if (isOver && !Scheduler::GetEventStatusInfo()->IsOutdated(Self::EventStart())) Rewards::FlushCache();
  }

  void RequestDisplay() {
    if (hasDisplayRequested || !Rewards::AnyRewardsToClaim()) return;
    hasDisplayRequested = true;
    Game::UI::DialogTurns::Ask({this, &PostEventRewardListener::OpenScreen}, Game::UI::Weight::Reward);
  }

  void OpenScreen() {
    hasDisplayRequested = false;
    if (Rewards::AnyRewardsToClaim()) Self::OpenPopup();
  }

  bool hasDisplayRequested = false;
};

// Shows them on the popup.
template <class Self, class Rewards>
class PostEventRewardList : public engine::Component {
 public:
  void DisplayList() { Setup(Rewards::CompileRewards()); }

  static void Describe(engine::TypeOf<Self>& type) {
    type.template Base<engine::Component>()
        .Field("rewardDisplayTemplate", &PostEventRewardList::rewardDisplayTemplate)
        .Field("holder", &PostEventRewardList::holder)
        .Operation("DisplayList", &PostEventRewardList::DisplayList);
  }

 private:
  // Those of sats may turn into gems while one looks at them.
  void WhenStarted() override {
    Zorv::Conditions::ConditionManager::SubscribeToConditionEnableStateChange(
        Zorv::Conditions::ConditionIdConstants::SatsSystemEnabled, {this, &PostEventRewardList::DisplayList});
  }

  void Setup(const CastleRewards& rewards) {
    for (const auto& display : rewardDisplays) display->Owner().Destroy();
    rewardDisplays.clear();
    for (const Castle::CastleReward& reward : rewards) {
      EventRewardDisplay& display =
          rewardDisplayTemplate->Owner().Copy(holder.Get()).template Require<EventRewardDisplay>();
      display.SetReward(reward);
      rewardDisplays.emplace_back(&display);
    }
  }

  engine::Ref<EventRewardDisplay> rewardDisplayTemplate;
  engine::Ref<engine::Object> holder;
  std::vector<engine::Ref<EventRewardDisplay>> rewardDisplays;
};

template <class Self, class Rewards>
class PostEventRewardClaimButton : public engine::Component {
 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.template Base<engine::Component>().Operation("ClaimRewards", [](Self&) { Rewards::ClaimAll(); });
  }
};

// Tells a scene whether anything is owed.
template <class Self, class Rewards>
class PostEventRewardsReadyListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.template Base<engine::Component>().Field("onSetAnyPostEventRewardsAvailable",
                                                  &PostEventRewardsReadyListener::onSetAnyPostEventRewardsAvailable);
  }

 private:
  void WhenStarted() override {
    Tell(Rewards::AnyRewardsToClaim());
    Rewards::OnSetAnyRewardsAvailable() += {this, &PostEventRewardsReadyListener::Tell};
  }
  void Tell(bool anyAvailable) { onSetAnyPostEventRewardsAvailable.Raise(anyAvailable); }

  engine::SceneEvent<bool> onSetAnyPostEventRewardsAvailable;
};

}  // namespace Gameplay::Events
