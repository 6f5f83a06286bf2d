#include "game/cavern/rewards/post_cc_event_rewards.h"

#include "engine/loop/hooks.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/cc_reward_ladder_controller.h"
#include "game/cavern/menu/cc_event_popups.h"
#include "game/events/schedule/limited_time_event_manager.h"
#include "game/rewards/display/event_reward_display.h"
#include "game/save/saved.h"
#include "game/ui/services/post_offline_earnings_display_request_handler.h"

namespace Gameplay::Events {

using namespace ::Events::CrystalCavern;
using Castle::CastleRewardType;
using Castle::SaveValueListCastleRewards;
using Zorv::LimitedTimeEvents::EventState;
using Zorv::LimitedTimeEvents::EventStateChangeInfo;
using Zorv::LimitedTimeEvents::LimitedTimeEventManager;
using Zorv::Save::StaticSaved;

using Handler = PostCCEventRewardHandler;
static StaticSaved<Handler, SaveValueListCastleRewards> saveFreeRewardCache("PostCCFreeRewardCache");
static StaticSaved<Handler, SaveValueListCastleRewards> savePremiumRewardCache("PostCCPremiumRewardCache");
static StaticSaved<Handler, SaveValueListCastleRewards> saveFreeRewards("PostCCFreeRewards");
static StaticSaved<Handler, SaveValueListCastleRewards> savePremiumRewards("PostCCPremiumRewards");
static const engine::StartupHook hook(&Handler::Initialise);

PostEventTrack Handler::FreeTrack() { return {*saveFreeRewardCache, *saveFreeRewards}; }
PostEventTrack Handler::PremiumTrack() { return {*savePremiumRewardCache, *savePremiumRewards}; }

std::vector<CastleRewardType> Handler::SkipRewardTypes() {
  return {CastleRewardType::reward_esc, CastleRewardType::reward_exp, CastleRewardType::reward_fuel};
}

// The cache moves before the new week clears anything, whatever scene the player is in.
void Handler::Initialise() {
  CCRewardLadderController::OnSetAllAvailableUnclaimedRewards() += &Handler::CacheRewards;
  CCEventManager::OnPreEventReset() += &Handler::FlushCache;
}

// In the mine: notices the event's end, and shows what is left of it in its turn.
class PostCCEventRewardListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PostCCEventRewardListener>& type) { type.Base<engine::Component>(); }

 private:
  void WhenStarted() override {
    Handler::OnRequestShowRewards() += {this, &PostCCEventRewardListener::RequestDisplay};
    LimitedTimeEventManager::EventStateChangeAction() += {this, &PostCCEventRewardListener::OnStateChange};
    if (LimitedTimeEventManager::LastRefreshedEventState() == EventState::Concluded) Handler::FlushCache();
    RequestDisplay();
  }

  void OnStateChange(const EventStateChangeInfo& change) {
    if (change.EventStateTransition.ToState() == EventState::Concluded) Handler::FlushCache();
  }

  void RequestDisplay() {
    if (hasDisplayRequested || !Handler::AnyRewardsToClaim()) return;
    hasDisplayRequested = true;
    Economy::PostOfflineEarningsDisplayRequestHandler::RequestDisplayPostOfflineEarnings(
        {this, &PostCCEventRewardListener::OpenScreen}, Game::UI::Weight::Reward);
  }

  void OpenScreen() {
    if (Handler::AnyRewardsToClaim()) CCEventPopupRequestBehaviour::RequestOpen(CCEventPopupId::Ended, "");
  }

  bool hasDisplayRequested = false;
};
static const engine::Registered<PostCCEventRewardListener> registeredListener;

// Shows them on the popup.
class PostCCEventRewardList : public engine::Component {
 public:
  void DisplayList() { Setup(Handler::CompileRewards()); }

  static void Describe(engine::TypeOf<PostCCEventRewardList>& type) {
    type.Base<engine::Component>()
        .Field("rewardDisplayTemplate", &PostCCEventRewardList::rewardDisplayTemplate)
        .Field("holder", &PostCCEventRewardList::holder)
        .Operation("DisplayList", &PostCCEventRewardList::DisplayList);
  }

 private:
  void Setup(const CastleRewards& rewards) {
    for (const auto& display : rewardDisplays) display->Owner().Destroy();
    rewardDisplays.clear();
    for (const Castle::CastleReward& reward : rewards) {
      EventRewardDisplay& display = rewardDisplayTemplate->Owner().Copy(holder.Get()).Require<EventRewardDisplay>();
      display.SetReward(reward);
      rewardDisplays.emplace_back(&display);
    }
  }

  engine::Ref<EventRewardDisplay> rewardDisplayTemplate;
  engine::Ref<engine::Object> holder;
  std::vector<engine::Ref<EventRewardDisplay>> rewardDisplays;
};
static const engine::Registered<PostCCEventRewardList> registeredList;

class PostCCEventRewardClaimButton : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PostCCEventRewardClaimButton>& type) {
    type.Base<engine::Component>().Operation("ClaimRewards",
                                             [](PostCCEventRewardClaimButton&) { Handler::ClaimAll(); });
  }
};
static const engine::Registered<PostCCEventRewardClaimButton> registeredButton;

class PostCCEventRewardsReadyListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PostCCEventRewardsReadyListener>& type) {
    type.Base<engine::Component>().Field("onSetAnyPostEventRewardsAvailable",
                                         &PostCCEventRewardsReadyListener::onSetAnyPostEventRewardsAvailable);
  }

 private:
  void WhenStarted() override {
    Tell(Handler::AnyRewardsToClaim());
    Handler::OnSetAnyRewardsAvailable() += {this, &PostCCEventRewardsReadyListener::Tell};
  }
  void Tell(bool anyAvailable) { onSetAnyPostEventRewardsAvailable.Raise(anyAvailable); }

  engine::SceneEvent<bool> onSetAnyPostEventRewardsAvailable;
};
static const engine::Registered<PostCCEventRewardsReadyListener> registeredReady;

}  // namespace Gameplay::Events
