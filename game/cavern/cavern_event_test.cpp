// Tests of what lies between the runs: fuel, the machine's upgrades, and the payout.
#include "engine/time/time.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/cc_fuel_handler.h"
#include "game/cavern/rewards/cc_minigame_reward_controller.h"
#include "game/cavern/rewards/cc_reward_processor.h"
#include "game/cavern/upgrades/cc_upgrade_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "testing/game_fixture.h"

namespace Events::CrystalCavern {
namespace {

using namespace engine;
using namespace Gameplay::Castle;
using namespace Gameplay::Economy;
using testing::ElementsAre;

class CavernEventTest : public GameFixture {
 protected:
  CavernEventTest() {
    Start(R"([{ template: "ui/Canvas", children: [{ template: "rewards/Dispatcher" }] }])");
    Step(2);
  }
  // Seconds until one unit of fuel comes back.
  static constexpr double kPeriod = 1200;
};

TEST_F(CavernEventTest, WeeksBeginOnMondays) {
  const auto week = [](int year, int month, int day, int hour = 0) {
    return CCEventManager::GetWeekIndex({year, month, day, hour, 0, 0, DateTimeKind::Utc});
  };
  // Sunday 12 January at 23:00 is still week 0, and Monday the 13th begins week 1. 3 March is 49
  // days later, hence week 8. 31 December lies before the first Monday and gives 0 too, not a
  // negative week.
  EXPECT_THAT((std::vector{week(2024, 12, 31), week(2025, 1, 12, 23), week(2025, 1, 13), week(2025, 3, 3)}),
              ElementsAre(0, 0, 1, 8));
}

TEST_F(CavernEventTest, FuelComesBackInItsRhythmUpToTheTanksSize) {
  EXPECT_EQ(CCFuelHandler::CurrentFuel(), 5);
  EXPECT_TRUE(CCFuelHandler::ExpendFuel(1, {}));
  Clock::Pass(kPeriod / 2);
  // The running clock doesn't mind.
  EXPECT_TRUE(CCFuelHandler::ExpendFuel(2, {}));
  // Two of five units are left. The first of the three missing comes at the next refill, so the
  // tank is full two periods after that.
  EXPECT_NEAR((CCFuelHandler::FullTime() - CCFuelHandler::NextRefillTime()).TotalSeconds(), 2 * kPeriod, 1);
  // The two halves make up one period since the first draw, so the tank goes from 2 to 3. Had the
  // second draw restarted the clock, it would still be 2.
  Clock::Pass(kPeriod / 2 + 1);
  Step(2);
  EXPECT_EQ(CCFuelHandler::CurrentFuel(), 3);

  // The phone's date is years ahead as a full tank is drawn from, and is put right.
  CCFuelHandler::AddFuel(2, {});
  Clock::SetUtc(Time::TrustedUtcNow().AddYears(3));
  EXPECT_TRUE(CCFuelHandler::ExpendFuel(3, {}));
  Clock::SetUtc(Time::TrustedUtcNow().AddYears(-3));
  // The draw was made three years ahead, yet the wait must be one period from the trusted time and
  // not three years.
  EXPECT_NEAR((CCFuelHandler::NextRefillTime() - Time::TrustedUtcNow()).TotalSeconds(), kPeriod, 1);

  // Ten periods would bring ten units, but the refill stops at the tank's size of 5.
  KillAndReopen(10 * kPeriod);
  Start();
  Step(2);
  EXPECT_EQ(CCFuelHandler::CurrentFuel(), 5);
  // Granted fuel may exceed the tank, unlike refilled fuel. The draw of 56 from 55 is refused and
  // takes nothing.
  CCFuelHandler::AddFuel(50, {});
  EXPECT_FALSE(CCFuelHandler::ExpendFuel(56, {}));
  EXPECT_EQ(CCFuelHandler::CurrentFuel(), 55);
}

TEST_F(CavernEventTest, AnUpgradeIsReadyOnlyAboveItsPriceAndEndsAtItsLastLevel) {
  CurrencyWallet& coins = *CurrencyWallet::GetWalletInstance(CurrencyType::EventCurrency);
  constexpr double price = 120;
  // Exactly the price isn't enough to count as ready, and one coin more is.
  coins.SetCurrency(price);
  EXPECT_FALSE(CCUpgradeManager::AnyUpgradesReady());
  coins.SetCurrency(price + 1);
  EXPECT_TRUE(CCUpgradeManager::AnyUpgradesReady());

  const double value = CCUpgradeManager::GetCurrentUpgradeValue("grinderPower");
  int levels = 0;
  while (CCUpgradeManager::TryLevelUp("grinderPower")) ++levels;
  EXPECT_EQ(levels, CCUpgradeManager::GetMaxUpgradeLevel("grinderPower"));
  EXPECT_EQ(CCUpgradeManager::GetCurrentUpgradeValue("grinderPower"), 5 * value) << "The hardest rock takes a fifth.";
}

TEST_F(CavernEventTest, ThePayoutGrantsAllAtOnceAndThenRunsItsChainByPriority) {
  std::vector<int> chain;
  bool anyRewards = false;
  // Stands in for the screen that shows the rewards. The chain goes on only when goOn is called.
  CCRewardProcessor::OnProcessRewards() += [](const CCRewardProcessor::Rewards&, const Action<>& goOn) { goOn(); };
  CCRewardProcessor::OnRequestPostCompleteActions() += [&](CCRewardProcessor::PostCompleteActions& actions) {
    // Put in out of order on purpose of the check: the two of priority 10 run before the 5, and
    // between equals the one added first goes first, which gives 1, 2, 3.
    for (const auto& [priority, name] : std::vector<std::pair<int, int>>{{10, 1}, {5, 3}, {10, 2}}) {
      actions.emplace_back(priority, [&chain, name = name](const Action<>& goOn) {
        chain.push_back(name);
        goOn();
      });
    }
  };
  CCRewardProcessor::OnRewardProcessComplete() += [&](bool any) { anyRewards = any; };

  // Two finds of the same type are added up: 30 and 12 pay 42.
  for (const float found : {30.0f, 12.0f}) {
    CCMinigameRewardController::RegisterCollectedReward(CastleRewardType::reward_esc, found);
  }
  CCRewardProcessor::RequestProcessRewards();
  EXPECT_EQ(CurrencyWallet::GetWalletInstance(CurrencyType::EventCurrency)->CurrentAmount(), 42);
  EXPECT_THAT(chain, ElementsAre(1, 2, 3));
  EXPECT_TRUE(anyRewards);

  // The first request used up what was collected, so a second one reports no rewards.
  CCRewardProcessor::RequestProcessRewards();
  EXPECT_FALSE(anyRewards);
}

}  // namespace
}  // namespace Events::CrystalCavern
