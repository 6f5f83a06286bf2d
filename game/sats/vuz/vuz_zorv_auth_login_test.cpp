#include "engine/net/url.h"
#include "engine/platform/app_facts.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "engine/storage/sealing.h"
#include "engine/time/clock.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/framework/web/addresses/url_with_params.h"
#include "game/sats/vuz/get_user_info_handler.h"
#include "game/sats/vuz/oauth_login.h"
#include "game/sats/vuz/vuz_fixture_test.h"
#include "game/save/save_manager.h"
#include "game/save/serialization/serializer.h"
#include "game/save/states/save_state_manager.h"
#include "services/device/system_links_stand_in.h"
#include "services/outside.h"
#include "services/vuz/vuz_accounts.h"

namespace VUZZorv {
namespace {

using engine::Preferences;
using services::kVuzTokenAddress;
using services::kVuzUserDataAddress;
using services::ServerReply;
using Zorv::UI::LoadingScreenController;
using Login = VUZZorvAuthLogin;
namespace VuzAccounts = services::VuzAccounts;

class VuzLoginTest : public VuzFixture {
 protected:
  // The game is already running when a test body begins. Tests that prepare storage or a start
  // link close it first and call Start again themselves.
  VuzLoginTest() {
    engine::Platform::Get<engine::AppFacts>().isDevelopment = true;
    Start();
    Settle();
  }

