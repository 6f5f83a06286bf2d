/*
 * Plays a mine second by second and checks how sales turn into the measured number of hands. Open
 * gives the floor a product that earns something and a closed shop screen, then SellTheWorkOf
 * feeds Sales::Sell one sale a second, priced in units of one worker's income. HandsAtWork should
 * then drift towards the number that was fed in. The measure is a fading average, so the tests
 * sell for minutes and mostly compare with a tolerance.
 */
#include "game/economy/income/sales.h"

#include "engine/scene/scenes.h"
#include "game/economy/boosts/global_speed_modifier_controller.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/ui/screens/ui_screen.h"
#include "testing/game_fixture.h"

namespace Gameplay::Economy {
namespace {

using Level = CurrentLevelPropertiesAccessor;
using Stages::StageManager;

class SalesTest : public GameFixture {
 protected:
  void Open() {
    Start(R"([{ template: "ui/Canvas", children: [{ name: "Shop", active: false, UiScreen: {} }] }])");
    Step();
    // After a reopen the level may already be there, and adding more would change the income
    // between the two runs.
    if (UpgradeManager::GetProductUpgradeLevel(0) == 0) UpgradeManager::AddProductLevels(0, 10);
  }
  // The price is hands times one worker's income and the gap is a second, so without a boost each
  // measured sale counts as that many hands. The first sale on a floor has none before it and only
  // starts the clock.
  static void SellTheWorkOf(double hands, int minutes) {
    for (int second = 0; second < 60 * minutes; ++second) {
      Play(1);
      Sales::Sell(Level::GetOneWorkersEarningsPerSecond(true) * hands);
    }
  }
};

TEST_F(SalesTest, TheIncomeCountsAllWhoWorkButNoBoost) {
  Open();
  EXPECT_EQ(Sales::HandsAtWork(), 1);
  SellTheWorkOf(4, 5);
  EXPECT_NEAR(Sales::HandsAtWork(), 4, 0.2);
  EXPECT_EQ(Level::GetAverageEarningsPerSecond(true),
            Level::GetOneWorkersEarningsPerSecond(true) * Sales::HandsAtWork());

  // At double speed the work of 8 hands counts as 8 / 2 = 4, so the measure has to stay where it
  // was.
  GlobalSpeedModifierController::SetGlobalSpeedModifier(2);
  SellTheWorkOf(8, 5);
  EXPECT_NEAR(Sales::HandsAtWork(), 4, 0.2);
  GlobalSpeedModifierController::SetGlobalSpeedModifier(1);

  // The gap is longer than the sixty seconds that count as a break, so the next sale is paid but
  // not measured.
  Play(600);  // Nobody comes.
  SellTheWorkOf(4, 1);
  EXPECT_NEAR(Sales::HandsAtWork(), 4, 0.2);
  // The average sinks below 1, where HandsAtWork stops. That is why the comparison can be exact.
  SellTheWorkOf(0.5, 15);
  EXPECT_EQ(Sales::HandsAtWork(), 1);
}

TEST_F(SalesTest, AnOpenScreenPaysWhatItShows) {
  Open();
  SellTheWorkOf(4, 1);
  auto& shop = engine::Scenes::Active().Find("Shop")->Require<Zorv::UI::UiScreen>();
  shop.Display(true);
  const double shown = Level::GetAverageEarningsPerSecond(true);
  const double coins = CurrencyWallet::Coins().CurrentAmount();
  // While the screen is open Sell pays but doesn't learn, so twice the work leaves the shown
  // income as it was.
  SellTheWorkOf(8, 1);
  EXPECT_EQ(Level::GetAverageEarningsPerSecond(true), shown);
  EXPECT_GT(CurrencyWallet::Coins().CurrentAmount(), coins) << "Customers still pay.";
  shop.Hide(true);
  SellTheWorkOf(8, 1);
  EXPECT_GT(Level::GetAverageEarningsPerSecond(true), shown);
}

TEST_F(SalesTest, WhatIsKnownOutlastsTheRunAndIsTheFirstGuessInTheNextStage) {
  Open();
  SellTheWorkOf(4, 5);
  const double known = Sales::HandsAtWork();
  CloseAndReopen();
  Open();
  EXPECT_EQ(Sales::HandsAtWork(), known);

  StageManager::ApplyStageComplete();
  // The change of stage keeps the hands but sets the seconds seen to 0, so the old average weighs
  // only 10 seconds instead of up to 120.
  StageManager::OnStageChanged().Raise();
  EXPECT_EQ(Sales::HandsAtWork(), known);
  UpgradeManager::AddProductLevels(0, 1);
  // Starting near 4 with a weight of 10, 59 measured sales of 1.5 give about (40 + 88.5) / 69 =
  // 1.9. With the full weight of 120 it would still be about 3.
  SellTheWorkOf(1.5, 1);
  EXPECT_LT(Sales::HandsAtWork(), 2);
}

}  // namespace
}  // namespace Gameplay::Economy
