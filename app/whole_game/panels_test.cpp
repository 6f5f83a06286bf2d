// Buying by taps: levels in a station's panel, and unlocks in their list.
#include "app/whole_game/playing_fixture_test.h"
#include "engine/draw/material.h"
#include "engine/draw/object_renderer.h"
#include "engine/input/input_feed.h"
#include "engine/input/screen.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/tap_point.h"
#include "game/challenges/artifacts/artifact_manager.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/upgrades/process_timer_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/floor/looks/visual_randomiser.h"
#include "game/floor/panels/global_unlock_display.h"
#include "game/floor/staff/general_staff_manager.h"
#include "game/floor/stations/hider_object.h"
#include "game/framework/text/currency_helper.h"
#include "game/localisation/localization_language_manager.h"
#include "game/ui/scene/raycast_on_touch.h"

namespace app {
namespace {

using namespace Gameplay::Economy;
using Stage = CurrentLevelPropertiesAccessor;

// Most tests enter with a given purse, tap, and compare coins or levels. Products are counted from
// zero, so Station1 sells product 0 and Station2 product 1.
class PanelsTest : public PlayingFixture {
 protected:
  // In the second stage nothing is built yet, so the purse changes only by purchases.
  static void EnterWith(double coins) {
    // Has to be written before the game is entered, so that it opens in this stage. Stages count
    // from zero.
    engine::Preferences::SetString("Current Stage", "1");
    Enter();
    SkipTutorial();
    Wallet(CurrencyType::SoftCurrency).AddCurrency(coins, {"test"});
    Play(1);
  }
  // With the first sat a hand shows where they are paid out, and other advice waits for that.
  static void LeaveOutTheSats() { services::RemoteConfigTable::Set("sats_system_enabled", "false"); }
  static void EnterWithAStation(double coins) {
    Enter();
    SkipTutorial();
    Wallet(CurrencyType::SoftCurrency).AddCurrency(coins, {"test"});
    Tap("270,720");
  }
  // Opens a panel. A script taps with this where its price is, also once the panel has gone.
  static std::string TapOnPrice() {
    Tap("Station2/Signpost");
    const engine::Vec2 price = engine::FindTapPoint("BuyLevel");
    // Tap points are measured from the bottom of the screen, scripts from the top. On a screen 960
    // high, a point at 200 becomes 760 in the script.
    return engine::Format("tap {0:F0},{1:F0}", price.x, engine::Screen::Size().y - price.y);
  }
  static int Level() { return UpgradeManager::GetProductUpgradeLevel(0); }

