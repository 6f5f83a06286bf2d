#include "game/store/subscriptions/subscription_offer_helper.h"

#include <algorithm>

#include "game/data/remote_config/remote_values.h"
#include "game/framework/time/offline_timer_manager.h"
#include "game/save/saved.h"

namespace Zorv::Purchasing {

using namespace Save;
using Timing::OfflineTimerManager;

namespace {

StaticSaved<SubscriptionOfferHelper, SaveValueListString> savedViewedSubscriptionIds("Viewed Sub Ids", SaveOnChange());

struct State {
  RemoteConfig::RemoteInt remoteOfferTimerDuration{"subscription_offer_availability_duration", 28800};
};
constinit engine::Static<State> state;

}  // namespace

const std::vector<std::string>& SubscriptionOfferHelper::ViewedSubscriptionIds() {
  return savedViewedSubscriptionIds->Value();
}

bool SubscriptionOfferHelper::HasViewedSubscription(std::string_view productId) {
  return std::ranges::count(ViewedSubscriptionIds(), productId) > 0;
}

void SubscriptionOfferHelper::SetSubscriptionViewed(const std::string& productId) {
  if (HasViewedSubscription(productId)) return;
  std::vector<std::string> ids = ViewedSubscriptionIds();
  ids.push_back(productId);
  savedViewedSubscriptionIds->SetValue(std::move(ids));
}

void SubscriptionOfferHelper::StartOfferTimer(std::string_view productId) {
  if (GetTimer(productId)) return;
  OfflineTimerManager::CreateAndStartTimer(GetOfferTimerId(productId),
                                           static_cast<float>(state->remoteOfferTimerDuration), /*isRepeating=*/false);
}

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
  return !GetTimer(productId) || GetTimeRemaining(productId) > 0;
}

}  // namespace Zorv::Purchasing
