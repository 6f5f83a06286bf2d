// Cashing out, by taps: the way there, every refusal, and networks that lose things.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/assets/resources.h"
#include "engine/platform/app_facts.h"
#include "engine/platform/system_overlay.h"
#include "engine/storage/files.h"
#include "engine/types/enums.h"
#include "game/analytics/location/player_location_manager.h"
#include "game/economy/global_buff_manager.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/rewards/effects/reward_effects.h"
#include "game/sats/bonus/bonus_satoshi_manager.h"
#include "game/sats/requests/add_batch_manager.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/sats/withdraw/screens/vuz_screen.h"
#include "game/sats/withdraw/vuz_error_handler.h"
#include "game/sats/withdraw/vuz_withdraw_data.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/backend/backend_stand_in.h"
#include "services/backend/games_sign_in_stand_in.h"
#include "services/outside.h"
#include "services/remote_config/remote_config_table.h"
#include "services/sats/sats_ledger.h"
#include "services/vuz/vuz_stand_in.h"

namespace app {
namespace {

using namespace Game::Vuz;
using namespace testing;
using services::AnalyticsStandIn;
using services::RemoteConfigTable;
using Zorv::Security::SatoshiSystemError;
using Code = Zorv::Security::SatoshiSystemErrorCode;
using PostState = VuzPostWithdrawalStateHandler;

class WithdrawTest : public PlayingFixture {
 protected:
  // The invitation to redeem would come between the taps.
  WithdrawTest() { RemoteConfigTable::Set("sats_for_redeem_popup", "1000000"); }
  // However a cash-out ends, by payment, refusal or silence, it must take its loading screen down
  // again. Checking it here covers the tests that don't look for it themselves.
  void TearDown() override { EXPECT_FALSE(Zorv::UI::LoadingScreenController::IsDisplaying()); }

  // The tutorial has to be over before the counter leads anywhere: until then it only says that
  // cashouts are locked.
  static void EnterWith(int sats) {
    Enter();
    SkipTutorial();
    EarnSats(sats);
    Play(1);
  }
  static void CloseAll() {
    // A counter that can be tapped is the sign that nothing covers it. After five presses the loop
    // gives up, so a screen that won't close makes the next tap fail instead of hanging the test.
    for (int screens = 0; screens < 5 && !CanTap("SatsCounter"); ++screens) PressBack();
  }
  static void OpenLastPage() {
    CloseAll();
    Tap("SatsCounter");
    while (CanTap("NextPage")) Tap("NextPage");
  }
  // On the page that redeems, logged in to VUZ.
  static void Prepare(int sats) {
    EnterWith(sats);
    OpenLastPage();
    Tap("LogIn");
    Tap("digger");
  }

  static services::BackendStandIn& BackendIn(const std::string& function) {
    Backend().AnswerNormally();
    Backend().MisbehaveOnlyIn(function);
    return Backend();
  }
  // Counts what reached the backend, so a request whose answer was lost counts too, and so does
  // each repeat.
  static auto WithdrawRequests() { return std::ranges::count(Backend().Told(), "withdrawRequest"); }
  static bool IsDesynced() { return PostState::LastPostWithdrawalState() == PostWithdrawalState::DesyncedWithServer; }

  // Compares the game's own count with the ledger, which stands for what was really credited and
  // paid. Earned sats reach the ledger in batches, so its balance may lag behind; only together
  // with the unsent ones must it equal the game's count.
  static void ExpectBooks(int sats, int paid) {
    const auto ledger = services::SatsLedger::OfThisPlayer();
    EXPECT_EQ(VuzManager::Satoshis(), sats);
    EXPECT_EQ(ledger.Paid(), paid);
    EXPECT_EQ(ledger.Balance() + Zorv::Security::AddBatchManager::UnsentSats(), sats);
  }

