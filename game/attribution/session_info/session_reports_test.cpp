// Tests of what the game reports by itself of a session: who plays, where, and when they leave.
#include "engine/storage/files.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/adverts/advert_events.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/economy_events.h"
#include "game/analytics/events/navigation_events.h"
#include "game/analytics/location/player_location_manager.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/analytics/installations_stand_in.h"
#include "services/backend/backend_stand_in.h"
#include "services/crash_reports/crash_reports_stand_in.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/consenting_fixture.h"

namespace Zorv::Analytics {
namespace {

using engine::Json;
using PlayerInfo::Location::PlayerLocationManager;
using services::AnalyticsStandIn;
using services::InstallationsStandIn;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

using SessionReportsTest = ConsentingFixture;

// Gives one text for each event sent, so the length of the list is also the number of events. A
// missing parameter reads "none", which keeps it apart from an empty value.
std::vector<std::string> Sent(std::string_view event, std::string_view parameter) {
  std::vector<std::string> values;
  for (const Json& parameters : AnalyticsStandIn::Events(event)) {
    const Json* value = parameters.Find(parameter);
    values.push_back(value ? value->ToText() : "none");
  }
  return values;
}

// The player is away for 45 * 60 = 2700 seconds and plays on in the same run, which must not bring
// a second "session_info".
TEST_F(SessionReportsTest, OneSessionInfoARunCarriesEveryIdButNoCredential) {
  StartAndConsent();
  Leave(45 * 60);
  Play(10);

  ASSERT_THAT(AnalyticsStandIn::Events("session_info"), SizeIs(1));
  const Json info = AnalyticsStandIn::Events("session_info")[0];
  std::vector<std::string> keys;
  for (const auto& [key, value] : info.Members()) keys.push_back(key);
  // Only the first eleven keys are compared, in their order; further ones may follow freely. With
  // fewer, resize fills up with empty keys and the comparison fails. The test group comes right
  // after the four built-in values because its source has the order -1.
  keys.resize(11);
  EXPECT_THAT(keys, ElementsAre("utcOffset", "platform", "os", "version", "ab_test_id", "third_id", "installation_id",
                                "installation_token_id", "adjust_ad_id", "vuz_gamertag", "vuz_user_id"));
  // A key alone proves little, since a value that never came is sent as an empty text.
  for (const char* key : {"third_id", "installation_id", "installation_token_id", "adjust_ad_id"}) {
    EXPECT_NE(info.Find(key)->AsText(), "") << key;
  }
  // Searches the whole events file, so the token itself may not appear in any event. Only its id
  // may.
  EXPECT_THAT(engine::Files::ReadText(AnalyticsStandIn::EventsFile()), Not(HasSubstr(InstallationsStandIn::Token())));
  EXPECT_EQ(Sent("ident", "playfab_id").back(), Authentication::AuthenticationController::PlayerId());
}

// Two runs give two "session_info" events and, with the first "new_user_info", three places where
// the network could be. Exactly one of them must have it, and the test leaves open which. The
// at(0) fails the test if no "new_user_info" was sent.
TEST_F(SessionReportsTest, TheAttributionAndTheFirstLoginAreToldOnceAnInstallation) {
  for (int run = 0; run < 2; ++run) {
    StartAndConsent();
    CloseAndReopen();
  }
  std::vector<std::string> networks = Sent("session_info", "network");
  networks.push_back(Sent("new_user_info", "network").at(0));
  EXPECT_THAT(networks, testing::UnorderedElementsAre("Organic", "none", "none"));
  EXPECT_THAT(AnalyticsStandIn::Events("new_authentication"), SizeIs(1));
}

TEST_F(SessionReportsTest, AValueThatNeverComesIsTriedThreeTimesAndAwaitedUntilEightSecondsAfterConsent) {
  auto& installations = services::Get<InstallationsStandIn>();
  installations.FailWith(1);
  Start();
  // Longer than the eight seconds of the timeout, to show that the waiting does not begin before
  // consent. By now the three tries must be over too.
  Play(10);
  EXPECT_EQ(std::ranges::count(installations.Told(), "GetToken"), 3);

  Consent();
  // After 7.5 seconds the timeout is still running; one second more makes 8.5 and is past it.
  Play(7.5);
  EXPECT_THAT(AnalyticsStandIn::Events("session_info"), IsEmpty());
  Play(1);
  // The event goes out all the same, with the key there and its value empty.
  EXPECT_THAT(Sent("session_info", "installation_id"), ElementsAre(""));
}

// The last entry has no country and is passed over, so Paris is the latest that counts. The
// country code comes back in small letters: "FR" is read as "fr".
TEST_F(SessionReportsTest, TheLocationIsTheLatestThatHasACountry) {
  services::Get<services::BackendStandIn>().locations = {{"Berlin", "DE"}, {"Paris", "FR"}, {"At sea", std::nullopt}};
  StartAndConsent();
  ASSERT_TRUE(PlayerLocationManager::HasPlayerLocationInfo());
  EXPECT_EQ(PlayerLocationManager::PlayerLocationInfo()->CountryCode, "fr");
  EXPECT_EQ(PlayerLocationManager::PlayerLocationInfo()->City, "Paris");
}

// Without a location to give, the retrieval fails and is reported at least once. The test does not
// fix how often, so it keeps the number and checks that a location handed over later, which is a
// success, adds nothing to it.
TEST_F(SessionReportsTest, OnlyTheAttemptThatFailedIsReportedAsAFailure) {
  services::Get<services::BackendStandIn>().locations.clear();
  StartAndConsent();
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Could not get player's location")));
  const size_t failures = AnalyticsStandIn::Events("player_location_retrieve_fail").size();
  EXPECT_GT(failures, 0u);

  PlayerLocationManager::OnRetrievedPlayerLocationInfo({"de", "Berlin"});
  EXPECT_THAT(AnalyticsStandIn::Events("player_location_retrieve_fail"), SizeIs(failures));
}

// The first absence has no known cause: it is told as lost focus with an empty method, and its
// return is not told. The second is marked "watch_ad" beforehand, so its return is reported too,
// with 95.7 seconds cut to 95 and not rounded to 96.
TEST_F(SessionReportsTest, EveryLossOfFocusIsToldButOnlyTheReturnFromWhatTheGameCaused) {
  StartAndConsent();
  Leave(20);
  Lifecycle::AppFocusMethodBroadcaster::SetAppFocusTriggerInfo("watch_ad");
  Leave(95.7);
  EXPECT_THAT(Sent("focus_lost", "method"), ElementsAre("", "watch_ad"));
  EXPECT_THAT(Sent("focus_gain", "idle_time"), ElementsAre("95"));
}

// Two failures of the same placement must become one event that counts 2 and keeps "no fill", the
// message of the first.
TEST_F(SessionReportsTest, FailedLoadsOfOneAdvertMergeAndTellTheFirstError) {
  StartAndConsent();
  for (const char* message : {"no fill", "time-out"}) {
    const Adverts::AdProcessFailInfo failure{.PlacementId = "unit", .ErrorMessage = message};
    AnalyticsManager::SendAnalyticEvent(
        AnalyticsEventAdvertInteraction(AnalyticsAdvertInteractionType::FailedToLoad, failure, "", 0, 0));
  }
  // The merged event is looked for only after a loss of focus, by which time it must be out.
  Leave(1);
  // A "none" here means that the parameter is not sent at all, whereas the network's error code is
  // sent as 0.
  const std::pair<const char*, const char*> cases[] = {{"batch_quantity", "2"}, {"error_message", "no fill"},
                                                       {"error_code", "none"},  {"ad_network_error_code", "0"},
                                                       {"duration", "none"},    {"ilrd_value", "none"}};
  for (const auto& [key, value] : cases) EXPECT_THAT(Sent("advert_failedtoload", key), ElementsAre(value)) << key;
}

TEST_F(SessionReportsTest, CoinsAreNotReportedUnlessAskedFor) {
  // Without the remote value the game falls back on not reporting coins. The two events below
  // differ only in their currency, so the one that is left shows the filter at work.
  services::RemoteConfigTable::Remove("soft_currency_reporting_enabled");
  StartAndConsent();
  for (const char* currency : {"SoftCurrency", "HardCurrency"}) {
    AnalyticsManager::SendAnalyticEvent(AnalyticsEventCurrencyEarn(currency, "currency", 5, 5));
  }
  Leave(1);
  EXPECT_THAT(Sent("currency_earn", "currency_id"), ElementsAre("HardCurrency"));
}

// Start is used without consent, so these keys must be kept without it as well. The 5.2 seconds
// are cut to whole ones, and a boolean is written with a capital letter.
TEST_F(SessionReportsTest, ACrashReportKnowsTheScreenAndTheLengthOfTheSession) {
  Start();
  AnalyticsHelper::SendUiNavigateEvent("cellar");
  Play(5.2);
  const auto& keys = services::Get<services::CrashReportsStandIn>().Keys();
  EXPECT_EQ(keys.at("last_opened_screen"), "cellar");
  EXPECT_EQ(keys.at("session_length"), "5");
  EXPECT_EQ(keys.at("has_opened_pack"), "False");
}

}  // namespace
}  // namespace Zorv::Analytics
