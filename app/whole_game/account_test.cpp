// The account's card in the options, and the choice between two accounts, as a player meets them.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/platform/app_facts.h"
#include "engine/platform/clipboard.h"
#include "engine/platform/system_overlay.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/analytics/stats/player_stat_time_played.h"
#include "game/floor/offline_earnings/offline_earnings_processor.h"
#include "game/ui/services/ui_focus_handler.h"
#include "services/backend/backend_stand_in.h"
#include "services/backend/games_sign_in_stand_in.h"
#include "services/outside.h"

namespace app {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;
using Auth = Zorv::Authentication::AuthenticationController;

class AccountTest : public PlayingFixture {
 protected:
  static std::string Copied() { return engine::Platform::Get<engine::Clipboard>().Read(); }

  static void EnterWithoutSigningIn() {
    // Must come before Boot, or there would be no sign-in question for the script to cancel.
    services::Get<services::GamesSignInStandIn>().signsInSilently = false;
    Boot();
    app::Play(ParseScript("1 tap Cancel\n3 tap AcceptTerms\n4 tap AgeSlider\n4.5 tap ConfirmAge"));
    Play(2);
  }
  static void Link() {
    OpenOptions();
    app::Play(ParseScript("0 tap LinkAccount\n1 tap Sign in"));
    Play(1);
  }
  // And takes a new phone.
  void LeaveAMineInTheGamesAccount() {
    Enter();
    Wallet(CurrencyType::HardCurrency).SetCurrency(777);
    // 3723 seconds are 1 hour, 2 minutes and 3 seconds, which the choice shows as 1h02. The time
    // and the 777 gems are the marks by which the tests recognise this mine.
    Zorv::PlayerStats::PlayerStatTimePlayed::ManuallySetTimePlayed(3723);
    Leave(1);
    SwitchToPhone("new");
  }
  // The next start, which is signed in, finds both.
  static void GiveThePhoneAnAccount() {
    services::Get<services::BackendStandIn>().Accounts().LogIn({services::Identity::Kind::AndroidDevice, "new"}, true);
  }
};

// The game starts without a connection, so there is no id to show or copy yet. Once online, it
// gets six seconds to sign in by itself, without a restart.
TEST_F(AccountTest, TheOptionsShowAndCopyTheIdOnceTheLineIsBack) {
  services::Outside::SetOnline(false);
  Enter();
  OpenOptions();
  EXPECT_THAT(Look().texts, IsSupersetOf({"None yet", "No connection to your account"}));
  EXPECT_FALSE(CanTap("CopyPlayerId"));
  Photograph("account_offline");

  services::Outside::SetOnline(true);
  Play(6);
  Tap("CopyPlayerId");
  EXPECT_EQ(Copied(), Auth::PlayerId());
  // The id is only known at run time; c_str() gives it the type of the texts beside it.
  EXPECT_THAT(Look().texts, IsSupersetOf({Copied().c_str(), "Copied!", "Kept by your games account"}));
  Photograph("account_linked");
}

TEST_F(AccountTest, WhoDeclinedAtFirstLinksInTheOptions) {
  EnterWithoutSigningIn();
  const std::string player = Auth::PlayerId();
  Link();
  EXPECT_THAT(Look().texts, Contains("Kept by your games account"));
  // The declined sign-in is logged as an error. Nothing else may have been.
  EXPECT_THAT(TakeErrors(), testing::Each(HasSubstr("Error code: Canceled")));

  SwitchToPhone("new");
  Boot();
  Play(2);
  // The same id on another phone proves that the link is kept by the account and not by the
  // device.
  EXPECT_EQ(Auth::PlayerId(), player);
}

// The device's mine is new, at 0h00, and the account's is at 1h02. Choosing the account's warns of
// losing the other, and only the confirmation brings the 777 gems.
TEST_F(AccountTest, LinkingToAnAccountWithAMineShowsBothAndBringsTheChosenOne) {
  LeaveAMineInTheGamesAccount();
  EnterWithoutSigningIn();
  Link();
  EXPECT_THAT(Look().texts, IsSupersetOf({"This Device", "Time Played : 0h00", "Time Played : 1h02"}));
  Photograph("account_choice");

  Tap("GamesAccount/Keep");
  EXPECT_THAT(Look().texts, Contains(HasSubstr("The mine on this device (0h00) is lost")));
  Photograph("account_confirmation");
  Tap("ConfirmAccount");
  Play(6);
  EXPECT_EQ(Gems(), 777);
  EXPECT_TRUE(CanTap("OpenProfile"));
  TakeErrors();
}

TEST_F(AccountTest, WhileThePhonesOwnRecordCantBeReadALinkSaysThatItFailed) {
  LeaveAMineInTheGamesAccount();
  GiveThePhoneAnAccount();
  auto accounts = services::Get<services::BackendStandIn>().Accounts();
  // A lone brace is JSON cut short, so the phone's record exists but can't be read. The link then
  // has to report a failure instead of offering a choice.
  accounts.SetUserData(accounts.LogIn({services::Identity::Kind::AndroidDevice, "new"}, false), "SaveState", "{");
  EnterWithoutSigningIn();
  Link();
  EXPECT_THAT(Look().texts, Contains("That didn't work. Please try again."));
  TakeErrors();
}

// The first play is offline, so the phone gets a mine of its own without meeting the account's.
// After an hour away and back online, both the choice and the welcome with its earnings are due,
// and the choice has to come first.
TEST_F(AccountTest, TheWelcomeBackWaitsForTheChoice) {
  LeaveAMineInTheGamesAccount();
  GiveThePhoneAnAccount();
  services::Outside::SetOnline(false);
  Enter();
  SkipTutorial();
  CloseAndReopen(3600);
  services::Outside::SetOnline(true);
  Boot();
  Play(5);
  Photograph("account_choice_on_return");
  EXPECT_FALSE(Game::UI::UIFocusHandler::IsScreenClear());
  EXPECT_FALSE(CanTap("CollectEarnings"));

  Tap("DeviceAccount/Keep");
  Tap("ConfirmAccount");
  Photograph("account_welcome_after_choice");
  // Read after the choice and before collecting, so that the rise can only come from the earnings.
  const double coins = Coins();
  Tap("CollectEarnings");
  EXPECT_GT(Coins(), coins);
  SitOutTheQuietMinute();
  for (const char* button : {"AllowReminders", "Allow"}) Tap(button);
  EXPECT_TRUE(CanTap("OpenProfile"));
}

TEST_F(AccountTest, TheKeenPlayerKeepsTheLongerMineAlsoOverTheFirstQuestions) {
  LeaveAMineInTheGamesAccount();
  GiveThePhoneAnAccount();
  Boot();
  // A new mine would start near 0, so passing 3723 by five seconds shows that the longer one was
  // chosen and is being played.
  Keen::PlayUntil([] { return Zorv::PlayerStats::PlayerStatTimePlayed::TotalSecondsPlayed() > 3723 + 5; }, 30);
  EXPECT_EQ(Gems(), 777);
}

TEST_F(AccountTest, ItAllFitsInGerman) {
  LeaveAMineInTheGamesAccount();
  // Set after the change of phone and before the boot, so that the new phone starts in German.
  engine::Platform::Get<engine::AppFacts>().deviceCulture = "de-DE";
  EnterWithoutSigningIn();
  Link();
  Photograph("account_choice_de");
  Tap("DeviceAccount/Keep");
  Photograph("account_confirmation_de");
  // Going back and deciding later must leave things as they were: the account isn't linked and
  // linking is still offered.
  Tap("BackToAccounts");
  Tap("DecideLater");
  EXPECT_TRUE(CanTap("LinkAccount"));
  Photograph("account_not_linked_de");
  TakeErrors();
}

}  // namespace
}  // namespace app
