/*
 * Saves what the player is still owed from a week of the crystal cavern before the reset for the
 * next one, so that it can be claimed afterwards. The ladder's announcement of unclaimed rewards
 * fills a cache, and the event before the reset adds leftover finds to the free rewards and then
 * flushes the cache. Free and premium tracks each have a cache and a reward list in the save. The
 * small types at the end tie the shared post-event components to this handler.
 */
#include "game/cavern/rewards/post_cc_event_rewards.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/cc_reward_ladder_controller.h"
#include "game/cavern/geodes/cc_geode_reward_controller.h"
#include "game/cavern/menu/cc_event_popups.h"
#include "game/cavern/rewards/cc_minigame_reward_controller.h"
#include "game/cavern/run/cc_collected_handlers.h"
#include "game/events/ladder/post_event_components.h"
#include "game/events/schedule/limited_time_event_manager.h"
#include "game/save/saved.h"

namespace Gameplay::Events {

using namespace ::Events::CrystalCavern;
using Castle::CastleReward;
using Castle::CastleRewardType;
using Castle::SaveValueListCastleRewards;
using Zorv::Save::StaticSaved;

using Handler = PostCCEventRewardHandler;
static StaticSaved<Handler, SaveValueListCastleRewards> saveFreeRewardCache("PostCCFreeRewardCache");
static StaticSaved<Handler, SaveValueListCastleRewards> savePremiumRewardCache("PostCCPremiumRewardCache");
static StaticSaved<Handler, SaveValueListCastleRewards> saveFreeRewards("PostCCFreeRewards");
static StaticSaved<Handler, SaveValueListCastleRewards> savePremiumRewards("PostCCPremiumRewards");
static const engine::StartupHook hook(&Handler::Initialise);

// The cache comes first and the claimable rewards second. Both have the same type, so the compiler
// wouldn't notice if they were swapped.
PostEventTrack Handler::FreeTrack() { return {*saveFreeRewardCache, *saveFreeRewards}; }
PostEventTrack Handler::PremiumTrack() { return {*savePremiumRewardCache, *savePremiumRewards}; }

std::vector<CastleRewardType> Handler::SkipRewardTypes() {
  return {CastleRewardType::reward_esc, CastleRewardType::reward_exp, CastleRewardType::reward_fuel};
}

// The workshop would have paid them, and the new week clears them: also what a run that is over still shows.
static void OweFinds() {
  // The noted run has to be registered before the collected rewards are retrieved on the next
  // line, or its finds would be missing from them.
  CCCollectedHandler::TakeHome(CCMinigameRewardController::TakeNotedRun());
  CastleRewards finds = CCMinigameRewardController::RetrieveCollectedRewards();
  for (const CastleReward& find : finds) {
    if (find.RewardType() != CastleRewardType::reward_event_geode) continue;
    // Geodes arrive as one reward whose magnitude is their number, so a magnitude of 3 adds three.
    // They go in before TakeFreeOne() is asked, which comes after the loop.
    CCGeodeRewardController::AddGeodes(static_cast<int>(find.RewardMagnitude()));
  }
  std::ranges::move(CCGeodeRewardController::TakeFreeOne(), std::back_inserter(finds));

  // Starts from the list already saved, so earlier debts stay. Finds of 200 reward_esc, 3
  // reward_hc and 1 reward_event_geode add only the reward_hc here; the geode counts through what
  // TakeFreeOne() returned, which passes the same filter.
  CastleRewards owed = saveFreeRewards->Value();
  std::ranges::copy_if(finds, std::back_inserter(owed), [](const CastleReward& find) {
    const CastleRewardType type = find.RewardType();
    return type == CastleRewardType::reward_hc || type == CastleRewardType::reward_sats ||
           type == CastleRewardType::reward_single_cosmetic;
  });
  saveFreeRewards->SetValue(std::move(owed));
}

// The cache moves before the new week clears anything, whatever scene the player is in.
void Handler::Initialise() {
  CCRewardLadderController::OnSetAllAvailableUnclaimedRewards() += &Handler::CacheRewards;
  CCEventManager::OnPreEventReset() += [] {
    OweFinds();
    FlushCache();
  };
}

// The type names itself as a template argument, which lets the base reach these two static
// functions without virtual calls.
struct PostCCEventRewardListener
    : PostEventRewardListener<PostCCEventRewardListener, Handler, Zorv::LimitedTimeEvents::LimitedTimeEventManager> {
  static engine::DateTime EventStart() { return CCEventManager::EventStart(); }
  static void OpenPopup() { CCEventPopupRequestBehaviour::RequestOpen(CCEventPopupId::Ended, ""); }
};
static const engine::Registered<PostCCEventRewardListener> registeredListener;

// Nothing is added to the base here or in the two types below; each exists to bind the handler and
// to have a type of its own to register.
struct PostCCEventRewardList : PostEventRewardList<PostCCEventRewardList, Handler> {};
static const engine::Registered<PostCCEventRewardList> registeredList;

struct PostCCEventRewardClaimButton : PostEventRewardClaimButton<PostCCEventRewardClaimButton, Handler> {};
static const engine::Registered<PostCCEventRewardClaimButton> registeredButton;

struct PostCCEventRewardsReadyListener : PostEventRewardsReadyListener<PostCCEventRewardsReadyListener, Handler> {};
static const engine::Registered<PostCCEventRewardsReadyListener> registeredReady;

}  // namespace Gameplay::Events
