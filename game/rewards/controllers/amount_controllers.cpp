// The controllers of rewards that are an amount of a currency, or of whatever a scene binds.
#include "engine/scene/scene_event.h"
#include "engine/types/enums.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/rewards/controllers/configured_reward_controller.h"

namespace Gameplay::Castle {

using Economy::CurrencyType;

// Throws if the currency has no wallet instead of passing over it. The manager then logs the
// failure and doesn't count this controller's grant as made, and the callers below don't get as
// far as raising their events.
static void Credit(CurrencyType currency, double amount, const AnalyticsCategories& categories) {
  Economy::CurrencyWallet* wallet = Economy::CurrencyWallet::GetWalletInstance(currency);
  if (!wallet) throw engine::Error("There is no wallet for " + engine::EnumName(currency) + ".");
  wallet->AddCurrency(amount, categories);
}

// Pays the magnitude as it stands into the wallet of the currency that the scene names.
class CastleRewardCurrencyController : public ConfiguredRewardController {
 public:
  void Reward(const CastleReward& reward, const AnalyticsCategories& categories) override {
    Credit(currencyToAward, reward.RewardMagnitude(), categories);
    // The wallet is handed the full magnitude and the event its whole part: for 2.9 they get 2.9
    // and 2. Raised after the credit, so listeners find the payment already made.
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
    // The floor applies to the income, before the multiplication: an income of 0 with 60 seconds
    // pays 1 * 60 = 60 coins, one of 12.5 pays 750. The type of max is spelled out because it
    // compares a double with a float.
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
  // CastleRewardInfo likewise counts one coin a second where nothing is earned. Another value here
  // would make the paid amount differ from the shown one.
  float minIncomePerSec = 1;
  engine::SceneEvent<> onRewardProcessedEvent;
};
static const engine::Registered<CastleRewardIncomePerSecondController> incomeController;

// Leaves the granting to whatever the scene binds.
class CastleEventRewardController : public ConfiguredRewardController {
 public:
  void Setup(const CastleRewardInfo* info) override {
    ConfiguredRewardController::Setup(info);
    // Bound only where there is an info row and something to call. Otherwise the action stays as
    // the base left it, which is what the manager asks about before it allows a popup.
    if (info && !onInfo.calls.empty()) onInfoRequestedAction = {this, &CastleEventRewardController::TellMore};
  }
  void Reward(const CastleReward& reward, const AnalyticsCategories&) override {
    // Raised for fractions below one too, with 0 as the amount. Categories are not passed on, so
    // what the scene binds can't report them.
    onReward.Raise(WholeMagnitude(reward));
  }

  static void Describe(engine::TypeOf<CastleEventRewardController>& type) {
    type.Base<ConfiguredRewardController>()
        .Field("onReward", &CastleEventRewardController::onReward)
        .Field("onInfo", &CastleEventRewardController::onInfo);
  }

 private:
  void TellMore(const CastleReward& reward) const {
    // RewardInfo needs no check here, since Setup binds this method only when the info isn't null.
    onInfo.Raise(RewardInfo()->GetMagnitudeString(reward.RewardMagnitude()));
  }

  engine::SceneEvent<int> onReward;
  engine::SceneEvent<std::string> onInfo;  // With the amount. Without a call, its rewards have no info button.
};
static const engine::Registered<CastleEventRewardController> eventController;

}  // namespace Gameplay::Castle
