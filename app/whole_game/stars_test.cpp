// From the first star to the next stage, and the player's level and look, in the real scenes.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/draw/renderer.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/time/clock.h"
#include "engine/time/time.h"
#include "engine/ui/tap_point.h"
#include "engine/ui/text_input.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/process_timer_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/floor/stations/item_station.h"
#include "game/localisation/localization_language_manager.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/save_manager.h"
#include "game/stages/completion/stage_helper.h"
#include "game/stages/player/player_avatar_manager.h"
#include "game/stages/player/player_customisation_manager.h"
#include "game/stages/player/player_level_manager.h"
#include "game/stages/stars/stage_star_progress_milestones_handler.h"
#include "game/stages/stars/star_texts.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/device/permissions_stand_in.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

using namespace Gameplay::Economy;
using namespace Gameplay::Stages;
using Gameplay::ItemStation;
using testing::Contains;
using testing::ElementsAre;
using Stage = CurrentLevelPropertiesAccessor;

// Every marker gives three gems, and every level a hundred.
class StarsTest : public PlayingFixture {
 protected:
  // The tables are replaced before any test enters the game. Levels are reached at 1000, 3000 and
  // 6000 experience, and the sums of gems and progress in the tests below follow from these rows.
  StarsTest() {
    WriteAsset("data/floor/Milestones.asset", R"({ $type: "DataAssetStageMilestones", data: [["reward_hc", 3]] })");
    WriteAsset("data/floor/CustomMilestones.asset", R"({ $type: "DataAssetCustomStageMilestones", data: [] })");
    WriteAsset("data/stages/PlayerLevels.asset", R"({ $type: "DataAssetPlayerLevelMilestones", data: [
      [0, 0], [1, 1000, "reward_hc", 100], [2, 3000, "reward_hc", 100], [3, 6000, "reward_hc", 100]] })");
  }

  // Commits first, so that the next run starts from exactly the present state. Tests that call
  // KillAndReturn directly depend on what the game has saved by itself.
  void KillAndEnter(double secondsLater = 0) {
    ASSERT_TRUE(Zorv::Save::SaveManager::CommitNow());
    KillAndReturn(secondsLater);
  }

  // Looked up on each call, since a restart or a change of stage replaces the scene and the bar
  // with it. It throws if no loaded scene has a bar.
  static StageStarProgressMilestonesHandler& Bar() {
    return *engine::Scenes::All<StageStarProgressMilestonesHandler>().at(0);
  }
  static std::string BarText() { return TextOf("StarCount"); }

  static void MaxOutGenerators() {
    for (int product = 0; product < Stage::GetCurrentStageProductCount(); ++product) {
      // Adds just the difference: a generator at level 3 of 25 gets 22 more, and one that is full
      // gets 0.
      UpgradeManager::AddProductLevels(product,
                                       Stage::GetMaxLevel(product) - UpgradeManager::GetProductUpgradeLevel(product));
    }
  }
  // Unlocks come first because they take time to build, and the hour away lets that time pass. The
  // absence also earns coins, whose screen has to be collected before the generators are filled up
  // and the last star falls.
  static void BuyEverything() {
    for (int unlock = 0; unlock < Stage::GetUnlockCount(); ++unlock) UnlockManager::AddUnlock(unlock);
    Leave(3600);
    Play(1);
    Tap("CollectEarnings");
    MaxOutGenerators();
  }
  // All is bought, and some of it still takes its time.
  static void AwaitTheLastStar() {
    EnterPastTheBasics();
    for (int unlock = 0; unlock < Stage::GetUnlockCount(); ++unlock) UnlockManager::AddUnlock(unlock);
    for (int product = 0; product < Stage::GetCurrentStageProductCount(); ++product) {
      if (UpgradeManager::GetProductUpgradeLevel(product) == 0) UpgradeManager::AddProductLevels(product, 1);
    }
    MaxOutGenerators();
    // Lengthens the waits that are still running, so that a test has time to leave, save or open
    // the map before the last star is due. A negative amount, as used further down, shortens them.
    ProcessTimerManager::IncrementTimers(600);
  }
  // The last star is due when the longest wait ends, so the maximum counts and not the sum. With
  // no timer running the result is 0.
  static double SecondsToTheLastStar() {
    double longest = 0;
    for (const auto& [id, seconds] : ProcessTimerManager::GetTimerRemainingTimes())
      longest = std::max<double>(longest, seconds);
    return longest;
  }
  static void ExpectApplause() {
    ASSERT_TRUE(StageStarHandling::IsComplete());
    // The earnings screen may or may not be open, depending on when the wait ended, and it is
    // cleared away first. The four seconds then give the applause time to reach its button.
    if (CanTap("CollectEarnings")) Tap("CollectEarnings");
    Play(4);
    EXPECT_TRUE(CanTap("LeaveStage"));
  }
};

