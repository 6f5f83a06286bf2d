// The login at the start, and the controller below it.
#include "engine/platform/app_facts.h"
#include "game/accounts/auth/async_call_auth_player_id.h"
#include "game/accounts/auth/auth_component.h"
#include "game/accounts/auth/auth_fixture_test.h"
#include "services/crash_reports/crash_reports_stand_in.h"
#include "services/outside.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/criterion_fixture.h"

namespace Zorv::Authentication {
namespace {

using engine::SystemOverlay;
using services::AnalyticsStandIn;
using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using enum AuthFlowStage;

class LoginTest : public AuthFixture {
 protected:
  void Begin() {
    // Old stages must go, or AwaitEnd would stop at once at the Completed of an earlier run. The
    // subscription precedes Start so that AuthPrimary is not missed.
    stages.clear();
    AuthFlowController::AuthFlowStageReachedAction() += [this](AuthFlowStage stage) { stages.push_back(stage); };
    Start();
  }
  void AwaitEnd() {
    PlayUntil([this] { return std::ranges::count(stages, Completed) > 0; });
  }
  std::string RunFlow() {
    Begin();
    AwaitEnd();
    return Auth::PlayerId();
  }
  static void AnswerSignIn(const char* button) {
    PlayUntil([] { return SystemOverlay::Current() != nullptr; });
    SystemOverlay::Press(button);
  }
  static std::optional<std::string> LinkedGamesPlayer() {
    return Backend().Accounts().InfoOf(Auth::PlayerId()).GooglePlayGamesPlayerId;
  }
  // Shows a needless second account even where the player's id looks right.
  static std::int64_t AccountCount() { return Backend().Database().Value("SELECT count(*) FROM accounts").AsInteger(); }

