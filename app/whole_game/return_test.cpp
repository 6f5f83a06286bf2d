// Coming back to the mine: what it pays, and the screens that wait behind the payment.
#include "app/whole_game/playing_fixture_test.h"
#include "engine/input/screen.h"
#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "engine/text/format.h"
#include "engine/time/clock.h"
#include "game/adverts/advert_manager.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/floor/offline_earnings/offline_earnings_processor.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "game/ui/transitions/castle_scene_transition.h"
#include "services/adverts/ad_mediation_stand_in.h"
#include "services/device/permissions_stand_in.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

using namespace Gameplay::Economy;
using Stage = CurrentLevelPropertiesAccessor;

using Game::UI::Weight;
// 28800 seconds. It must not be shorter than the limit for offline pay, since OfANight() reckons
// with the limit and not with this.
constexpr double kNight = 8 * 3600;

// A test stays away, looks at the offer and measures the coins around a single step. The expected
// sum is worked out from the stage's own figures, so tuning them needs no change here.
class ReturnTest : public PlayingFixture {
 protected:
  // Hides the fixture's own Enter. The added levels give the mine an income large enough to tell a
  // payment from what customers leave.
  static void Enter() {
    PlayingFixture::Enter();
    UpgradeManager::AddProductLevels(0, 20);
  }
  // The two seconds let the payment screen open before the test looks for its buttons.
  static void StayAway(double seconds) {
    Leave(seconds);
    Play(2);
  }
  static double EarningsOf(double seconds) {
    return Stage::GetAverageEarningsPerSecond(true) * seconds * Stage::OfflineTiltMultiplier();
  }
  static double OfANight() { return EarningsOf(Stage::MaxOfflineSeconds()); }
  // Either button will do, as an offer may lack one of them. With adverts removed neither is
  // there, though closing the screen still pays.
  static bool IsOffered() { return CanTap("CollectForAdvert") || CanTap("CollectEarnings"); }
  // What the step adds to the coins. IsAbout leaves room for what customers pay meanwhile.
  static double GainOf(const std::function<void()>& step) {
    const double before = Coins();
    step();
    return Coins() - before;
  }
  // The margin is a twentieth of a night, whatever amount is expected. IsAbout(0) therefore still
  // allows small change, but neither a plain payment nor a doubled one can slip through.
  static auto IsAbout(double coins) { return testing::DoubleNear(coins, 0.05 * OfANight()); }
};

TEST_F(ReturnTest, ANightIsPaidOnceUpToTheLimitAndAShortBreakIsNot) {
  Enter();
  // With no income the margin would be 0 and a paid night would look like an unpaid one.
  ASSERT_GT(OfANight(), 100);
  StayAway(Stage::MinOfflineSeconds() - 5);
  EXPECT_FALSE(IsOffered());

  StayAway(kNight);
  Photograph("return");
  EXPECT_THAT(GainOf([] { Tap("CollectEarnings"); }), IsAbout(OfANight()));
  Play(5);
  // The claim must have been saved: a kill afterwards brings neither the coins nor the offer back.
  EXPECT_THAT(GainOf([&] { KillAndReturn(); }), IsAbout(0));
  EXPECT_FALSE(IsOffered());
}

TEST_F(ReturnTest, AMineWithoutIncomeStillPaysALittle) {
  // Set before Enter, so that the game starts with a multiplier of 0. The payment is then a floor
  // of 20, matched as a whole text and not as part of a longer number.
  services::RemoteConfigTable::Set("offline_earnings_mult", "0");
  Enter();
  StayAway(kNight);
  EXPECT_THAT(Look().texts, testing::Contains("20"));
}

// Closing the advert early pays nothing, not even the plain amount, and leaves the offer open, so
// the same night can still be multiplied afterwards. An advert that arrives two seconds late must
// also pay once.
TEST_F(ReturnTest, OnlyAWatchedAdvertMultipliesAndOnlyOnce) {
  Enter();
  StayAway(kNight);
  const auto giveUp = [] {
    Tap("CollectForAdvert");
    engine::SystemOverlay::Press("Close");
    Play(3);
  };
  EXPECT_THAT(GainOf(giveUp), IsAbout(0));
  EXPECT_THAT(GainOf([] { WatchAdvert("CollectForAdvert"); }), IsAbout(OfANight() * Stage::OfflineAdMultiplier()));
  EXPECT_FALSE(IsOffered());

  StayAway(kNight);
  services::Get<services::AdMediationStandIn>().AnswerLate(2);
  const auto watchASlowOne = [] {
    WatchAdvert("CollectForAdvert");
    Play(5);
  };
  EXPECT_THAT(GainOf(watchASlowOne), IsAbout(OfANight() * Stage::OfflineAdMultiplier()));
}