TEST_F(StarsTest, TheFirstGeneratorCanAlwaysBeBought) {
  engine::Preferences::SetString("Current Stage", "1");
  Enter();
  EXPECT_EQ(Coins(), Stage::GetStageStartingSoftCurrency());
  Wallet(CurrencyType::SoftCurrency).SetCurrency(1);
  KillAndEnter();
  // The single coin stays and the price of the first generator's first level is put on top: with a
  // price of 50 the purse would hold 51 after the restart.
  EXPECT_EQ(Coins(), 1 + Stage::GetProductUpgradeCost(0, 1));
}

TEST_F(StarsTest, TheBarMovesWhenTheStarHasLandedFromTheRunsFirstPurchaseOn) {
  Enter();
  EXPECT_EQ(BarText(), StarsOfTotal(1)) << "of the station that comes built";
  UpgradeManager::AddProductLevels(1, 1);
  Play(0.3);
  // The star counts as soon as it is bought, while the bar follows only when the flying star
  // lands. So at 0.3 seconds the count is 2 and the bar still says 1.
  EXPECT_EQ(StageStarHandling::CurrentStars(), 2);
  EXPECT_EQ(BarText(), StarsOfTotal(1));
  Photograph("star_in_flight");
  Play(1);
  EXPECT_EQ(BarText(), StarsOfTotal(2));

  Tap("270,112");  // On the bar itself: a tap by name would make do with its rim.
  EXPECT_THAT(Look().texts, Contains(StageManager::GetLocationName(0)));
  Photograph("stage_progress");
  Play(10);
  const auto reports = services::AnalyticsStandIn::Events("ui_navigate");
  EXPECT_THAT(engine::Last(reports).Print(), testing::HasSubstr("stage_progress"));
}

TEST_F(StarsTest, AMarkerPaysOnceThoughTheNumberOfMarkersChanges) {
  const auto setMarkers = [](const char* starsEach) {
    services::RemoteConfigTable::Set("starsPerMilestone", starsEach);
    Zorv::RemoteConfig::RemoteConfigManager::FetchValues();
    Play(1);
  };
  const auto landAStar = [] {
    StageStarHandling::DebugIncrementStars(1);
    Play(1);
  };
  Enter();
  const double gems = Gems();
  StageStarHandling::DebugSetTotalStars(30);
  setMarkers("10");  // At 6, 12, 18 and 24 stars.
  // Twelve stars reach the markers at 6 and 12, which pay 2 * 3 = 6 gems. Nothing is paid in the
  // moment of the increment, only once the stars have landed.
  StageStarHandling::DebugIncrementStars(12);
  EXPECT_EQ(Gems(), gems);
  Play(1);
  EXPECT_EQ(Gems(), gems + 6);
  EXPECT_THAT(Bar().Claimed(), ElementsAre(true, true, false, false));
  Photograph("star_markers");

  setMarkers("15");  // At 7.5, 15 and 22.5.
  landAStar();
  // One more star makes at least 13, which is past 7.5 but short of 15. The first of the new
  // markers therefore counts as claimed, and it does not pay again though its place has moved.
  EXPECT_THAT(Bar().Claimed(), ElementsAre(true, false, false));
  EXPECT_EQ(Gems(), gems + 6);
}

