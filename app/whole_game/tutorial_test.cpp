// A newcomer who does nothing but follow the hand, and the keen player.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/draw/camera.h"
#include "engine/input/input_feed.h"
#include "engine/platform/app_facts.h"
#include "engine/platform/platform.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/ui/label.h"
#include "engine/ui/ui_rect.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/floor/customers/customer_serve_node.h"
#include "game/floor/stations/hider_object.h"
#include "game/save/save_manager.h"
#include "game/ui/screens/ui_screen.h"
#include "game/ui/tutorial/pointing_hand.h"
#include "game/ui/tutorial/tutorial_manager.h"
#include "services/analytics/analytics_stand_in.h"

namespace app {
namespace {

using namespace Gameplay::Tutorial;
using Gameplay::Economy::UnlockManager;
using Gameplay::Economy::UpgradeManager;

// Plays the tutorial by tapping where the pointing hand points, and checks what it says when the
// player is rich, poor, early, astray or cut off by a kill. FollowTheHand carries the game over
// one step, and most tests repeat it up to the step they are about before they change something.
// The last tests let the keen player play instead of the hand. Loops over steps also stop on a
// fatal failure, because an ASSERT in FollowTheHand leaves only that function and the step would
// never change.
class TutorialTest : public PlayingFixture {
 protected:
  static std::string CurrentStep() { return TutorialManager::Instance()->CurrentStep(); }

  // Until the step is over. With a name for it, it leaves a picture of each new advice.
  static void FollowTheHand(const std::string& album = "") {
    // The step at the start is kept, and the loop ends as soon as the game names another. A step
    // that does not end within 300 glances fails the test instead of hanging it.
    const std::string step = CurrentStep();
    std::string lastAdvice;
    int pictures = 0;
    for (int glances = 0; CurrentStep() == step; ++glances) {
      ASSERT_LT(glances, 300) << "The hand leads nowhere in " << step;
      const PointingHand& hand = *engine::Scenes::Get<PointingHand>();
      // The label is also read while it is hidden, so there is a text to compare when the bubble
      // is not shown.
      const std::string advice = hand.Owner().GetBelow<engine::Label>(engine::Include::Inactive)->Text();
      // The exchange stores the new advice even when no picture follows, so each change counts
      // once. A step leaves three pictures at most.
      if (!album.empty() && std::exchange(lastAdvice, advice) != advice && pictures < 3) {
        Photograph(album + "_" + step + "_" + std::to_string(++pictures));
      }
      // The hand has no spot while the step waits for something. Then there is no tap and time
      // just goes on.
      if (hand.Spot()) engine::InputFeed::Tap(*hand.Spot());
      Step(10, 0.05);
    }
  }