// The gem button needs three things: the tutorial done, enough gems, and an absence worth the
// price. Each is missing once here while the others hold or don't matter yet.
TEST_F(ReturnTest, GemsMultiplyForTheirPriceOnceTheirCounterIsKnown) {
  Enter();
  StayAway(kNight);
  EXPECT_FALSE(CanTap("CollectForGems"));
  PressBack();
  SkipTutorial();
  // Exactly the price, so a balance of 0 afterwards proves that it was charged in full.
  Wallet(CurrencyType::HardCurrency).SetCurrency(Stage::OfflineHcCost());
  StayAway(kNight);
  EXPECT_THAT(GainOf([] { Tap("CollectForGems"); }), IsAbout(OfANight() * Stage::OfflineHcMultiplier()));
  EXPECT_EQ(Gems(), 0);

  StayAway(kNight);
  EXPECT_FALSE(CanTap("CollectForGems"));
  Photograph("return_without_gems");
  PressBack();

  Wallet(CurrencyType::HardCurrency).SetCurrency(Stage::OfflineHcCost());
  // Just a minute over the minimum: enough for an offer, too little to ask gems for.
  StayAway(Stage::MinOfflineSeconds() + 60);
  EXPECT_TRUE(IsOffered());
  EXPECT_FALSE(CanTap("CollectForGems")) << "Gems for pocket change.";
}

// Gems aren't asked for when the stage can be finished without the extra coins. That is so with a
// million coins in hand, and also with none when so few upgrades are left that a night's plain pay
// covers them.
TEST_F(ReturnTest, NoGemsAreAskedForCoinsThatWouldStayBehindWithTheStage) {
  Enter();
  SkipTutorial();
  Wallet(CurrencyType::HardCurrency).SetCurrency(Stage::OfflineHcCost());
  const auto asksForGems = [] {
    StayAway(kNight);
    // Read before PressBack, which closes the screen and takes the plain payment. The check of the
    // offer makes sure that a missing gem button isn't simply a missing screen.
    const bool asks = CanTap("CollectForGems");
    EXPECT_TRUE(IsOffered());
    PressBack();
    return asks;
  };
  EXPECT_TRUE(asksForGems());
  Wallet(CurrencyType::SoftCurrency).SetCurrency(1e6);
  EXPECT_FALSE(asksForGems()) << "It buys the whole first stage.";

  // Emptied so that the next refusal is owed to the bought upgrades and not to the million.
  Wallet(CurrencyType::SoftCurrency).SetCurrency(0);
  for (int product = 0; product < Stage::GetCurrentStageProductCount(); ++product) {
    UpgradeManager::AddProductLevels(product, Stage::GetMaxLevel(product));
  }
  EXPECT_FALSE(asksForGems()) << "A night buys the upgrades that are left.";
}

// A finger aimed at the mine hits whatever has just opened there. The first return is used to
// learn where the buttons lie, the second to tap those places too early.
TEST_F(ReturnTest, WhatWasMeantForTheMineAnswersNoQuestionThatHasJustOpened) {
  Enter();
  SkipTutorial();
  const double gems = Stage::OfflineHcCost();
  Wallet(CurrencyType::HardCurrency).SetCurrency(gems);
  StayAway(kNight);
  // The script counts y from the other edge of the screen, hence the subtraction. Points are used
  // because a stray tap knows no button names.
  const auto placeOf = [](const char* button) {
    const engine::Vec2 place = engine::FindTapPoint(button);
    return engine::Format("{0:F0},{1:F0}", place.x, engine::Screen::Size().y - place.y);
  };
  const std::string plain = placeOf("CollectEarnings");
  const std::string forGems = placeOf("CollectForGems");
  PressBack();

  // StayAway would play two seconds and miss the moment. The loop below stops at the first step
  // that shows the screen.
  Leave(kNight);
  while (!Zorv::UI::UiScreenManager::IsDisplayingScreen()) Step();
  // Tap, back and tap all fall within 0.6 seconds of opening and must do nothing: the offer stays
  // and no gems are spent.
  app::Play(ParseScript("0 tap " + plain + "\n0.1 back\n0.6 tap " + forGems), 0.7);
  EXPECT_TRUE(IsOffered());
  EXPECT_EQ(Gems(), gems);
  // This tap comes about one second after opening and counts at once.
  app::Play(ParseScript("0.3 tap CollectForGems"), 0.4);
  EXPECT_EQ(Gems(), 0) << "Whoever has read it needn't tap twice.";
}

