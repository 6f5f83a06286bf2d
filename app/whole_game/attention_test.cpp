// One thing at a time, and the mine's first station before all.
#include "app/interruptions.h"
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/scene/scenes.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/floor/jobs/prompt_manager.h"
#include "game/floor/stations/hider_object.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/tutorial/pointing_hand.h"
#include "services/device/permissions_stand_in.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

// Lets several things want the player's attention at once, and checks that they take turns and
// that the arrow to the first station goes before the rest. Preferences, remote config and the
// tutorial manager set the scene, time is played on, and then the arrow, the pointing hand and the
// buttons are read. Where Interruptions::Watch is used, it is switched on before the stretch that
// is judged, and its two counts have to end at 0.
class AttentionTest : public PlayingFixture {
 protected:
  static void EnterTheEmptySecondStage() {
    // Stages count from 0, so "1" is the second; it is written before Enter, which starts from it.
    engine::Preferences::SetString("Current Stage", "1");
    Enter();
    Gameplay::Tutorial::TutorialManager::Instance()->ForceFullTutorialComplete();
  }
  static bool IsArrowShown() {
    return engine::Scenes::Get<Gameplay::PromptManager>()->Owner().FindBelow("Arrow")->IsActiveInHierarchy();
  }
  static std::string ArrowTarget() {
    const engine::Object* target = engine::Scenes::Get<Gameplay::PromptManager>()->PromptTarget();
    // The manager may still hold a target while the arrow is hidden, so a hidden arrow gives an
    // empty name.
    return IsArrowShown() && target ? target->Name() : "";
  }
};

TEST_F(AttentionTest, InAnEmptyMineOnlyTheArrowSpeaks) {
  services::PermissionsStandIn::AllowNotifications(true);
  EnterTheEmptySecondStage();
  Interruptions::Watch();
  bool hasOpened = false;
  Gameplay::Economy::PostOfflineEarningsDisplayRequestHandler::RequestDisplayPostOfflineEarnings(
      [&] { hasOpened = true; }, Game::UI::Weight::Guide);
  engine::Scenes::ByName("UI_Mine").Find("FirstSatHint")->SetActive(true);
  Play(100);
  EXPECT_TRUE(IsArrowShown());
  Photograph("empty_mine");

  BuildFirstStation();
  Play(50);
  // Neither may speak 50 seconds after the station is built, and by 70 at least one must have.
  EXPECT_FALSE(hasOpened || Shows("Your first sats!"));
  Play(20);
  EXPECT_TRUE(hasOpened || Shows("Your first sats!"));
  EXPECT_EQ(Interruptions::OfOneAnother() + Interruptions::OfTheStart(), 0);
}

TEST_F(AttentionTest, TheArrowMakesWayForAPanelThatCoversItAndForNoOther) {
  EnterTheEmptySecondStage();
  // The panel of Station3 leaves the arrow in view, that of Station1 covers it.
  Tap("Station3/Signpost");
  Play(8);
  EXPECT_TRUE(IsArrowShown());
  PressBack();
  Tap("Station1/Signpost");
  Play(8);
  EXPECT_FALSE(IsArrowShown());
  PressBack();
  Play(0.2);
  EXPECT_TRUE(IsArrowShown());
}

TEST_F(AttentionTest, TheArrowAlsoLeadsWhoeverComesBackToAnEmptyMineAfterADay) {
  EnterTheEmptySecondStage();
  CloseAndReopen(90000);
  Boot();
  Play(3);
  PressBack();
  Play(8);
  EXPECT_TRUE(IsArrowShown());
}

TEST_F(AttentionTest, InTheFirstStageTheArrowLeadsWhoeverRestsToWhatTheCoinsPay) {
  Enter();
  Gameplay::Tutorial::TutorialManager::Instance()->ForceFullTutorialComplete();
  BuildFirstStation();
  auto& coins = Wallet(CurrencyType::SoftCurrency);
  // Starts from no coins, so that the 40 added below pay for a level and no unlock, and the later
  // 5000 for an unlock.
  coins.RemoveCurrency(coins.CurrentAmount(), {"test"});
  Gameplay::Economy::UnlockManager::AddUnlock(0);  // The next costs more than is sold meanwhile.
  Play(1);
  for (auto* cover : Gameplay::HiderObject::All()) cover->Reveal(false);
  // A tap ends the rest: 8 seconds after it the arrow still stays away, after 17 it points.
  engine::InputFeed::Tap({0, 0});
  coins.AddCurrency(40, {"test"});
  Play(8);
  EXPECT_FALSE(IsArrowShown());
  Play(9);
  EXPECT_EQ(ArrowTarget(), "Station1") << "Only a level can be paid.";
  Tap("Station1/Signpost");
  EXPECT_FALSE(IsArrowShown());

  PressBack();
  coins.AddCurrency(5000, {"test"});
  Play(17);
  EXPECT_EQ(ArrowTarget(), "OpenUnlocks");
  Photograph("resting_newcomer");
}

TEST_F(AttentionTest, TheCavernIsIntroducedBeforeTheFriend) {
  services::RemoteConfigTable::Set("social_helper_unlock_stage", "0");
  OpenTheCavern();
  EnterAt(4);
  Gameplay::Tutorial::TutorialManager::Instance()->ForceTutorialStepBackwards("HireFriend", "");
  Play(70);
  EXPECT_TRUE(CanTap("GoDigging")) << Look().ToString();
  const auto* hand = engine::Scenes::Get<Gameplay::Tutorial::PointingHand>();
  // A hand that doesn't exist and one without a spot both point at nothing.
  EXPECT_FALSE(hand && hand->Spot());
  PressBack();
  // The hand is looked up again after each second, since it may be made meanwhile; the limit of
  // 200 keeps a hand that never comes from hanging the test.
  for (int seconds = 0; !hand || !hand->Spot(); ++seconds) {
    ASSERT_LT(seconds, 200) << Look().ToString();
    Play(1);
    hand = engine::Scenes::Get<Gameplay::Tutorial::PointingHand>();
  }
}

TEST_F(AttentionTest, WhoFindsTheCavernAloneIsToldWhatItIs) {
  OpenTheCavern();
  EnterAt(4);
  Tap("CavernDoor/Glitter");
  EXPECT_TRUE(CanTap("GoDigging")) << Look().ToString();
  PressBack();
  // The first tap explained the cavern, so the second leads on to where one digs.
  Tap("CavernDoor/Glitter");
  Play(3);
  EXPECT_TRUE(CanTap("Dig")) << Look().ToString();
}

TEST_F(AttentionTest, WhoIsSlowAndComesBackNowAndThenMeetsOneThingAtATime) {
  Enter();
  Interruptions::Watch();
  Keen::SetPace(6);
  const auto arriveAt = [](int stage) {
    Keen::PlayUntil([stage] { return Gameplay::Stages::StageManager::CurrentStage() >= stage; }, 3600);
  };
  Keen::Play(20);
  Leave(600);  // In the middle of a lesson.
  arriveAt(1);
  Keen::Play(15);
  Leave(9 * 3600);  // Perhaps nothing is built yet.
  Keen::Play(300);
  Leave(7 * 24 * 3600);
  Keen::Play(300);
  EXPECT_EQ(Interruptions::OfOneAnother(), 0);
  EXPECT_EQ(Interruptions::OfTheStart(), 0);
}

}  // namespace
}  // namespace app
