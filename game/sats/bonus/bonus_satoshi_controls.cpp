// The components with which scenes register, show and claim bonus sats.
#include <algorithm>

#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/rewards/castle_reward_info.h"
#include "game/rewards/display/castle_reward_display.h"
#include "game/sats/bonus/bonus_satoshi_behaviours.h"
#include "game/sats/bonus/bonus_satoshi_manager.h"
#include "game/sats/bonus/bonus_satoshi_tables.h"
#include "game/sats/wallet/enable_sats_system_manager.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/screens/on_demand.h"

namespace Game::GoldenKPI::BonusSatoshi {
namespace {

using Gameplay::Castle::CastleRewardDisplay;
using Gameplay::Castle::CastleRewardInfo;
using Manager = BonusSatoshiManager;

// If the placement has no promised reward, or its type has no info, the display is left as it was.
void ShowReward(CastleRewardDisplay& display, std::string_view placement) {
  const auto* reward = DataAccessorBonusSatoshi::PromisedRewardOf(placement);
  const auto* info = reward ? CastleRewardInfo::Find(reward->RewardType()) : nullptr;
  if (info) display.Setup(*info, *reward);
}

class BonusSatoshiRegisterHelper : public engine::Component {
  using Self = BonusSatoshiRegisterHelper;

 public:
  // Does nothing while the condition is off or the placement has no reward, so a scene can call it
  // again once either has changed. The cast to int drops any fraction of the amount.
  void TryRegister() {
    if (!Zorv::Conditions::ConditionManager::IsConditionEnabled(conditionId)) return;
    const auto* reward = DataAccessorBonusSatoshi::RewardOf(placementId);
    if (reward) Manager::Register(placementId, static_cast<int>(reward->RewardMagnitude()));
  }

  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("placementId", &Self::placementId)
        .Field("conditionId", &Self::conditionId)
        .Operation("TryRegister", &Self::TryRegister);
  }

 private:
  DropdownBonusSatoshiPlacements placementId;
  std::string conditionId;
};
const engine::Registered<BonusSatoshiRegisterHelper> registerHelper;

class BonusSatoshiRequestClaimHelper : public engine::Component {
  using Self = BonusSatoshiRequestClaimHelper;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>().Operation("RequestTryClaim", &Self::RequestTryClaim);
  }

 private:
  static constexpr float kSecondsOfPatience = 15;

  // Silence is shown as a failure, so that the player can ask again. A late yes still counts.
  void RequestTryClaim() {
    using Zorv::Timing::TimeCallbackHandler;
    // The list is taken when the player asks, so a bonus that becomes claimable during the wait
    // can't cause a failure. A placement still registered at the end counts as unclaimed: if two
    // were asked for and one is still registered, the failure is raised, once. With an empty list
    // nothing is raised.
    const auto giveUp = [asked = Manager::ClaimablePlacements()] {
      if (std::ranges::any_of(asked, &Manager::HasRegistered)) BonusSatoshiClaimHandler::ClaimFailedAction().Raise();
    };
    // Only the latest request may time out: asking again after 10 seconds moves the failure from
    // second 15 to second 25.
    TimeCallbackHandler::CancelCallback(patience);
    // Unscaled time keeps running when the game's own time is slowed or paused.
    patience = TimeCallbackHandler::CallbackAfterUnscaledTime(kSecondsOfPatience, {this, giveUp});
    BonusSatoshiClaimHandler::TryClaim();
  }

  engine::Guid patience;
};
const engine::Registered<BonusSatoshiRequestClaimHelper> requestClaimHelper;

class BonusSatoshiClaimFailedListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<BonusSatoshiClaimFailedListener>& type) {
    type.Base<engine::Component>().Field("failedEvent", &BonusSatoshiClaimFailedListener::failedEvent);
  }

 private:
  void WhenStarted() override {
    // Passes the static event on to one that the scene can wire up. A claim that ran out of
    // patience arrives here too, as it raises the same action.
    BonusSatoshiClaimHandler::ClaimFailedAction() += {this, [this] { failedEvent.Raise(); }};
  }

  engine::SceneEvent<> failedEvent;
};
const engine::Registered<BonusSatoshiClaimFailedListener> claimFailedListener;