// Whoever doesn't choose still gets the plain amount, whether by the back button or by leaving
// again. The second absence of 5 seconds is too short for an offer of its own, so none may be
// left.
TEST_F(ReturnTest, ClosingOrLeavingPaysThePlainAmount) {
  Enter();
  StayAway(kNight);
  EXPECT_THAT(GainOf([] { PressBack(); }), IsAbout(OfANight()));
  StayAway(kNight);
  EXPECT_THAT(GainOf([] { StayAway(5); }), IsAbout(OfANight()));
  EXPECT_FALSE(IsOffered());
}

// With nothing to watch, the advert's multiplier is given for free, and both ways out pay it.
TEST_F(ReturnTest, WithoutAdvertsClosingAndLeavingPayTheMultipliedAmount) {
  services::RemoteConfigTable::Set("adverts_removed", "true");
  Enter();
  StayAway(kNight);
  EXPECT_FALSE(IsOffered());
  Photograph("return_without_adverts");
  EXPECT_THAT(GainOf([] { PressBack(); }), IsAbout(OfANight() * Stage::OfflineAdMultiplier()));
  StayAway(kNight);
  EXPECT_THAT(GainOf([] { StayAway(5); }), IsAbout(OfANight() * Stage::OfflineAdMultiplier()));
}

// The kill falls during the opening of the screen or well after it. The offer must be there again
// for the tap, and the whole must add up to one night: a lost payment would give 0, a doubled one
// two nights.
TEST_F(ReturnTest, AKillAtAnyMomentNeitherLosesThePaymentNorDoublesIt) {
  Enter();
  for (const double secondsUntilKill : {0.2, 0.6, 2.0, 8.0}) {
    SCOPED_TRACE(secondsUntilKill);
    const auto returnTwice = [&] {
      Leave(kNight);
      Play(secondsUntilKill);
      KillAndReturn();
      Tap("CollectEarnings");
    };
    EXPECT_THAT(GainOf(returnTwice), IsAbout(OfANight()));
  }
}

TEST_F(ReturnTest, AnotherTimeZoneAddsNoTimeAndTakesNone) {
  Enter();
  for (const int hours : {5, -3}) {
    // Leave isn't used because the zone has to change between going and coming back. The step lets
    // the game notice the absence first.
    engine::SystemOverlay::SetPlayerAway(true);
    Step();
    engine::Clock::SetZone({.id = "Elsewhere", .standardOffset = engine::TimeSpan::FromHours(hours)});
    engine::Clock::Pass(600);
    engine::SystemOverlay::SetPlayerAway(false);
    Play(2);
    // Going from 5 hours ahead to 3 behind would shift a local clock by 28800 seconds, far beyond
    // the 3 allowed here. It's read before the claim, which sets it back to 0.
    EXPECT_NEAR(OfflineEarningsProcessor::CachedTimeAway(), 600, 3);
    Tap("CollectEarnings");
  }
}

// Tests hand dialogs with a weight to DialogTurns and then watch which open, in what order and
// when. The options screen serves as the dialog for all weights, and the list of opened weights
// tells them apart.
class TurnTest : public ReturnTest {
 protected:
  // Notifications are allowed and the tutorial is skipped beforehand, so that the dialogs a test
  // counts are its own.
  void EnterAndKnowAll() {
    services::PermissionsStandIn::AllowNotifications(true);
    Enter();
    SkipTutorial();
  }
  void Ask(Weight weight) {
    Game::UI::DialogTurns::Ask(
        [this, weight] {
          opened.push_back(weight);
          Options().Display(false);
        },
        weight);
  }
  // Since the last call. What has opened is closed again.
  std::vector<Weight> OpenedWithin(double seconds) {
    // Time is played in steps of five seconds and a dialog is closed at the end of its step, so 52
    // would play 55. With 0 nothing is played or closed; the call just hands over what has opened
    // so far.
    for (double left = seconds; left > 0; left -= 5) {
      Play(5);
      if (Options().IsDisplaying()) PressBack();
    }
    return std::exchange(opened, {});
  }
  // The claim is part of it, since waiting dialogs stay behind the payment screen.
  static void ReturnTomorrow() {
    StayAway(24 * 3600);
    Tap("CollectEarnings");
  }

