// The nudges towards a first withdrawal and its rewards, by taps; and the game of a player who is barred from sats.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/assets/resources.h"
#include "engine/draw/sprite.h"
#include "engine/platform/app_facts.h"
#include "engine/scene/scenes.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/tap_point.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/sats/agecheck/age_check_handler.h"
#include "game/sats/bonus/bonus_satoshi_manager.h"
#include "game/sats/requests/add_batch_manager.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/save_manager.h"
#include "game/save/states/save_state_manager.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "services/backend/backend_stand_in.h"
#include "services/device/permissions_stand_in.h"
#include "services/remote_config/remote_config_stand_in.h"
#include "services/remote_config/remote_config_table.h"
#include "services/sats/sats_ledger.h"
#include "services/vuz/vuz_stand_in.h"

namespace app {
namespace {

using namespace testing;
using Game::GoldenKPI::BonusSatoshi::BonusSatoshiManager;
using Game::Vuz::VuzManager;
using Gameplay::Stages::StageManager;
using services::RemoteConfigTable;
using Zorv::AgeCheck::AgeCheckHandler;
using Zorv::UI::UiScreenManager;

// Plays by taps from the prompts for a first withdrawal, through the cash-out, to the claim of its
// bonuses, and checks the player's sats, the ledger and the profit factor on the way.
// EnterWithSats sets the prompt stages, enters the game and gives 7 sats; Withdraw cashes them out
// and ends where the bonus can be claimed. Remote values set before entering hold from the start,
// while later ones need an absence, a restart or a late answer to be seen. The last tests play as
// someone barred by region or age, who must be offered nothing but keeps what was earned.
class SatsBonusTest : public PlayingFixture {
 protected:
  SatsBonusTest() {
    services::PermissionsStandIn::AllowNotifications(true);  // Or the phone would ask after a return.
    RemoteConfigTable::Set("first_withdrawal_boost_multiplier", "2");
  }

  // With the stages from which the two prompts come.
  static void EnterWithSats(const char* unlockStage = "99", const char* boostStage = "99") {
    // Withdrawing is open from the first stage. The default of 99 for the prompts puts them beyond
    // the stages played here, so they don't interrupt tests that go through the counter.
    RemoteConfigTable::Set("withdraw_unlock_stage", "0");
    RemoteConfigTable::Set("withdraw_prompt_stage", unlockStage);
    RemoteConfigTable::Set("wallet_boost_prompt_stage", boostStage);
    Enter();
    SkipTutorial();
    // Something to cash out, and the figure that the barred player must still have after a
    // restart.
    VuzManager::Instance()->AddSatoshis(7, Game::Vuz::SatoshiSourceType::Mission, {});
    Play(3);
  }
  // From the cash-out screen to the claim of the bonus.
  static void Withdraw() {
    while (CanTap("NextPage")) Tap("NextPage");
    Tap("Redeem");
    Tap("digger");
    Play(3);
    EXPECT_EQ(UiScreenManager::AmountOfScreensOpen(), 1);
    Tap("KeepDigging");
  }
  // The hand at the counter and the last dialog come before it, and there is one a day.
  static void AwaitPrompt() {
    // Gives up quietly after 100 seconds, so the caller has to check whether the prompt came; one
    // test expects that it doesn't.
    for (int second = 0; second < 100 && !CanTap("CashOutLater"); ++second) Play(1);
  }
  static void CloseAll() {
    // Bounded, so a screen that ignores the back button can't hang the test.
    for (int screens = 0; screens < 5 && UiScreenManager::IsDisplayingScreen(); ++screens) PressBack();
  }
  void CloseAndReturn() {
    CloseAndReopen();
    Boot();
    Play(4);
  }