// Shows what a placement pays, while it is registered.
class BonusSatoshiPlacementRewardDisplayHandler : public engine::Component {
  using Self = BonusSatoshiPlacementRewardDisplayHandler;

 public:
  void RefreshDisplay() {
    const bool isRegistered = Manager::HasRegistered(placement);
    // Only the holder is switched off for an unregistered placement; the reward display keeps its
    // old content, which is set anew before it matters again.
    holder->SetActive(isRegistered);
    if (isRegistered) ShowReward(*rewardDisplay, placement);
  }

  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("placement", &Self::placement)
        .Field("holder", &Self::holder)
        .Field("rewardDisplay", &Self::rewardDisplay)
        .Operation("RefreshDisplay", &Self::RefreshDisplay);
  }

 private:
  void WhenStarted() override {
    // The bonus may have been registered before this component started, and the subscription below
    // only catches later ones. Any registration triggers it, and the handler then checks its own
    // placement.
    RefreshDisplay();
    Manager::RegisteredBonusAction() += {this, &Self::RefreshDisplay};
  }

  DropdownBonusSatoshiPlacements placement;
  engine::Ref<engine::Object> holder;
  engine::Ref<CastleRewardDisplay> rewardDisplay;
};
const engine::Registered<BonusSatoshiPlacementRewardDisplayHandler> placementRewardDisplay;

// Opens the claim screen when a bonus has become claimable, and closes it when the last has been claimed.
class BonusSatoshiClaimScreenHandler : public engine::Component {
  using Self = BonusSatoshiClaimScreenHandler;

 public:
  // A bonus becomes claimable in the middle of a cash-out, so the screen waits its turn, which comes the same day.
  void RefreshDisplay() {
    if (!CanClaimAny()) return screen->Hide();
    // The exchange is reached only if the screen isn't up, and it marks the turn as asked for.
    // When two bonuses become claimable in a row, the first asks for a turn and the second finds
    // the flag set and returns, so the screen is queued once.
    if (screen->IsDisplaying() || std::exchange(isWaiting, true)) return;
    UI::DialogTurns::Ask({this, &Self::Open}, UI::Weight::Urgent);
  }

  // Follows registration, not claiming: the display holds the reward of the bonus registered last,
  // whether or not the screen is open.
  void UpdateDisplay(const DataBonusSatoshi& bonus) { ShowReward(*rewardDisplay, bonus.Placement); }

  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("screen", &Self::screen)
        .Field("rewardDisplay", &Self::rewardDisplay)
        .Operation("RefreshDisplay", &Self::RefreshDisplay);
  }

 private:
  void WhenStarted() override {
    Manager::AnyClaimStatusUpdatedAction() += {this, &Self::RefreshDisplay};
    Manager::RegisteredBonusAction() += {this, &Self::UpdateDisplay};
    // The backend may tell that another phone has claimed all of them.
    BonusSatoshiInfoCache::CacheLoaded() += {this, &Self::HideIfDone};
    Vuz::EnableSatsSystemManager::SatsSystemEnabledAction() += {this, &Self::HideIfDone};
  }

  // While sats are off, a bonus waits behind its slot of the HUD.
  static bool CanClaimAny() { return Manager::AnyClaimable() && Vuz::VuzManager::CanEarnSats(); }

  // Only ever closes the screen. Opening is left to RefreshDisplay, so a loaded list or a change
  // to the sats system doesn't bring the screen up by itself.
  void HideIfDone() {
    if (!CanClaimAny()) screen->Hide();
  }

  void Open() {
    // Cleared before the test, so that a turn that finds nothing to claim still lets the next
    // bonus ask for another.
    isWaiting = false;
    // Tested again because the bonuses may have been claimed, or sats switched off, while the
    // screen waited for its turn.
    if (CanClaimAny()) screen->Display();
  }

  engine::Ref<Zorv::UI::OnDemand> screen;
  engine::Ref<CastleRewardDisplay> rewardDisplay;
  bool isWaiting = false;
};
const engine::Registered<BonusSatoshiClaimScreenHandler> claimScreenHandler;

}  // namespace
}  // namespace Game::GoldenKPI::BonusSatoshi
