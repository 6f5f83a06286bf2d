// Now and then a crate comes down into the workshop, and stays until it is taken. What it holds is drawn when it is
// first opened.
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/analytics/events/navigation_events.h"
#include "game/cavern/menu/cc_event_popups.h"
#include "game/cavern/store/cc_store_tables.h"
#include "game/data/store/data_accessor.h"
#include "game/events/checklist/checklist_event_reward_effect.h"
#include "game/events/ladder/post_event_rewards.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/rewards/castle_reward_info.h"
#include "game/rewards/saved_rewards.h"
#include "game/save/timers/saved_end.h"
#include "game/ui/screens/ui_screen.h"

namespace Events::CrystalCavern {

using ::Data::Events::CrystalCavern::DataAssetCCSupplyDrop;
using engine::Ref;
using engine::SceneEvent;
using Gameplay::Castle::CastleReward;
using Gameplay::Castle::CastleRewardInfo;
using Gameplay::Events::ChecklistEvent::ChecklistEventRewardEffect;
using Zorv::Serialization::SerializableDateTime;

// Keeps the crate's state in two saved values: when the next one is due, and the reward once it is
// drawn. A crate is there when the time has come, and it has been opened when a reward is stored.
// Both outlive the session, so leaving the workshop neither loses a crate nor draws it again.
class CCSupplyDropHandler {
 public:
  // On a visit to the workshop, and on a return to it. The first visit brings none.
  static void CheckShouldSpawn();
  // The same until it is taken, so that what is shown is what is granted.
  static CastleReward GetReward();
  // True from the first look into a crate until it is taken. A crate that has landed unopened
  // still gives false.
  static bool HasReward() { return !DrawnReward().Value().empty(); }
  // The next comes down a while after that.
  static void ClearSupplyDrop();

  static inline engine::StaticEvent<> OnNotifySupplyDropSpawn;

 private:
  static Gameplay::Castle::SaveValueListCastleRewards& DrawnReward();  // One, or none.
  static void ScheduleNext();
};

static Zorv::Save::StaticSaved<CCSupplyDropHandler, Zorv::Save::SaveValueDateTime> saveNextSupplyDrop(
    "CCNextSupplyDrop");
static Zorv::Save::StaticSaved<CCSupplyDropHandler, Gameplay::Castle::SaveValueListCastleRewards> saveSupplyDrop(
    "CCSupplyDrop");

static const ::Data::Events::CrystalCavern::DataCCSupplyDrop& SupplyDropData() {
  return Zorv::Data::DataAccessor::GetData<DataAssetCCSupplyDrop>()->Data();
}

// Used both to set the next time and to read it back, so the two agree on how long a wait is.
static engine::TimeSpan Delay() { return engine::TimeSpan::FromSeconds(SupplyDropData().minDelay); }

Gameplay::Castle::SaveValueListCastleRewards& CCSupplyDropHandler::DrawnReward() { return *saveSupplyDrop; }

void CCSupplyDropHandler::CheckShouldSpawn() {
  // Nothing saved means a first visit: the wait starts now, and no crate is announced.
  if (!saveNextSupplyDrop->IsPopulated()) return ScheduleNext();
  const engine::DateTime now = engine::Time::TrustedUtcNow();
  // The saved time stays in the past until ClearSupplyDrop, so each later call announces the same
  // crate again. That is how it comes back after a visit or after its screen was closed.
  if (Zorv::Timing::SavedEnd(*saveNextSupplyDrop, Delay(), now) <= now) OnNotifySupplyDropSpawn().Raise();
}

void CCSupplyDropHandler::ScheduleNext() {
  // Counts from now, not from when the last crate was due. With a delay of 300 seconds, a crate
  // taken an hour late is still followed by a full five minutes.
  saveNextSupplyDrop->SetValue(SerializableDateTime(engine::Time::TrustedUtcNow() + Delay()));
}

CastleReward CCSupplyDropHandler::GetReward() {
  // Draws only when nothing is stored, and stores the result before it is read, so front always
  // finds an entry.
  if (!HasReward()) DrawnReward().SetValue({SupplyDropData().SelectReward()});
  return DrawnReward().Value().front();
}

void CCSupplyDropHandler::ClearSupplyDrop() {
  // Emptying the list turns HasReward false, and the new time keeps CheckShouldSpawn quiet until
  // the delay is over.
  DrawnReward().SetValue({});
  ScheduleNext();
}

class CCSupplyDropPrompt : public engine::Component {
 public:
  // Only asks for the screen. The reward is drawn later, when that screen is displayed.
  void TapPrompt() {
    onHidePrompt.Raise();
    CCEventPopupRequestBehaviour::RequestOpen(CCEventPopupId::SupplyDrop, "");
  }

  static void Describe(engine::TypeOf<CCSupplyDropPrompt>& type) {
    type.Base<engine::Component>()
        .Field("onShowPrompt", &CCSupplyDropPrompt::onShowPrompt)
        .Field("onHidePrompt", &CCSupplyDropPrompt::onHidePrompt)
        .Operation("TapPrompt", &CCSupplyDropPrompt::TapPrompt);
  }

