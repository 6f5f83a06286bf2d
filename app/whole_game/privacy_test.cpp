// Consent before anybody is told of the player, and the options' ways out of the game.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/platform/system_overlay.h"
#include "game/device/privacy/app_tracking.h"
#include "game/sats/wallet/vuz_manager.h"
#include "services/adverts/ad_mediation_stand_in.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/analytics/app_events_stand_in.h"
#include "services/analytics/attribution_stand_in.h"
#include "services/backend/backend_stand_in.h"
#include "services/device/advertising_id_stand_in.h"
#include "services/device/consent_platform_stand_in.h"
#include "services/device/system_links_stand_in.h"
#include "services/outside.h"
#include "services/remote_config/remote_config_table.h"
#include "services/store/store_review_stand_in.h"

namespace app {
namespace {

using namespace services;
using namespace testing;
using engine::SystemOverlay;

class PrivacyTest : public PlayingFixture {
 protected:
  // The answer is the name of the button on the form, so "Refuse" takes the same path. The form is
  // tapped first, at second 2, and the terms and the age follow from second 3 on, later than
  // BootAndAnswer has them.
  static void EnterWhereConsentIsNeeded(const std::string& answer = "Consent") {
    ConsentPlatformStandIn::MoveToRegionThatNeedsConsent();
    Boot();
    app::Play(ParseScript("2 tap " + answer + "\n3 tap AcceptTerms\n3.5 tap AgeSlider\n4 tap ConfirmAge"));
    Play(2);
  }

  // Those who have to wait for the flow, and yet have heard from the game.
  static std::vector<std::string> Informed() {
    const auto& backend = Get<BackendStandIn>().Told();
    // The order of the rows is the order of the result, and the first test compares it with
    // ElementsAre. The app events count by the flag in force and not by calls, and the cloud only
    // by calls that end in "UserData", so other talk with the backend is no breach.
    const std::pair<const char*, bool> parties[] = {
        {"adverts", !Get<AdMediationStandIn>().Told().empty()},
        {"attribution", !Get<AttributionStandIn>().Told().empty()},
        {"app events", Get<AppEventsStandIn>().PrivacyInForce().collectsAdvertiserId},
        {"session", !AnalyticsStandIn::Events("session_info").empty()},
        {"cloud", std::ranges::any_of(backend, [](const std::string& call) { return call.ends_with("UserData"); })},
    };
    std::vector<std::string> informed;
    for (const auto& [name, hasHeard] : parties) {
      if (hasHeard) informed.emplace_back(name);
    }
    return informed;
  }

