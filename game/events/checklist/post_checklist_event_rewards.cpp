/*
 * Keeps what the checklist still owed, on a free and a premium track, until the player claims it.
 * Each track pairs a cache with a list of rewards, and both are saved. The ladder controller's
 * event fills the caches, and the manager's event before a reset flushes them. The components
 * below tie the shared post-event templates to this handler and these lists.
 */
#include "game/events/checklist/post_checklist_event_rewards.h"

#include "engine/loop/hooks.h"
#include "game/events/checklist/checklist_event_manager.h"
#include "game/events/checklist/checklist_event_requests.h"
#include "game/events/checklist/checklist_event_reward_ladder_controller.h"
#include "game/events/ladder/post_event_components.h"
#include "game/events/schedule/mini_event_manager.h"
#include "game/save/saved.h"

namespace Gameplay::Events {

using namespace ChecklistEvent;
using Castle::SaveValueListCastleRewards;
using Zorv::Save::StaticSaved;

using Handler = PostChecklistEventRewardHandler;
// Handler is the owner type of all four lists, which keeps them in Gameplay::Events and out of the
// namespace that a new week clears.
static StaticSaved<Handler, SaveValueListCastleRewards> saveFreeRewardCache("Post Checklist Free Reward Cache");
static StaticSaved<Handler, SaveValueListCastleRewards> savePremiumRewardCache("Post Checklist Premium Reward Cache");
static StaticSaved<Handler, SaveValueListCastleRewards> saveFreeRewards("Post Checklist Free Rewards");
static StaticSaved<Handler, SaveValueListCastleRewards> savePremiumRewards("Post Checklist Premium Rewards");
static const engine::StartupHook hook(&Handler::Initialise);

// The cache comes first and the rewards second. Both have the same type, so swapping them would
// still compile.
PostEventTrack Handler::FreeTrack() { return {*saveFreeRewardCache, *saveFreeRewards}; }
PostEventTrack Handler::PremiumTrack() { return {*savePremiumRewardCache, *savePremiumRewards}; }

// The cache moves before the new week clears anything, whatever scene the player is in.
void Handler::Initialise() {
  ChecklistEventRewardLadderController::OnSetAllAvailableUnclaimedRewards() += &Handler::CacheRewards;
  // This must be the event before the reset, since afterwards the checklist's own state is already
  // cleared.
  ChecklistEventManager::OnPreEventReset() += &Handler::FlushCache;
}

// The base gets this type as a parameter, and these two functions supply the checklist's own start
// time and popup.
struct PostChecklistEventRewardListener
    : PostEventRewardListener<PostChecklistEventRewardListener, Handler, MiniEventManager> {
  static engine::DateTime EventStart() { return ChecklistEventManager::EventStart(); }
  static void OpenPopup() { ChecklistEventPopupRequestOpenBehaviour::RequestOpenPopup(ChecklistEventPopupType::Ended); }
};
static const engine::Registered<PostChecklistEventRewardListener> listener;

struct PostChecklistEventRewardList : PostEventRewardList<PostChecklistEventRewardList, Handler> {};
static const engine::Registered<PostChecklistEventRewardList> list;

struct PostChecklistEventRewardClaimButton : PostEventRewardClaimButton<PostChecklistEventRewardClaimButton, Handler> {
};
static const engine::Registered<PostChecklistEventRewardClaimButton> claimButton;

struct PostChecklistEventRewardsReadyListener
    : PostEventRewardsReadyListener<PostChecklistEventRewardsReadyListener, Handler> {};
static const engine::Registered<PostChecklistEventRewardsReadyListener> readyListener;

}  // namespace Gameplay::Events