TEST_F(StarsTest, CoinsThatTheBarPromisesNeverBecomeFewer) {
  WriteAsset("data/floor/Milestones.asset", R"({ $type: "DataAssetStageMilestones", data: [["reward_sc", 600]] })");
  Enter();
  const auto landStars = [](int stars) {
    StageStarHandling::DebugIncrementStars(stars);
    Play(1);
  };
  GlobalBuffManager::ApplyBuff(BuffID::BuffAllProfit, "test", 5);
  // The reward is worth 600 seconds of average earnings, taken here while the fivefold buff is on.
  // That is the highest amount the bar gets to show, and so the one it is held to.
  const double promised = 600 * Stage::GetAverageEarningsPerSecond(true);
  landStars(1);
  GlobalBuffManager::ApplyBuff(BuffID::BuffAllProfit, "test", 1);
  // A star lands while the buff is down to 1, when a newly worked out reward would be a fifth of
  // the promise. The label read afterwards must not have picked that up.
  landStars(1);
  GlobalBuffManager::ApplyBuff(BuffID::BuffAllProfit, "test", 5);
  const auto& label = Bar().Owner().FindBelow("Markers")->FindBelow("Amount")->Require<engine::Label>();
  const std::string shown = label.Text();
  // Switching to another language and back gives the label cause to be written anew, and it has to
  // come out with the same amount.
  for (const char* language : {"de-DE", "en-US"}) {
    Zorv::Localization::LocalizationLanguageManager::SetCurrentLanguage(language);
  }
  EXPECT_EQ(label.Text(), shown);

  GlobalBuffManager::ApplyBuff(BuffID::BuffAllProfit, "test", 1);
  KillAndEnter();
  const double coins = Coins();
  landStars(StageStarHandling::TotalStarsRequired() / 2);
  // The buff is gone and the game was restarted, so the promise must have come out of the save.
  // One coin of leeway allows for rounding, and more is welcome since several markers may be
  // passed.
  EXPECT_GE(Coins() - coins, promised - 1);
}

TEST_F(StarsTest, MarkersOfAStarThatAKillCaughtInTheAirArePaidOnceOnTheReturn) {
  Enter();
  const double gems = Gems();
  // With the star of the station that comes built this makes the total minus 3: of 30 stars, 26
  // are added and 27 are shown. The kill follows without any time played, so none of them has
  // landed.
  StageStarHandling::DebugIncrementStars(StageStarHandling::TotalStarsRequired() - 4);
  // The first return pays the markers, and the second shows that they are not paid once more.
  for (int run = 0; run < 2; ++run) {
    KillAndEnter();
    EXPECT_EQ(BarText(), StarsOfTotal(StageStarHandling::TotalStarsRequired() - 3));
    EXPECT_EQ(Gems(), gems + 3 * Bar().StageMilestoneTotal());
  }
}

TEST_F(StarsTest, StarsThatCameWhileTheGameWasClosedFlyOnceTheEarningsAreCollected) {
  EnterAt(3);
  for (int unlock = 0; unlock < 8; ++unlock) UnlockManager::AddUnlock(unlock);
  Play(1);
  const int stars = StageStarHandling::CurrentStars();
  KillAndEnter(3600);
  // If no unlock had finished during the hour, the old and the new count would be equal and the
  // checks of the bar would prove nothing.
  ASSERT_GT(StageStarHandling::CurrentStars(), stars);
  EXPECT_EQ(BarText(), StarsOfTotal(stars));
  Tap("CollectEarnings");
  EXPECT_EQ(BarText(), StarsOfTotal(StageStarHandling::CurrentStars()));
}

