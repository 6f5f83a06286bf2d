// The friend who can be hired: met by the hand, at work, and paid for.
#include "app/whole_game/playing_fixture_test.h"
#include "engine/input/input_feed.h"
#include "engine/scene/scenes.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/floor/staff/general_staff_manager.h"
#include "game/save/save_manager.h"
#include "game/save/states/save_state_manager.h"
#include "game/social/helpers/social_helper_manager.h"
#include "game/social/screens/helper_stay_screen.h"
#include "game/social/screens/social_helper_return_hired_screen.h"
#include "game/ui/tutorial/pointing_hand.h"

namespace app {
namespace {

using Game::Social::SocialHelperManager;
using Game::Social::SocialHelperState;
using Gameplay::Staff::GeneralStaffManager;
using Gameplay::Tutorial::PointingHand;
using Gameplay::Tutorial::TutorialManager;

// Hires a friend by taps and checks the lesson that leads to him, his work among the staff, the
// ways to keep him longer and the pay for the player's own hired miner. Hire starts from the mine
// and ends with his panel still open, which some tests use and others close first. Lessons are set
// back by name so that they can run again after the tutorial was skipped. Remote values are set
// before entering, so that they hold from the start.
class FriendInTheMineTest : public PlayingFixture {
 protected:
  // Somebody whom nothing else asks or tells anything.
  FriendInTheMineTest() { engine::Preferences::SetString("ReviewCompleted", "true"); }

