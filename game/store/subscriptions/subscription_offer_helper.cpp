/*
 * Keeps two saved lists of product ids, those whose offer was viewed and those whose offer time
 * has begun, and one offline timer per begun offer. Starting an offer saves its id before the
 * timer is made. From then on timer and list entry together tell the state: neither means not
 * begun, a timer means still running, an entry alone means over.
 */
#include "game/store/subscriptions/subscription_offer_helper.h"

#include <algorithm>

#include "game/data/remote_config/remote_values.h"
#include "game/save/saved.h"
#include "game/save/timers/offline_timer_manager.h"

namespace Zorv::Purchasing {

using namespace Save;
using Timing::OfflineTimerManager;

namespace {

StaticSaved<SubscriptionOfferHelper, SaveValueListString> savedViewedSubscriptionIds("Viewed Sub Ids", SaveOnChange());
// Whose time has begun: a timer that has run out is gone with the run.
StaticSaved<SubscriptionOfferHelper, SaveValueListString> savedTimedSubscriptionIds("Timed Sub Ids", SaveOnChange());

struct State {
  // In seconds: 28800 / 3600 gives eight hours unless a remote value replaces it. It is read when
  // a timer is started.
  RemoteConfig::RemoteInt remoteOfferTimerDuration{"subscription_offer_availability_duration", 28800};
};
constinit engine::Static<State> state;

bool Contains(SaveValueListString& ids, std::string_view productId) {
  return std::ranges::count(ids.Value(), productId) > 0;
}

// Keeps each id in the list once, and hands a longer copy to SetValue instead of changing the list
// in place.
void AddTo(SaveValueListString& ids, std::string_view productId) {
  if (Contains(ids, productId)) return;
  std::vector<std::string> longer = ids.Value();
  longer.emplace_back(productId);
  ids.SetValue(std::move(longer));
}

}  // namespace

const std::vector<std::string>& SubscriptionOfferHelper::ViewedSubscriptionIds() {
  return savedViewedSubscriptionIds->Value();
}

bool SubscriptionOfferHelper::HasViewedSubscription(std::string_view productId) {
  return Contains(*savedViewedSubscriptionIds, productId);
}

void SubscriptionOfferHelper::SetSubscriptionViewed(const std::string& productId) {
  AddTo(*savedViewedSubscriptionIds, productId);
}

void SubscriptionOfferHelper::StartOfferTimer(std::string_view productId) {
  // The list has to be asked too: without it an offer whose timer has run out and gone could be
  // started again.
  if (GetTimer(productId) || Contains(*savedTimedSubscriptionIds, productId)) return;
  AddTo(*savedTimedSubscriptionIds, productId);
  OfflineTimerManager::CreateAndStartTimer(GetOfferTimerId(productId),
                                           static_cast<float>(state->remoteOfferTimerDuration), /*isRepeating=*/false);
}

// "a" gives "a_offer_timer". With another ending GetTimer would miss timers already running, and
// IsOfferValid would take their offers for over.
std::string SubscriptionOfferHelper::GetOfferTimerId(std::string_view productId) {
  return std::string(productId) + "_offer_timer";
}

Timing::RealTimeCountdownTimer* SubscriptionOfferHelper::GetTimer(std::string_view productId) {
  return OfflineTimerManager::TryGetTimer(GetOfferTimerId(productId));
}

double SubscriptionOfferHelper::GetTimeRemaining(std::string_view productId) {
  const auto* timer = GetTimer(productId);
  return timer ? timer->TimeRemaining() : 0;
}

bool SubscriptionOfferHelper::IsOfferValid(std::string_view productId) {
  // Without a timer the list decides: an id that isn't in it has yet to begin and is valid, one
  // that is in it has had its time.
  return GetTimer(productId) ? GetTimeRemaining(productId) > 0 : !Contains(*savedTimedSubscriptionIds, productId);
}

}  // namespace Zorv::Purchasing