TEST_F(StarsTest, TheLastStarLeadsToTheNextStageWithAFreshPurseAndTheGemsKept) {
  Enter();
  Wallet(CurrencyType::SoftCurrency).AddCurrency(1e6);
  const double gems = Gems() + 3 * Bar().StageMilestoneTotal();
  BuyEverything();
  Play(0.1);
  UpgradeManager::AddProductLevels(0, 1);  // A finger that was still buying.
  // The stage has already moved on while the complete screen is still up, so a kill at this point
  // resumes on the next stage.
  EXPECT_EQ(StageManager::RawCurrentStage(), 1);
  EXPECT_GE(Gems(), gems);
  Play(3);
  Photograph("stage_complete");

  bool hasArrived = false;
  StageManager::OnStageSceneLoaded() += [&] { hasArrived = true; };
  Keen::PlayUntil([&] { return hasArrived; }, 60);
  Play(3);
  Photograph("new_stage");
  EXPECT_FALSE(CanTap("CollectEarnings")) << "what the old stage earned while the unlocks were built";
  // Still 1 after the departure: the step made when the last star fell is not made a second time
  // on leaving.
  EXPECT_EQ(StageManager::RawCurrentStage(), 1);
  EXPECT_EQ(StageStarHandling::CurrentStars(), 0);
  EXPECT_EQ(Coins(), Stage::GetStageStartingSoftCurrency());
  EXPECT_GE(Gems(), gems);
}

TEST_F(StarsTest, ALastStarWhoseWaitEndsAroundAnAbsenceIsApplaudedAlone) {
  // With 0 the wait is over on the return, with 3 it ends shortly after it, within the seven
  // seconds played. Only in the second case is the stage still unfinished on the return, and only
  // then are offline earnings offered.
  for (const double secondsLeft : {0, 3}) {
    SCOPED_TRACE(secondsLeft);
    AwaitTheLastStar();
    Leave(SecondsToTheLastStar() - secondsLeft);
    Play(7);
    EXPECT_EQ(CanTap("CollectEarnings"), secondsLeft > 0);
    ExpectApplause();
    // The second round has to start from nothing, or it would find the stage already completed by
    // the first.
    WipePhone();
  }
}

TEST_F(StarsTest, ALastStarWhoseWaitEndsWhileTheGameStartsIsApplaudedAlone) {
  AwaitTheLastStar();
  Play(16);  // By then all is saved.
  // No commit is made here: the run relies on what the game saved during the 16 seconds. Three
  // seconds of the wait are left, so it ends within the four played after the start.
  KillAndReturn(SecondsToTheLastStar() - 3);
  Play(4);
  EXPECT_TRUE(CanTap("CollectEarnings"));
  ExpectApplause();
}

TEST_F(StarsTest, ALastStarWhoseWaitEndsBehindTheFadeToTheMapIsApplaudedOnTheReturn) {
  engine::Preferences::SetString("Current Stage", "4");
  AwaitTheLastStar();
  app::Play(ParseScript("0 tap OpenMap"), 0.2);
  // Takes a day off every wait, so that the last star falls 0.2 seconds after the tap, while the
  // change of scene is under way. The map must open all the same.
  ProcessTimerManager::IncrementTimers(-24 * 3600);
  Play(4);
  ASSERT_EQ(engine::Scenes::Active().Name(), "MineProgressionMap");
  PressBack();
  Play(4);
  ExpectApplause();
}

TEST_F(StarsTest, KilledOnTheCompleteScreenTheNextStageOpensWithoutTheOldStars) {
  engine::Preferences::SetString("Current Stage", "9");
  Enter();
  Wallet(CurrencyType::SoftCurrency).AddCurrency(1e30);
  BuyEverything();
  Play(1);
  KillAndEnter();
  EXPECT_EQ(StageManager::RawCurrentStage(), 10);
  // The new stage has no stars but those of its first generator's levels. Any more would have been
  // carried over from the old stage.
  EXPECT_EQ(StageStarHandling::CurrentStars(), UpgradeManager::GetProductUpgradeLevel(0));
  EXPECT_EQ(UpgradeManager::GetProductUpgradeLevel(1), 0);
  EXPECT_EQ(Coins(), Stage::GetStageStartingSoftCurrency());
}