  // A factor: 1 leaves profit as it is, 0.5 halves it and 2 doubles it.
  static double Profit() { return Gameplay::Economy::GlobalBuffManager::GetBuff("buffAllProfit", true); }
  // What the ledger has plus what still waits to be sent, so the sum stays the same when a batch
  // goes out.
  static int Booked() {
    return services::SatsLedger::OfThisPlayer().Balance() + Zorv::Security::AddBatchManager::UnsentSats();
  }
  // Falls to 0 once the bonuses are claimed, so a test that compares with it must read it
  // beforehand.
  static int Promised() {
    int sats = 0;
    for (const auto& [placement, bonus] : BonusSatoshiManager::RegisteredBonusSatoshi()) sats += bonus.Amount;
    return sats;
  }
};

class SatsBonusInEachLanguage : public SatsBonusTest, public WithParamInterface<std::string> {
 protected:
  // Set in the constructor, before the test's body enters the game, so the first screen is already
  // in the language.
  SatsBonusInEachLanguage() { engine::Platform::Get<engine::AppFacts>().deviceCulture = GetParam(); }
  // Hides the base's Photograph to keep the languages apart: "faq" becomes "bonus_faq_de-DE".
  static void Photograph(const std::string& page) { SatsBonusTest::Photograph("bonus_" + page + "_" + GetParam()); }
};
INSTANTIATE_TEST_SUITE_P(, SatsBonusInEachLanguage, Values("en-US", "de-DE"));

TEST_P(SatsBonusInEachLanguage, ThePromptsLeadToAWithdrawalThatPaysBothBonusesAndDoublesTheProfit) {
  EnterWithSats("0", "0");
  const int promised = Promised();
  const double profit = Profit();
  ASSERT_THAT(BonusSatoshiManager::RegisteredBonusSatoshi(), SizeIs(2));
  for (const char* page : {"first_prompt", "second_prompt"}) {
    AwaitPrompt();
    ASSERT_EQ(UiScreenManager::AmountOfScreensOpen(), 1);
    Photograph(page);
    Tap("CashOutLater");
    // A day away makes room for the second prompt, and whatever greets the player on the return is
    // closed first.
    Leave(24 * 3600);
    Play(3);
    CloseAll();
  }
  Play(70);
  Photograph("toaster");
  EXPECT_TRUE(CanTap("CashOutFromToaster"));
  Tap("HideToaster");

  Tap("OpenWalletBoost");
  Tap("AskAboutSats");
  Photograph("faq");
  PressBack();
  Tap("CashOutNow");
  Withdraw();
  SitOutTheQuietMinute();
  Photograph("claim");
  // The rest of the backend goes on answering, so what follows is due to the refused claim alone.
  Backend().MisbehaveOnlyIn("bonusSats_tryClaim");
  Backend().FailWith(1123);
  Tap("ClaimBonus");
  Photograph("claim_failed");
  // The 7 sats went with the withdrawal and the refused claim has paid nothing. The screen stays
  // open, so the same button can be tapped again.
  EXPECT_EQ(VuzManager::Satoshis(), 0);
  Backend().AnswerNormally();
  Tap("ClaimBonus");
  CloseAll();

  // The second pass looks again after a kill: the sats, the emptied promises and the boost must
  // all have been saved, and nothing may be paid or multiplied twice.
  for (int run = 0; run < 2; ++run) {
    EXPECT_EQ(VuzManager::Satoshis(), promised);
    EXPECT_EQ(Booked(), promised);
    EXPECT_EQ(Promised(), 0);
    EXPECT_EQ(Profit(), 2 * profit);
    EXPECT_THAT(Look().tappable, Each(Not(AnyOf("OpenBonusClaim", "OpenWalletBoost", "CashOutFromToaster"))));
    KillAndReturn();
  }
}

TEST_F(SatsBonusTest, AnUnclaimedBonusWaitsOnTheHudWhileSatsAreOffAndThroughAKill) {
  EnterWithSats();
  const int promised = Promised();
  Tap("SatsCounter");
  Withdraw();
  ASSERT_TRUE(CanTap("ClaimBonus"));
  // Turning sats off takes the claim screen away, and turning them on again doesn't bring it back
  // by itself. The 70 seconds away let the changed value be noticed.
  for (const bool areSatsOn : {false, true}) {
    RemoteConfigTable::Set("sats_system_enabled", areSatsOn ? "true" : "false");
    Leave(70);
    Play(1);
    EXPECT_FALSE(CanTap("ClaimBonus"));
  }
  KillAndReturn();
  Photograph("bonus_gift");
  Tap("OpenBonusClaim");
  Tap("ClaimBonus");
  EXPECT_EQ(VuzManager::Satoshis(), promised);
}

TEST_F(SatsBonusTest, ABonusThatRemoteRowsHaveEndedIsPromisedOnceTheyPayAgain) {
  // The SignUp row has no reward, so FirstWithdrawal is the one bonus that can pay: pay("30")
  // makes the promised total 30, and pay("0") leaves nothing registered.
  const auto pay = [](const char* sats) {
    RemoteConfigTable::Set("bonus_sats_rewards",
                           R"([{"placement": "SignUp"}, {"placement": "FirstWithdrawal", "reward": )"
                           R"({"rewardType": "reward_sats", "rewardMagnitude": )" +
                               std::string(sats) + "}}]");
  };
  pay("0");
  EnterWithSats();
  EXPECT_THAT(BonusSatoshiManager::RegisteredBonusSatoshi(), IsEmpty());
  pay("30");
  Leave(70);
  Play(1);
  EXPECT_FALSE(BonusSatoshiManager::HasRegistered("SignUp"));
  EXPECT_EQ(Promised(), 30);
}

TEST_F(SatsBonusTest, ABonusThatTheAccountHasHadIsOfferedNoMore) {
  EnterWithSats();
  Tap("SatsCounter");
  Withdraw();
  // Written straight into the backend's table, as if this account had claimed both earlier; ?1
  // stands for the same player in both rows. The phone knows nothing of it until it tries to
  // claim.
  Backend().Database().Run("INSERT INTO bonus_claims VALUES (?1, 'SignUp'), (?1, 'FirstWithdrawal')",
                           {Backend().SessionPlayerId()});
  Tap("ClaimBonus");
  EXPECT_EQ(VuzManager::Satoshis(), 0);
  CloseAndReturn();
  Play(5);
  EXPECT_FALSE(CanTap("OpenBonusClaim"));
}

TEST_F(SatsBonusTest, AClaimThatMeetsSilenceCanBeMadeAgainOnTheSameScreen) {
  EnterWithSats();
  const int promised = Promised();
  Tap("SatsCounter");
  Withdraw();
  Backend().MisbehaveOnlyIn("bonusSats_tryClaim");
  Backend().LoseAnswers();
  Tap("ClaimBonus");
  // Long enough for the claim to stop waiting for its answer, after which the button can be tapped
  // again.
  Play(16);
  Backend().AnswerNormally();
  ASSERT_TRUE(CanTap("ClaimBonus"));
  Tap("ClaimBonus");
  EXPECT_EQ(VuzManager::Satoshis(), promised);
  EXPECT_EQ(Booked(), promised);
}

TEST_F(SatsBonusTest, ABonusWhoseYesWasLostWaitsOnTheHudAndReachesTheLedgerOnce) {
  EnterWithSats();
  const int promised = Promised();
  Tap("SatsCounter");
  Withdraw();
  Backend().MisbehaveOnlyIn("bonusSats_tryClaim");
  Backend().LoseAnswers();
  Tap("ClaimBonus");
  // The button is disabled while an answer is awaited, so a second tap can't send a second claim.
  // The kill then comes in the midst of that wait.
  EXPECT_THAT(Look().disabled, Contains("ClaimBonus"));
  KillAndReturn();
  Backend().AnswerNormally();
  Play(5);
  Tap("OpenBonusClaim");
  Tap("ClaimBonus");
  EXPECT_EQ(VuzManager::Satoshis(), promised);
  EXPECT_EQ(Booked(), promised);
  EXPECT_FALSE(CanTap("OpenBonusClaim"));

  // Sends what is waiting without regard to the batch size, then plays a second so that the ledger
  // has it before the balance is read.
  const auto ledgerAfterSending = [] {
    Zorv::Security::AddBatchManager::ForceSendAddRequests();
    Play(1);
    return services::SatsLedger::OfThisPlayer().Balance();
  };
  EXPECT_EQ(ledgerAfterSending(), promised);
  // As another phone would that thinks it is owed the same.
  Game::GoldenKPI::BonusSatoshi::BonusSatoshiClaimHandler::OnSuccess({"SignUp"});
  // The handler was told of SignUp a second time, and the balance still must not move.
  EXPECT_EQ(ledgerAfterSending(), promised);
}

TEST_F(SatsBonusTest, EachPromptComesOnceAndAHiddenToasterStaysAwayForADay) {
  EnterWithSats("0");
  AwaitPrompt();
  CloseAll();
  CloseAndReturn();
  // As long as AwaitPrompt would wait, so a prompt that was going to repeat would have come by
  // now.
  Play(100);
  EXPECT_FALSE(UiScreenManager::IsDisplayingScreen());
  // Closes what the return opens, then plays the 70 seconds after which the toaster can be there.
  const auto returnAfter = [](double hours) {
    Leave(hours * 3600);
    Play(3);
    CloseAll();
    Play(70);
  };
  returnAfter(1);
  Tap("HideToaster");
  // 23 hours after hiding it is still within the day; the 2 hours that follow make 25, and the
  // toaster is back.
  returnAfter(23);
  EXPECT_FALSE(CanTap("CashOutFromToaster"));
  returnAfter(2);
  Tap("CashOutFromToaster");
  EXPECT_TRUE(VuzManager::Instance()->IsMainScreenDisplaying());
}

TEST_F(SatsBonusTest, TheUnlockPromptMayComeAgainOnEachStage) {
  RemoteConfigTable::Set("withdraw_prompt_repeat", "true");
  EnterWithSats("0");
  AwaitPrompt();
  Tap("CashOutLater");
  StageManager::ApplyStageComplete();
  // The first return is on a new stage, so the prompt comes. The second is on the same stage, and
  // as another full day has passed, the limit of one a day can't be what keeps it away.
  for (const bool isShown : {true, false}) {
    CloseAndReopen(24 * 3600);
    Boot();
    Play(4);
    // A stage that is new has earned nothing, and the prompt is what greets the player there.
    if (!CanTap("CashOutLater")) CloseAll();
    BuildFirstStation();
    AwaitPrompt();
    EXPECT_EQ(CanTap("CashOutLater"), isShown) << Look().ToString();
  }
}

TEST_F(SatsBonusTest, TheDebuffOutlastsItsConditionUntilTheNextRun) {
  RemoteConfigTable::Set("first_withdrawal_debuff_enabled", "true");
  EnterWithSats();
  EXPECT_EQ(Profit(), 0.5);
  Tap("SatsCounter");
  Withdraw();
  // The boost of 2 is in force at once but the debuff of 0.5 is still on, so 2 * 0.5 = 1. The
  // restart drops the debuff and leaves 2.
  EXPECT_EQ(Profit(), 1);
  CloseAndReturn();
  EXPECT_EQ(Profit(), 2);
}

TEST_F(SatsBonusTest, TheProfitFollowsAnotherSaveThatIsTakenOver) {
  // SaveAll comes first so that the serialized state holds the latest values and not those of the
  // last save.
  const auto currentSave = [] {
    Zorv::Save::SaveManager::SaveAll();
    return Zorv::Save::SaveStateManager::GetCurrentSaveStateSerialized();
  };
  RemoteConfigTable::Set("first_withdrawal_debuff_enabled", "true");
  EnterWithSats();
  const std::string before = currentSave();
  Tap("SatsCounter");
  Withdraw();
  const std::string after = currentSave();
  // The older save is loaded over the withdrawn one, so the profit must go down and then up again.
  // Taking over a save counts as a new run for the debuff: the later one gives 2, not the 1 seen
  // right after a withdrawal.
  for (const auto& [save, profit] : {std::pair(before, 0.5), std::pair(after, 2.0)}) {
    ASSERT_TRUE(Zorv::Save::SaveStateManager::LoadSaveState(save, {0, std::nullopt}));
    Play(4);
    EXPECT_EQ(Profit(), profit);
  }
}

TEST_F(SatsBonusTest, TheProfitOfAWithdrawalIsTheSameOfflineAndFollowsALateAnswer) {
  // The misbehaviour is set between closing and booting, so the new run starts without a remote
  // answer.
  const auto returnWith = [this](void (services::StandIn::*misbehave)()) {
    CloseAndReopen();
    (services::Get<services::RemoteConfigStandIn>().*misbehave)();
    Boot();
    Play(4);
  };
  RemoteConfigTable::Set("first_withdrawal_boost_multiplier", "1.5");
  EnterWithSats();
  Tap("SatsCounter");
  Withdraw();
  EXPECT_EQ(Profit(), 1.5);

  returnWith(&services::StandIn::StaySilent);
  // Without an answer the last known multiplier holds. It isn't fixed by the withdrawal, though:
  // once the late answer brings 1.25, the profit follows.
  EXPECT_EQ(Profit(), 1.5);
  RemoteConfigTable::Set("first_withdrawal_boost_multiplier", "1.25");
  services::Get<services::RemoteConfigStandIn>().AnswerNormally();
  Play(15);
  EXPECT_EQ(Profit(), 1.25);
}

TEST_F(SatsBonusTest, TheAgeSliderFollowsItsRemoteSettingsButAlwaysReachesEighteen) {
  RemoteConfigTable::Set("ageCheck_settings",
                         R"({"defaultMaxSliderValue": 16, "startingSliderValue": 12, "useStartingSliderValue": true})");
  Boot();
  app::Play(ParseScript("2 tap AcceptTerms"));
  const auto& slider = engine::FindTapTarget("AgeSlider").Require<engine::Slider>();
  // The configured maximum of 16 is raised to 18, while the starting value of 12 is kept.
  EXPECT_THAT((std::array{slider.MinValue(), slider.Value(), slider.MaxValue()}), ElementsAre(12, 12, 18));
}

// The reason serves as the test's name, as part of the picture's name and as a word expected on
// the screen, so it must be made of letters, digits or underscores. The raise function has to run
// before Boot.
struct Bar {
  const char* reason;
  void (*raise)();
};

class BarredPlayerTest : public SatsBonusTest, public WithParamInterface<Bar> {};
INSTANTIATE_TEST_SUITE_P(, BarredPlayerTest,
                         Values(Bar{"region", [] { services::VuzStandIn::MovePhoneTo({"KP", "", true}); }},
                                Bar{"age",
                                    [] {
                                      // The minimum age for earning is put so high that the age
                                      // given in these tests falls short of it.
                                      RemoteConfigTable::Set("ageCheck_enabled", "true");
                                      RemoteConfigTable::Set("ageCheck_minAge_satoshiEarnings", "60");
                                    }}),
                         [](const auto& info) { return info.param.reason; });

TEST_P(BarredPlayerTest, PlaysOnAndIsOfferedNoSats) {
  GetParam().raise();
  // All three would be due from the first stage, so the bar alone can keep the offers away.
  for (const char* key : {"withdraw_unlock_stage", "withdraw_prompt_stage", "wallet_boost_prompt_stage"}) {
    RemoteConfigTable::Set(key, "0");
  }
  Boot();
  std::set<std::string> offers;
  std::set<std::string> before;
  int frames = 0;
  // Called as the keen player plays: it ends the play once the second stage's HUD can be tapped,
  // and until then gathers the sat icons on show. The instance may be missing between scenes,
  // hence the check before its use.
  const auto isOnSecondStage = [&] {
    if (StageManager::RawCurrentStage() >= 1 && VuzManager::Instance() && VuzManager::Instance()->HasScreen() &&
        CanTap("OpenProfile")) {
      return true;
    }
    // In two frames running: a scene's first one has yet to hide what is barred.
    if (++frames % 30 > 1) return false;
    std::set<std::string> seen;
    for (const engine::Image* image : engine::Scenes::All<engine::Image>()) {
      const bool isSat = image->Sprite() == engine::Resources::Load<engine::Sprite>("sprites/icons/sat");
      // Kept by path, so the same icon can be recognised in the next frame. Icons shown before an
      // age is assigned don't count.
      if (isSat && AgeCheckHandler::HasAssignedAge()) seen.insert(image->Owner().Path());
    }
    // Frame 30 fills before, and frame 31 keeps what both have; then nothing is looked at until
    // frame 60. An icon that is there for one frame of the pair is thus no offer.
    if (frames % 30 == 1) std::ranges::set_intersection(seen, before, std::inserter(offers, offers.end()));
    before = std::move(seen);
    return false;
  };
  Keen::PlayUntil(isOnSecondStage, 1200);

  EXPECT_EQ(StageManager::RawCurrentStage(), 1);
  EXPECT_THAT(offers, IsEmpty());
  EXPECT_EQ(VuzManager::Satoshis(), 0);
  EXPECT_EQ(Booked(), 0);
  OpenOptions();
  Tap("OpenSatsFaq");
  // The leading space makes the reason begin a word: " age" isn't found in "page" or "language".
  EXPECT_TRUE(Shows(std::string(" ") + GetParam().reason));
  Photograph(std::string("barred_") + GetParam().reason);
}

TEST_P(BarredPlayerTest, KeepsEarlierSatsAndIsToldWhyTheyCannotBeCashedOut) {
  EnterWithSats();
  CloseAndReopen();
  // Raised while the game is closed, so the 7 sats were earned before the bar and the next run
  // begins under it.
  GetParam().raise();
  RemoteConfigTable::Set("withdraw_prompt_stage", "0");
  Boot();
  Play(4);
  Tap("SatsCounter");
  EXPECT_TRUE(Shows(std::string(" ") + GetParam().reason));
  EXPECT_EQ(VuzManager::Satoshis(), 7);
}

}  // namespace
}  // namespace app
