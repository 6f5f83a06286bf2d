// The game's classes that the hub's settings name: who pays the sats, and what the time is.
#include "engine/time/time.h"
#include "game/earnhub/identity/earn_hub_base_time_provider.h"
#include "game/earnhub/special/earn_hub_reward_claimer.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Game::EarningsHub {

class GameEarnHubSpecialOfferRewardClaimer : public Zorv::EarningHub::SpecialOffer::IEarnHubRewardClaimer {
  void OnSatoshiRewardEarned(int satoshis, const std::string& creditId) override {
    if (!Vuz::VuzManager::CanEarnSats()) throw engine::Error("The player can't earn sats now: the reward waits.");
    Vuz::VuzManager::AddSatoshis(satoshis, Vuz::SatoshiSourceType::EarnHub, {"EarnHub"}, creditId);
  }
};
static const engine::Registered<GameEarnHubSpecialOfferRewardClaimer> claimer;

}  // namespace Game::EarningsHub

namespace Game::EarningHub {

// Whoever changes the phone's clock waits no less.
class EarnHubBaseTimeProviderTrustedClock : public Zorv::EarningHub::IEarnHubBaseTimeProvider {
  engine::DateTime UtcNow() const override { return engine::Time::TrustedUtcNow(); }
};
static const engine::Registered<EarnHubBaseTimeProviderTrustedClock> clock;

}  // namespace Game::EarningHub
