// The controllers of rewards that are an amount of something: currencies, sats, fuel, geodes, or whatever a scene
// binds.
#include "engine/scene/scene_event.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/economy_events.h"
#include "game/cavern/cc_fuel_handler.h"
#include "game/cavern/cc_geode_reward_controller.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/events/checklist/checklist_event_currency_manager.h"
#include "game/rewards/controllers/configured_reward_controller.h"
#include "game/rewards/parse_name_or_number.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Gameplay::Castle {

using Economy::CurrencyType;
using Game::Vuz::SatoshiSourceType;
using namespace ::Events::CrystalCavern;

static void Credit(CurrencyType currency, double amount, const AnalyticsCategories& categories) {
  Economy::CurrencyWallet* wallet = Economy::CurrencyWallet::GetWalletInstance(currency);
  if (!wallet) throw engine::Error("There is no wallet for " + engine::EnumName(currency) + ".");
  wallet->AddCurrency(amount, categories);
}

class CastleRewardCurrencyController : public ConfiguredRewardController {
 public:
  void Reward(const CastleReward& reward, const AnalyticsCategories& categories) override {
    Credit(currencyToAward, reward.RewardMagnitude(), categories);
    onRewardProcessedEvent.Raise(WholeMagnitude(reward));
  }

  static void Describe(engine::TypeOf<CastleRewardCurrencyController>& type) {
    type.Base<ConfiguredRewardController>()
        .Field("currencyToAward", &CastleRewardCurrencyController::currencyToAward)
        .Field("onRewardProcessedEvent", &CastleRewardCurrencyController::onRewardProcessedEvent);
  }

 private:
  CurrencyType currencyToAward{};
  engine::SceneEvent<int> onRewardProcessedEvent;
};
static const engine::Registered<CastleRewardCurrencyController> currencyController;

// Pays coins for so many seconds of the present income.
class CastleRewardIncomePerSecondController : public ConfiguredRewardController {
 public:
  void Reward(const CastleReward& reward, const AnalyticsCategories& categories) override {
    const double income = Economy::CurrentLevelPropertiesAccessor::GetAverageEarningsPerSecond(true);
    Credit(CurrencyType::SoftCurrency, std::max<double>(income, minIncomePerSec) * reward.RewardMagnitude(),
           categories);
    onRewardProcessedEvent.Raise();
  }

  static void Describe(engine::TypeOf<CastleRewardIncomePerSecondController>& type) {
    type.Base<ConfiguredRewardController>()
        .Field("minIncomePerSec", &CastleRewardIncomePerSecondController::minIncomePerSec)
        .Field("onRewardProcessedEvent", &CastleRewardIncomePerSecondController::onRewardProcessedEvent);
  }

 private:
  float minIncomePerSec = 1;
  engine::SceneEvent<> onRewardProcessedEvent;
};
static const engine::Registered<CastleRewardIncomePerSecondController> incomeController;

class CastleRewardSatsController : public CastleRewardController {
 public:
  CastleRewardType RewardType() const override { return CastleRewardType::reward_sats; }

  void Reward(const CastleReward& reward, const AnalyticsCategories& categories) override {
    const DataCastleRewardMetaData* creditId = reward.GetHasMetaData("creditId");
    Game::Vuz::VuzManager::Instance()->AddSatoshis(WholeMagnitude(reward), SourceOf(reward), categories,
                                                   creditId ? creditId->StringValue() : "");
    if (Game::Vuz::VuzManager::CanEarnSats())
      onRewardProcessedEvent.Raise(std::min(WholeMagnitude(reward), kMostFlying));
  }

  static void Describe(engine::TypeOf<CastleRewardSatsController>& type) {
    type.Base<CastleRewardController>().Field("onRewardProcessedEvent",
                                              &CastleRewardSatsController::onRewardProcessedEvent);
  }

 private:
  static constexpr int kMostFlying = 12;

  engine::SceneEvent<int> onRewardProcessedEvent;  // With how many sats may fly.

  static SatoshiSourceType SourceOf(const CastleReward& reward) {
    const DataCastleRewardMetaData* source = reward.GetHasMetaData("satSource");
    if (!source) return SatoshiSourceType::TappedSat;
    return ParseNameOrNumber<SatoshiSourceType>(source->StringValue()).value_or(SatoshiSourceType::Undefined);
  }
};
static const engine::Registered<CastleRewardSatsController> satsController;

class CastleRewardGeodeController : public CastleRewardController {
 public:
  CastleRewardType RewardType() const override { return CastleRewardType::reward_event_geode; }

  void Reward(const CastleReward& reward, const AnalyticsCategories&) override {
    using namespace Zorv::Analytics;
    const int count = WholeMagnitude(reward);
    CCGeodeRewardController::AddGeodes(count);
    AnalyticsManager::SendAnalyticEvent(AnalyticsEventItemEarn({{CCGeodeRewardController::DefaultGeodeId(), count}}));
  }

  static void Describe(engine::TypeOf<CastleRewardGeodeController>& type) { type.Base<CastleRewardController>(); }
};
static const engine::Registered<CastleRewardGeodeController> geodeController;

class CastleRewardEventFuelController : public CastleRewardController {
 public:
  CastleRewardType RewardType() const override { return CastleRewardType::reward_fuel; }

  void Reward(const CastleReward& reward, const AnalyticsCategories& categories) override {
    CCFuelHandler::AddFuel(WholeMagnitude(reward), categories);
  }

  static void Describe(engine::TypeOf<CastleRewardEventFuelController>& type) { type.Base<CastleRewardController>(); }
};
static const engine::Registered<CastleRewardEventFuelController> fuelController;

class CastleRewardChecklistEventCurrency : public ConfiguredRewardController {
 public:
  void Reward(const CastleReward& reward, const AnalyticsCategories& categories) override {
    Events::ChecklistEventCurrencyManager::AddCurrency(currencyType, reward.RewardMagnitude(), categories);
  }

  static void Describe(engine::TypeOf<CastleRewardChecklistEventCurrency>& type) {
    type.Base<ConfiguredRewardController>().Field("currencyType", &CastleRewardChecklistEventCurrency::currencyType);
  }

 private:
  Events::ChecklistEventCurrencyType currencyType{};
};
static const engine::Registered<CastleRewardChecklistEventCurrency> checklistController;

// Leaves the granting to whatever the scene binds.
class CastleEventRewardController : public ConfiguredRewardController {
 public:
  void Reward(const CastleReward& reward, const AnalyticsCategories&) override {
    onReward.Raise(WholeMagnitude(reward));
  }

  static void Describe(engine::TypeOf<CastleEventRewardController>& type) {
    type.Base<ConfiguredRewardController>().Field("onReward", &CastleEventRewardController::onReward);
  }

 private:
  engine::SceneEvent<int> onReward;
};
static const engine::Registered<CastleEventRewardController> eventController;

}  // namespace Gameplay::Castle