  static int Workers() { return engine::Scenes::Get<GeneralStaffManager>()->StaffCount(); }
  static void Hire() {
    Tap("FriendPlace");
    Play(4);
    Tap("GoodFriend/ChooseFriend");
    Tap("ConfirmHire");
  }
};

TEST_F(FriendInTheMineTest, TheHandLeadsToHimAndToTheFirstHire) {
  // Lets the friend in from the first stage, where this test stays.
  services::RemoteConfigTable::Set("social_helper_unlock_stage", "0");
  Enter();
  SkipTutorial();
  TutorialManager::Instance()->ForceTutorialStepBackwards("HireFriend", "");
  // Taps nothing but what the hand points at. Each round lasts 10 steps of 0.05, or half a second,
  // so 200 rounds give the lesson 100 seconds.
  for (int glances = 0; !SocialHelperManager::AnyHelperActive(); ++glances) {
    ASSERT_LT(glances, 200);
    const auto* hand = engine::Scenes::Get<PointingHand>();
    // The hand may be missing or point nowhere for a while; such a round just waits.
    if (hand && hand->Spot()) {
      Photograph("friend_lesson_" + std::to_string(glances));
      engine::InputFeed::Tap(*hand->Spot());
    }
    Step(10, 0.05);
  }
  EXPECT_TRUE(TutorialManager::Instance()->IsStepComplete("HireFriend"));
}

TEST_F(FriendInTheMineTest, TheHandGivesUpOnWhoPlaysOnWithoutHimForSomeVisits) {
  services::RemoteConfigTable::Set("social_helper_unlock_stage", "0");
  Enter();
  SkipTutorial();
  const auto begin = [](const char* lesson) {
    TutorialManager::Instance()->ForceTutorialStepBackwards(lesson, "");
    Play(1);
  };
  const auto isOver = [](const char* lesson) { return TutorialManager::Instance()->IsStepComplete(lesson); };
  // One visit: the game is killed and started again, then a station's panel is opened and closed 8
  // times in 8 * 5.5 = 44 seconds, without ever following the hand.
  const auto playOnForAMinute = [this] {
    KillAndReturn();
    for (int glances = 0; glances < 8; ++glances) {
      Tap("Station1");
      Play(3);
      PressBack();
      Play(2.5);
    }
  };
  begin("JoinLeague");
  Play(300);  // The phone lies on the table.
  for (int visit = 0; visit < 2; ++visit) playOnForAMinute();
  EXPECT_FALSE(isOver("JoinLeague"));

  begin("HireFriend");
  int visits = 0;
  // Plays at most six visits; the check after the loop asks for at least three.
  for (; !isOver("HireFriend"); ++visits) {
    ASSERT_LT(visits, 6);
    playOnForAMinute();
  }
  EXPECT_GT(visits, 2) << "What another lesson was ignored for doesn't count.";

  begin("JoinLeague");
  SitOutTheQuietMinute();
  EXPECT_TRUE(engine::Scenes::Get<PointingHand>()->Spot()) << "The next lesson has its turn.";
  begin("HireFriend");
  Tap("Station1");
  SitOutTheQuietMinute();
  EXPECT_TRUE(engine::Scenes::Get<PointingHand>()->Spot()) << "So it has beside a station's panel.";
}

TEST_F(FriendInTheMineTest, WhoeverLooksAndHiresNobodyIsNotLedThereAgain) {
  EnterAt(5);
  TutorialManager::Instance()->ForceTutorialStepBackwards("HireFriend", "");
  Tap("FriendPlace");
  Play(4);
  // The look alone doesn't end the lesson; closing the panel without a hire does.
  EXPECT_FALSE(TutorialManager::Instance()->IsStepComplete("HireFriend"));
  PressBack();
  EXPECT_TRUE(TutorialManager::Instance()->IsStepComplete("HireFriend"));
}

TEST_F(FriendInTheMineTest, HeWorksUntilHisTimeIsUpAndIsThereAgainAfterAKill) {
  EnterAt(5);
  const int before = Workers();
  Hire();
  EXPECT_EQ(Workers(), before + 1);
  Play(20);
  // 20 seconds played and 60 away are still within his time, while the 300 after them go past its
  // end.
  KillAndReturn(60);
  EXPECT_EQ(Workers(), before + 1);
  Play(300);
  EXPECT_EQ(SocialHelperManager::HelperState(), SocialHelperState::Cooldown);
  // He is off duty already, but the staff is counted only after he has had time to leave.
  Play(20);
  EXPECT_EQ(Workers(), before);
}

TEST_F(FriendInTheMineTest, NobodyPaysForTheTimeOfWhoHasLeft) {
  EnterAt(5);
  // Enough gems that the offer to stay isn't closed for want of them.
  Wallet(CurrencyType::HardCurrency).AddCurrency(500);
  Hire();
  EXPECT_TRUE(CanTap("StayForGems"));
  SocialHelperManager::ClearHelper({});
  // The friend was taken away under the open panel, which needs a step to notice.
  Step();
  EXPECT_FALSE(CanTap("StayForGems") || CanTap("StayForAdvert"));
}

TEST_F(FriendInTheMineTest, AfterANightThePanelOfWhoWasHiredIsClosed) {
  EnterAt(5);
  Hire();
  // A panel that isn't in the scenes counts as closed.
  const auto isOpen = [] {
    const auto* panel = engine::Scenes::Get<Game::Social::SocialHelperHireHelperScreen>();
    return panel && panel->IsDisplaying();
  };
  ASSERT_TRUE(isOpen());
  Leave(12 * 3600);
  Play(2);
  EXPECT_FALSE(isOpen()) << "It would offer him again, and hire nobody.";
}

TEST_F(FriendInTheMineTest, AnAdvertThatBeganInTimeKeepsHim) {
  EnterAt(5);
  Hire();
  // Just before his time runs out, so that the advert ends after it.
  Play(295);
  ASSERT_TRUE(SocialHelperManager::AnyHelperActive());
  WatchAdvert("StayForAdvert");
  EXPECT_GT(SocialHelperManager::RemainingSeconds(), 280);
}

TEST_F(FriendInTheMineTest, WithoutAdvertsHeStaysOnForNothing) {
  services::RemoteConfigTable::Set("adverts_removed", "true");
  EnterAt(5);
  Hire();
  PressBack();
  // With adverts he would be gone by now; here he is still at work.
  Play(400);
  Tap("FriendPlace");
  Photograph("friend_without_adverts");
  EXPECT_FALSE(CanTap("StayForAdvert"));
  const float before = SocialHelperManager::RemainingSeconds();
  Tap("StayForFree");
  // Two seconds of leeway for the time that the tap itself takes.
  EXPECT_NEAR(SocialHelperManager::RemainingSeconds(), before + SocialHelperManager::HelperAdExtendTime(), 2);
  EXPECT_FALSE(CanTap("StayForFree"));
}

TEST_F(FriendInTheMineTest, WhoKnowsHimIsPaidByOthersWhoHiredThePlayersMiner) {
  EnterAt(5);
  // A look at him without a hire is enough for the pay to begin.
  Tap("FriendPlace");
  Play(4);
  PressBack();
  const double gems = Gems();
  // Each absence is 25 hours long, and two of them bring 15 gems each.
  for (int days = 0; days < 2; ++days) {
    Leave(90000);
    Play(3);
    PressBack();
  }
  KillAndReturn();
  Tap("OpenProfile");
  Tap("OpenMinerWasHired");
  Photograph("hired_while_away");
  // The slot pays 10 of the 30 gems, and closing the screen pays the other 20.
  engine::Scenes::Get<Game::Social::SocialHelperReturnHiredSlot>()->Claim();
  EXPECT_EQ(Gems(), gems + 10);
  PressBack();
  EXPECT_EQ(Gems(), gems + 30) << "Whoever closes it leaves nothing behind.";
  EXPECT_FALSE(CanTap("OpenMinerWasHired"));
}

class HiredWhileAwayTest : public FriendInTheMineTest {
 protected:
  static void EnterAndMeetHim() {
    EnterAt(5);
    Tap("FriendPlace");
    Play(4);
    PressBack();
  }
  static std::string Pay() {
    // The preference is only as new as the last save, so everything is saved before it is read.
    Zorv::Save::SaveManager::SaveAll();
    return engine::Preferences::GetString("Hired While Away Pay");
  }
};

TEST_F(HiredWhileAwayTest, EachNightOnAFinishedStageIsPaidOnceAndNotAgainInTheNext) {
  using Gameplay::Stages::StageStarHandling;
  EnterAndMeetHim();
  StageStarHandling::DebugSetTotalStars(1);
  // The pay adds up: 15 after the first night, 15 + 15 = 30 after the second.
  for (const char* pay : {"15", "30"}) {
    Leave(90000);
    Play(2);
    EXPECT_EQ(Pay(), pay);
  }
  StageStarHandling::DebugSetTotalStars(0);
  FinishStage();
  Gameplay::Stages::StageManager::LoadCurrentStage();
  Play(4);
  // Still 30 and not 45: the change of stage must not pay a night again.
  EXPECT_EQ(Pay(), "30");
}

TEST_F(HiredWhileAwayTest, ANightIsAlsoPaidInASaveThatIsLoadedAfterIt) {
  using Zorv::Save::SaveStateManager;
  EnterAndMeetHim();
  Zorv::Save::SaveManager::SaveAll();
  // Taken before the night, so this save knows nothing of it. Loading it must still end with the
  // 15 that the night was worth.
  const std::string ofAnotherPhone = SaveStateManager::GetCurrentSaveStateSerialized();
  Leave(90000);
  Play(2);
  ASSERT_TRUE(SaveStateManager::LoadSaveState(ofAnotherPhone, {0, std::nullopt}));
  Play(6);
  EXPECT_EQ(Pay(), "15");
}

}  // namespace
}  // namespace app