  // Waits for a dialog with these words, and presses its last button.
  static void Dismiss(const std::string& words, int mostSeconds = 3) {
    // Steps by tenths of a second, so 3 seconds are at most 30 frames, and stops at the first
    // frame that has a dialog.
    for (int frames = 0; !engine::SystemOverlay::Current() && frames < mostSeconds * 10; ++frames) Step(1, 0.1);
    const engine::Overlay* dialog = engine::SystemOverlay::Current();
    // A failed ASSERT leaves only this helper, not the test that called it. It is needed because
    // the lines below read the dialog.
    ASSERT_TRUE(dialog) << "No dialog says: " << words;
    EXPECT_THAT(dialog->message, HasSubstr(words));
    // The words are copied before the tap, since the tap may take away the dialog that holds them.
    Tap(std::string(dialog->buttons.back().text));
  }
  // The expected words come from the error code itself, so they follow the language of the test.
  // TakeErrors then collects what was logged along with the dialog; a dialog that logs nothing
  // goes through Dismiss alone.
  void DismissError(Code code, int mostSeconds = 3) {
    Dismiss(SatoshiSystemError(code).message, mostSeconds);
    TakeErrors();
  }
  // Leaves a withdrawal that the backend has paid without the game's knowing.
  void LoseAWithdrawal() {
    BackendIn("withdrawRequest").LoseAnswers();
    Tap("Redeem");
    // The game repeats the request before it gives up, four sendings in all, hence the longer
    // wait.
    DismissError(Code::VuzUrlTimeout, 30);
    // From here on the backend can confirm what it has paid; the game still counts the sats as its
    // own.
    Backend().AnswerNormally();
  }
};

TEST_F(WithdrawTest, AfterASilenceItCanBeTriedAgainAtOnce) {
  Prepare(3);
  services::Get<services::LocalServer>().StaySilent();
  Tap("Redeem");
  Dismiss("check your internet connection", 12);
  services::Get<services::LocalServer>().AnswerNormally();
  Tap("Redeem");
  Play(2);
  ExpectBooks(0, 3);
  // Long enough for anything left over from the silent attempt to show up as a late dialog.
  Play(30);
  EXPECT_FALSE(engine::SystemOverlay::Current());
}

TEST_F(WithdrawTest, WhoseLoginFailsAfterTheCashOutGaveUpIsToldOnce) {
  Prepare(3);
  Play(30);  // What it asks first is known for that long.
  auto& server = services::Get<services::LocalServer>();
  // The order matters: the tap still falls among the late answers, and the silence begins only
  // after it. So the cash-out starts, and gives up while its login is still under way.
  server.AnswerLate(5);
  Tap("Redeem");
  server.StaySilent();
  Dismiss("check your internet connection", 12);
  // The login fails in its own time after the dialog is gone, and must not bring a second one.
  Play(15);
  EXPECT_FALSE(engine::SystemOverlay::Current());
}

TEST_F(WithdrawTest, TheScriptCashesOutWhatTheKeenPlayerEarned) {
  Boot();
  Keen::PlayUntil(
      [] {
        return VuzManager::Instance() && VuzManager::Satoshis() >= 3 &&
               Gameplay::Tutorial::TutorialManager::HasCompletedBasicTutorial();
      },
      600);
  // Noted before the restart. More sats may come in while the script runs, so the amount paid is
  // compared with "at least" this.
  const int earned = VuzManager::Satoshis();
  CloseAndReopen();
  Boot();
  // The scripts are found from an asset: the path without links, less the file name and its
  // folder. From /x/assets/palette.asset that gives /x.
  const auto root = std::filesystem::canonical(engine::Resources::Locate("palette.asset")).parent_path().parent_path();
  app::Play(ParseScript(engine::Files::ReadText(root / "app/scripts/withdraw.txt")));

  EXPECT_GE(services::SatsLedger::OfThisPlayer().Paid(), earned);
  // How much there is isn't known beforehand, so both numbers are read from where they are kept.
  // What is left to check is that the ledger's balance and the unsent sats add up to the game's
  // count.
  ExpectBooks(VuzManager::Satoshis(), services::SatsLedger::OfThisPlayer().Paid());
  EXPECT_TRUE(VuzManager::HasWithdrawnSats());
}

TEST_F(WithdrawTest, TheSaveIsUploadedRightAfterAPayment) {
  Prepare(100);
  const auto uploads = [] { return std::ranges::count(Backend().Told(), "UpdateUserData"); };
  // Counted just before the tap, so that uploads from entering the game don't pass for the one
  // after the payment.
  const auto before = uploads();
  Tap("Redeem");
  Play(3);
  ExpectBooks(0, 100);
  EXPECT_GT(uploads(), before);
}

class WithdrawInEachLanguage : public WithdrawTest, public WithParamInterface<std::string> {
 protected:
  // Set in the constructor, so the language stands before the test enters the game.
  WithdrawInEachLanguage() { engine::Platform::Get<engine::AppFacts>().deviceCulture = GetParam(); }
  // The language goes into the name, such as cash_out_hint_de-DE, so that one run doesn't
  // overwrite the pictures of the other.
  static void Photograph(const std::string& page) { WithdrawTest::Photograph("cash_out_" + page + "_" + GetParam()); }
};
// The empty first argument leaves out a prefix, so the tests are called
// WithdrawInEachLanguage.EveryPageFits/0 for English and /1 for German.
INSTANTIATE_TEST_SUITE_P(, WithdrawInEachLanguage, Values("en-US", "de-DE"));

TEST_P(WithdrawInEachLanguage, EveryPageFits) {
  EnterWith(0);
  // The hint keeps away in the first seconds of play, so time passes before the sats are earned
  // that should bring it.
  Play(5);
  // More than the 500 that one cash-out pays, so 134 are left when the counter is tapped again for
  // the cooldown page.
  EarnSats(634);
  Play(1.5);
  Photograph("hint");
  Play(5);
  Tap("SatsCounter");
  Photograph("introduction");
  Tap("NextPage");
  Tap("NextPage");
  Photograph("redeem");
  // The state is set by hand, with no lost request behind it. It is set back before Redeem is
  // tapped, so that the success page comes from an ordinary first withdrawal.
  PostState::SetLastPostWithdrawalState(PostWithdrawalState::DesyncedWithServer);
  Play(0.1);
  Photograph("unconfirmed");
  Tap("Unconfirmed");
  Photograph("unconfirmed_page");
  Tap("Okay");
  PostState::SetLastPostWithdrawalState(PostWithdrawalState::SyncedWithServer);
  Tap("Redeem");
  Tap("digger");
  Play(1);
  Photograph("success");
  Tap("KeepDigging");
  CloseAll();
  Tap("SatsCounter");
  Photograph("cooldown");
  Tap("Okay");
  // Opened directly, as sats stay switched on throughout this test.
  VuzManager::Instance()->Screen().ShowDisabledPopup();
  Play(1);
  Photograph("disabled");
}

TEST_P(WithdrawInEachLanguage, EveryErrorCodeHasADialog) {
  EnterWith(0);
  for (const Code code : engine::EnumValues<Code>()) {
    // None stands for no error, so there is no dialog to wait for.
    if (code == Code::None) continue;
    VuzErrorHandler::HandleErrorUsingCode(code);
    Step();
    // An empty text, a brace left from an unfilled placeholder, or a bare key with sats_error in
    // it would each mean that the wording for this code is not there in this language.
    EXPECT_THAT(Look().texts, Each(Not(AnyOf(IsEmpty(), HasSubstr("{"), HasSubstr("sats_error")))))
        << engine::EnumName(code);
    // Each dialog goes before the next code is handled, or the next check would read the old one.
    DismissError(code);
  }
}

TEST_F(WithdrawTest, ItPaysUpToTheLimitHoweverLongTheLoginTakesAndThenCoolsDown) {
  int announced = 0;
  VuzManager::WithdrawSuccessAction() += [&](int sats) { announced += sats; };
  EnterWith(620);
  OpenLastPage();
  EXPECT_TRUE(Shows("REDEEM 500"));
  Tap("Redeem");
  // The login is answered only 20 seconds after it was asked for. Time spent there must not count
  // as a failed cash-out.
  app::Play(ParseScript("20 tap digger"));
  Play(1);
  EXPECT_TRUE(Shows("Awesome! 500 Sats have been added to your VUZ wallet!"));
  // Of 620 sats the limit lets 500 go, and 120 stay.
  ExpectBooks(120, 500);
  EXPECT_EQ(announced, 500);
  EXPECT_EQ(VuzWithdrawData::TotalWithdrawals(), 1);
  EXPECT_THAT(AnalyticsStandIn::Events("withdrawal_start"), SizeIs(1));
  EXPECT_THAT(AnalyticsStandIn::Events("withdrawal_complete"), SizeIs(1));

  Tap("KeepDigging");
  CloseAll();
  Tap("SatsCounter");
  EXPECT_TRUE(Shows("Try again in 10 minutes."));
  Tap("Okay");
  // 600 seconds are the ten minutes just shown. The cooldown has to run on while the game is
  // closed, and the login has to outlast the restart, as no name is tapped below.
  KillAndReturn(600);
  CloseAll();
  Tap("SatsCounter");
  EXPECT_TRUE(Shows("REDEEM!"));
  Tap("Redeem");
  Play(1);
  // The rest is below the limit and goes in one piece: 500 + 120 = 620 paid.
  ExpectBooks(0, 620);
}

TEST_F(WithdrawTest, WithVariableLimitsTheCountrysRowCapsIt) {
  // The table and the switch are in place before the game is entered. The player counts as being
  // in "us", so of 40 sats 25 are paid and 15 stay.
  WriteAsset("data/sats/WithdrawLimits.asset",
             R"({ $type: "DataAssetWithdrawLimit", data: [{ limit: 25, countryCodesCsv: "us" }] })");
  RemoteConfigTable::Set("use_variable_withdraw_limits", "true");
  Prepare(40);
  EXPECT_TRUE(Shows("1 to 25 sats"));
  Tap("Redeem");
  Play(1);
  ExpectBooks(15, 25);
}

TEST_F(WithdrawTest, TheButtonFollowsALimitThatComesWhileTheScreenIsOpen) {
  WriteAsset(
      "data/sats/WithdrawLimits.asset",
      R"({ $type: "DataAssetWithdrawLimit", data: [{ limit: 25, countryCodesCsv: "us" }, { limit: 30, countryCodesCsv: "de" }] })");
  RemoteConfigTable::Set("use_variable_withdraw_limits", "true");
  EnterWith(40);
  OpenLastPage();
  EXPECT_TRUE(Shows("REDEEM 25"));
  // The location arrives with the page already open. The button must change from 25 to 30 within a
  // step, without being opened again.
  Zorv::PlayerInfo::Location::PlayerLocationManager::OnRetrievedPlayerLocationInfo({.CountryCode = "de", .City = ""});
  Step();
  EXPECT_TRUE(Shows("REDEEM 30"));
}

TEST_F(WithdrawTest, TheHintAtAFirstSatComesOnceAndNotInTheFirstTenSeconds) {
  const auto earningShowsTheHint = [] {
    EarnSats(1);
    Play(1.5);
    return Shows("Your first sats!");
  };
  Enter();
  SkipTutorial();
  EXPECT_FALSE(earningShowsTheHint());
  Play(4);
  // A hint that was held back isn't used up: the next sat still brings it.
  EXPECT_TRUE(earningShowsTheHint());
  // Gives the hint time to go, since one that is still up would be taken for a second.
  Play(8);
  EXPECT_FALSE(earningShowsTheHint());
}

TEST_F(WithdrawTest, WhoTapsTheCounterAtOnceNeedsNoMoreHint) {
  Enter();
  SkipTutorial();
  VuzManager::Instance()->OpenCashOutPopup(/*forceOpen=*/true);  // Without sats, which says nothing of the first ones.
  Play(8);
  CloseAll();
  EarnSats(1);
  Play(1.5);
  // Without this first hint, its absence further down would prove nothing about the tap on the
  // counter.
  ASSERT_TRUE(Shows("Your first sats!"));
  Tap("SatsCounter");
  CloseAll();
  EarnSats(1);
  SitOutTheQuietMinute();
  EXPECT_FALSE(Shows("Your first sats!"));
}

TEST_F(WithdrawTest, ASatThatIsEarnedFliesToItsCounter) {
  using namespace Gameplay::Castle;
  Boot();
  Keen::PlayUntil([] { return VuzManager::Instance() && VuzManager::Satoshis() > 0; }, 300);
  // Looked for as soon as the first sat is counted, while its effect is still on the way.
  EXPECT_EQ(RewardEffectHolder::GetActiveEffectCount(CastleRewardType::reward_sats), 1);
  EXPECT_TRUE(RewardEffectAnchorTarget::TryGetAnchorTarget(CastleRewardType::reward_sats));
}

TEST_F(WithdrawTest, ASceneEventCreditsSats) {
  EnterWith(0);
  // The condition holds while sats are switched on, and its event then calls the behaviour with 7.
  // The sats must reach the books as earned ones do.
  Build(R"({ name: "Vein", VuzSatoshiAddBehaviour: { sourceType: "SatoshiHunt" }, ConditionListener: {
    conditionId: "SatsSystemEnabled", conditionEnabledEvent: { call: "VuzSatoshiAddBehaviour.AddSatoshis", value: 7 } } })");
  Step(2);
  ExpectBooks(7, 0);
}

