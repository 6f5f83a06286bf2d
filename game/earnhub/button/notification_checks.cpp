// The reasons for a badge on the hub's buttons: the hub is new, a day has passed, or offers have come.
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/earnhub/button/button_notification_handler.h"
#include "game/earnhub/button/notification_check.h"
#include "game/earnhub/display/earn_hub_display.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/offers/earn_hub_v3_data_accessor.h"
#include "game/earnhub/offers/earn_hub_v3_manager.h"
#include "game/earnhub/offers/receipt_info_cache.h"
#include "game/earnhub/webview/earning_hub_webview_handler.h"
#include "game/framework/time/real_time_countdown_timer.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"
#include "game/save/timers/saved_end.h"

namespace Zorv::EarningHub::Notifications {
namespace {

using CloudSave::ExcludeSaveValueFromCloudAttribute;
using Timing::RealTimeCountdownTimer;
using V3::EarnHubV3DataAccessor;
using V3::EarnHubV3Manager;
using V3::ReceiptInfoCache;

constexpr int kDaysToNextNotice = 1;

// What a player has seen on one phone may be news on another.
Save::StaticSaved<NotificationCheckSeenHub, Save::SaveValueBool> saveSeenNotification(
    "earningsHub_seenHub", ExcludeSaveValueFromCloudAttribute());
Save::StaticSaved<NotificationCheckTimePassed, Save::SaveValueDateTime> saveNextNotifyTime("earningsHub_nextNotify");
Save::StaticSaved<NotificationCheckNewOffers, Save::SaveValueBool> saveHasNewOffers(
    "earningsHub_v3_newOffers", ExcludeSaveValueFromCloudAttribute());

struct State {
  engine::Ref<RealTimeCountdownTimer> NotifyResetTimer;
};
// constinit rules out initialization at run time, so startup code in other files can't come before
// it.
constinit engine::Static<State> state;

// Splits the work between two checks: when true, NotificationCheckTimePassed is silent and
// NotificationCheckNewOffers may speak.
bool ListsOffers() { return EarningHubManager::Settings().V3Settings()->enabled; }

}  // namespace

void NotificationCheck::Describe(engine::TypeOf<NotificationCheck>& type) { type.Base<engine::Component>(); }

// Never seen

bool NotificationCheckSeenHub::HasSeenHub() { return saveSeenNotification->Value(); }

void NotificationCheckSeenHub::WhenEnabled() {
  EarningHubManager::Initialized().Resubscribe({this, &NotificationCheckSeenHub::OnHubInitialized});
}

void NotificationCheckSeenHub::WhenDisabled() {
  EarningHubManager::Initialized() -= {this, &NotificationCheckSeenHub::OnHubInitialized};
  EarningHubWebviewHandler::DisplayStateChangeAction() -=
      {this, &NotificationCheckSeenHub::OnWebviewDisplayStateChange};
  // The display is tested for null here, unlike in OnHubInitialized, which runs once the hub is
  // initialized.
  if (auto* display = EarningHubManager::ActiveDisplay()) {
    display->OpenComplete -= {this, &NotificationCheckSeenHub::OnEarningsHubOpened};
  }
}

void NotificationCheckSeenHub::OnHubInitialized() {
  // The hub can be seen in its own display or in the webview, and either one counts.
  EarningHubWebviewHandler::DisplayStateChangeAction().Resubscribe(
      {this, &NotificationCheckSeenHub::OnWebviewDisplayStateChange});
  EarningHubManager::ActiveDisplay()->OpenComplete.Resubscribe({this, &NotificationCheckSeenHub::OnEarningsHubOpened});
}

void NotificationCheckSeenHub::OnEarningsHubOpened() {
  // Saved before the refresh, since OnRefresh reads this value; the other order would leave the
  // badge up until the next refresh.
  saveSeenNotification->SetValue(true);
  ButtonNotificationHandler::RefreshNotification();
}

void NotificationCheckSeenHub::OnWebviewDisplayStateChange() {
  // The test keeps a change that closes the webview from counting as a visit.
  if (EarningHubWebviewHandler::IsWebviewOpen()) OnEarningsHubOpened();
}

void NotificationCheckSeenHub::Describe(engine::TypeOf<NotificationCheckSeenHub>& type) {
  type.Base<NotificationCheck>();
}
static const engine::Registered<NotificationCheckSeenHub> seenHub;

// A day since the last visit

bool NotificationCheckTimePassed::HasPassedNotifyTime() {
  const engine::DateTime now = engine::Time::UtcNow();
  // The comparison is strict: at the very end time the day hasn't passed yet. One reading of the
  // clock serves both the comparison and SavedEnd.
  return now > Timing::SavedEnd(*saveNextNotifyTime, engine::TimeSpan::FromDays(kDaysToNextNotice), now);
}

// With the V3 list enabled the answer is false however long the player has been away.
bool NotificationCheckTimePassed::OnRefresh() { return !ListsOffers() && HasPassedNotifyTime(); }

void NotificationCheckTimePassed::WhenEnabled() { EarningHubManager::Initialized().Resubscribe(&OnHubInitialized); }

void NotificationCheckTimePassed::WhenDisabled() {
  EarningHubManager::Initialized() -= &OnHubInitialized;
  EarningHubWebviewHandler::DisplayStateChangeAction() -= &OnWebviewDisplayStateChange;
  if (auto* display = EarningHubManager::ActiveDisplay()) display->OpenComplete -= &OnEarningsHubOpened;
}

void NotificationCheckTimePassed::OnHubInitialized() {
  EarningHubManager::ActiveDisplay()->OpenComplete.Resubscribe(&OnEarningsHubOpened);
  // Whoever has looked at the page was there too.
  EarningHubWebviewHandler::DisplayStateChangeAction().Resubscribe(&OnWebviewDisplayStateChange);
  // Takes up a wait saved by an earlier run; if its time has already passed, no timer is started.
  WaitForNotifyTime();
}

void NotificationCheckTimePassed::OnWebviewDisplayStateChange() {
  if (EarningHubWebviewHandler::IsWebviewOpen()) OnEarningsHubOpened();
}

// The first visit of a run starts the day.
void NotificationCheckTimePassed::OnEarningsHubOpened() {
  // Both ways of being there are unsubscribed, so a second visit doesn't move the end. Visits at
  // 10:00 and 18:00 in one run leave it at 10:00 the next day.
  EarningHubManager::ActiveDisplay()->OpenComplete -= &OnEarningsHubOpened;
  EarningHubWebviewHandler::DisplayStateChangeAction() -= &OnWebviewDisplayStateChange;
  // Has to come before WaitForNotifyTime, which could otherwise find the old time passed and
  // return without starting the timer.
  saveNextNotifyTime->SetValue(Serialization::SerializableDateTime(engine::Time::UtcNow().AddDays(kDaysToNextNotice)));
  WaitForNotifyTime();
  ButtonNotificationHandler::RefreshNotification();
}

void NotificationCheckTimePassed::WaitForNotifyTime() {
  // With the time already passed, a refresh gives the right answer without a timer.
  if (HasPassedNotifyTime()) return;
  // Made once and kept for later waits, which also keeps RefreshNotification from being subscribed
  // to the same timer again.
  if (!state->NotifyResetTimer) {
    state->NotifyResetTimer = RealTimeCountdownTimer::CreateTimerInScene(
        {.name = "*[EarningsHub] [Notification] - Time passes notification"});
    state->NotifyResetTimer->Owner().SetParent(EarningHubManager::TimersParent());
    state->NotifyResetTimer->TimerCompleteAction() += &ButtonNotificationHandler::RefreshNotification;
  }
  // The extra second carries the timer past the strict comparison in HasPassedNotifyTime. A visit
  // on Monday at 10:00:00 saves Tuesday 10:00:00 and sets the timer to 10:00:01, when the refresh
  // finds the day passed.
  state->NotifyResetTimer->ActivateTimer(saveNextNotifyTime->DateTime().AddSeconds(1));
}

void NotificationCheckTimePassed::Describe(engine::TypeOf<NotificationCheckTimePassed>& type) {
  type.Base<NotificationCheck>();
}
static const engine::Registered<NotificationCheckTimePassed> timePassed;

// An offer that is new to the player

bool NotificationCheckNewOffers::HasNewOffers() { return saveHasNewOffers->Value(); }

void NotificationCheckNewOffers::SetHasNewOffers(bool value) {
  // Setting the value it already has leaves the save untouched.
  if (HasNewOffers() != value) saveHasNewOffers->SetValue(value);
}

bool NotificationCheckNewOffers::OnRefresh() {
  // Speaks for the hub's own list: with the webview enabled the flag is ignored, though it keeps
  // its value.
  return !EarningHubWebviewHandler::WebviewEnabled() && ListsOffers() && HasNewOffers();
}

void NotificationCheckNewOffers::WhenEnabled() {
  EarningHubManager::Initialized().Resubscribe({this, &NotificationCheckNewOffers::OnHubInitialized});
}

void NotificationCheckNewOffers::WhenDisabled() {
  EarningHubManager::Initialized() -= {this, &NotificationCheckNewOffers::OnHubInitialized};
  if (auto* display = EarningHubManager::ActiveDisplay()) {
    display->OpenComplete -= {this, &NotificationCheckNewOffers::OnEarningsHubOpened};
  }
}

void NotificationCheckNewOffers::OnHubInitialized() {
  EarningHubManager::ActiveDisplay()->OpenComplete.Resubscribe(
      {this, &NotificationCheckNewOffers::OnEarningsHubOpened});
}

void NotificationCheckNewOffers::OnEarningsHubOpened() {
  if (!HasNewOffers()) return;
  // Cleared first, so that the refresh below no longer finds it.
  SetHasNewOffers(false);
  ButtonNotificationHandler::RefreshNotification();
}

void NotificationCheckNewOffers::Describe(engine::TypeOf<NotificationCheckNewOffers>& type) {
  type.Base<NotificationCheck>();
}
static const engine::Registered<NotificationCheckNewOffers> newOffers;

// An offer that can be collected

bool NotificationCheckOfferClaimable::OnRefresh() {
  // The counterpart of NotificationCheckNewOffers: that one is silent with the webview enabled,
  // this one without it.
  if (!EarningHubWebviewHandler::WebviewEnabled()) return false;
  if (ReceiptInfoCache::HasCache()) return EarnHubV3DataAccessor::AnyOffersClaimable();
  // Without the cache the answer is false for now, and the loading of the cache triggers another
  // refresh. This line is reached again at each asking until the cache is there.
  ReceiptInfoCache::CacheLoaded().Resubscribe(&ButtonNotificationHandler::RefreshNotification);
  return false;
}

void NotificationCheckOfferClaimable::WhenEnabled() {
  EarnHubV3Manager::AnyOfferClaimed().Resubscribe(&ButtonNotificationHandler::RefreshNotification);
}

void NotificationCheckOfferClaimable::WhenDisabled() {
  EarnHubV3Manager::AnyOfferClaimed() -= &ButtonNotificationHandler::RefreshNotification;
  // This one was added in OnRefresh, when the cache was missing, not in WhenEnabled.
  ReceiptInfoCache::CacheLoaded() -= &ButtonNotificationHandler::RefreshNotification;
}

void NotificationCheckOfferClaimable::Describe(engine::TypeOf<NotificationCheckOfferClaimable>& type) {
  type.Base<NotificationCheck>();
}
static const engine::Registered<NotificationCheckOfferClaimable> offerClaimable;

}  // namespace Zorv::EarningHub::Notifications