  static services::SystemLinksStandIn& Links() { return services::Get<services::SystemLinksStandIn>(); }
  static bool HasToken() { return GetUserInfoHandler::SavedToken().has_value(); }
  // Reads the address told last, so a login must have opened the browser, with nothing told since.
  // A missing parameter throws.
  static std::string OfThePage(const char* name) { return OauthLogin::getParam(Links().Told().back(), name).value(); }
  // What VUZ's page would send the game.
  static std::string LinkFor(const char* gamerTag) {
    return OauthLogin::RedirectUrl() + "?code=" + VuzAccounts::IssueCode(gamerTag, OfThePage("code_challenge")) +
           "&state=" + OfThePage("state");
  }
};

TEST(OauthLoginTest, TheChallengeIsThatOfTheStandard) {
  // A known pair of verifier and challenge. The hash has 256 bits, and at 6 bits a character that
  // takes 43 characters without padding.
  EXPECT_EQ(OauthLogin::URLEncode(OauthLogin::Sha256("dBjftJeZ4CVP-mB92K27uhbUJU1p1r_wW1gFWFOEjXk")),
            "E9Melhoa2OwvFrEMTJguCHaoeK1t8URWbuGJSstw-cM");
  const OauthLogin::ProofKey key = OauthLogin::GeneratePKCE();
  EXPECT_THAT(key.verifier, testing::MatchesRegex("[A-Za-z0-9_-]{43}"));
  EXPECT_NE(key.verifier, OauthLogin::GeneratePKCE().verifier);
}

TEST(OauthLoginTest, AParameterIsFoundInAnyLetterCase) {
  // The name matches in any case, but the value comes back as it stands: a%20c is not decoded.
  EXPECT_EQ(OauthLogin::getParam("a://b?Code=a%20c&state=x", "code"), "a%20c");
  EXPECT_EQ(OauthLogin::getParam("a://b?Code=abc&state=x", "state"), "x");
  EXPECT_EQ(OauthLogin::getParam("a=b", "state"), std::nullopt);
}

TEST_F(VuzLoginTest, AFirstLoginGoesThroughTheBrowserAndLaterOnesDoNot) {
  std::string heard;
  Login::AuthCompleteAction() += [&] { heard += "auth:" + Login::GamerTag() + " "; };
  // The word depends on the list, so a NewLoginAction raised before the tag is listed would show
  // up as "too early".
  Login::NewLoginAction() += [&] { heard += Login::HasAnyGamerTags() ? "new " : "too early "; };

  BeginLogin();
  EXPECT_TRUE(LoadingScreenController::IsDisplaying());
  // The link in download_link holds encoded text and is encoded once more as a parameter: a space
  // is %20 inside and %2520 here, an opening bracket %28 and then %2528.
  EXPECT_THAT(Links().Told().back(),
              testing::MatchesRegex("OpenAddress https://api.vuz.example/oauth2/authorize\\?"
                                    "redirect_uri=lanternhollow%3A%2F%2Fvuz-login&scope=user&client_id=lantern-hollow&"
                                    "response_type=code&code_challenge=.{43}&code_challenge_method=S256&state=.{36}&"
                                    "download_link=https%3A[^&]*company_name%3D%2520%2528Zorv%2529"));
  Press("digger");
  EXPECT_EQ(outcome, "digger");
  EXPECT_FALSE(LoadingScreenController::IsDisplaying());

  BeginLogin();
  Play(2);
  EXPECT_EQ(outcome, "digger");
  // The second login adds only "auth", because the player was logged in when it began.
  EXPECT_EQ(heard, "auth:digger new auth:digger ");

  Restart();
  EXPECT_EQ(Login::GamerTag(), "digger");
  EXPECT_EQ(Login::GamerTagId(), VuzAccounts::Find("digger")->id);
  // Tag and id come from the save; the user info lives in memory and is absent until a login of
  // this run succeeds.
  EXPECT_FALSE(Login::CachedUserInfo());
  BeginLogin();
  EXPECT_EQ(outcome, "digger");
}

TEST_F(VuzLoginTest, AnAddressCanNameTheGamerTagAndTheUserId) {
  // The parameters are looked up by namespace and class name joined with dots, so renaming either
  // class breaks the addresses that use it.
  const auto valueOf = &Zorv::Web::UrlWithParams::GetParameterValueFromParameterType;
  BeginLogin();
  Press("digger");
  EXPECT_EQ(valueOf("Game.Vuz.ParameterVuzGamertag"), "digger");
  EXPECT_EQ(valueOf("Game.Vuz.ParameterVuzUserId"), VuzAccounts::Find("digger")->id);
}

TEST_F(VuzLoginTest, ALogoutAsksFirstAndLeavesOnlyTheList) {
  LogIn("digger");
  std::string heard;
  Login::LogoutCompleteAction() += [&] { heard += " event"; };
  for (const char* answer : {"Cancel", "Log out"}) {
    // On the second pass this also proves that "Cancel" left both login and token in place.
    EXPECT_TRUE(Login::IsLoggedIn() && HasToken());
    Login::Instance()->Logout([&] { heard += " complete"; }, [&] { heard += "cancel"; });
    Settle();
    Press(answer);
  }
  EXPECT_EQ(heard, "cancel complete event");

  Restart();
  EXPECT_FALSE(Login::IsLoggedIn() || HasToken());
  EXPECT_EQ(Login::GamerTagId(), "");
  // Here digger logs in for the second time, after rookie. The list still holds each tag once, in
  // the order of their first logins.
  LogIn("rookie");
  LogOut();
  LogIn("digger");
  Zorv::Save::SaveManager::SaveAll();
  EXPECT_EQ(Preferences::GetString("VUZGamertags"), R"(["digger","rookie"])");
}

TEST_F(VuzLoginTest, ComingBackWithoutALinkIsACancelASecondLater) {
  BeginLogin();
  Leave(600);
  Press("Cancel");
  // Coming back doesn't end the login at once. It is still undecided here, and the cancel arrives
  // within the next three seconds, without a popup.
  EXPECT_EQ(outcome, "");
  Play(3);
  EXPECT_EQ(outcome, "-1");
  EXPECT_EQ(Covering(), "");
  EXPECT_FALSE(LoadingScreenController::IsDisplaying() || Login::IsLoggedIn() || HasToken());
}

TEST_F(VuzLoginTest, ABrowserThatNeverOpensKeepsNobodyWaiting) {
  Links().StaySilent();
  BeginLogin();
  Play(5);
  // The wait ends somewhere between the 5 seconds played so far and the 15 reached below.
  EXPECT_TRUE(LoadingScreenController::IsDisplaying());
  Play(10);
  EXPECT_EQ(outcome, "-1");
  EXPECT_FALSE(LoadingScreenController::IsDisplaying());

  Links().AnswerNormally();
  // The login given up above must not block the next one.
  LogIn("digger");
  EXPECT_EQ(outcome, "digger");
}

TEST_F(VuzLoginTest, OnlyTheLinkOfOurOwnLoginIsTakenAndOnlyOnce) {
  const std::string redirect = OauthLogin::RedirectUrl();
  // With no login under way there is no state to compare with. Neither an empty state nor a
  // missing one may count as a match.
  for (const char* query : {"?code=theirs&state=", "?code=theirs"}) Links().SendLink(redirect + query);
  Settle();

  BeginLogin();
  const std::string ours = LinkFor("digger");
  // Each of these links has one thing wrong: the first the state, the second the address, although
  // its state is right.
  Links().SendLink(redirect + "?code=theirs&state=other");
  Links().SendLink("mine://shop?code=theirs&state=" + OfThePage("state"));
  Press("Cancel");
  EXPECT_EQ(Server().TimesAsked(kVuzTokenAddress), 0);

  // Sent before time moves on, while the return from the browser hasn't yet become a cancel. The
  // repeated link and the one with an empty state come after the first has used up the saved
  // state, so one exchange is made in all.
  for (const std::string& link : {ours, ours, redirect + "?code=theirs&state="}) Links().SendLink(link);
  Play(2);
  EXPECT_EQ(outcome, "digger");
  EXPECT_EQ(Server().TimesAsked(kVuzTokenAddress), 1);
  EXPECT_FALSE(Preferences::HasKey("verifier") || Preferences::HasKey("state"));
}

TEST_F(VuzLoginTest, ALinkThatStartsTheGameAnewStillGetsTheToken) {
  BeginLogin();
  const std::string link = LinkFor("digger");
  // The verifier and the state have to survive the end of the process, or the code in the link
  // could not be exchanged.
  KillAndReopen(60);
  Links().startLink = link;
  Start();
  Settle();
  // The link only brings the token, as no login is waiting for it. The next login uses that token
  // and succeeds without the browser.
  EXPECT_FALSE(Login::IsLoggedIn());

  BeginLogin();
  EXPECT_EQ(outcome, "digger");
}

TEST_F(VuzLoginTest, WithoutABrowserTheLoginFailsInPlaceOfWaiting) {
  BeginLogin(/*allowExternalLogin=*/false);
  // Joined so that one check covers both: the code is 9999 and nothing covers the screen.
  EXPECT_EQ(outcome + Covering(), "9999");

  Links().FailWith(1);
  BeginLogin();
  EXPECT_EQ(outcome, "0");
  EXPECT_EQ(TakeErrors().size(), 1);
}

// The code is the HTTP status even when the status is fine and the body is not: "<html>" with 200
// fails as 200. An answer marked as an error fails too, though it carries a gamer tag.
TEST_F(VuzLoginTest, AnAnswerThatIsNoGoodFailsTheLoginWithItsCode) {
  const struct {
    const char* address;
    ServerReply reply;
    std::string code;
  } cases[] = {
      {kVuzTokenAddress, {.status = 503}, "503"},
      {kVuzTokenAddress, {.body = "<html>"}, "200"},
      {kVuzUserDataAddress, {.status = 502, .body = "Bad gateway"}, "502"},
      {kVuzUserDataAddress, {.body = "<html>"}, "200"},
      {kVuzUserDataAddress, {.body = R"({"error":true,"data":{"data":{"gamertag":"digger"}}})"}, "200"},
      {kVuzUserDataAddress, {.body = R"({"data":{"success":true}})"}, "200"},
  };
  for (const auto& [address, reply, code] : cases) {
    SCOPED_TRACE(reply.body);
    // Every case starts as a first login, without a token from the case before.
    WipePhone();
    Start();
    Server().Route(address, reply);
    LogIn("digger");
    EXPECT_EQ(outcome, code);
    EXPECT_THAT(Covering(), testing::EndsWith("\nError code: " + code));
    // The token is saved before the user data is asked for, so a failure in that second step keeps
    // it.
    EXPECT_EQ(HasToken(), address == kVuzUserDataAddress);
    EXPECT_FALSE(Login::IsLoggedIn() || LoadingScreenController::IsDisplaying());
  }
}

TEST_F(VuzLoginTest, ASavedTokenIsUsedRefreshedOrGivenUp) {
  const auto nothing = [] {};
  const auto offline = [] { services::Outside::SetOnline(false); };
  const auto putBackTheDate = [] { engine::Clock::ShiftDeviceClock(engine::TimeSpan::FromDays(-365)); };
  const auto refuseUserData = [] { Server().Route(kVuzUserDataAddress, {.status = 401}); };
  // Hours are the token's age, and refreshes counts requests to the token address after the
  // restart. At 23 hours the token is used as it is, at 24 it is refreshed first. After 24 * 31 =
  // 744 hours the refresh is tried once and refused, and the browser opens.
  const struct {
    const char* name;
    double hours;
    // A plain function pointer, so the lambdas above can't capture anything.
    void (*mishap)();
    std::string ends;
    int refreshes;
    bool keepsToken;
  } cases[] = {
      {"young", 23, nothing, "digger", 0, true},
      {"a day old", 24, nothing, "digger", 1, true},
      {"expired", 100, nothing, "digger", 1, true},
      {"expired, and made under a wrong date", 100, putBackTheDate, "digger", 1, true},
      {"beyond refreshing", 24 * 31, nothing, "browser", 1, false},
      {"young and revoked", 1, VuzAccounts::RevokeAll, "browser", 0, false},
      {"young and offline", 1, offline, "0", 0, true},
      {"old and offline", 25, offline, "0", 0, false},
      {"refused however fresh", 25, refuseUserData, "401", 2, true},
  };
  for (const auto& row : cases) {
    SCOPED_TRACE(row.name);
    WipePhone();
    Start();
    LogIn("digger");
    Restart(row.hours);
    // The mishap strikes after the restart, so the login before it always runs under normal
    // conditions.
    row.mishap();
    BeginLogin();
    // An open browser means that the login is still undecided, so the word stands in for an
    // outcome.
    EXPECT_EQ(IsBrowserOpen() ? "browser" : outcome, row.ends);
    EXPECT_EQ(Server().TimesAsked(kVuzTokenAddress), row.refreshes);
    EXPECT_EQ(HasToken(), row.keepsToken);
    // Holds in every row, because only a logout clears the saved tag.
    EXPECT_TRUE(Login::IsLoggedIn());
  }
}

TEST_F(VuzLoginTest, TheBlacklistFlagComesFromBesideTheUser) {
  VuzAccounts::Put({.id = "7", .gamerTag = "outlaw", .isBlacklisted = true});
  LogIn("outlaw");
  // The flag doesn't fail the login; whoever cares about it reads it from the user info.
  EXPECT_TRUE(Login::CachedUserInfo().value().Blacklisted());
}

TEST_F(VuzLoginTest, ATokenThatWasStoredPlainIsStillRead) {
  KillAndReopen();
  const std::string record =
      Zorv::Serialization::Serializer::Serialize(AccessTokenInfo(VuzAccounts::IssueTokens("rookie").accessToken, ""));
  // Written while the game is closed, so that Start finds it as a record left by an earlier run.
  // The next save seals it.
  Preferences::SetString("SavedVUZAccessTokenInfo", record);
  Start();
  BeginLogin();
  EXPECT_EQ(outcome, "rookie");
  Zorv::Save::SaveManager::SaveAll();
  EXPECT_TRUE(engine::IsSealed(Preferences::GetString("SavedVUZAccessTokenInfo")));
}

TEST_F(VuzLoginTest, NoFileLogOrSaveStateShowsASecret) {
  Play(1);
  Consent();
  std::string everything;
  // Saves first, so that values still in memory reach the files that are searched. The texts of
  // both searches add up in one string.
  const auto lookEverywhere = [&] {
    Zorv::Save::SaveManager::SaveAll();
    everything += Zorv::Save::SaveStateManager::GetCurrentSaveStateSerialized();
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
      if (file.is_regular_file()) everything += engine::Files::ReadText(file.path());
    }
    for (const engine::LogEntry& entry : log) everything += entry.text;
  };