 private:
  static Zorv::UI::UiScreen& Options() {
    return engine::Scenes::ByName("UI_Mine").Find("OptionsScreen")->Require<Zorv::UI::UiScreen>();
  }

  std::vector<Weight> opened;
};

// Each row runs through the same days. A request opens about a minute after the claim; a second
// one waits, and after half an hour only a Guide may follow, while the others come with the next
// return. The last column asks for a dialog more than five minutes into a visit.
TEST_F(TurnTest, WhatCanWaitOpensOnceADayToWhoHasJustComeBack) {
  struct Case {
    Weight weight;
    bool opensBehindTheClaim, opensInTheNextHalfHour, opensWhileThePlayerDigs;
  };
  constexpr Case kCases[] = {
      {Weight::Guide, true, true, true},  {Weight::Reward, true, false, false}, {Weight::Event, true, false, false},
      {Weight::Offer, true, false, true}, {Weight::Sale, true, false, true},
  };
  EnterAndKnowAll();
  for (const Case& expected : kCases) {
    SCOPED_TRACE(static_cast<int>(expected.weight));
    ReturnTomorrow();
    Ask(expected.weight);
    EXPECT_EQ(OpenedWithin(50).size(), 0) << "A minute of play comes first.";
    EXPECT_EQ(OpenedWithin(20).size(), expected.opensBehindTheClaim);
    Ask(expected.weight);
    EXPECT_EQ(OpenedWithin(120).size(), 0) << "One dialog a visit.";
    engine::Clock::Pass(1800);
    // The size is compared with a bool, so true stands for exactly one dialog. The negation
    // further down expects the same dialog on one of the two occasions and never on both.
    EXPECT_EQ(OpenedWithin(10).size(), expected.opensInTheNextHalfHour);
    ReturnTomorrow();
    EXPECT_EQ(OpenedWithin(80).size(), !expected.opensInTheNextHalfHour) << "What has waited comes on the next day.";

    ReturnTomorrow();
    OpenedWithin(320);
    Ask(expected.weight);
    EXPECT_EQ(OpenedWithin(10).size(), expected.opensWhileThePlayerDigs);
    // One more return lets a dialog that is still waiting open now, or it would be counted for the
    // next row.
    ReturnTomorrow();
    OpenedWithin(80);
  }
}

// Play is used because OpenedWithin would close the first dialog. It was recorded before the
// player left, so it is the 1 of the first 50 seconds; the second dialog follows once the minute
// is over.
TEST_F(TurnTest, WhoLeavesWithAnOpenQuestionIsSparedTheNextForAMinute) {
  EnterAndKnowAll();
  SitOutTheQuietMinute();
  for (int question = 0; question < 2; ++question) Ask(Weight::Guide);
  Play(2);
  ReturnTomorrow();
  EXPECT_EQ(OpenedWithin(50).size(), 1) << "The open one alone.";
  EXPECT_EQ(OpenedWithin(30).size(), 1);
}

TEST_F(TurnTest, AfterAWeekOneDialogGreetsThePlayerAndTheRestIsSpreadOverTheNextDays) {
  EnterAndKnowAll();
  int finished = 0, cleared = 0;
  OfflineEarningsProcessor::OnFinalPostCloseActionCompleted() += [&] { ++finished; };
  StayAway(7 * 24 * 3600);
  // Asked for in the reverse of the expected order, so the order of opening can only come from the
  // weights.
  for (const Weight weight : {Weight::Sale, Weight::Offer, Weight::Event, Weight::Reward, Weight::Guide}) Ask(weight);
  Tap("CollectEarnings");
  EXPECT_EQ(finished, 1);
  EXPECT_EQ(OfflineEarningsProcessor::CachedTimeAway(), 0);
  // Subscribed after the claim, so it counts the end of the greeting dialog, which four waiting
  // ones must not delay.
  OfflineEarningsProcessor::OnFlowCompleted() += [&] { ++cleared; };
  EXPECT_THAT(OpenedWithin(400), testing::ElementsAre(Weight::Guide));
  EXPECT_EQ(cleared, 1) << "When that one has closed, and not while others wait.";
  for (const Weight next : {Weight::Reward, Weight::Event, Weight::Offer, Weight::Sale}) {
    ReturnTomorrow();
    EXPECT_THAT(OpenedWithin(400), testing::ElementsAre(next));
  }
}