TEST_F(WithdrawTest, TheScreenStaysShutAndSaysWhy) {
  Enter();
  VuzManager::Instance()->OpenCashOutPopup();
  Play(1);
  Dismiss("Complete tutorial to unlock cashouts!");
  SkipTutorial();
  Tap("SatsCounter");
  Dismiss("Earn more Sats to withdraw");

  // Forced open, it is the button that refuses.
  VuzManager::Instance()->OpenCashOutPopup(/*forceOpen=*/true);
  Play(1);
  while (CanTap("NextPage")) Tap("NextPage");
  Tap("Redeem");
  Dismiss("Earn more Sats to withdraw");
  // Earned with the page open: the button goes from refusing to offering 500, the limit, not 501.
  EarnSats(501);
  EXPECT_TRUE(Shows("REDEEM 500"));
  Tap("Redeem");
  Tap("Cancel");  // The login to VUZ.
  Play(3);
  Tap("Close");

  services::Outside::SetOnline(false);
  // Gives the game time to notice that the network is gone.
  Play(12);
  Tap("SatsCounter");
  Dismiss("needs an internet connection");
  EXPECT_FALSE(VuzManager::Instance()->IsMainScreenDisplaying());
  const auto blocked = AnalyticsStandIn::Events("blocked_withdraw_display");
  // The refusals for the tutorial and for too few sats are not among these events; just the one
  // without a network is, along with the criterion that failed.
  ASSERT_THAT(blocked, SizeIs(1));
  EXPECT_EQ(*blocked[0].Find("criterion_fail_0"), "CriterionConnectedInternet");
}