 private:
  void WhenCreated() override {
    onHidePrompt.Raise();
    // Subscribed before the check below, which can raise the event at once. The other way round, a
    // crate that is already due would go unseen.
    CCSupplyDropHandler::OnNotifySupplyDropSpawn() += {this, [this] { onShowPrompt.Raise(); }};
    Zorv::Lifecycle::LifecycleEventBroadcaster::ApplicationFocusAction() += {this, &CCSupplyDropPrompt::OnFocusChanged};
    CCSupplyDropHandler::CheckShouldSpawn();
  }
  // Who has seen the reward has the crate in sight, or open.
  void OnFocusChanged(bool hasFocus) {
    // Only a gain of focus counts, so a crate that came due while the player was away appears on
    // return.
    if (hasFocus && !CCSupplyDropHandler::HasReward()) CCSupplyDropHandler::CheckShouldSpawn();
  }

  SceneEvent<> onShowPrompt;
  SceneEvent<> onHidePrompt;
};
static const engine::Registered<CCSupplyDropPrompt> registeredPrompt;

// Its reward costs an advert. Where a remote switch gives it for nothing, the advert makes five of it.
class CCSupplyDropScreen : public Zorv::UI::UiScreen {
  using Self = CCSupplyDropScreen;

 public:
  void ClaimReward() { Claim(1); }
  // The factor depends on the free option: a drawn 20 becomes 100 where the plain reward is free,
  // and stays 20 where the advert is its price.
  void ClaimBoostedReward() { Claim(ShowFree() ? BoostMultiplier : 1); }

  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<UiScreen>()
        .Field("onSetFreeShown", &Self::onSetFreeShown)
        .Field("rewardIcon", &Self::rewardIcon)
        .Field("rewardText", &Self::rewardText)
        .Field("freeClaimButton", &Self::freeClaimButton)
        .Field("adsRemovedClaimButton", &Self::adsRemovedClaimButton)
        .Field("adClaimButton", &Self::adClaimButton)
        .Operation("ClaimReward", &Self::ClaimReward)
        .Operation("ClaimBoostedReward", &Self::ClaimBoostedReward);
  }

 private:
  static constexpr float BoostMultiplier = 5;

  static bool HasRemovedAdverts() {
    using namespace Zorv::Conditions;
    return ConditionManager::IsConditionEnabled(ConditionIdConstants::AdvertsRemoved);
  }
  // False for those who have removed adverts, whatever the switch says, so they get the plain
  // amount from either claim.
  bool ShowFree() const { return displayFreeOption.Value() && !HasRemovedAdverts(); }

  void OnDisplay() override {
    UiScreen::OnDisplay();
    AnalyticsHelper::SendUiNavigateEvent("crystal_caverns_supply_drop");
    onSetFreeShown.Raise(ShowFree());
    // With adverts removed, only adsRemovedClaimButton shows. Otherwise adClaimButton shows,
    // joined by freeClaimButton while the switch is on.
    freeClaimButton->SetActive(ShowFree());
    adClaimButton->SetActive(!HasRemovedAdverts());
    adsRemovedClaimButton->SetActive(HasRemovedAdverts());
    // The first display of a crate draws its reward here; later ones read the stored one.
    const CastleReward reward = CCSupplyDropHandler::GetReward();
    const CastleRewardInfo* info = CastleRewardInfo::Find(reward.RewardType());
    // The buttons are set by now. A type without an entry leaves the icon and the text as they
    // were.
    if (!info) return;
    rewardIcon->SetSprite(info->Icon());
    rewardText->SetText(info->GetMagnitudeString(reward.RewardMagnitude()));
  }

  // Once for each crate: a second tap on the closing screen finds it empty.
  void Claim(float factor) {
    if (!CCSupplyDropHandler::HasReward()) return;
    // Read before the crate is cleared, because GetReward on an empty one would draw a new reward.
    const CastleReward drawn = CCSupplyDropHandler::GetReward();
    const CastleReward reward = drawn.CreateReward(drawn.RewardMagnitude() * factor);
    // Comes before Hide, since OnHide would otherwise still find a reward and announce the crate
    // that was just taken.
    CCSupplyDropHandler::ClearSupplyDrop();
    Gameplay::Events::Grant({reward}, {"crystal_caverns", "supply_drop", engine::EnumName(reward.RewardType())});
    // Shows the amount after the factor, the same as was granted.
    for (const auto* effect : Owner().AllBelow<ChecklistEventRewardEffect>()) effect->HandleReward(reward);
    Hide(false);
  }

  // What was only looked at goes back into its crate.
  void OnHide() override {
    UiScreen::OnHide();
    // After a claim there is no reward left, so this does nothing. After a mere look the time is
    // still past, and the prompt comes up again.
    if (CCSupplyDropHandler::HasReward()) CCSupplyDropHandler::CheckShouldSpawn();
  }

  SceneEvent<bool> onSetFreeShown;
  Ref<engine::Image> rewardIcon;
  Ref<engine::Label> rewardText;
  Ref<engine::Object> freeClaimButton;
  Ref<engine::Object> adsRemovedClaimButton;
  Ref<engine::Object> adClaimButton;
  Zorv::RemoteConfig::RemoteBool displayFreeOption{"event_free_supply_drop", false};
};
static const engine::Registered<CCSupplyDropScreen> registeredScreen;

}  // namespace Events::CrystalCavern