// Saving everything announces the change of stage while the old floor is still at work.
TEST_F(StarsTest, ThePlayerMayLookAwayOnTheCompleteScreenOfAMinesLastStage) {
  services::RemoteConfigTable::Set("events_unlock_stage", "99");  // Nobody wanders off into the cavern.
  engine::Preferences::SetString("Current Stage", "9");
  Enter();
  for (int product = 0; product < Stage::GetCurrentStageProductCount(); ++product)
    UpgradeManager::AddProductLevels(product, 1);
  Leave(3600);
  Keen::Play(20);
  Photograph("last_stage");
  BuyEverything();
  ItemStation::ItemStationClickedEvent().Raise(ItemStation::All().back());  // Its panel sold the last star.
  Play(3);
  // Going away for a moment makes the game save while the old floor and the open panel are still
  // there.
  Leave(5);
  GlobalBuffManager::OnBuffsModified().Raise();  // A boost runs out.
  Play(20);

  bool hasArrived = false;
  StageManager::OnStageSceneLoaded() += [&] { hasArrived = true; };
  Keen::PlayUntil([&] { return hasArrived; }, 120);
  Play(1);
  EXPECT_EQ(BarText(), StarsOfTotal(UpgradeManager::GetProductUpgradeLevel(0)));
  EXPECT_EQ(StageManager::RawCurrentStage(), 10);
  EXPECT_EQ(Coins(), Stage::GetStageStartingSoftCurrency());
  // A time scale that was changed for the complete screen or a pause must be back to normal on the
  // new stage.
  EXPECT_EQ(engine::Time::Scale(), 1);
  EXPECT_THAT(Logged(engine::LogLevel::Warning), testing::Not(Contains(testing::HasSubstr("out of range"))));
}

TEST_F(StarsTest, ALevelUpWaitsThroughAKillAndPaysEachLevelOnce) {
  Enter();
  SkipTutorial();
  const double gems = Gems();
  PlayerLevelManager::Instance().AddXp(3500);
  Play(3);
  EXPECT_TRUE(CanTap("TakeLevel"));
  // 3500 passes the thresholds 1000 and 3000, so two levels are paid on one screen, 100 + 100
  // gems. The screen counts from one, so level 2 reads as 3.
  EXPECT_THAT(Look().texts, testing::AllOf(Contains("3"), Contains("+200"))) << "Both levels, and what both give.";
  Photograph("level_up");

  KillAndEnter();
  Play(3);  // A run's first seconds are kept for the offline earnings.
  Tap("TakeLevel");
  EXPECT_EQ(PlayerLevelManager::Instance().CurrentLevel(), 2);
  // Level 2 starts at 3000 and the next at 6000, so (3500 - 3000) / (6000 - 3000) = 1/6.
  EXPECT_FLOAT_EQ(PlayerLevelManager::Instance().CurrentProgress(), 1.0f / 6);

  KillAndEnter();
  Play(3);
  EXPECT_FALSE(CanTap("TakeLevel"));
  EXPECT_EQ(Gems(), gems + 200);
}

TEST_F(StarsTest, ALevelUpComesOnceAndAfterTheOfflineEarnings) {
  const auto openScreens = &Zorv::UI::UiScreenManager::AmountOfScreensOpen;
  Enter();
  SkipTutorial();
  PlayerLevelManager::Instance().AddXp(1500);
  Play(1);
  // Backs out of the level-up without taking it, so it is still owed when the game returns an hour
  // later.
  PressBack();
  EXPECT_EQ(openScreens(), 0);

  Leave(3600);
  KillAndEnter();
  EXPECT_EQ(openScreens(), 1);
  Tap("CollectEarnings");
  EXPECT_FALSE(CanTap("TakeLevel"));
  SitOutTheQuietMinute();
  EXPECT_TRUE(CanTap("TakeLevel"));
}

TEST_F(StarsTest, TheBackKeySkipsTheApplauseAndThenLeadsOnToTheMap) {
  Enter();
  StageStarHandling::DebugGetMaxStars();
  Play(1);
  app::Play(ParseScript("0 back"), 0.2);
  EXPECT_TRUE(CanTap("LeaveStage"));
  int departures = 0;
  StageHelper::StageCompletedAction() += [&] { ++departures; };
  // The second press comes 0.1 seconds after the first, while the departure is already under way,
  // and must not count as another one.
  Follow("0 back\n0.1 back");
  Play(2);
  EXPECT_EQ(engine::Scenes::Active().Name(), "MineProgressionMap");
  EXPECT_EQ(departures, 1);
}