// Two visits on one day use up two dialogs. The third waits through 3000 and 500 seconds and comes
// within the next 200, so about an hour of play is needed. The 20 seconds away don't start that
// hour again.
TEST_F(TurnTest, TheThirdDialogOfADayComesOnlyToWhoPlaysForHours) {
  EnterAndKnowAll();
  ReturnTomorrow();
  for (int visit = 0; visit < 2; ++visit) {
    Ask(Weight::Guide);
    EXPECT_THAT(OpenedWithin(80), testing::ElementsAre(Weight::Guide));
    KillAndReturn(2 * 3600);
    Tap("CollectEarnings");
  }
  Ask(Weight::Reward);
  Ask(Weight::Guide);
  EXPECT_THAT(OpenedWithin(3000), testing::IsEmpty());
  Leave(20);
  EXPECT_THAT(OpenedWithin(500), testing::IsEmpty());
  EXPECT_THAT(OpenedWithin(200), testing::ElementsAre(Weight::Guide)) << "A look at a message ends no evening.";
}

// Urgent dialogs open within seconds, without the quiet minute and twice in one visit, and the
// Guide still gets its turn afterwards.
TEST_F(TurnTest, AnswersTakeNobodysTurn) {
  EnterAndKnowAll();
  ReturnTomorrow();
  for (int answer = 0; answer < 2; ++answer) {
    Ask(Weight::Urgent);
    EXPECT_THAT(OpenedWithin(5), testing::ElementsAre(Weight::Urgent));
  }
  Ask(Weight::Guide);
  EXPECT_THAT(OpenedWithin(80), testing::ElementsAre(Weight::Guide));
}

// An advert starts a quiet minute of its own. That holds at 65 seconds into the visit and also at
// 320, when an Offer would otherwise open at once.
TEST_F(TurnTest, NothingOpensRightBehindAnAdvert) {
  using Zorv::Adverts::AdvertManager;
  EnterAndKnowAll();
  for (const double secondsBefore : {65, 320}) {
    SCOPED_TRACE(secondsBefore);
    ReturnTomorrow();
    EXPECT_THAT(OpenedWithin(secondsBefore), testing::IsEmpty());
    AdvertManager::DisplayAd(Zorv::Adverts::AdType::Interstitial, "");
    Play(7);
    Ask(Weight::Offer);
    EXPECT_THAT(OpenedWithin(50), testing::IsEmpty());
    EXPECT_THAT(OpenedWithin(20), testing::ElementsAre(Weight::Offer));
  }
}

// The Reward was asked for first and goes before an Offer on a return, but it can't open this late
// in a visit. It must be passed over and not block the queue.
TEST_F(TurnTest, AWaitingRewardHoldsUpNoOfferOnceTheReturnIsOver) {
  EnterAndKnowAll();
  ReturnTomorrow();
  OpenedWithin(320);
  Ask(Weight::Reward);
  Ask(Weight::Offer);
  EXPECT_THAT(OpenedWithin(10), testing::ElementsAre(Weight::Offer));
}

// The dialog here belongs to the system and not to a game screen, yet it uses up the return: the
// Reward stays away for 400 seconds after the answer.
TEST_F(TurnTest, AQuestionOfThePhoneIsTheOneDialogOfAReturn) {
  using engine::SystemOverlay;
  EnterAndKnowAll();
  ReturnTomorrow();
  const auto ask = [] { SystemOverlay::Show({.title = "May we?", .buttons = {{"Yes", [] {}}}}); };
  Game::UI::DialogTurns::Ask(ask, Weight::Guide);
  Ask(Weight::Reward);
  Play(70);
  ASSERT_TRUE(SystemOverlay::Current());
  engine::Clock::Pass(5);
  SystemOverlay::Press("Yes");
  EXPECT_THAT(OpenedWithin(400), testing::IsEmpty());
}