TEST_F(WithdrawTest, WithSatsSwitchedOffOnlyAPlayerWhoHasSomeSeesTheCounter) {
  EnterWith(5);
  RemoteConfigTable::Set("sats_system_enabled", "false");
  CloseAndReopen();
  Boot();
  Play(5);
  Tap("SatsCounter");
  EXPECT_TRUE(Shows("Sats are paused"));

  // A new account on a new phone has no sats, so nothing is lost to the player by hiding the
  // counter.
  services::GamesSignInStandIn::SetAccount("new");
  SwitchToPhone("new");
  Enter();
  EXPECT_FALSE(CanTap("SatsCounter"));
}

TEST_F(WithdrawTest, WithSatsSwitchedOffWhileTheScreenIsOpenNothingIsPaid) {
  Prepare(40);
  RemoteConfigTable::Set("sats_system_enabled", "false");
  // The player comes back after two minutes to the same open page. Redeem can still be tapped, so
  // the tap itself has to find out that sats are now off.
  Leave(120);
  Play(3);
  Tap("Redeem");
  EXPECT_TRUE(Shows("Sats are paused"));
  EXPECT_EQ(WithdrawRequests(), 0);
}

TEST_F(WithdrawTest, ChecksThatFailOrTakeTooLongStartNothing) {
  RemoteConfigTable::Set("withdraw_pre_check_timeout", "3");
  EnterWith(40);
  OpenLastPage();
  Tap("Redeem");
  Tap("Cancel");
  Play(3);
  Tap("Redeem");
  Tap("rookie");
  // Without its first letter the word fits whether or not it is written with a capital; the same
  // goes for the connection below.
  Dismiss("erif");

  // Five seconds are more than the three that the checks may take, as set above.
  services::Get<services::VuzStandIn>().AnswerLate(5);
  Tap("Redeem");
  Dismiss("onnection");
  // The late answer comes in during this time and must not start a withdrawal after all.
  Play(12);
  std::vector<std::string> reasons;
  for (const engine::Json& event : AnalyticsStandIn::Events("withdraw_fail"))
    reasons.push_back(event.Find("error")->ToText());
  EXPECT_THAT(reasons, ElementsAre("NotLoggedIn", "NeedsVerification", "pre_withdraw_check_timeout"));
  EXPECT_EQ(WithdrawRequests(), 0);
}