  // Finds the row anew each time, and gives null once the list no longer holds it, which is how
  // the tests see that something was bought.
  static GlobalUnlockDisplay* Row(int unlock) {
    for (GlobalUnlockDisplay* row : engine::Scenes::All<GlobalUnlockDisplay>()) {
      if (row->UnlockIndex() == unlock) return row;
    }
    return nullptr;
  }
  static void TapInRow(int unlock, const std::string& button) {
    // Every row has a button of the same name, so the row gets a name of its own first and the
    // path leads to one button only. The row must still be in the list.
    Row(unlock)->Owner().SetName("Row" + std::to_string(unlock));
    Tap(Row(unlock)->Owner().Name() + "/" + button);
  }
  // The first unlock with a waiting time. The search has no end of its own, so the stage's data
  // must hold such an unlock.
  static int FirstTimedUnlock() {
    int unlock = 0;
    while (Stage::GetUnlockTime(unlock) <= 0) ++unlock;
    return unlock;
  }
};

TEST_F(PanelsTest, ADragThatBeginsOnSomethingOpensNothing) {
  services::RemoteConfigTable::Set("social_helper_unlock_stage", "0");
  EnterWith(1e4);
  // Drags from the place first and then taps it. The tap proves that the place does open
  // something, without which the quiet after the drag would say nothing.
  const auto expectTapAlone = [](const char* place, const char* opened) {
    const engine::Vec2 start = engine::FindTapPoint(place);
    const float y = engine::Screen::Size().y - start.y;
    app::Play(ParseScript(engine::Format("0 drag {0:F0},{1:F0} {0:F0},{2:F0}", start.x, y, y - 100)));
    // Long enough for a screen that opens late to be noticed.
    Play(4);
    EXPECT_FALSE(CanTap(opened));
    Tap(place);
    Play(4);
    EXPECT_TRUE(CanTap(opened));
    PressBack();
  };
  expectTapAlone("Station2/Signpost", "BuyLevel");
  expectTapAlone("FriendPlace", "GoodFriend/ChooseFriend");
}

TEST_F(PanelsTest, AlsoASlowDoubleTapOnAStationOpensItsPanel) {
  EnterWith(1e4);
  const engine::Vec2 sign = engine::FindTapPoint("Station2/Signpost");
  engine::InputFeed::Tap(sign);
  // The second tap falls where the sign was, while the panel is already opening, and must not
  // close it. The tap beside the panel at the end shows that it can be closed that way.
  Play(0.42);
  engine::InputFeed::Tap(sign);
  Play(0.5);
  EXPECT_TRUE(CanTap("BuyLevel"));
  Tap("270,720");
  EXPECT_FALSE(CanTap("BuyLevel"));
}

TEST_F(PanelsTest, ADoubleTapBesideAScreenClosesItAndTouchesNothingOnTheFloor) {
  EnterWith(0);
  Tap("OpenUnlocks");
  int tapsOnTheFloor = 0;
  RaycastOnTouch::OnRaycastHit() += [&](const RaycastOnTouch::Hits&) { ++tapsOnTheFloor; };
  // The first tap closes the screen, and the second comes 0.4 seconds later, when the floor lies
  // open beneath it. It must not count there.
  app::Play(ParseScript("0 tap 270,300\n0.4 tap 270,300"), 1);
  EXPECT_TRUE(CanTap("OpenUnlocks"));
  EXPECT_EQ(tapsOnTheFloor, 0);
  // A second after the first tap the same spot reaches the floor again, which also proves that the
  // counter works.
  app::Play(ParseScript("0 tap 270,300"), 0.2);
  EXPECT_EQ(tapsOnTheFloor, 1);
}

TEST_F(PanelsTest, ATapWhereSomethingWasJustBoughtOpensNothingBehindThePanelThatHasGone) {
  EnterWith(1e4);
  const std::string there = TapOnPrice();
  int tapsOnTheFloor = 0;
  RaycastOnTouch::OnRaycastHit() += [&](const RaycastOnTouch::Hits&) { ++tapsOnTheFloor; };
  // Buys, closes the panel after 0.6 seconds and taps the same spot at 0.9. That last tap is taken
  // as one more purchase that came too late, so the floor must not get it.
  app::Play(ParseScript("0 " + there + "\n0.6 back\n0.9 " + there), 1);
  EXPECT_EQ(tapsOnTheFloor, 0);
  Play(0.5);
  app::Play(ParseScript("0 " + there), 0.2);
  EXPECT_EQ(tapsOnTheFloor, 1);
}

TEST_F(PanelsTest, ATapWhereSomethingWasBoughtIsMeantOnceThePanelWasTappedAway) {
  EnterWith(1e4);
  const std::string there = TapOnPrice();
  int tapsOnTheFloor = 0;
  RaycastOnTouch::OnRaycastHit() += [&](const RaycastOnTouch::Hits&) { ++tapsOnTheFloor; };
  const double before = Coins();
  // Here the panel is closed by a tap beside it, not by the back key. That ends the wait at once:
  // the spot reaches the floor 0.8 seconds after the purchase, sooner than in the test before.
  app::Play(ParseScript("0 " + there + "\n0.4 tap 270,700"), 0.8);
  EXPECT_LT(Coins(), before);
  EXPECT_FALSE(CanTap("BuyLevel"));
  // The tap that closed the panel is not what is being counted.
  tapsOnTheFloor = 0;
  app::Play(ParseScript("0 " + there), 0.2);
  EXPECT_EQ(tapsOnTheFloor, 1);
}

TEST_F(PanelsTest, HoldingBuysLevelAfterLevelEachAtItsOwnPrice) {
  EnterWith(1e4);
  const double before = Coins();
  Tap("Station2/Signpost");
  app::Play(ParseScript("0 hold BuyLevel 1.5\n1.6 tap 270,720"));

  const int level = UpgradeManager::GetProductUpgradeLevel(1);
  EXPECT_GT(level, 2);
  double prices = 0;
  // Each level has its own price, so the sum runs over all levels that were bought, from the first
  // on.
  for (int bought = 1; bought <= level; ++bought) prices += Stage::GetProductUpgradeCost(1, bought);
  // What is paid is a whole number while the table may hold fractions, so each level may differ by
  // up to one coin: five levels, up to five coins.
  EXPECT_NEAR(before - Coins(), prices, level);
  EXPECT_FALSE(CanTap("BuyLevel"));
}

TEST_F(PanelsTest, HoldingStopsAtAnEmptyPurseAndAtTheLastLevel) {
  EnterWith(0);
  Tap("Station1/Signpost");
  const int next = Level() + 1;
  // Emptied after the panel has opened, and then filled with exactly the price of one level, so
  // that the second level is out of reach however long the button is held.
  Wallet(CurrencyType::SoftCurrency).ClearWallet();
  Wallet(CurrencyType::SoftCurrency).AddCurrency(Stage::GetProductUpgradeCost(0, next), {"test"});
  app::Play(ParseScript("0 hold BuyLevel 2"), 3);
  EXPECT_EQ(Level(), next);
  EXPECT_GE(Coins(), 0);

  Wallet(CurrencyType::SoftCurrency).AddCurrency(1e12, {"test"});
  Play(1);
  app::Play(ParseScript("0 hold BuyLevel 12"), 13);
  Play(12);
  EXPECT_TRUE(Stage::GetIsMaxLevel(0, Level()));
  // Together with the line before, this means that the holding stopped at the last level and not
  // beyond it.
  EXPECT_FALSE(Stage::GetIsMaxLevel(0, Level() - 1));
  EXPECT_FALSE(CanTap("BuyLevel"));
}

TEST_F(PanelsTest, AnUnlockLeavesTheListAndATimedOneCanBeSkippedForGems) {
  EnterWithAStation(1e6);
  Tap("OpenUnlocks");
  const int timed = FirstTimedUnlock();
  for (int unlock = 0; unlock < timed; ++unlock) {
    TapInRow(unlock, "BuyUnlock");
    EXPECT_TRUE(UnlockManager::IsUnlockUnlocked(unlock));
    EXPECT_EQ(Row(unlock), nullptr);
  }

  TapInRow(timed, "BuyUnlock");
  ASSERT_TRUE(UnlockManager::IsUnlockPending(timed));
  // The price of skipping has to be asked while the timer still runs, so the sum that should
  // remain is worked out before the tap.
  const double left = Gems() - ProcessTimerManager::GetSkipCost(UnlockManager::GetUnlockTimerId(timed));
  TapInRow(timed, "Words/SkipUnlock");
  EXPECT_TRUE(UnlockManager::IsUnlockUnlocked(timed));
  EXPECT_EQ(Row(timed), nullptr);
  EXPECT_EQ(Gems(), left);
}

TEST_F(PanelsTest, GemsToSkipAWaitAreSoldOnlyWhileTheyAreMissing) {
  // Set before the game is entered, so that the store is open from the start and can offer gems.
  services::RemoteConfigTable::Set("store_start_seconds_played", "0");
  EnterAt(1);
  BuildFirstStation();
  Wallet(CurrencyType::SoftCurrency).AddCurrency(1e9);
  Tap("OpenUnlocks");
  const int timed = FirstTimedUnlock();
  for (int unlock = 0; unlock <= timed; ++unlock) TapInRow(unlock, "BuyUnlock");
  // Empties the purse of gems and asks to skip the wait, which must bring up the offer. It is used
  // twice, as the offer has to go for two reasons: gems have come in, or the wait is over.
  const auto askForGems = [&] {
    Wallet(CurrencyType::HardCurrency).SetCurrency(0);
    for (int tap = 0; tap < 2; ++tap) TapInRow(timed, "Words/SkipUnlock");
    EXPECT_TRUE(CanTap("Handful/BuyGems")) << Look().ToString();
  };
  askForGems();
  Wallet(CurrencyType::HardCurrency).AddCurrency(100);
  Play(3);
  EXPECT_FALSE(CanTap("Handful/BuyGems"));

  askForGems();
  // Takes a whole day off every timer, so that the wait ends while the offer is open.
  ProcessTimerManager::IncrementTimers(-24 * 3600);
  Play(1);
  EXPECT_FALSE(CanTap("Handful/BuyGems")) << "The wait is over.";
}

TEST_F(PanelsTest, AnUnlockThatIsDoneWhileItsOrderIsTickedOffCannotBeSkippedAnyMore) {
  EnterWithAStation(1e6);
  Tap("OpenUnlocks");
  const int timed = FirstTimedUnlock();
  // A reference that turns false once the row is gone, which the last line relies on. A plain
  // pointer couldn't tell.
  const engine::Ref<GlobalUnlockDisplay> row(Row(timed));
  row->BuyButton().Button().Click();
  Play(0.4);
  // The wait ends 0.4 seconds after the purchase, while the row is still being ticked off. At 0.9
  // seconds it must show "Bought", and at 1.4 it must have left the list.
  ProcessTimerManager::IncrementTimers(-24 * 3600);
  Play(0.5);
  EXPECT_TRUE(UnlockManager::IsUnlockUnlocked(timed));
  EXPECT_TRUE(row->Owner().FindBelow("Bought")->IsActiveInHierarchy());
  Play(0.5);
  EXPECT_FALSE(row);
}

// A prize can pay for a miner before anything is built.
TEST_F(PanelsTest, AMinerHiredBeforeTheFirstStationLeavesTheCoinsForIt) {
  EnterWith(0);
  // Two coins are left once the miner is paid, and the first station must still be within reach.
  Wallet(CurrencyType::SoftCurrency).SetCurrency(Stage::GetUnlockCost(0) + 2);
  Tap("OpenUnlocks");
  TapInRow(0, "BuyUnlock");
  EXPECT_TRUE(UnlockManager::IsUnlockUnlocked(0));
  PressBack();
  Tap("Station1/Signpost");
  Tap("BuyLevel");
  EXPECT_EQ(Level(), 1);
}

TEST_F(PanelsTest, AMineThatBeginsWithItsSecondStationPaysForTheFirstItself) {
  EnterWith(0);
  // Exactly the price of the second station, so buying it leaves nothing and everything counted
  // later was earned by it.
  Wallet(CurrencyType::SoftCurrency).SetCurrency(Stage::GetProductUpgradeCost(1, 1));
  Tap("Station2/Signpost");
  Tap("BuyLevel");
  EXPECT_EQ(Coins(), 0);
  Play(60);
  EXPECT_GT(Coins(), Stage::GetProductUpgradeCost(0, 1));
}

// The rows move up under the finger, and the price in gems takes the place of the one in coins.
TEST_F(PanelsTest, QuickTapsOnOneSpotOfTheListBuyOneThing) {
  EnterWithAStation(1e6);
  // There are gems to spend, so a stray tap on a price in gems would show in the purse.
  Wallet(CurrencyType::HardCurrency).AddCurrency(100, {"test"});
  Tap("OpenUnlocks");
  const double gems = Gems();
  for (int unlock = 0; unlock <= FirstTimedUnlock(); ++unlock) {
    // Noted once and kept for all six taps, whatever moves beneath it in the meantime.
    const engine::Vec2 spot = *TapPointIfInReach(Row(unlock)->BuyButton().Owner());
    for (int tap = 0; tap < 6; ++tap) {
      engine::InputFeed::Tap(spot);
      Play(0.3);
      if (tap == 0) Photograph("unlock_bought_" + std::to_string(unlock));
    }
    // An unlock that is still waiting counts as bought too, so the two numbers together must have
    // grown by one for each round.
    EXPECT_EQ(UnlockManager::TotalUnlocks() + std::ssize(UnlockManager::PendingGlobalUpgrades()), unlock + 1);
    EXPECT_EQ(Gems(), gems);
    Play(1);
  }
  // After a pause the same button does take gems, so it was the haste that held it back before.
  TapInRow(FirstTimedUnlock(), "Words/SkipUnlock");
  EXPECT_LT(Gems(), gems);
}

TEST_F(PanelsTest, APriceThatIsTooDearSaysHowMuchIsMissing) {
  EnterWith(10);
  Tap("Station2/Signpost");
  const double missing = Stage::GetProductUpgradeCost(1, 1) - Coins();
  ASSERT_GT(missing, 0);
  Tap("BuyLevel");
  EXPECT_TRUE(Shows(Zorv::Helper::CurrencyHelper::CurrencyToString(missing) + " short"));
  Photograph("price_too_dear");
  Play(2);
  EXPECT_FALSE(Shows("short"));
  PressBack();
  Tap("OpenUnlocks");
  Row(0)->BuyButton().Button().Click();
  Play(0.3);
  EXPECT_TRUE(Shows("short"));
  Photograph("unlock_too_dear");
}

TEST_F(PanelsTest, WhoBuysLevelsOneByOneIsToldOnceToHold) {
  LeaveOutTheSats();
  EnterWith(1e5);
  Tap("Station2/Signpost");
  for (int tap = 0; tap < 4; ++tap) Tap("BuyLevel");
  // Four single purchases bring the advice. Holding the button makes it go, and it must not return
  // after another single tap and 15 seconds.
  Play(1);
  EXPECT_TRUE(Shows("levels by the dozen"));
  Photograph("hold_lesson");
  app::Play(ParseScript("0 hold BuyLevel 1"), 2);
  EXPECT_FALSE(Shows("levels by the dozen"));
  Tap("BuyLevel");
  Play(15);
  EXPECT_FALSE(Shows("levels by the dozen"));
}

TEST_F(PanelsTest, NobodyIsToldToHoldWhereNoLevelIsLeft) {
  LeaveOutTheSats();
  EnterWith(1e5);
  // The threshold of the last reward is taken as the top level, which the text checked further
  // down confirms.
  UpgradeManager::AddProductLevels(0, Stage::GetLevelRewardThreshold(0, Stage::GetLevelRewardCount(0) - 1));
  Tap("Station2/Signpost");
  for (int tap = 0; tap < 4; ++tap) Tap("BuyLevel");
  Play(1);
  // The advice has to be there first, so that changing to the finished station has something to
  // remove.
  ASSERT_TRUE(Shows("levels by the dozen"));
  Tap("Station1/Signpost");
  Play(1);
  ASSERT_TRUE(Shows("Top level!"));
  EXPECT_FALSE(Shows("levels by the dozen"));
}

TEST_F(PanelsTest, TheMinerInTheListIsTheOneWhoComesOut) {
  EnterWith(1e6);
  Tap("OpenUnlocks");
  const auto& staff = *engine::Scenes::Get<Gameplay::Staff::GeneralStaffManager>();
  for (int hired = 0; hired < 3; ++hired) {
    const int unlock = UnlockManager::GetIndexOfNextUnlockForType("staffAdd").value();
    // Read before the unlock is added, as the row leaves the list with it.
    const auto picture = Row(unlock)->Owner().FindBelow("Picture")->Require<engine::Image>().Sprite();
    UnlockManager::AddUnlock(unlock);
    if (UnlockManager::IsUnlockPending(unlock)) ProcessTimerManager::SkipTimer(UnlockManager::GetUnlockTimerId(unlock));
    Play(1);
    // Whoever was hired last stands at the end of the staff.
    const engine::Object& miner = staff.GetStaffMember(staff.StaffCount() - 1).Owner();
    const auto* figure = miner.GetBelow<VisualRandomiser>(engine::Include::Inactive);
    EXPECT_EQ(figure->Owner().Require<engine::ObjectRenderer>().SharedMaterials().at(0)->MainSprite(), picture);
  }
}

TEST_F(PanelsTest, AnOpenPanelFollowsAProfitBuff) {
  EnterWith(1e4);
  Tap("Station2/Signpost");
  Tap("BuyLevel");
  // Asks again at each call, so the text is compared with the value after the buff. No time is
  // played in between: the panel has to follow at once.
  const auto value = [] { return Zorv::Helper::CurrencyHelper::CurrencyToString(Stage::GetProductValue(1, 1)); };
  GlobalBuffManager::ApplyBuff("buffAllProfit", "test", 137);
  EXPECT_THAT(Look().texts, testing::Contains(value()));
}

TEST_F(PanelsTest, CoinsBuyOnWhileAPriceInGemsIsRead) {
  EnterWith(1e4);
  Tap("OpenUnlocks");
  const double coins = Coins();
  // Holds back prices in gems only. A price in coins must still be taken straight away.
  Gameplay::Economy::CurrencyDependentButton::HoldBackUntilRead();
  TapInRow(0, "BuyUnlock");
  EXPECT_LT(Coins(), coins);
}

TEST_F(PanelsTest, APanelAsksTheNewPriceOnceASpellWasLearntInFrontOfIt) {
  EnterWith(1e4);
  Tap("Station2/Signpost");
  Tap("BuyLevel");
  Tap("OpenUnlocks");
  const double before = Stage::GetProductUpgradeCost(1, 2);
  // Learnt while the list lies in front of the station's panel, so the panel can't have been
  // opened after the change. It has to ask for the price again by itself.
  Gameplay::Artifacts::ArtifactManager::GetArtifact("gen_discount")->Unlock();
  const double now = Stage::GetProductUpgradeCost(1, 2);
  ASSERT_LT(now, before);
  PressBack();
  const double coins = Coins();
  // A tenth of a second only, so that nothing earned blurs the exact difference below. The price
  // is rounded down: 12.7 would cost 12 coins.
  app::Play(ParseScript("0 tap BuyLevel"), 0.1);
  EXPECT_EQ(coins - Coins(), std::floor(now));
}

TEST_F(PanelsTest, ACounterWhoseWaitIsSkippedOpensWithoutAnotherTap) {
  EnterWith(0);
  const int unlock = UnlockManager::GetIndexOfNextUnlockForType("counterAdd").value();
  UnlockManager::AddUnlock(unlock);
  Play(1);
  const auto covers = engine::Scenes::All<Gameplay::HiderObject>();
  // Looks for a counter's cover that can be seen and hasn't been opened yet: the one that waits
  // for the unlock just added.
  const auto waiting = std::ranges::find_if(covers, [](const Gameplay::HiderObject* cover) {
    return cover->Owner().Name().starts_with("Counter") && cover->Owner().IsActiveInHierarchy() && !cover->Revealed();
  });
  ASSERT_NE(waiting, covers.end());
  Gameplay::HiderObject& cover = **waiting;

  // Does what a tap on the locked cover would do. After the skip no further tap follows, so the
  // cover has to open by itself.
  cover.OnLockedClick.Raise();
  Play(1);
  Tap("SkipForGems");
  EXPECT_TRUE(UnlockManager::IsUnlockUnlocked(unlock));
  EXPECT_TRUE(cover.Revealed());
}

struct Device {
  const char* language;
  int width;
  int height;
};

class PanelPicturesTest : public PanelsTest, public testing::WithParamInterface<Device> {};

TEST_P(PanelPicturesTest, EveryStateFitsItsRoom) {
  const auto [language, width, height] = GetParam();
  EnterWithAStation(0);
  // The language and the size are changed after entering, so the screens must also follow a change
  // in the middle of the game. The second played below lets them settle.
  Zorv::Localization::LocalizationLanguageManager::SetCurrentLanguage(language);
  engine::InputFeed::Resize(width, height);
  Play(1);
  const auto photograph = [&](const std::string& state) {
    Photograph("panels_" + std::string(language) + "_" + state);
  };

  Tap("Station2/Signpost");
  photograph("1_unbuilt");
  Wallet(CurrencyType::SoftCurrency).AddCurrency(2e3, {"test"});
  Tap("Station1/Signpost");
  // Stops one level short of the next reward: from level 3 with a reward at 10 it adds 6, and the
  // purchase that follows makes it 10.
  UpgradeManager::AddProductLevels(0, Stage::GetProductNextRewardThreshold(0, Level()) - Level() - 1);
  Tap("BuyLevel");
  photograph("2_milestone");
  while (!Stage::GetIsMaxLevel(0, Level())) UpgradeManager::AddProductLevels(0, 1);
  // Goes to the other station and back, so that the panel is opened anew on the finished one.
  Tap("Station2/Signpost");
  Tap("Station1/Signpost");
  photograph("3_maxed");

  Tap("OpenUnlocks");
  TapInRow(FirstTimedUnlock(), "BuyUnlock");
  photograph("4_unlocks");
  for (int unlock = 0; unlock < Stage::GetUnlockCount(); ++unlock) {
    // The timed unlock was already bought above and is left out, so that it isn't added twice.
    if (unlock != FirstTimedUnlock()) UnlockManager::AddUnlock(unlock);
  }
  Play(15);
  photograph("5_all_unlocked");
}
INSTANTIATE_TEST_SUITE_P(Devices, PanelPicturesTest,
                         testing::Values(Device{"en-US", 540, 960}, Device{"de-DE", 768, 1024}));

}  // namespace
}  // namespace app
