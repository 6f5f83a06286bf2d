// Whether the hub has sats to collect.
#include "engine/types/describe.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/offers/earn_hub_v3_data_accessor.h"
#include "game/earnhub/offers/earn_hub_v3_manager.h"
#include "game/earnhub/offers/earn_hub_v3_timer_manager.h"
#include "game/earnhub/offers/receipt_info_cache.h"
#include "game/earnhub/special/earnings_hub_special_offer_handler.h"
#include "game/earnhub/special/special_offer_reward_time_handler.h"
#include "game/framework/conditions/criterion.h"

namespace Game::EarningsHub {

using namespace Zorv::EarningHub;
using SpecialOffer::EarningsHubSpecialOfferHandler;

// On while an offer can be claimed or the special offer should show its claim popup. It keeps no
// state: the events only ask for a new look, and IsEnabled works out the answer from the start.
class CriterionEarnHubRewardReady : public Zorv::Conditions::Criterion {
  bool IsEnabled() const override {
    // The offers are asked about only when they are enabled and their receipts are cached. The
    // special offer counts regardless of both.
    const bool listsOffers = EarningHubManager::Settings().V3Settings()->enabled && V3::ReceiptInfoCache::HasCache();
    return (listsOffers && V3::EarnHubV3DataAccessor::AnyOffersClaimable()) ||
           EarningsHubSpecialOfferHandler::ShouldShowClaimPopup();
  }
  std::string CriterionSearchGroupCategory() const override { return "Earnings Hub"; }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    // Remote values can switch the offers on, the cache makes them countable, and timers and
    // claims change what is ready. A new source in IsEnabled needs its event here, or the answer
    // could go stale.
    Zorv::RemoteConfig::RemoteConfigManager::FetchValuesCompleteAction() += onRefreshState;
    V3::ReceiptInfoCache::CacheLoaded() += onRefreshState;
    V3::EarnHubV3Manager::AnyOfferClaimed() += onRefreshState;
    V3::EarnHubV3TimerManager::AnyTimerCompletedAction() += onRefreshState;
    EarningsHubSpecialOfferHandler::OfferClaimedAction() += onRefreshState;
    SpecialOffer::SpecialOfferRewardTimeHandler::RewardTimerCompletedAction() += onRefreshState;
  }
};
static const engine::Registered<CriterionEarnHubRewardReady> registered;

}  // namespace Game::EarningsHub
