// The VUZ login as the player meets it: on the cash-out screen, and in the prompts that lead there.
#include "app/overlay_view.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/input/input_feed.h"
#include "engine/platform/app_facts.h"
#include "game/floor/offline_earnings/claim_offline_earnings_screen.h"
#include "game/sats/vuz/vuz_input_login.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"
#include "game/sats/wallet/vuz_manager.h"
#include "services/device/system_links_stand_in.h"
#include "services/remote_config/remote_config_table.h"
#include "services/vuz/vuz_stand_in.h"

namespace app {
namespace {

using engine::InputFeed;
using Game::Vuz::VuzManager;
using services::RemoteConfigTable;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

class VuzPagesTest : public PlayingFixture {
 protected:
  static void EnterWith(int sats) {
    Enter();
    SkipTutorial();
    if (sats > 0) EarnSats(sats);
    Play(1);
  }
  // Turns pages until there is no next one, so it doesn't depend on how many there are or which
  // page the screen opens on.
  static void OpenRedeemPage() {
    Tap("SatsCounter");
    while (CanTap("NextPage")) Tap("NextPage");
  }
  // The field may hold an earlier gamertag. End puts the cursor behind it and 30 backspaces clear
  // it, more than the longest text typed here. Enter submits, and half a second is left for the
  // answer; a later answer needs more play by the test.
  static void Type(const std::string& gamertag) {
    Tap("Gamertag");
    InputFeed::PressKey(engine::Key::End);
    for (int i = 0; i < 30; ++i) InputFeed::PressKey(engine::Key::Backspace);
    InputFeed::Type(gamertag);
    InputFeed::PressKey(engine::Key::Enter);
    Play(0.5);
  }
  // Needs at least one opened link, as back() of an empty list is undefined.
  static std::string LastOpened() { return services::Get<services::SystemLinksStandIn>().Told().back(); }
  static services::VuzStandIn& Vuz() { return services::Get<services::VuzStandIn>(); }
  // Counts requests for exactly this address, so a gamertag with special characters has to be
  // passed in its escaped form.
  static int Lookups(const std::string& gamertag) {
    return services::Get<services::LocalServer>().TimesAsked(services::kGamertagLookupAddress + gamertag);
  }
};

class VuzPagesInLanguageTest : public VuzPagesTest, public testing::WithParamInterface<std::string> {};
INSTANTIATE_TEST_SUITE_P(Both, VuzPagesInLanguageTest, testing::Values("en-US", "de-DE"));

TEST_P(VuzPagesInLanguageTest, APileOfSatsLeadsOnceToTheAppAndTheLogin) {
  engine::Platform::Get<engine::AppFacts>().deviceCulture = GetParam();
  // The limit is reached exactly: 99 sats bring no prompt, and the one earned next makes 100. That
  // happens with the cash-out screen open, so the prompt has to wait until the screen is closed
  // and the quiet minute is over.
  RemoteConfigTable::Set("sats_for_redeem_popup", "100");
  EnterWith(99);
  EXPECT_FALSE(CanTap("RedeemNow"));
  Tap("SatsCounter");
  EarnSats(1);
  Tap("NextPage");
  EXPECT_FALSE(CanTap("RedeemNow"));
  Photograph("vuz_welcome_" + GetParam());

  for (const auto& [button, address] :
       {std::pair{"Chat", "chat."}, {"Forum", "forum."}, {"GetVuz", "company_name=%20%28"}}) {
    Tap(button);
    EXPECT_THAT(LastOpened(), HasSubstr(address));
    Play(3);
  }
  EXPECT_TRUE(CanTap("GetVuzAgain"));
  Photograph("vuz_welcome_back_" + GetParam());

  Tap("CashOut/Panel/Close");
  SitOutTheQuietMinute();
  Photograph("vuz_invitation_" + GetParam());
  Tap("RedeemNow");
  Photograph("vuz_logged_out_" + GetParam());
  // The prompt has had its one turn. Closing the screen without logging in must not bring it back.
  Tap("CashOut/Panel/Close");
  EXPECT_FALSE(CanTap("RedeemNow"));

  OpenRedeemPage();
  Tap("LogIn");
  SavePicture(OverlayView::DrawScreen({}), "vuz_page");
  Tap("digger");
  EXPECT_THAT(Look().texts, Contains("digger"));
  Photograph("vuz_logged_in_" + GetParam());
  Tap("LogOut");
  SavePicture(OverlayView::DrawScreen({}), "vuz_log_out_" + GetParam());
  // The button in this dialog is found by its words, which differ between the two languages.
  Tap(GetParam() == "en-US" ? "Log out" : "Abmelden");
  EXPECT_TRUE(CanTap("LogIn"));
  // Logging out starts the wait of a day, so it is no quick way to withdraw with another account.
  EXPECT_GT(VuzManager::TimeToNextWithdraw().TotalHours(), 23);
}

// Two tests share this part of the hint. One of them only checks that it is absent and would pass
// unnoticed if the wording in the game changed, so keep the two in step.
constexpr const char* kWordsOfHand = "see how sats are paid out";

TEST_F(VuzPagesTest, AHandPointsAtTheSatsOnce) {
  const auto hand = Contains(HasSubstr(kWordsOfHand));
  RemoteConfigTable::Set("withdraw_unlock_stage", "0");
  EnterWith(5);
  Play(2);
  EXPECT_THAT(Look().texts, hand);
  Photograph("vuz_hand");
  Tap("Station1/Signpost");
  Photograph("vuz_hand_over_panel");
  // Opening the cash-out screen is what the hand asks for. From then on it stays away, also after
  // a kill.
  Tap("SatsCounter");
  Tap("CashOut/Panel/Close");
  EXPECT_THAT(Look().texts, Not(hand));
  KillAndReturn();
  EXPECT_THAT(Look().texts, Not(hand));
}

TEST_F(VuzPagesTest, ALongLoginKeepsTheOfflineEarningsWaitingBehindTheSuccess) {
  EnterWith(0);
  VuzManager::Instance()->AddSatoshis(20, Game::Vuz::SatoshiSourceType::Mission, {});
  OpenRedeemPage();
  Tap("Redeem");
  // The script waits 200 seconds on the login page, long enough for offline earnings to build up.
  // The namespace has to be named, because the fixture's own Play hides the free function.
  app::Play(ParseScript("200 tap digger"));
  Play(2);
  EXPECT_FALSE(CanTap("CollectEarnings"));
  EXPECT_GT(Gameplay::Economy::ClaimOfflineEarningsScreen::UnclaimedEarnings(), 0) << "A kill would lose them.";
  // The success screen comes first and the earnings behind it. The bonus follows only after the
  // quiet minute, so the player never meets all three at once.
  Tap("KeepDigging");
  const double before = Coins();
  Tap("CollectEarnings");
  EXPECT_GE(Coins(), before + 20);
  SitOutTheQuietMinute();
  EXPECT_TRUE(CanTap("ClaimBonus"));
}

TEST_F(VuzPagesTest, APlayerWhoIsLoggedInIsNotPrompted) {
  RemoteConfigTable::Set("withdraw_unlock_stage", "0");
  EnterWith(0);
  // Logs in without the cash-out screen, so the hand isn't gone merely because that screen was
  // opened. The 5000 sats would otherwise be reason enough to point at the counter.
  VUZZorv::VUZZorvAuthLogin::Instance()->Login(/*displayLoadingScreen=*/true, {}, {}, /*allowExternalLogin=*/true);
  Step(2);
  Tap("digger");
  EarnSats(5000);
  Play(1);
  EXPECT_THAT(Look().texts, Not(Contains(HasSubstr(kWordsOfHand))));
}

TEST(VuzInputLoginTest, AGamertagIsTakenOutOfAnAddressOrALink) {
  for (const char* text : {"digger", "digger@vuz.gg", "https://vuz.gg/digger", "vuz.gg/digger"}) {
    EXPECT_EQ(Game::Vuz::VuzInputLogin::TrimGamertag(text), "digger");
  }
}

class GamertagLoginTest : public VuzPagesTest {
 protected:
  // The switch from the login to the gamertag field has to be set before the game is entered. Each
  // test then starts on the page with the field, with 20 sats to redeem.
  GamertagLoginTest() {
    RemoteConfigTable::Set("vuzLogin", "false");
    EnterWith(20);
    OpenRedeemPage();
  }
};

TEST_F(GamertagLoginTest, OnlyAKnownGamertagIsSavedAndOpensTheButton) {
  EXPECT_FALSE(CanTap("Redeem"));
  Type("");
  EXPECT_THAT(Look().texts, Contains("Please enter a gamertag to proceed"));
  // The slash and the question mark have a meaning in an address. They must go out as %2F and %3F,
  // or the server would be asked for something else.
  Type("no/body?");
  EXPECT_THAT(Look().texts, Contains("No Account found, please check your details"));
  EXPECT_EQ(Lookups("no%2Fbody%3F"), 1);
  EXPECT_FALSE(CanTap("Redeem") || VuzManager::SavedGamertag());
  Photograph("vuz_gamertag_unknown");

  // The answer takes a second and Type() plays only half of one, so the picture shows the check
  // still running. The next second of play brings the answer.
  Vuz().AnswerLate(1);
  Type("digger@vuz.gg");
  Photograph("vuz_gamertag_loading");
  Play(1);
  EXPECT_TRUE(CanTap("Redeem"));
  EXPECT_EQ(VuzManager::SavedGamertag(), "digger");

  // The next run checks the saved one by itself.
  CloseAndReopen();
  Boot();
  Play(4);
  OpenRedeemPage();
  EXPECT_EQ(Lookups("digger"), 1);
  EXPECT_TRUE(CanTap("Redeem"));
}

TEST_F(GamertagLoginTest, AnotherGamertagMustBeConfirmedAndCostsADay) {
  Type("digger");
  Type("rookie");
  // The first gamertag is free, and refusing the change must leave both the name and the wait
  // untouched: the time is still below zero. Only the confirmed change sets it to 24 hours.
  Tap("KeepGamertag");
  EXPECT_THAT(Look().texts, Contains("digger"));
  EXPECT_LT(VuzManager::TimeToNextWithdraw().TotalHours(), 0);

  Type("rookie");
  Tap("ChangeGamertag");
  EXPECT_EQ(VuzManager::SavedGamertag(), "rookie");
  EXPECT_NEAR(VuzManager::TimeToNextWithdraw().TotalHours(), 24, 0.01);
}

TEST_F(GamertagLoginTest, AFailedLookupIsTriedSixTimesUnlessItWasABadRequest) {
  // An overloaded server is asked again, up to six times in all, before the player is told. A bad
  // request would fail the same way each time, so it is sent once. The second part uses another
  // gamertag because lookups are counted by address.
  Vuz().FailWith(503);
  Type("digger");
  Play(8);
  EXPECT_EQ(Lookups("digger"), 6);
  EXPECT_THAT(Look().texts, Contains("Connection timed out! Try again later."));

  Vuz().FailWith(400);
  Type("rookie");
  Play(2);
  EXPECT_EQ(Lookups("rookie"), 1);
  EXPECT_THAT(Look().texts, Contains("Could not reach server, please check your connection"));
  EXPECT_FALSE(CanTap("Redeem"));
}

TEST_F(GamertagLoginTest, ClosingTheScreenDuringACheckLeavesTheFieldUsable) {
  // The first check never gets its answer. Closing the screen has to drop it, so that the field
  // takes a new gamertag and the saved one is the second.
  Vuz().StaySilent();
  Type("digger");
  Tap("CashOut/Panel/Close");
  Vuz().AnswerNormally();
  OpenRedeemPage();
  Type("rookie");
  EXPECT_EQ(VuzManager::SavedGamertag(), "rookie");
}

}  // namespace
}  // namespace app