  // Whatever follows the answer on the form, and is on.
  static std::vector<std::string> Collecting() {
    const auto& facebook = Get<AppEventsStandIn>().PrivacyInForce();
    // Each later call overwrites the earlier one, so after a change of mind the last consent told
    // is the one that counts.
    std::string toldToAdverts;
    for (const std::string& call : Get<AdMediationStandIn>().Told()) {
      if (call.starts_with("SetUserConsent")) toldToAdverts = call;
    }
    std::vector<std::string> collecting;
    // Without a call the adverts count as collecting. An empty result therefore also proves that
    // the refusal was passed on.
    if (toldToAdverts != "SetUserConsent False") collecting.emplace_back("adverts");
    if (facebook.collectsAdvertiserId || facebook.tracksAdvertiser || facebook.logsEventsAutomatically) {
      collecting.emplace_back("app events");
    }
    // This one asks the game's own code for the id, where the two above read what the outside
    // parties were told.
    if (Zorv::Privacy::Tracking::AppTracking::TryGetAdvertisingId()) collecting.emplace_back("advertising id");
    return collecting;
  }
};

TEST_F(PrivacyTest, OutsidePartiesWaitForTheFormAndForTheTerms) {
  ConsentPlatformStandIn::MoveToRegionThatNeedsConsent();
  // The platform answers after 10 seconds, so the 12 seconds played below reach past that answer.
  // The form still waits for a tap then, and nobody may have been informed.
  Get<ConsentPlatformStandIn>().AnswerLate(10);
  Boot();
  Play(12);
  EXPECT_THAT(Informed(), IsEmpty());
  Tap("Consent");
  Play(10);
  // Consent alone isn't enough: 10 seconds later the terms are still open, and neither the parties
  // nor the advertising id may have been touched.
  EXPECT_THAT(Informed(), IsEmpty());
  EXPECT_THAT(Get<AdvertisingIdStandIn>().Told(), IsEmpty());
  Tap("AcceptTerms");
  Play(10);
  EXPECT_THAT(Informed(), ElementsAre("adverts", "attribution", "app events", "session", "cloud"));
}

TEST_F(PrivacyTest, AFirstStartWithoutNetworkSaysWhatItWaitsFor) {
  ConsentPlatformStandIn::MoveToRegionThatNeedsConsent();
  Outside::SetOnline(false);
  Boot();
  Play(6);
  EXPECT_TRUE(Shows("No connection yet"));
  Photograph("first_start_without_network");
  // A start without network reports errors, and this test demands them.
  EXPECT_THAT(TakeErrors(), Not(IsEmpty()));
  Outside::SetOnline(true);
  // Nothing is tapped and nothing restarted in between: the game has to ask again by itself within
  // these 4 seconds.
  Play(4);
  Tap("Consent");
  Tap("AcceptTerms");
  EXPECT_FALSE(Shows("No connection yet"));
}

TEST_F(PrivacyTest, AFirstStartAsksAPlatformThatKeepsSilentAgain) {
  ConsentPlatformStandIn::MoveToRegionThatNeedsConsent();
  // Here the network is there but no answer comes. The player sees the same notice as without
  // network.
  Get<ConsentPlatformStandIn>().StaySilent();
  Boot();
  Play(8);
  EXPECT_TRUE(Shows("No connection yet"));
  Get<ConsentPlatformStandIn>().AnswerNormally();
  Play(4);
  Tap("Consent");
  EXPECT_FALSE(SystemOverlay::Current());
  Tap("AcceptTerms");
}

TEST_F(PrivacyTest, APlatformThatKeepsSilentKeepsNobodyOutWhoHasAnswered) {
  EnterWhereConsentIsNeeded();
  // KillAndReturn would boot at once. The two steps are done apart here, so that the platform
  // falls silent before the start asks it.
  KillAndReopen();
  Get<ConsentPlatformStandIn>().StaySilent();
  Boot();
  Play(8);
  EXPECT_TRUE(CanTap("OpenProfile"));
}

TEST_F(PrivacyTest, AFormThatComesTooLateForTheStartWaitsForTheNext) {
  // The first start is outside the region, so the player gets in without having answered a form.
  Enter();
  KillAndReopen();
  ConsentPlatformStandIn::MoveToRegionThatNeedsConsent();
  Get<ConsentPlatformStandIn>().AnswerLate(8);
  Boot();
  Play(12);
  // The answer came at second 8, after the start had stopped waiting. At second 12 no form may
  // cover the game that is already being played.
  EXPECT_FALSE(SystemOverlay::Current());
  KillAndReopen();
  Get<ConsentPlatformStandIn>().AnswerNormally();
  Boot();
  Play(2);
  Tap("Refuse");
  Play(5);
  EXPECT_THAT(Collecting(), IsEmpty());
}

TEST_F(PrivacyTest, ASecondStartAsksNothingAndTheOptionsLetThePlayerChooseAgain) {
  EnterWhereConsentIsNeeded();
  KillAndReturn();
  ASSERT_FALSE(SystemOverlay::Current());
  OpenOptions();
  // The language is changed before the picture because Photograph also expects no misfits, and so
  // the German texts are checked for room too.
  for (const char* name : {"Languages", "Deutsch"}) Tap(name);
  Photograph("options_with_privacy_choices");
  Tap("PrivacyChoices");
  Tap("Refuse");
  EXPECT_EQ(ConsentPlatformStandIn::Choice(), "Refuse");
  EXPECT_TRUE(CanTap("PrivacyChoices"));
}

TEST_F(PrivacyTest, ARefusalStopsTheCollectionAlsoAfterARestartButNotTheAdverts) {
  EnterWhereConsentIsNeeded("Refuse");
  EXPECT_THAT(Collecting(), IsEmpty());
  EXPECT_THAT(Get<AdvertisingIdStandIn>().Told(), IsEmpty());
  KillAndReturn();
  Play(5);
  EXPECT_THAT(Collecting(), IsEmpty());
  // Adverts go on being loaded after a refusal: what the refusal changes is the consent they are
  // told of.
  EXPECT_THAT(Get<AdMediationStandIn>().Told(), Contains(StartsWith("Load")));
}

TEST_F(PrivacyTest, AnAnswerChangedInTheOptionsHoldsAtOnce) {
  EnterWhereConsentIsNeeded();
  for (const char* name : {"OpenProfile", "OpenOptions", "PrivacyChoices", "Refuse"}) Tap(name);
  EXPECT_THAT(Collecting(), IsEmpty());
  // The options are still open after the refusal, so the form can be asked for again without going
  // there anew.
  for (const char* name : {"PrivacyChoices", "Consent"}) Tap(name);
  EXPECT_THAT(Collecting(), ElementsAre("adverts", "app events", "advertising id"));
}

TEST_F(PrivacyTest, TheKeenPlayerGetsThroughOnANewPhoneTooWhoseMineComesFromTheCloud) {
  ConsentPlatformStandIn::MoveToRegionThatNeedsConsent();
  Boot();
  Keen::Play(30);
  Leave(1);
  WipePhone();
  Boot();
  Keen::Play(15);
  EXPECT_EQ(ConsentPlatformStandIn::Choice(), "Consent");
  KillAndReturn();
  EXPECT_FALSE(SystemOverlay::Current());
  EXPECT_FALSE(CanTap("AcceptTerms"));
}

TEST_F(PrivacyTest, TheOptionsLeadToThePolicyAndTheSupport) {
  Enter();
  OpenOptions();
  // Outside the region that needs consent the options have no such button.
  EXPECT_FALSE(CanTap("PrivacyChoices"));
  for (const char* name : {"PrivacyPolicy", "Back", "Support"}) Tap(name);
  EXPECT_THAT(Get<SystemLinksStandIn>().Told(),
              ElementsAre(EndsWith("/privacy"), AllOf(HasSubstr("mailto:support@"), HasSubstr("Player%20ID"))));
}

TEST_F(PrivacyTest, WhoeverAgreesToReviewGetsTheStoresCardAndThenTheFloorBack) {
  services::RemoteConfigTable::Set("bonus_sats_enabled", "false");  // Its screen would come first.
  Enter();
  SkipTutorial();
  // The event is raised directly, in place of a withdrawal played through to its success, and the
  // question for a review follows from it.
  Game::Vuz::VuzManager::WithdrawSuccessAction().Raise(10);
  Play(3);
  for (const char* name : {"ReviewNow", "Five stars"}) Tap(name);
  Play(1);
  EXPECT_THAT(Get<StoreReviewStandIn>().Told(), Contains(StartsWith("LaunchReviewFlow")));
  // That the portrait can be tapped again shows that no card or screen is left over the floor.
  EXPECT_TRUE(CanTap("OpenProfile"));
}

}  // namespace
}  // namespace app
