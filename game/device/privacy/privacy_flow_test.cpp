// The privacy flow: its stages, its chain of handlers, and what it does when one of them can't.
#include "engine/platform/app_facts.h"
#include "engine/platform/system_overlay.h"
#include "engine/time/clock.h"
#include "game/device/privacy/advertising_id_parameters.h"
#include "game/device/privacy/app_tracking.h"
#include "game/device/privacy/app_tracking_platform.h"
#include "game/device/privacy/privacy_consent_handler.h"
#include "game/device/privacy/privacy_consent_manager.h"
#include "game/device/privacy/privacy_link_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/types/assembly_helper.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/device/advertising_id_stand_in.h"
#include "services/device/alert_dialog_stand_in.h"
#include "services/device/consent_platform_stand_in.h"
#include "services/device/system_links_stand_in.h"
#include "services/outside.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/consenting_fixture.h"
#include "testing/criterion_fixture.h"

namespace Zorv::Privacy {
namespace {

using namespace testing;
using namespace Tracking;
using engine::SystemOverlay;
using PrivacyConsent::ConsentResultType;
using PrivacyConsent::ConsentType;
using PrivacyConsent::PrivacyConsentManager;
using services::ConsentPlatformStandIn;

// A system that asks for the permission to track, of a player who refuses.
class AskingTrackingPlatform : public AppTrackingPlatform {
 public:
  // The tracking test passes this same platform to RunOn, and no other test in here does.
  engine::RuntimePlatform RuntimePlatform() const override { return engine::RuntimePlatform::MacEditor; }
  bool RequiresPermission() const override { return true; }
  bool HasRequestedPermission() const override { return hasAsked; }
  bool HasGrantedPermission() const override { return false; }
  // An id is there to be had even though the permission is refused, so a test that gets none shows
  // that the refusal was what held it back.
  std::optional<std::string> AdvertisingId() const override { return "not to be read"; }
  void Initialize() override {}
  void RequestPermission(engine::Action<> onComplete) override {
    // Set before the callback, so that whatever runs inside it already finds the request made.
    hasAsked = true;
    onComplete();
  }
  bool TryResetState() override { return false; }

  static void Describe(engine::TypeOf<AskingTrackingPlatform>& type) { type.Base<AppTrackingPlatform>(); }

 private:
  bool hasAsked = false;
};
const engine::Registered<AskingTrackingPlatform> askingPlatform;

class PrivacyFlowTest : public ConsentingFixture {
 protected:
  static ConsentPlatformStandIn& Platform() { return services::Get<ConsentPlatformStandIn>(); }
  // Counts how often the consent platform was asked, which is how the tests tell a retry from a
  // single attempt.
  static auto Updates() { return std::ranges::count(Platform().Told(), "RequestConsentInfoUpdate"); }
  static bool IsComplete() { return PrivacyManager::HasCompletedAllPrivacyRequests(); }
  static ConsentResultType ResultOf(ConsentType type) {
    return PrivacyConsentManager::GetConsentResult(type).resultType;
  }
  static void RunOn(engine::RuntimePlatform platform) { engine::Platform::Get<engine::AppFacts>().platform = platform; }

  // The title of the dialog that covers the game in a moment.
  static std::string Dialog() {
    // The flow needs some frames to get as far as a dialog. An empty title means that nothing
    // covers the game after them.
    Step(10);
    return SystemOverlay::Current() ? SystemOverlay::Current()->title : "";
  }
  static bool AreTermsShown() { return engine::Scenes::Get<UI::PrivacyConsentScreen>()->IsDisplaying(); }