  BeginLogin();
  const std::string link = LinkFor("digger");
  // The verifier can be had only now, while the login is open, since a used link removes it.
  std::vector secrets{engine::Unseal(Preferences::GetString("verifier"), "verifier").value(),
                      OauthLogin::getParam(link, "code").value()};
  lookEverywhere();
  Links().SendLink(link);
  Press("Cancel");
  const AccessTokenInfo tokens = GetUserInfoHandler::SavedToken().value();
  secrets.insert(secrets.end(), {tokens.accessToken, tokens.refreshToken, engine::PercentEncode(tokens.accessToken)});
  // The token is put where the user should be, so the answer can't be used and the failure is
  // handled with a secret in its text.
  Server().Route(kVuzUserDataAddress, {.body = R"({"data":{"data":")" + tokens.accessToken + R"("}})"});
  BeginLogin();
  Press("OK");
  Play(20);
  lookEverywhere();

  // These two prove that the search reached the saved record and the log. Without them, a search
  // through nothing would pass.
  ASSERT_TRUE(everything.find("SavedVUZAccessTokenInfo") != std::string::npos);
  ASSERT_TRUE(everything.find("Code exchange succeeded") != std::string::npos);
  for (const std::string& secret : secrets) EXPECT_EQ(everything.find(secret), std::string::npos) << secret;
}

}  // namespace
}  // namespace VUZZorv