// Even an Urgent dialog is held back by a loading screen or a fade, and it opens by itself once
// the cover is gone.
TEST_F(TurnTest, NothingOpensBeneathACoverThatThePlayerWaitsBehind) {
  using Zorv::UI::LoadingScreenController;
  EnterAndKnowAll();
  SitOutTheQuietMinute();
  LoadingScreenController::Display(true, "search", "Searching...");
  Ask(Weight::Urgent);
  EXPECT_THAT(OpenedWithin(5), testing::IsEmpty());
  LoadingScreenController::Display(false, "search");
  EXPECT_THAT(OpenedWithin(5), testing::ElementsAre(Weight::Urgent));

  Gameplay::Castle::CastleSceneTransition::FadeTransition({});
  Ask(Weight::Urgent);
  // With 0 no time passes, so this asks whether the request opened its dialog on the spot.
  EXPECT_THAT(OpenedWithin(0), testing::IsEmpty());
  EXPECT_THAT(OpenedWithin(5), testing::ElementsAre(Weight::Urgent));
}

TEST_F(TurnTest, NothingOpensBeneathTheApplauseForAStage) {
  EnterAndKnowAll();
  SitOutTheQuietMinute();
  Tap("OpenStageProgress");
  Ask(Weight::Urgent);
  Gameplay::Stages::StageStarHandling::DebugGetMaxStars();
  EXPECT_THAT(OpenedWithin(5), testing::IsEmpty());
  EXPECT_TRUE(CanTap("LeaveStage"));
}

// A dialog waits for a pause in the tapping, but not for long: one second of taps holds it back,
// five seconds don't.
TEST_F(TurnTest, NothingOpensBetweenTwoTaps) {
  EnterAndKnowAll();
  SitOutTheQuietMinute();
  const auto tapFor = [](int seconds) {
    for (int tap = 0; tap < seconds * 4; ++tap) {
      engine::InputFeed::Tap({0, 0});
      Play(0.25);
    }
  };
  tapFor(1);
  Ask(Weight::Guide);
  tapFor(1);
  EXPECT_THAT(OpenedWithin(0), testing::IsEmpty());
  EXPECT_THAT(OpenedWithin(5), testing::ElementsAre(Weight::Guide));

  // Half an hour later another Guide is allowed in the same visit, so the tapping alone decides
  // about the second part.
  engine::Clock::Pass(1800);
  SitOutTheQuietMinute();
  tapFor(1);
  Ask(Weight::Guide);
  tapFor(5);
  EXPECT_THAT(OpenedWithin(0), testing::ElementsAre(Weight::Guide)) << "Who never stops hears of it, too.";
}

TEST_F(ReturnTest, WhatEndedMeanwhileWaitsBehindThePayment) {
  services::PermissionsStandIn::AllowNotifications(true);
  Enter();
  SkipTutorial();
  SitOutTheQuietMinute();
  bool hasOpened = false;
  // The action is also called when focus is lost, hence the early return. The request is made
  // while the payment is still open and has to wait for the claim and the quiet minute.
  Zorv::Lifecycle::LifecycleEventBroadcaster::ApplicationFocusLateAction() += [&](bool hasFocus) {
    if (!hasFocus) return;
    Game::UI::DialogTurns::Ask([&] { hasOpened = true; });
  };
  StayAway(kNight);
  EXPECT_FALSE(hasOpened);
  Tap("CollectEarnings");
  Play(10);
  EXPECT_FALSE(hasOpened);
  SitOutTheQuietMinute();
  EXPECT_TRUE(hasOpened);
}

// The request is made before the terms are accepted and waits through the first steps and the
// tutorial. With no return to pay for, no quiet minute follows: ten seconds are enough.
TEST_F(ReturnTest, WithoutAReturnQueuedScreensComeOnceNobodyGuides) {
  Boot();
  Play(2);
  bool hasOpened = false;
  Game::UI::DialogTurns::Ask([&] { hasOpened = true; });
  app::Play(ParseScript("0 tap AcceptTerms\n0.5 tap AgeSlider\n1 tap ConfirmAge"));
  EXPECT_FALSE(hasOpened);
  SkipTutorial();
  Play(10);
  EXPECT_TRUE(hasOpened);
}

}  // namespace
}  // namespace app