  // Ends when no lesson is active. Lessons that follow one another without a pause are thus
  // followed in one call.
  static void FollowTheHandToTheEnd(const std::string& album = "") {
    while (TutorialManager::IsTutorialActive() && !HasFatalFailure()) FollowTheHand(album);
    EXPECT_TRUE(TutorialManager::HasCompletedBasicTutorial());
  }
};

TEST_F(TutorialTest, TheHandAloneLeadsFromTheFirstStartToTheFirstUnlock) {
  Enter();
  // The unlocks are out of reach at first, so the one counted at the end was reached by way of the
  // hand.
  EXPECT_FALSE(CanTap("OpenUnlocks"));
  FollowTheHandToTheEnd("tutorial");
  EXPECT_EQ(UnlockManager::TotalUnlocks(), 1);
  EXPECT_EQ(engine::Scenes::Get<PointingHand>(), nullptr);
  Play(10);
  const auto reports = services::AnalyticsStandIn::Events("tutorial_step");
  // The last step reported must be the meeting with the worker.
  EXPECT_THAT(engine::Last(reports).Print(), testing::HasSubstr("MeetWorker"));
}

// The coins are there from the start, so the lesson about the second station follows the basics
// within the same call. Products count from 0, which makes product 1 the second station.
TEST_F(TutorialTest, TheHandComesBackWhenTheSecondStationIsAffordable) {
  Enter();
  Wallet(CurrencyType::SoftCurrency).AddCurrency(1e4);
  FollowTheHandToTheEnd("tutorial_rich");
  EXPECT_EQ(UpgradeManager::GetProductUpgradeLevel(1), 1);
  EXPECT_TRUE(TutorialManager::Instance()->IsStepComplete("CollectStars"));
}

TEST_F(TutorialTest, ACrateThatAPanelHidesIsNotSaidToBeBuiltStill) {
  Enter();
  Wallet(CurrencyType::SoftCurrency).AddCurrency(1e4);
  while (CurrentStep() != "OpenCrate" && !HasFatalFailure()) FollowTheHand();
  // The advice goes through two phases: first it asks for patience, and some ten seconds later it
  // asks for the tap.
  Play(1.5);
  EXPECT_TRUE(Shows("It takes a moment"));
  Play(10);
  EXPECT_TRUE(Shows("Tap the crate"));
  // This opens a panel over the crate. Out of sight must not be taken for unfinished, so the
  // advice has to stay with the tap.
  Tap("Station2/Signpost");
  Play(1.5);
  EXPECT_FALSE(Shows("It takes a moment"));
  EXPECT_TRUE(Shows("Tap the crate"));
}

TEST_F(TutorialTest, AScreenThatClosesDoesNotMakeTheHandSpeakOfSaving) {
  Enter();
  while (CurrentStep() != "OpenUnlocks" && !HasFatalFailure()) FollowTheHand();
  Tap("OpenProfile");
  Play(2);
  engine::InputFeed::PressKey(engine::Key::Escape);
  // Looks just after the screen begins to close, when wrong words would flash up. Half a second
  // after the key, the hand must point again.
  Play(0.1);
  EXPECT_FALSE(Shows("Now save up"));
  Play(0.4);
  EXPECT_TRUE(engine::Scenes::Get<PointingHand>()->Spot());
}

TEST_F(TutorialTest, LeavingTheFirstStageIsReportedOnceAsItsEnd) {
  Enter();
  // Gives the stage its stars at once, so that it can be left while the tutorial is still going
  // on.
  Gameplay::Stages::StageStarHandling::DebugGetMaxStars();
  Play(3);
  Tap("LeaveStage");
  Play(10);
  // The end could be reported a second time when the game starts again, so the count is taken
  // after a restart.
  KillAndReturn();
  Play(10);
  EXPECT_FALSE(TutorialManager::IsTutorialActive());
  EXPECT_THAT(services::AnalyticsStandIn::Events("TutorialFTUEComplete"), testing::SizeIs(1));
}

TEST_F(TutorialTest, WordsAboutAPanelLieOnTheStreetSoThatTheMinersWayIsInSight) {
  Enter();
  FollowTheHand();
  Play(1);
  const auto corners =
      engine::Scenes::Get<PointingHand>()->Owner().FindBelow("Advice")->Require<engine::UiRect>().WorldCorners();
  // A smaller y is lower on the screen, so the words must stay below each of the counters.
  for (const auto* counter : engine::Scenes::All<Gameplay::Customers::CustomerServeNode>())
    EXPECT_LT(corners[1].y, engine::Camera::Main()->WorldToScreenPoint(counter->Owner().Position()).y);
}

// Two steps lead through the first level. After them the hand must be at the shop's opening and
// the panel gone. The next test is its counterpart, where 100 more coins keep the panel open.
TEST_F(TutorialTest, TheFirstLevelClosesThePanelSoThatTheFirstSaleIsSeen) {
  Enter();
  FollowTheHand();
  FollowTheHand();
  Play(0.5);
  ASSERT_EQ(CurrentStep(), "OpenShop");
  EXPECT_FALSE(Shows("Level 2"));
}

TEST_F(TutorialTest, ThePanelStaysForWhoeverCanAffordTheNextLevelAtOnce) {
  Enter();
  Wallet(CurrencyType::SoftCurrency).AddCurrency(100);
  FollowTheHand();
  FollowTheHand();
  Play(1.5);
  EXPECT_TRUE(Shows("Level 2"));
}

TEST_F(TutorialTest, NothingElseSpeaksOrSellsWhileTheHandTeachesTheBasics) {
  Enter();
  EXPECT_FALSE(CanTap("OpenStore"));
  while (CurrentStep() != "MeetWorker" && !HasFatalFailure()) FollowTheHand();
  Play(1.5);
  // The news about sats has to wait, even though the basics are nearly over.
  EXPECT_FALSE(Shows("Your first sats!"));
}

TEST_F(TutorialTest, WhoHasHiredEarlyIsNotToldToSaveUpForThat) {
  Enter();
  while (CurrentStep() != "UpgradeStation" && !HasFatalFailure()) FollowTheHand();
  // The unlock is given while the hand still teaches the upgrade. The next step must then be the
  // worker, without the advice to save for what is already there.
  UnlockManager::AddUnlock(0);
  FollowTheHand();
  Step(5, 0.05);
  EXPECT_EQ(CurrentStep(), "MeetWorker");
  EXPECT_FALSE(Shows("save up"));
}

TEST_F(TutorialTest, WhoIsAFewCoinsShortIsNotToldToTakeTheUnlock) {
  Enter();
  while (CurrentStep() != "BuyUnlock" && !HasFatalFailure()) FollowTheHand();
  auto& coins = Wallet(CurrencyType::SoftCurrency);
  // Takes whatever is there, so the test does not depend on the price. The 100 coins that come
  // later are enough for it.
  coins.RemoveCurrency(coins.CurrentAmount(), {"test"});
  Play(1.5);
  EXPECT_FALSE(engine::Scenes::Get<PointingHand>()->Spot());
  EXPECT_FALSE(Shows("yours to take"));
  coins.AddCurrency(100);
  Play(1.5);
  EXPECT_TRUE(engine::Scenes::Get<PointingHand>()->Spot());
  EXPECT_TRUE(Shows("yours to take"));
}

TEST_F(TutorialTest, WhoeverCanPayForMoreIsNotHurriedOutOfTheList) {
  Enter();
  while (CurrentStep() != "MeetWorker" && !HasFatalFailure()) FollowTheHand();
  auto& coins = Wallet(CurrencyType::SoftCurrency);
  // While these coins can still buy something, the hand must stay away, and 15 seconds are given
  // to see that it does. Without them it points to the way out.
  coins.AddCurrency(200);
  Play(15);
  EXPECT_FALSE(engine::Scenes::Get<PointingHand>()->Spot());
  coins.RemoveCurrency(coins.CurrentAmount(), {"test"});
  Play(1.5);
  EXPECT_TRUE(engine::Scenes::Get<PointingHand>()->Spot()) << "The cross leads to the miner who waits.";
}

TEST_F(TutorialTest, AHandOverTheStarsLeavesThemToWhoeverPlaysOn) {
  EnterAt(2);
  // Puts the lesson back to an earlier step, so that it is waiting in a game that has gone past
  // the basics.
  TutorialManager::Instance()->ForceTutorialStepBackwards("FillLeftHand", "");
  // The hand may be missing altogether or be there but inactive. Both count as not shown.
  const auto isHandShown = [] {
    const auto* hand = engine::Scenes::Get<PointingHand>();
    return hand && hand->Owner().FindBelow("Hand")->IsActiveInHierarchy();
  };
  for (int seconds = 0; !isHandShown(); ++seconds) {
    ASSERT_LT(seconds, 200) << Look().ToString();
    Play(1);
  }
  // Five taps in the corner, three seconds apart, stand for a player who is busy. That keeps the
  // hand away for 15 seconds, and seven seconds of rest bring it back.
  for (int taps = 0; taps < 5; ++taps) {
    engine::InputFeed::Tap({0, 0});
    Play(3);
  }
  EXPECT_FALSE(isHandShown());
  Play(7);
  EXPECT_TRUE(isHandShown()) << "Whoever rests may look for it.";
}

TEST_F(TutorialTest, MinersUnwrapAPresentAlsoWhileALessonAboutSomethingElseWaits) {
  EnterAt(2);
  TutorialManager::Instance()->ForceTutorialStepBackwards("FillLeftHand", "");
  UpgradeManager::AddProductLevels(1, 1);
  Play(60);
  // Without a lesson still waiting, the check below would say nothing about the case in the test's
  // name.
  ASSERT_TRUE(TutorialManager::IsTutorialActive());
  // A cover that is locked does not count, since its turn has not come. Only one that is unlocked
  // and not yet revealed is still wrapped.
  const auto isWrapped = [](const auto* cover) { return !cover->Locked() && !cover->Revealed(); };
  EXPECT_TRUE(std::ranges::none_of(Gameplay::HiderObject::All(), isWrapped));
}

TEST_F(TutorialTest, ItsWordsFitInGermanOnATablet) {
  // Language and size are set before Enter, so the game starts with them.
  engine::Platform::Get<engine::AppFacts>().deviceCulture = "de-DE";
  engine::InputFeed::Resize(768, 1024);
  Enter();
  FollowTheHandToTheEnd("tutorial_de");
  // The coins bring on the lesson about the second station, so its words are in the pictures as
  // well.
  Wallet(CurrencyType::SoftCurrency).AddCurrency(1e4);
  FollowTheHandToTheEnd("tutorial_de");
}

TEST_F(TutorialTest, AKillAtAnyStepResumesThere) {
  Enter();
  std::set<std::string> interrupted;
  while (TutorialManager::IsTutorialActive() && !HasFatalFailure()) {
    const std::string step = CurrentStep();
    // Each step is interrupted once, when it is first met. A kill at BuyUnlock leads back to
    // OpenUnlocks, which is in the set already, so this time the hand is followed and the loop
    // moves on.
    if (interrupted.insert(step).second) {
      Play(5);
      // Read again after the pause, because a step may end by itself in those five seconds.
      const std::string left = CurrentStep();
      KillAndReturn();
      // The list is closed after a restart.
      EXPECT_EQ(CurrentStep(), left == "BuyUnlock" ? "OpenUnlocks" : left);
    }
    FollowTheHand();
  }
  EXPECT_EQ(UnlockManager::TotalUnlocks(), 1);
}

TEST_F(TutorialTest, TheSecondLessonDoesNotDisplaceTheBasicsAfterAKill) {
  Enter();
  FollowTheHand();
  const std::string left = CurrentStep();
  Wallet(CurrencyType::SoftCurrency).AddCurrency(1e4);
  Play(5);
  // The coins must be in the save before the kill. They are what could bring the second lesson
  // forward after the restart.
  ASSERT_TRUE(Zorv::Save::SaveManager::CommitNow());
  KillAndReturn();
  EXPECT_EQ(CurrentStep(), left);
  FollowTheHandToTheEnd();
  EXPECT_TRUE(TutorialManager::Instance()->IsStepComplete("OpenCrate"));
}

TEST_F(TutorialTest, APlayerWhoStraysIsLedBack) {
  Enter();
  Tap("Station2");
  OpenOptions();
  // The hand must not point at anything while the options cover the game.
  EXPECT_FALSE(engine::Scenes::Get<PointingHand>()->Spot());
  PressBack();
  while (CurrentStep() != "BuyUnlock" && !HasFatalFailure()) FollowTheHand();
  // Closes the list at the very step that needs it open, and the hand has to find the way back.
  PressBack();
  FollowTheHandToTheEnd();
}

TEST_F(TutorialTest, TheKeenPlayerGoesOnByItselfAfterTheHand) {
  Boot();
  // With an early tip it runs ahead of the hand, so either may come first.
  Keen::PlayUntil(&TutorialManager::HasCompletedBasicTutorial, 300);
  Keen::PlayUntil([] { return UpgradeManager::GetProductUpgradeLevel(1) > 0 && UnlockManager::TotalUnlocks() > 1; },
                  300);
  EXPECT_THAT(Logged(engine::LogLevel::Info),
              testing::Contains(testing::ContainsRegex("Keen 0:00:.. buys .* level 2 for")));
}

TEST_F(TutorialTest, TheKeenPlayerDragsTheFloorToStationsThatAreOutOfSight) {
  // Set before Enter, so that the game starts in that stage.
  engine::Preferences::SetString("Current Stage", "9");
  Enter();
  SkipTutorial();
  engine::Camera::Main()->SetOrthographicSize(6);
  // Makes sure that the station is out of reach at this zoom. Otherwise the test would pass
  // without any dragging.
  EXPECT_FALSE(CanTap("Station12/Signpost"));
  // Products 0 to 10 are brought to their highest level and the unlocks are given below. That
  // leaves product 11, at Station12, as the one to go for.
  for (int product = 0; product < 11; ++product) {
    UpgradeManager::AddProductLevels(product, Gameplay::Economy::CurrentLevelPropertiesAccessor::GetMaxLevel(product));
  }
  for (int unlock = 0; unlock < Gameplay::Economy::CurrentLevelPropertiesAccessor::GetUnlockCount(); ++unlock)
    UnlockManager::AddUnlock(unlock);
  Wallet(CurrencyType::SoftCurrency).AddCurrency(1e60);
  Keen::PlayUntil([] { return UpgradeManager::GetProductUpgradeLevel(11) > 0; }, 120);
}

TEST_F(TutorialTest, AKeenPlayerThatCannotGoOnSaysWhere) {
  Enter();
  // A popup that can't be left: the back key does not close it and its Close button is inactive.
  // The error must name it, so that whoever reads the log knows where the player got stuck.
  Build(R"({ template: "ui/Canvas", children: [{ template: "ui/Popup", name: "Trap",
    UiScreen: { AndroidBackButtonCloses: false }, overrides: { Close: { active: false } } }] })")
      .GetBelow<Zorv::UI::UiScreen>(engine::Include::Inactive)
      ->Display(true);
  EXPECT_THAT([] { Keen::Play(60); }, testing::ThrowsMessage<engine::Error>(testing::HasSubstr("Trap")));
}

}  // namespace
}  // namespace app
