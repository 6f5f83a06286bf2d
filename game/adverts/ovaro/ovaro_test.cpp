// The whole layer, between the stand-ins of the mediation service and of the ad-revenue service.
#include "game/adverts/ovaro/ovaro.h"

#include "engine/platform/app_facts.h"
#include "engine/text/strings.h"
#include "game/adverts/ovaro/max_mediation_wrapper.h"
#include "game/adverts/ovaro/ovaro_remote_config_fetcher.h"
#include "services/adverts/ad_mediation_stand_in.h"
#include "services/adverts/ad_revenue_stand_in.h"
#include "testing/game_fixture.h"

namespace Zorv::Adverts {
namespace {

using services::AdRevenueStandIn;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

// Answers when the test does.
struct HeldFetcher : IRemoteConfigFetcher {
  // Records what was asked and keeps the completion instead of calling it, so the fetch stays open
  // until the test calls answer. A further fetch replaces the kept completion, and config_id is
  // looked up as a key that has to be there even when its value is blank.
  void FetchConfig(const std::string&, const QueryParams& queryParams, float timeoutSeconds,
                   Completion onCompleted) override {
    configIds.push_back(queryParams.at("config_id"));
    timeout = timeoutSeconds;
    answer = onCompleted;
  }

  std::vector<std::string> configIds;
  float timeout = 0;
  Completion answer;
};

class OvaroTest : public GameFixture {
 protected:
  OvaroTest() {
    // Gives the config id "rewarded" one enabled unit named "served", which several tests below
    // rely on.
    WriteAsset("outside/ad_revenue.txt", "rewarded.served = enabled");
    Start();
    config->UserId = "player 1";
    // The blank and the repeated id drop out, which leaves two interstitial units. With the
    // rewarded "b", which counts separately, that makes three.
    config->FallbackInterstitialIds = {"a", "b", " ", "a"};
    config->FallbackRewardedIds = {"b"};
  }

  void InitializeHeld(const std::string& configId = "") const {
    Ovaro::InitializeAds(std::make_shared<MaxMediationWrapper>(), config, nullptr, fetcher, configId);
  }

  // Gives the argument and the message of a refusal, or an empty text when nothing was thrown.
  // Exceptions of another type pass through and fail the test.
  static std::string ErrorOf(const std::function<void()>& call) {
    try {
      call();
    } catch (const OvaroArgumentError& error) {
      return error.argument + ": " + error.what();
    }
    return "";
  }

  std::vector<std::string> Lines() const { return Logged(engine::LogLevel::Info); }
  static services::AdMediationStandIn& Mediation() { return services::Get<services::AdMediationStandIn>(); }
  static services::LocalServer& Server() { return services::Get<services::LocalServer>(); }