TEST_F(WithdrawTest, ARefusalKeepsTheSatsAndStartsNoCooldown) {
  RemoteConfigTable::Set("satsSystemWithdrawFailTimeout", "5");
  Prepare(40);
  // The earned sats go out before the refusals begin, so that it is the withdrawal that meets the
  // 303 and not the batch.
  Zorv::Security::AddBatchManager::ForceSendAddRequests();
  Play(1);
  services::RefuseSatsRequestsWith(303);
  Tap("Redeem");
  DismissError(Code::VuzResponseBlacklistedCountry);
  ExpectBooks(40, 0);
  EXPECT_EQ(*AnalyticsStandIn::Events("withdraw_fail").at(0).Find("error"), "303");

  services::RefuseSatsRequestsWith(std::nullopt);
  // Tapped again at once: if the refusal had started a cooldown, nothing would be paid here.
  Tap("Redeem");
  Play(1);
  ExpectBooks(0, 40);
}

TEST_F(WithdrawTest, EachStepBeforeTheRequestEndsWithItsErrorWhenItFailsOrNobodyAnswers) {
  // The steps are broken in the order in which a cash-out takes them: the initial values, the
  // batch of earned sats, the address at VUZ. Each one must work again before the next can be
  // reached.
  BackendIn("setInitial").StaySilent();
  Prepare(40);
  Tap("Redeem");
  DismissError(Code::GeneralError, 20);

  BackendIn("addRequest").StaySilent();
  Tap("Redeem");
  DismissError(Code::PreWithdrawAddFailed, 20);

  // One more sat makes sure that there is something to add.
  EarnSats(1);
  BackendIn("addRequest").FailWith(1123);
  Tap("Redeem");
  DismissError(Code::PreWithdrawAddFailed);
  Backend().AnswerNormally();
  Play(20);  // The batch goes again, and wakes no withdrawal.

  services::Get<services::VuzStandIn>().refusesAddresses = true;
  Tap("Redeem");
  DismissError(Code::IpRegistrationError);
  EXPECT_EQ(WithdrawRequests(), 0);
  ExpectBooks(41, 0);
}