TEST_F(StarsTest, AStageThatEndsAtTheStartIsNotGreetedWithTheNextOnesName) {
  Enter();
  SkipTutorial();
  // The handler stays subscribed and would fire for later stages too. The shared flag outlives
  // this scope and lets just the first load end its stage.
  const auto isDue = std::make_shared<bool>(true);
  StageManager::OnStageSceneLoaded() += [isDue] {
    if (std::exchange(*isDue, false)) StageStarHandling::DebugGetMaxStars();
  };
  StageManager::LoadCurrentStage();
  for (int i = 0; i < 40 && !CanTap("LeaveStage"); ++i) Play(0.1);
  ASSERT_TRUE(CanTap("LeaveStage"));
  Photograph("stage_complete_at_start");
  EXPECT_FALSE(engine::Scenes::ByName("UI_Mine").Find("Whereabouts")->IsActiveInHierarchy());
}

TEST_F(StarsTest, AvatarAndLookAreChosenUndoneAndKept) {
  const auto faceAndHelmet = [] {
    const auto& data = PlayerCustomisationManager::PlayerCustomisationData();
    return std::pair(data.MaterialGroupData.Item("look_face"), data.ObjectGroupData.Item("look_helmet"));
  };
  Enter();
  Tap("OpenProfile");
  // One step back and two forward leave the avatar one step on, at 1. The face goes back from its
  // first choice to the end of the list, hence an index above 1.
  Follow("0 tap PreviousAvatar\n0.2 tap NextAvatar\n0.4 tap NextAvatar\n0.6 tap look_face/Previous");
  EXPECT_GT(faceAndHelmet().first, 1);
  // Reverting puts the look back to its start but leaves the avatar alone. One step for the face
  // and two for the helmet then give the pair 1 and 2 that has to survive the restart.
  Follow("0 tap RevertLook\n0.2 tap look_face/Next\n0.4 tap look_helmet/Next\n0.6 tap look_helmet/Next");
  Photograph("profile");

  KillAndEnter();
  EXPECT_EQ(PlayerAvatarManager::Instance().CurrentAvatarIndex(), 1);
  EXPECT_EQ(faceAndHelmet(), std::pair(1, 2));
}

TEST_F(StarsTest, NoNameDoesHarm) {
  Enter();
  Tap("OpenProfile");
  // A blank name falls back to a default, trailing spaces go while a leading one stays, markup is
  // kept as plain text, and 500 letters are cut to 16.
  const std::pair<std::string, std::string> typedAndKept[] = {{"   ", "Player"},
                                                              {" Tom  ", " Tom"},
                                                              {"<sprite=99></b>", "<sprite=99></b>"},
                                                              {"鉱山", "鉱山"},
                                                              {std::string(500, 'W'), std::string(16, 'W')}};
  for (const auto& [typed, kept] : typedAndKept) {
    Tap("NameInput");
    engine::FindTapTarget("NameInput").Require<engine::TextInput>().SetText("");
    app::Play({{.command = Command::Type, .text = typed}, {.second = 0.1, .command = Command::Key, .text = "Enter"}},
              0.3);
    EXPECT_EQ(PlayerCustomisationManager::PlayerName(), kept);
    // The picture itself is not looked at; what matters is that a frame with this name in it can
    // be drawn at all.
    engine::Renderer::DrawFrame();
  }
}