  // Shared with the layer, which writes its results back into it: the tests read LocalConfig and
  // VerboseLogging from here after an answer.
  std::shared_ptr<OvaroAdConfig> config = std::make_shared<OvaroAdConfig>();
  std::shared_ptr<HeldFetcher> fetcher = std::make_shared<HeldFetcher>();
};

TEST_F(OvaroTest, TheServicesUnitsReplaceTheLocalOnesAndAreReported) {
  Ovaro::InitializeAds(config, "rewarded");
  // Ignored except for a log line, so the config id of the first call is the one found in the
  // event below.
  Ovaro::InitializeAds("somebody else", "no_ads");
  EXPECT_FALSE(Ovaro::ShowRewarded("served"));
  Play(1.2);
  EXPECT_THAT(Lines(), testing::IsSupersetOf({"[Ovaro] Ads already initialized or initialization in progress.",
                                              "[Ovaro] Ads not ready. Ovaro.ShowRewarded() ignored."}));
  // The fallback ids "a" and "b" are not loaded: the list from the service takes their place and
  // is not merged with them.
  EXPECT_THAT(Mediation().Told(), ElementsAre("Load served"));
  EXPECT_THAT(Ovaro::GetLoadedRewardedAdUnitIds(), ElementsAre("served"));
  EXPECT_FALSE(Ovaro::IsInterstitialReady());

  const engine::Json event = AdRevenueStandIn::Events("ad_loaded").at(0);
  std::vector<std::string> keys;
  for (const auto& field : event.Members()) keys.push_back(field.name);
  // Fixes the order of the fields: the sender's block stands between the event's own fields and
  // those of the session. The wildcard leaves open what comes before the revenue.
  EXPECT_THAT(engine::Join(keys, " "),
              testing::ContainsRegex("ad_config_status mediation_country .* revenue user_id platform package_name "
                                     "app_version sdk_version os_version device_type device_model ram_available_mb "
                                     "event_timestamp initialization_timestamp session_id config_id$"));
  EXPECT_EQ(event.Find("config_id")->AsText(), "rewarded");
  EXPECT_THAT(event.Find("session_id")->AsText(), testing::MatchesRegex("[0-9a-f]{32}"));
  // Accepts an event between 1000 and 1100 milliseconds after the start.
  EXPECT_NEAR(event.Find("event_timestamp")->AsInteger() - Ovaro::InitializationTimestamp().value(), 1050, 50);
}

TEST_F(OvaroTest, TheRequestNamesThePlayerAndTheDevice) {
  // Known values make it possible to compare the whole query. The device kind is left at its
  // default, which appears below as Handheld.
  engine::Platform::Get<engine::AppFacts>() = {
      .bundleId = "b", .appVersion = "2", .deviceModel = "m", .memoryMegabytes = 64, .operatingSystem = "o"};
  std::string query;
  Server().Route("https://other.example/config", [&](const services::ServerRequest& request) {
    query = request.query;
    return services::ServerReply();
  });
  config->SetBaseUrl("https://other.example/");
  // A blank config id is left out of the address, so the query ends with the country.
  Ovaro::InitializeAds(config, " ");
  Step(2);
  EXPECT_EQ(query,
            "user_id=player%201&platform=android&package_name=b&app_version=2&sdk_version=1.0.7&os_version=o&"
            "device_type=Handheld&device_model=m&ram_available_mb=64&session_id=" +
                Ovaro::SessionId() + "&mediation_country=US");
}

TEST_F(OvaroTest, ASilentServiceCostsFiveSecondsAndItsEventsAreDropped) {
  services::Get<AdRevenueStandIn>().StaySilent();
  Ovaro::InitializeAds(config, "");
  // Loading waits for the configuration: nothing is loaded just before the five seconds are over,
  // and the local units follow once the fetch has failed.
  Play(4.9);
  EXPECT_THAT(Mediation().Told(), IsEmpty());
  Play(7);
  EXPECT_THAT(Mediation().Told(), ElementsAre("Load a", "Load b", "Load b"));
  EXPECT_THAT(Lines(), testing::IsSupersetOf({"[Ovaro] Remote config fetch failed. Falling back to local config.",
                                              "[Ovaro] Ads initialized with 3 ad unit(s)"}));
  // One failure for each of the three units loaded, and no sign of a second attempt.
  EXPECT_THAT(Lines(), Contains("[Ovaro] Event log failed: Request timeout").Times(3));
}

TEST_F(OvaroTest, JunkLeavesTheConfigurationInForce) {
  Ovaro::InitializeAds(config, "rewarded");
  // Lets the start take in the valid configuration before the routes below replace the service's
  // answers.
  Step(2);
  // Its first half would disable the unit.
  const services::ServerReply junk{.body = R"({"config":{"rewarded":{"ad_id":{"served":{"enabled":false},"x":7}}}})"};
  Server().Route(services::kAdRevenueConfigAddress, junk);
  Server().Route(services::kAdRevenueEventAddress, junk);
  Ovaro::UpdateConfigId("no_ads");
  Play(2);
  // An unreadable reply to an event does not cause it to be sent again.
  EXPECT_EQ(Server().TimesAsked(services::kAdRevenueEventAddress), 1);
  EXPECT_TRUE(config->LocalConfig.Rewarded.AdId.at("served")->Enabled);
  EXPECT_THAT(Lines(),
              Contains("[Ovaro] Remote config fetch failed after config_id update. Keeping existing ad settings."));
}

TEST_F(OvaroTest, ANewConfigIdDuringTheStartIsFetchedAfterIt) {
  // A negative time-out is not passed on: the fetcher is given 5, as checked below.
  config->RemoteConfigTimeoutSeconds = -3;
  // Has no effect before initialization, so this id does not turn up among the requests.
  Ovaro::UpdateConfigId("too early");
  InitializeHeld("first");
  // Neither update starts a fetch while the first is open. Just the latest id is remembered, so
  // "second" is not asked for at all.
  Ovaro::UpdateConfigId("second");
  Ovaro::UpdateConfigId("third");
  EXPECT_THAT(fetcher->configIds, ElementsAre("first"));
  // Ends the start, though with a failure, and thereby releases the waiting id. Naming "third"
  // once more adds no request.
  fetcher->answer(false, {});
  Ovaro::UpdateConfigId("third");
  EXPECT_THAT(fetcher->configIds, ElementsAre("first", "third"));
  EXPECT_EQ(fetcher->timeout, 5);

  // The answer mentions a single rewarded unit. The interstitial units "a" and "b" stay as they
  // were, so the count is 2 + 1 = 3.
  fetcher->answer(true, {.Rewarded = {{{"b", OvaroAdUnitConfig{false}}}}});
  EXPECT_FALSE(config->LocalConfig.Rewarded.AdId.at("b")->Enabled);
  EXPECT_EQ(GetAdUnitCount(config->LocalConfig), 3);
  Play(2);
  EXPECT_EQ(Server().TimesAsked(services::kAdRevenueEventAddress), 0);
}

TEST_F(OvaroTest, TheServiceHasTheLastWordOnVerboseLogging) {
  struct Case {
    bool wish;
    std::optional<bool> local;
    std::optional<bool> served;
    bool isVerbose;
  };
  // The served value goes first, then the local master record, then the plain setting. In the
  // second row a served false beats a wish of true; in the third a local true beats a wish of
  // false.
  for (const Case& row :
       {Case{true, {}, {}, true}, {true, {}, false, false}, {false, true, {}, true}, {false, false, true, true}}) {
    // Each row needs a new start, because an initialized layer ignores further calls of
    // InitializeAds.
    KillAndReopen();
    Start();
    *config = {};
    config->VerboseLogging = row.wish;
    config->LocalConfig.Master.VerboseLogging = row.local;
    InitializeHeld();
    fetcher->answer(true, {.Master = {row.served}});
    EXPECT_EQ(config->VerboseLogging, row.isVerbose);
  }
}

TEST_F(OvaroTest, BadSettingsAreRefusedAndCanBePutRight) {
  EXPECT_EQ(ErrorOf([] { Ovaro::InitializeAds(" ", ""); }), "userId: UserId cannot be null or empty.");
  EXPECT_EQ(ErrorOf([] { Ovaro::InitializeAds(std::shared_ptr<OvaroAdConfig>(), ""); }),
            "config: Config cannot be null.");
  EXPECT_EQ(ErrorOf([&] { config->SetBaseUrl(" "); }), "BaseUrl: BaseUrl cannot be null or empty.");
  EXPECT_FALSE(Ovaro::IsInitialized());

  // The fixture's fallback ids cannot be combined with a local configuration, and a master record
  // with one value is enough to count as such.
  config->LocalConfig.Master.VerboseLogging = false;
  EXPECT_THAT(ErrorOf([&] { InitializeHeld(); }), testing::EndsWith("can only be used when backup config is null."));
  // Compared again at the end: refused starts do not change the session.
  const std::string session = Ovaro::SessionId();

  // Blank fallback ids count as none, so this attempt gets past the refusal above. The null unit
  // under the empty id is passed over, and "i" is reported before "r".
  config->FallbackInterstitialIds = config->FallbackRewardedIds = {" "};
  config->LocalConfig = {.Interstitial = {{{"", std::nullopt}, {"i", std::nullopt}}},
                         .Rewarded = {{{"r", std::nullopt}}}};
  EXPECT_EQ(ErrorOf([&] { InitializeHeld(); }),
            "config: LocalConfig interstitial.ad_id contains null config for ad unit 'i'.");

  // The refusals have left no initialization in progress, so this start goes through and is the
  // one logged.
  Ovaro::InitializeAds("player 2", "");
  Play(2);
  EXPECT_TRUE(Ovaro::IsRewardedReady());
  EXPECT_EQ(Ovaro::SessionId(), session);
  EXPECT_THAT(Lines(), Contains("[Ovaro] Initialized (v1.0.7)").Times(1));
}

}  // namespace
}  // namespace Zorv::Adverts