TEST_F(WithdrawTest, WithoutTheCiphersKeyItIsRefused) {
  WriteAsset("deployment/withdraw_key.txt", "");
  Prepare(40);
  Tap("Redeem");
  DismissError(Code::GeneralError);
  // The refusal comes before anything is sent, so there is nothing to confirm later.
  EXPECT_EQ(WithdrawRequests(), 0);
}

TEST_F(WithdrawTest, SatsEarnedDuringALateAnswerStayAndTheirFailingBatchEndsNothing) {
  Prepare(40);
  BackendIn("withdrawRequest").AnswerLate(10);
  Tap("Redeem");
  Play(7);
  // The trouble moves to the batches while the withdrawal is still waiting. Its answer is due
  // after 10 seconds, and 7 + 4 = 11 have passed when the success is looked for.
  BackendIn("addRequest").FailWith(1123);
  EarnSats(3);
  Zorv::Security::AddBatchManager::ForceSendAddRequests();
  Play(4);
  EXPECT_TRUE(Shows("Awesome! 40 Sats"));
  Play(10);
  // The request was repeated during the wait, yet the books below show 40 paid and not 80.
  EXPECT_EQ(WithdrawRequests(), 2);
  ExpectBooks(3, 40);
}

TEST_F(WithdrawTest, ABackendTimeOutIsSatOutUntilTheNextSending) {
  Prepare(40);
  BackendIn("withdrawRequest").FailWith(1211);
  Tap("Redeem");
  Play(2);
  Backend().AnswerNormally();
  // Nobody taps again: the game repeats the request by itself, and no dialog comes in between.
  Play(7);
  EXPECT_TRUE(Shows("Awesome! 40 Sats"));
  ExpectBooks(0, 40);
}