  // The flow starts by itself, in a scene that has no screen for the terms.
  void StartWithoutAScreen(const std::string& settings = "") {
    // Has to be written before the start, because the flow reads its settings at the first scene.
    // With no settings given the fields keep their defaults, and the flow starts at once.
    WriteAsset("Zorv/PrivacySettings.asset", R"({ $type: "PrivacySettings", )" + settings + "}");
    GameFixture::Start();
  }
  // Leaves the phone as after an earlier run in which all was answered. The next Start is left to
  // the caller, who can first make the platform fail.
  void AnswerEverythingAndKill() {
    Start();
    // Only a region that needs consent brings up the form, so without a dialog there is nothing to
    // press.
    if (!Dialog().empty()) SystemOverlay::Press("Consent");
    Consent();
    Play(6);
    KillAndReopen();
  }
};

TEST_F(PrivacyFlowTest, TheFormComesBeforeTheTermsAndASecondStartAsksNothing) {
  ConsentPlatformStandIn::MoveToRegionThatNeedsConsent();
  Start();
  std::vector<std::string> heard;
  // The word is captured by copy because the handler outlives this call, while the list is shared
  // by all of them.
  const auto hear = [&](std::string word) { return [&heard, word] { heard.push_back(word); }; };
  PrivacyManager::PrivacyRequestsStartAction() += hear("start");
  PrivacyConsentManager::IndividualConsentCompleteAction() +=
      [&](const PrivacyConsent::ConsentRequestCompleteInfo& info) {
        heard.emplace_back(info.ConsentType == ConsentType::GoogleUmp ? "form" : "terms");
        // The form stays open for five seconds before its button is pressed and the terms are
        // accepted right away, hence 5 and 0, give or take half a second.
        EXPECT_NEAR(info.RequestCompletionDuration, info.ConsentType == ConsentType::GoogleUmp ? 5 : 0, 0.5);
      };
  PrivacyManager::PrivacyStateUpdatedAction() += hear("state");
  PrivacyManager::PrivacyRequestsCompleteAction() += hear("complete");
  PrivacyConsentManager::AllConsentCompleteAction() += hear("all");

  ASSERT_EQ(Dialog(), "Your privacy");
  Play(5);
  EXPECT_FALSE(AreTermsShown());
  EXPECT_TRUE(PrivacyManager::IsRunningPrivacyFlow());
  SystemOverlay::Press("Refuse");
  Consent();
  // The refusal still lets the flow go on. "state" is raised before the request's callback, the
  // callback runs the remaining stage and ends in "complete", and "all" follows once the callback
  // has returned.
  EXPECT_THAT(heard, ElementsAre("start", "form", "terms", "state", "complete", "all"));
  EXPECT_FALSE(PrivacyManager::IsRunningPrivacyFlow());
  Play(6);

  KillAndReopen();
  Start();
  // Saved answers alone don't complete a run: its own request has to get through first, which
  // takes the frames that Dialog steps.
  EXPECT_FALSE(IsComplete());
  EXPECT_EQ(Dialog(), "");
  EXPECT_TRUE(IsComplete());
  EXPECT_EQ(Updates(), 1);
  EXPECT_TRUE(PrivacyConsentManager::CanRepeatConsentRequest());
}

TEST_F(PrivacyFlowTest, WhereNoFormIsNeededThereIsNoneToRepeatAndNoNetworkIsNeeded) {
  // There is no move to a region that needs consent, so the terms are the only question, and being
  // offline must not hold them up.
  services::Outside::SetOnline(false);
  Start();
  Consent();
  EXPECT_TRUE(IsComplete());
  EXPECT_EQ(ResultOf(ConsentType::GoogleUmp), ConsentResultType::NotRequired);
  EXPECT_FALSE(PrivacyConsentManager::CanRepeatConsentRequest());
}

TEST_F(PrivacyFlowTest, AFailingPlatformIsAskedEveryThreeSecondsUntilItAnswers) {
  Platform().FailWith(1);
  Start();
  Play(7);
  // Asked at 0, 3 and 6 seconds, which makes three within the seven played.
  EXPECT_EQ(Updates(), 3);
  EXPECT_FALSE(AreTermsShown());
  // Each failed attempt writes two errors, so three attempts make six.
  EXPECT_THAT(TakeErrors(), AllOf(SizeIs(6), Contains(HasSubstr("Google ump consent error. Code: 1. Message: The"))));
  Platform().AnswerNormally();
  // Setting the device's clock back a year must not stretch the wait: the next attempt is still
  // due at 9 seconds, within the second stretch of play. It gets its answer, so the count stops at
  // four.
  engine::Clock::ShiftDeviceClock(engine::TimeSpan::FromDays(-365));
  Play(7);
  EXPECT_EQ(Updates(), 4);
  EXPECT_TRUE(AreTermsShown());
}

TEST_F(PrivacyFlowTest, AFailingPlatformIsNotWaitedForWhenAnEarlierRunHadItsAnswer) {
  // The first round has an earlier run that needed no form, the second one in which the form was
  // answered. Both results must survive the failure.
  for (const auto result : {ConsentResultType::NotRequired, ConsentResultType::Obtained}) {
    if (result == ConsentResultType::Obtained) ConsentPlatformStandIn::MoveToRegionThatNeedsConsent();
    AnswerEverythingAndKill();
    // Comes after the earlier run, which needed a working platform to get its answer.
    Platform().FailWith(1);
    Start();
    Play(4);
    EXPECT_TRUE(IsComplete());
    EXPECT_EQ(ResultOf(ConsentType::GoogleUmp), result);
    // Two errors are one attempt. Four seconds were played and a retry would be due after three,
    // so none was made.
    EXPECT_THAT(TakeErrors(), SizeIs(2));
    // Otherwise the second round would start with the answers of the first.
    WipePhone();
  }
}

TEST_F(PrivacyFlowTest, WhoWantsToAnswerAgainIsToldWhenNoFormComesAndTheFirstAnswerHolds) {
  ConsentPlatformStandIn::MoveToRegionThatNeedsConsent();
  AnswerEverythingAndKill();
  Start();
  Play(2);
  Platform().FailWith(1);
  PrivacyConsentManager::RepeatRequestConsent();
  ASSERT_NE(Dialog(), "");
  // Some dialog has to appear, but not the form: the player asked for it and must learn that it
  // can't be shown.
  EXPECT_NE(Dialog(), "Your privacy");
  EXPECT_TRUE(PrivacyConsentManager::CanRepeatConsentRequest());
}

TEST_F(PrivacyFlowTest, AfterAResetOfItsHandlersThePlayerIsAskedEverythingAgain) {
  ConsentPlatformStandIn::MoveToRegionThatNeedsConsent();
  AnswerEverythingAndKill();
  Start();
  // The reset falls between the start and the first look at the dialog, early enough for the flow
  // of this same run to ask both questions again.
  for (const auto& handler : Helper::AssemblyHelper::CreateInstancesOf<PrivacyConsent::PrivacyConsentHandler>()) {
    handler->ResetConsent();
  }
  ASSERT_EQ(Dialog(), "Your privacy");
  SystemOverlay::Press("Consent");
  Step(5);
  EXPECT_TRUE(AreTermsShown());
}

TEST_F(PrivacyFlowTest, WithoutAScreenTheSystemsDialogAsksUntilTheTermsAreAccepted) {
  StartWithoutAScreen();
  ASSERT_EQ(Dialog(), "Welcome");
  SystemOverlay::Press("View Terms");
  Play(5);
  // One page was opened, and the dialog is back afterwards, since viewing the terms is not an
  // answer.
  EXPECT_THAT(services::Get<services::SystemLinksStandIn>().Told(), ElementsAre(EndsWith("/privacy")));
  ASSERT_EQ(Dialog(), "Welcome");
  EXPECT_FALSE(IsComplete());
  SystemOverlay::Press("Accept");
  Play(6);
  EXPECT_TRUE(IsComplete());
  // The one failure is that of the game's own handler, which found no screen before the dialog
  // took over.
  EXPECT_THAT(services::AnalyticsStandIn::Events("privacy_request_consent_fail"), SizeIs(1));

  KillAndReopen();
  StartWithoutAScreen();
  EXPECT_EQ(Dialog(), "");
  EXPECT_TRUE(IsComplete());
}

TEST_F(PrivacyFlowTest, AHandlerThatFailsASecondTimeDoesNotAnswerForTheNext) {
  // The dialog's answer arrives a second after the press. That gap leaves room for the other
  // handler to fail again while the answer is still on its way.
  services::Get<services::AlertDialogStandIn>().AnswerLate(1);
  WriteAsset("scenes/UI_Mine.scene", "[]");
  StartWithoutAScreen();
  int completions = 0;
  PrivacyManager::PrivacyRequestsCompleteAction() += [&] { ++completions; };
  ASSERT_EQ(Dialog(), "Welcome");
  SystemOverlay::Press("Accept");
  Lifecycle::SceneLoader::LoadScene("UI_Mine");  // The game's handler looks for its screen again, in vain.
  Play(0.5);
  // Half a second in, only the second failure of the game's handler has happened. Were it taken
  // for the dialog's result, the flow would already have ended.
  EXPECT_EQ(completions, 0);
  Play(1);
  EXPECT_EQ(Dialog(), "");
  // After one and a half seconds the late answer is in, and it ends the flow exactly once.
  EXPECT_EQ(completions, 1);
}

TEST_F(PrivacyFlowTest, OnAPlatformThatNothingServesTheFlowEndsAndNothingCountsAsGiven) {
  RunOn(engine::RuntimePlatform::Linux);
  StartWithoutAScreen();
  // Complete says only that the flow ran to its end. The results below show that neither type was
  // served.
  EXPECT_TRUE(IsComplete());
  EXPECT_THAT(TakeErrors(), Contains(HasSubstr("can't show the dialog \"Welcome\"")));
  EXPECT_EQ(ResultOf(ConsentType::GoogleUmp), ConsentResultType::CannotHandle);
  EXPECT_EQ(ResultOf(ConsentType::ZorvTermsAndConditions), ConsentResultType::CannotHandle);
  EXPECT_FALSE(AppTracking::TryGetAdvertisingId());
}

TEST_F(PrivacyFlowTest, TheSettingsSayWhenItStarts) {
  // The two flags are what IsRunningPrivacyFlow should say right after the start and one second
  // later.
  struct Case {
    std::string settings;
    bool atOnce, afterASecond;
  };
  // A delay counts only when delayPrivacyRequests is set and the time is above zero, so the first
  // two cases start at once. The third starts after half a second, the last one not at all.
  for (const Case& each : {Case{"delayPrivacyRequests: true, delay: 0", true, true},
                           {"delay: 0.5", true, true},
                           {"delayPrivacyRequests: true, delay: 0.5", false, true},
                           {"manuallyCallPrivacyRequests: true", false, false}}) {
    // With no answer from the platform a started flow can't end, so the running flag shows whether
    // it has begun.
    Platform().StaySilent();
    StartWithoutAScreen(each.settings);
    EXPECT_EQ(PrivacyManager::IsRunningPrivacyFlow(), each.atOnce) << each.settings;
    Play(1);
    EXPECT_EQ(PrivacyManager::IsRunningPrivacyFlow(), each.afterASecond) << each.settings;
    KillAndReopen();
  }
}

TEST_F(PrivacyFlowTest, ThePolicysAddressCanBeChangedRemotely) {
  services::RemoteConfigTable::Set("privacy_policy_url", "https://legal.example/2");
  Start();
  // The default address holds until the remote values have come in.
  EXPECT_EQ(PrivacyLinkManager::ZorvPrivacyUrl(), "https://www.mine.example/privacy");
  Play(3);
  EXPECT_EQ(PrivacyLinkManager::ZorvPrivacyUrl(), "https://legal.example/2");
}

TEST_F(PrivacyFlowTest, ASystemThatAsksToTrackDoesSoAfterTheTermsAndTheGamesNote) {
  RunOn(engine::RuntimePlatform::MacEditor);
  // The scene brings its own note about tracking next to the screen for the terms, because the
  // flow has to stop at both.
  GameFixture::Start(
      R"([{ template: "ui/Canvas", children: [{ template: "screens/Consent" }, { template: "screens/TrackingNote" }] }])");
  Consent();
  Play(1);
  EXPECT_TRUE(PrivacyManager::HasCompletedPrivacyConsentRequest());
  // The first stage is through, but the tracking stage waits for the player to continue from the
  // note.
  EXPECT_FALSE(IsComplete());
  engine::InputFeed::Tap(engine::FindTapPoint("ContinueToTracking"));
  Play(2);
  // A refused permission ends the flow just as a granted one would.
  EXPECT_TRUE(IsComplete());
  EXPECT_FALSE(PrivacyManager::AppTrackingPermissionEnabled());
  EXPECT_FALSE(AppTracking::TryGetAdvertisingId());
  EXPECT_THAT(services::AnalyticsStandIn::Events("app_tracking_enabled"), SizeIs(1));
  // Other services lack this platform.
  EXPECT_THAT(TakeErrors(), Each(AnyOf(HasSubstr("primary authentication"), HasSubstr("NotificationPermission"))));
}

TEST_F(PrivacyFlowTest, TheAdvertisingIdIsReadAfreshAndTheDevicesIdStandsInForIt) {
  Start();
  Step();
  auto& phone = services::Get<services::AdvertisingIdStandIn>();
  ParameterAdvertisingId id;
  ParameterAdvertisingIdWithDeviceIdFallback either;
  // Reads both parameters at one moment, so that each check compares the plain id with the one
  // that has a fallback.
  const auto read = [&] { return id.ValueString() + " " + either.Key() + "=" + either.ValueString(); };
  // Starts with a space because the plain id is empty in this case, and the key changes from adId
  // to deviceId along with the value.
  const std::string without = " deviceId=" + engine::Platform::Get<engine::AppFacts>().deviceId;

  phone.id = "38400000";
  EXPECT_EQ(read(), "38400000 adId=38400000");
  phone.FailWith(1);
  EXPECT_EQ(read(), without);
  phone.AnswerNormally();
  // An empty id counts as none, just like a failed read.
  phone.id = "";
  EXPECT_EQ(read(), without);
  EXPECT_FALSE(id.HasParameter());

  int updates = 0;
  id.Initialize([&] { ++updates; }, "");
  Leave(1);
  // One absence brings one update. After Dispose a second absence must bring no more, so the count
  // stays at 1.
  EXPECT_EQ(updates, 1);
  id.Dispose();
  Leave(1);
  EXPECT_EQ(updates, 1);
}

using PrivacyCriterionTest = Conditions::CriterionFixture;

TEST_F(PrivacyCriterionTest, HoldsFromTheEndOfTheFlow) {
  // With this answer saved, the flow can reach its end although the test presses nothing.
  engine::Preferences::SetString("GDPRHasGivenConsentSaveKey", "true");
  StartWith(R"("CriterionPrivacyChecksComplete")");
  EXPECT_FALSE(Holds());
  PrivacyManager::StartPrivacyFlow();
  Step(10);
  EXPECT_TRUE(Holds());
}

}  // namespace
}  // namespace Zorv::Privacy