  std::vector<AuthFlowStage> stages;
};

TEST_F(LoginTest, TheAccountComesBackByTheDeviceAndOnANewPhoneByTheGamesSignIn) {
  const std::string player = RunFlow();
  // Nobody has an account yet, but the games sign-in yields one within AuthRecovery, so
  // CreateNewAccount is not reached.
  EXPECT_THAT(stages, ElementsAre(AuthPrimary, Begun, NoPrimaryFound, AuthRecovery, Completed));
  EXPECT_TRUE(Auth::PrimaryAccountIsActive());
  EXPECT_EQ(services::Get<services::CrashReportsStandIn>().Keys().at("auth_player_id"), player);

  // The device's identity outlives the wipe and leads to the account, so there is no recovery. The
  // new phone is unknown and needs the games sign-in; on the friend's, neither identity is known.
  WipePhone();
  EXPECT_EQ(RunFlow(), player);
  EXPECT_THAT(stages, ElementsAre(AuthPrimary, Begun, Completed));

  SwitchToPhone("new");
  EXPECT_EQ(RunFlow(), player);

  SwitchToPhone("a friend's");
  services::GamesSignInStandIn::SetAccount("friend");
  EXPECT_NE(RunFlow(), player);
}

TEST_F(LoginTest, ARecoveryWhoseLastReadTimesOutLeavesTheSessionWithThePlayer) {
  Begin();
  // The id is assigned when a read has succeeded, so that read is through and only the later ones
  // go unanswered.
  Auth::AssignedPlayerIdAction() += [] { BackendIn("GetPlayerCombinedInfo").StaySilent(); };
  AwaitEnd();
  EXPECT_TRUE(Auth::IsAuthenticated());
  EXPECT_TRUE(Auth::PrimaryAccountIsActive());
  EXPECT_THAT(TakeErrors(), Contains(HasSubstr("failed to get account info")));
}

TEST_F(LoginTest, ALoginTellsItsStepsInOrder) {
  RunFlow();
  // The second login finds its account by the device. It still counts as the first id on this
  // phone, for the wipe took the memory of the earlier one.
  WipePhone();
  std::vector<std::string> told;
  const auto note = [&told](auto& event, const char* name) { event += [&told, name] { told.emplace_back(name); }; };
  note(Auth::StartedAuthenticateProcessAction(), "started");
  note(Auth::AssignedPlayerIdAction(), "id");
  note(Auth::AssignedIdForFirstTimeOnDeviceAction(), "first id");
  note(Auth::AccountStateUpdatedAction(), "state");
  note(Auth::ConcludedAuthenticateProcessAction(), "concluded");
  note(AuthFlowController::AuthFlowSuccessAction(), "caller");
  note(Auth::PrimaryAuthenticationCompleteAction(), "primary");
  note(Auth::AuthenticationCompleteAction(), "component");
  RunFlow();
  EXPECT_THAT(told, ElementsAre("started", "id", "first id", "state", "concluded", "caller", "primary", "component"));
}

TEST_F(LoginTest, WhoDeclinesTheSignInGetsAnAccountAndIsNotAskedAgain) {
  Games().signsInSilently = false;
  Begin();
  AnswerSignIn("Cancel");
  AwaitEnd();
  EXPECT_THAT(stages, ElementsAre(AuthPrimary, Begun, NoPrimaryFound, AuthRecovery, UserCancelledRecovery,
                                  CreateNewAccount, Completed));
  const std::string player = Auth::PlayerId();

  // The refusal has to outlast a restart. The silent sign-in is turned off again after it, so that
  // only a manual one could bring up the question.
  CloseAndReopen();
  Games().signsInSilently = false;
  EXPECT_EQ(RunFlow(), player);
  EXPECT_THAT(Games().Told(), Not(Contains("ManuallyAuthenticate")));
  EXPECT_EQ(LinkedGamesPlayer(), std::nullopt);
  EXPECT_THAT(TakeErrors(), Each(HasSubstr("Error code: Canceled")));

  // Once signed in, the player is linked unasked; and so is another who takes over the phone.
  for (const char* account : {"miner", "heir"}) {
    CloseAndReopen();
    services::GamesSignInStandIn::SetAccount(account);
    // The device decides whose account it is, so the heir gets the same player, and only the games
    // link moves from one to the other.
    EXPECT_EQ(RunFlow(), player);
    EXPECT_EQ(LinkedGamesPlayer(), account);
  }
}

TEST_F(LoginTest, AGamesServiceThatFailsGetsThreeTries) {
  Games().FailWith(1);
  RunFlow();
  // A broken service is not taken for a refusal: UserCancelledRecovery is missing here, and the
  // new account comes after the third try.
  EXPECT_THAT(stages, ElementsAre(AuthPrimary, Begun, NoPrimaryFound, AuthRecovery, CreateNewAccount, Completed));
  EXPECT_EQ(std::ranges::count(Games().Told(), "ManuallyAuthenticate"), 3);
  EXPECT_THAT(TakeErrors(), Each(HasSubstr("InternalError")));
}

TEST_F(LoginTest, ASlowSignInStillBringsTheAccountToANewPhoneAndLinksAnOldOne) {
  Games().AnswerLate(3);
  const std::string player = RunFlow();
  for (const char* phone : {"new", ""}) {
    SwitchToPhone(phone);
    services::GamesSignInStandIn::SetAccount(*phone ? "miner" : "heir");
    Games().AnswerLate(3);
    EXPECT_EQ(RunFlow(), player);
  }
  // The link has moved to the heir within the one account, so no late answer was taken for a
  // missing account.
  EXPECT_EQ(LinkedGamesPlayer(), "heir");
  EXPECT_EQ(AccountCount(), 1);
}

TEST_F(LoginTest, ASignInThatHangsFromTheStartKeepsNobodyWithoutAnAccount) {
  Games().StaySilent();
  Begin();
  Wait(15);
  EXPECT_TRUE(Auth::IsAuthenticated());
  // While the first sign-in hangs, further tries are turned away with this error, and the flow
  // must reach an account without them.
  EXPECT_THAT(TakeErrors(), Each(HasSubstr("Login already active")));
}

TEST_F(LoginTest, ASignInThatTakesHalfAMinuteIsLinkedWhenItIsThrough) {
  Games().AnswerLate(30);
  Begin();
  Wait(15);
  EXPECT_TRUE(Auth::IsAuthenticated());
  EXPECT_EQ(LinkedGamesPlayer(), std::nullopt);
  // Calls that follow the sign-in would otherwise be 30 seconds late as well and outlast the
  // second wait. By its end 15 + 20 = 35 seconds have passed, and the link must be there without a
  // restart.
  Games().AnswerNormally();
  Wait(20);
  EXPECT_EQ(LinkedGamesPlayer(), "miner");
  TakeErrors();
}

TEST_F(LoginTest, AGamesServiceThatStaysSlowKeepsNobodyFromPlaying) {
  Games().AnswerLate(25);
  Begin();
  Wait(30);
  // The loading screen has to be gone by now, while a process may still run behind it; after the
  // second wait that must have ended too.
  EXPECT_FALSE(IsLoading());
  Wait(30);
  EXPECT_FALSE(IsLoading() || Auth::IsAuthenticating());
  TakeErrors();
}

TEST_F(LoginTest, ACodeThatNeverComesIsAskedForAgain) {
  Begin();
  // These steps let the sign-in through before the service falls silent, so it is the request for
  // the code that gets no answer.
  Step(3);
  Games().StaySilent();
  Wait(5);
  Games().AnswerNormally();
  Wait(8);
  EXPECT_EQ(LinkedGamesPlayer(), "miner");
}

TEST_F(LoginTest, TheSignInWaitsForThePlayerButNotForAServiceThatHangs) {
  Games().signsInSilently = false;
  Begin();
  PlayUntil([] { return SystemOverlay::Current() != nullptr; });
  // Time that the player spends on the open question must not count as a time-out: the stages are
  // those of a plain recovery.
  Step(2, 60);
  AnswerSignIn("Sign in");
  AwaitEnd();
  EXPECT_THAT(stages, ElementsAre(AuthPrimary, Begun, NoPrimaryFound, AuthRecovery, Completed));

  SwitchToPhone("new");
  Games().signsInSilently = false;
  Begin();
  Step(3);
  // Now it is the service that hangs, with nobody answering a question, and the login has to give
  // up on it and go on.
  Games().StaySilent();
  Wait(32);
  EXPECT_TRUE(Auth::IsAuthenticated());
  EXPECT_THAT(TakeErrors(), Each(HasSubstr("Login to platform")));
}

TEST_F(LoginTest, OfflineItKnowsTheOldIdAndTriesEveryFiveSeconds) {
  const std::string player = RunFlow();
  CloseAndReopen();
  services::Outside::SetOnline(false);
  Begin();
  // Tries fall at 0, 5 and 10 seconds, which makes three. The next, at 15, lies within the five
  // seconds played once the line is back.
  Wait(12);
  EXPECT_EQ(Requests("LoginWithAndroidDeviceID"), 3);
  EXPECT_EQ(Auth::PlayerId(), player);
  EXPECT_FALSE(Auth::IsAuthenticated());
  EXPECT_FALSE(IsLoading());

  services::Outside::SetOnline(true);
  Wait(5);
  EXPECT_TRUE(Auth::IsAuthenticated());
}

TEST_F(LoginTest, TheEditorLogsInWithItsOwnIdentity) {
  auto& facts = engine::Platform::Get<engine::AppFacts>();
  facts.platform = engine::RuntimePlatform::LinuxEditor;
  facts.isEditor = true;
  const std::string player = RunFlow();
  // The editor has no games identity to recover from, so AuthRecovery is left out.
  EXPECT_THAT(stages, ElementsAre(AuthPrimary, Begun, NoPrimaryFound, CreateNewAccount, Completed));
  EXPECT_EQ(Backend().Accounts().InfoOf(player).CustomId, facts.deviceId);
  EXPECT_THAT(TakeErrors(), Each(HasSubstr("NotificationPermission")));  // The editor has none.
}

TEST_F(LoginTest, TwoPrimaryIdentitiesStopEveryLogin) {
  // The platform stays that of the phone, so the device's identity and the editor's both count as
  // primary. No request may go out then.
  engine::Platform::Get<engine::AppFacts>().isEditor = true;
  Begin();
  Wait(1);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Found 2 valid primary auth components")));
  EXPECT_THAT(Backend().Told(), IsEmpty());
}

TEST_F(LoginTest, WhatMakesNoSenseIsRefusedAndLeavesTheRunningProcessAlone) {
  RunFlow();
  AuthComponent& games = *Auth::GetPlatformFirstPartyAuthComponent();
  std::vector<std::string> refusals;
  const OnAuthFail refused = [&](const AuthenticateError& error) { refusals.push_back(error.ToString()); };
  Auth::LinkAccount(Auth::PrimaryAuthComponent(), false, {}, refused);

  // This one is accepted and keeps running. The two calls after it are refused, and neither
  // refusal may end it or take down its loading screen, which is why five calls leave four
  // refusals.
  Auth::AuthenticateComponent("test", games, false, {}, refused);
  Auth::AuthenticatePrimary({}, refused);
  Auth::LinkAccount(games, false, {}, refused);
  EXPECT_TRUE(Auth::IsAuthenticating());
  EXPECT_TRUE(IsLoading());

  Wait(1);
  EXPECT_FALSE(IsLoading());
  Auth::LinkAccount(games, false, {}, refused);
  EXPECT_THAT(refusals, ElementsAre(HasSubstr("use forceLink"), HasSubstr("LogicError in authenticate"),
                                    HasSubstr("Failed link process"), HasSubstr("Cannot link to Primary")));
}

TEST_F(LoginTest, TheCallForTheIdWaitsForTheLoginButOnlyFourSeconds) {
  services::Outside::SetOnline(false);
  Begin();
  std::vector<std::string> answers;
  const auto ask = [&answers] {
    const auto call = std::make_shared<AsyncCallAuthPlayerId>();
    call->Call([&answers, asked = call.get()] { answers.push_back(asked->Result()); });
  };
  ask();
  Wait(3);
  EXPECT_THAT(answers, IsEmpty());
  // 3 + 1.5 = 4.5 seconds exceed the limit of four, so the first call ends without an id. The
  // second would give up at 8.5, but the login's next try at five seconds comes first.
  Play(1.5);
  ask();
  services::Outside::SetOnline(true);
  Wait(6);
  EXPECT_THAT(answers, ElementsAre("", Auth::PlayerId()));
}

TEST_F(LoginTest, ReportsTellOnceWhatFailedAndNoCodeIsWrittenDown) {
  engine::Platform::Get<engine::AppFacts>().isDevelopment = true;
  BackendIn("LoginWithAndroidDeviceID").FailWith(kServerError);
  StartAndConsent();
  Wait(20);
  Backend().AnswerNormally();
  Wait(5);
  Leave(1);

  const engine::Json failure = AnalyticsStandIn::Events("auth_flow_fail").at(0);
  EXPECT_EQ(failure.Find("process")->AsText(), "authenticate_primary");
  EXPECT_EQ(failure.Find("error_type")->AsText(), "InternalServerError");
  EXPECT_EQ(AnalyticsStandIn::Events("auth_process_start").back().Find("login_type")->AsText(),
            "Zorv.Authentication.AuthComponentDeviceAndroid");
  const auto concluded = AnalyticsStandIn::Events("auth_process_concluded");
  // The login failed again and again for 20 seconds, yet the second report is already that of the
  // next outcome: a repeated failure is reported once.
  EXPECT_EQ(concluded.at(1).Find("error_type")->AsText(), "AccountDoesntExist");
  EXPECT_EQ(concluded.back().Find("error_type"), nullptr);
  EXPECT_EQ(AnalyticsStandIn::Events("auth_flow_stage").back().Find("stage")->AsText(), "Completed");

  // Proves that the info log is written at all, since Each also holds for an empty list.
  EXPECT_THAT(Logged(engine::LogLevel::Info), Contains(HasSubstr("Calling PlayFab login with Google")));
  EXPECT_THAT(Logged(engine::LogLevel::Info), Each(Not(HasSubstr("server-auth-"))));
}

class LoginFaultTest : public LoginTest, public testing::WithParamInterface<std::tuple<const char*, BackendFault>> {};

TEST_P(LoginFaultTest, ANewPhoneFindsTheAccountWhenTheFaultIsOver) {
  const auto& [request, fault] = GetParam();
  // The account is known by its games identity alone, so both phones have to recover it.
  const std::string player = Backend().Accounts().LogIn({services::Identity::Kind::Games, "miner"}, true);
  for (const bool isKilled : {false, true}) {
    SwitchToPhone(isKilled ? "killed" : "patient");
    fault.begin(BackendIn(request));
    Begin();
    Wait(3);
    // Without this, a pair whose request is never sent would pass and test nothing.
    ASSERT_GT(Requests(request), 0);
    EXPECT_FALSE(IsLoading());
    if (isKilled) {
      KillAndReopen();
      Begin();
    }
    Backend().AnswerNormally();
    Wait(15);

    EXPECT_TRUE(Auth::IsAuthenticated() && Auth::PrimaryAccountIsActive());
    EXPECT_EQ(Auth::PlayerId(), player);
    // A login whose answer was lost must not lead to a second account when it is repeated.
    EXPECT_EQ(AccountCount(), 1);
    EXPECT_FALSE(IsLoading() || AuthFlowController::IsRunningAuthFlow());
    EXPECT_THAT(TakeErrors(), Each(HasSubstr("AuthenticationLogs")));
  }
}

// GoogleTest needs a unique name of letters, digits and underscores for each pair, hence the
// request's name followed by the fault's.
INSTANTIATE_TEST_SUITE_P(
    EachRequest, LoginFaultTest,
    testing::Combine(testing::Values("LoginWithAndroidDeviceID", "LoginWithGooglePlayGamesServices",
                                     "LinkAndroidDeviceID", "GetPlayerCombinedInfo"),
                     testing::ValuesIn(kBackendFaults)),
    [](const auto& test) { return std::string(std::get<0>(test.param)) + std::get<1>(test.param).name; });

using AuthCriteriaTest = Conditions::CriterionFixture;

TEST_F(AuthCriteriaTest, TheLoginTurnsItsCriterionOn) {
  StartWith("{ CriterionAuthenticated: {} }");
  EXPECT_FALSE(Holds());
  Play(2);
  EXPECT_TRUE(Holds());
}

TEST_F(AuthCriteriaTest, TheIdMatchesOnlyAfterTheLoginAndFollowsTheRemoteList) {
  const char* term = R"({ CriterionAuthPlayerIdMatch: { remoteMatchPlayerIds: ["testers", []] } })";
  StartWith(term);
  Play(2);
  EXPECT_FALSE(Holds());
  // The login alone was not enough, for the id was on no list. The changed list must take effect
  // when the player comes back, without a restart.
  services::RemoteConfigTable::Set("testers", "somebody, " + AuthenticationController::PlayerId());
  Leave(120);
  Play(2);
  EXPECT_TRUE(Holds());

  CloseAndReopen();
  // The id of the earlier run is on the list and known at once, so only the delayed login can keep
  // the criterion off at two seconds.
  services::Get<services::BackendStandIn>().AnswerLate(2);
  StartWith(term);
  Play(2);
  EXPECT_FALSE(Holds());
  Play(3);
  EXPECT_TRUE(Holds());
}

}  // namespace
}  // namespace Zorv::Authentication