TEST_F(WithdrawTest, ALostWithdrawalIsRepeatedAndPaidOnceAlsoWhenARepeatFailsOnItsWay) {
  Prepare(600);
  LoseAWithdrawal();
  EXPECT_EQ(WithdrawRequests(), 4);
  EXPECT_TRUE(Shows("Last cash-out not confirmed"));

  EarnSats(1);
  BackendIn("addRequest").FailWith(1123);
  Tap("Redeem");
  DismissError(Code::PreWithdrawAddFailed);
  // This attempt failed before its withdrawal was sent, so it says nothing about the lost one,
  // which must stay unconfirmed.
  EXPECT_TRUE(IsDesynced());

  Backend().AnswerNormally();
  Tap("Redeem");
  Play(1);
  EXPECT_TRUE(Shows("Awesome! 500 Sats"));
  EXPECT_FALSE(IsDesynced());
  // 600 + 1 - 500 = 101. The repeat confirms the first payment; a second one would raise what is
  // paid above 500.
  ExpectBooks(101, 500);
}

TEST_F(WithdrawTest, ALostWithdrawalIsDeductedAfterARestartAndBringsWhatAFirstOneDoes) {
  const auto profit = [] { return Gameplay::Economy::GlobalBuffManager::GetBuff("buffAllProfit", true); };
  Prepare(40);
  const double profitBefore = profit();
  LoseAWithdrawal();
  KillAndReturn();
  Dismiss(SatoshiSystemError(Code::WithdrawalNotProcessedClientSide).message);  // It is paid, so no error is logged.
  EXPECT_FALSE(IsDesynced());
  ExpectBooks(0, 40);
  // Confirmed only after a restart, it must still count as the first withdrawal, with the profit
  // buff and the bonus that belong to it.
  EXPECT_EQ(VuzWithdrawData::TotalWithdrawals(), 1);
  EXPECT_GT(profit(), profitBefore);
  EXPECT_THAT(Game::GoldenKPI::BonusSatoshi::BonusSatoshiManager::ClaimablePlacements(), Contains("FirstWithdrawal"));
}

TEST_F(WithdrawTest, AnAnswerAfterTheTimeOutStillArrives) {
  Prepare(40);
  // Later than the 30 seconds within which the game has to give up, so the answer finds the error
  // already dismissed.
  BackendIn("withdrawRequest").AnswerLate(35);
  Tap("Redeem");
  DismissError(Code::VuzUrlTimeout, 30);
  EXPECT_TRUE(IsDesynced());
  Play(30);
  EXPECT_TRUE(Shows("Awesome! 40 Sats"));
  EXPECT_FALSE(IsDesynced());
  ExpectBooks(0, 40);
}

TEST_F(WithdrawTest, WhatIsConfirmedOnTheMapIsToldThere) {
  Prepare(40);
  BackendIn("withdrawRequest").AnswerLate(35);
  Tap("Redeem");
  DismissError(Code::VuzUrlTimeout, 30);
  CloseAll();
  // The success page is closed by now and the player is elsewhere, so the news has to come as a
  // dialog.
  FinishStage();
  Dismiss(SatoshiSystemError(Code::WithdrawalNotProcessedClientSide).message, 30);
  ExpectBooks(0, 40);
}

TEST_F(WithdrawTest, WithoutTheLoginATypedGamertagIsPaidAndChangingItLocksForADay) {
  RemoteConfigTable::Set("vuzLogin", "false");
  EnterWith(600);
  OpenLastPage();
  // As long as no gamertag is typed, there is nobody to pay.
  EXPECT_FALSE(CanTap("Redeem"));
  app::Play(ParseScript("0 tap Gamertag\n0.5 type digger\n1 key Enter"));
  Photograph("cash_out_gamertag");
  Tap("Redeem");
  Play(1);
  ExpectBooks(100, 500);

  Tap("KeepDigging");
  CloseAll();
  // Ends the cooldown after the payment, so that only the change of gamertag can lock the page.
  VuzManager::SetNextWithdraw(VuzManager::Now().AddMinutes(-1));
  Tap("SatsCounter");
  std::string erase;
  // Six presses, at 0.1 to 0.6 seconds, erase the six letters of "digger" before "rookie" is typed
  // at 1.
  for (int letter = 1; letter <= 6; ++letter) erase += "0." + std::to_string(letter) + " key Backspace\n";
  app::Play(ParseScript("0 tap Gamertag\n" + erase + "1 type rookie\n1.5 key Enter"));
  Photograph("cash_out_new_gamertag");
  Tap("ChangeGamertag");
  Tap("Redeem");
  EXPECT_TRUE(Shows("Try again in 24 hours"));
}

}  // namespace
}  // namespace app