TEST_F(StarsTest, AReviewIsAskedForOnceAWeekAndNeverAfterItWasGiven) {
  services::RemoteConfigTable::Set("bonus_sats_enabled", "false");
  const auto withdrawAndSee = [] {
    Game::Vuz::VuzManager::WithdrawSuccessAction().Raise(10);
    Play(3);  // A run's first seconds are kept for the offline earnings.
    return CanTap("ReviewNow");
  };
  constexpr double kOverAWeek = 7.1 * 24 * 3600;
  services::PermissionsStandIn::AllowNotifications(true);
  Enter();
  SkipTutorial();
  ASSERT_TRUE(withdrawAndSee());
  Photograph("review");
  Tap("ReviewLater");
  EXPECT_FALSE(withdrawAndSee());

  // The phone's date was two years ahead, and is put right.
  engine::Clock::ShiftDeviceClock(engine::TimeSpan::FromDays(-730));
  // The clock was set back by 730 days, so the date of the last request now lies in the future. It
  // must not hold back the next one until that date comes round again.
  KillAndEnter(kOverAWeek);
  Tap("CollectEarnings");
  Play(140);  // The free boost comes first.
  ASSERT_TRUE(withdrawAndSee());
  Tap("ReviewNow");
  KillAndEnter(kOverAWeek);
  Tap("CollectEarnings");
  SitOutTheQuietMinute();
  EXPECT_FALSE(withdrawAndSee());
}

TEST_F(StarsTest, AReviewWaitsUntilNoOtherScreenIsOpenAndIsAskedForOnce) {
  services::RemoteConfigTable::Set("bonus_sats_enabled", "false");
  Enter();
  SkipTutorial();
  services::PermissionsStandIn::AllowNotifications(true);
  KillAndEnter(4 * 24 * 3600);
  Tap("CollectEarnings");
  Tap("OpenProfile");
  SitOutTheQuietMinute();  // A player of some days is asked meanwhile.
  EXPECT_FALSE(CanTap("ReviewNow"));
  Tap("Close");
  EXPECT_TRUE(CanTap("ReviewNow"));
  // This request arrives while the review screen is open. Putting the screen off must answer both,
  // so it does not come up a second time.
  Game::Vuz::VuzManager::WithdrawSuccessAction().Raise(10);
  Tap("ReviewLater");
  EXPECT_FALSE(CanTap("ReviewNow"));
}

TEST_F(StarsTest, AReviewInterruptsNeitherALessonNorAStationsPanel) {
  services::RemoteConfigTable::Set("bonus_sats_enabled", "false");
  services::PermissionsStandIn::AllowNotifications(true);
  Enter();
  Game::Vuz::VuzManager::WithdrawSuccessAction().Raise(10);
  Play(3);
  EXPECT_FALSE(CanTap("ReviewNow"));

  Tap("OpenProfile");
  Gameplay::Tutorial::TutorialManager::Instance()->ForceFullTutorialComplete();
  Gameplay::Economy::UpgradeManager::AddProductLevels(0, 1);
  // With the lesson over and the pause ended, the open profile is what still holds the review
  // back. The station's panel takes over that part before the profile is closed.
  Game::UI::Attention::EndPause();
  Play(2);
  ItemStation::ItemStationClickedEvent().Raise(engine::Scenes::Get<ItemStation>());
  PressBack();
  Play(2);
  EXPECT_FALSE(CanTap("ReviewNow"));
  // Raising the event without a station closes the panel, and with it the last thing the review
  // was waiting for.
  ItemStation::ItemStationClickedEvent().Raise(nullptr);
  Play(4);
  EXPECT_TRUE(CanTap("ReviewNow"));
}

TEST_F(StarsTest, AReviewThatWaitedBehindTheStagesEndIsNotUsedUp) {
  services::RemoteConfigTable::Set("bonus_sats_enabled", "false");
  Enter();
  SkipTutorial();
  StageStarHandling::DebugGetMaxStars();
  Play(3);
  Game::Vuz::VuzManager::WithdrawSuccessAction().Raise(10);
  Tap("LeaveStage");
  Play(2);
  KillAndEnter();
  SkipTutorial();
  // Had the request behind the complete screen been counted as asked, the weekly limit would
  // swallow this one.
  Game::Vuz::VuzManager::WithdrawSuccessAction().Raise(10);
  Play(8);
  EXPECT_TRUE(CanTap("ReviewNow"));
}

}  // namespace
}  // namespace app
