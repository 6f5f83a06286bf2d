// The ad manager, between the mediation stand-in and a scheduler and a logger that only take notes.
#include "game/adverts/ovaro/ovaro_ad_manager.h"

#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "game/adverts/ovaro/ovaro_internal.h"
#include "services/adverts/ad_mediation_stand_in.h"
#include "testing/game_fixture.h"

namespace Zorv::Adverts {
namespace {

using engine::Json;
using testing::ElementsAre;
using testing::IsEmpty;

// Stands in for both the scheduler and the logger. Nothing runs by itself: a test calls retry when
// the wait is to be over.
struct Notes : IRetryScheduler, IEventLogger {
  void Schedule(float delaySeconds, engine::Action<> action) override {
    delays.push_back(delaySeconds);
    // Only the newest retry is kept. A test that needs an earlier one must copy it before the next
    // failure.
    retry = action;
  }
  void LogEvent(const Json& eventData, engine::Action<OvaroAdUnitsConfig> onConfigUpdated) override {
    events.push_back(eventData);
    // Marks the events whose sender passed no handler for a configuration update.
    names.push_back(eventData.Find("event_name")->AsText() + (onConfigUpdated ? "" : ", no answer"));
  }

  std::vector<float> delays;
  engine::Action<> retry;
  std::vector<Json> events;
  std::vector<std::string> names;
};

OvaroAdUnitsConfig Rewarded(OvaroAdUnits units) { return {.Rewarded = {std::move(units)}}; }

class OvaroAdManagerTest : public GameFixture {
 protected:
  OvaroAdManagerTest() { Start(); }

  // The units must be in the configuration before the manager is made, because its constructor
  // already starts loading them. The same notes serve as scheduler and logger.
  void Manage(OvaroAdUnitsConfig units) {
    config->LocalConfig = std::move(units);
    manager.emplace(std::make_shared<MaxMediationWrapper>(), config, notes, notes);
  }

  // Since the last call.
  std::vector<std::string> TakeCalls() {
    const auto& told = service.Told();
    // The exchange gives the old count and stores the new one: with 3 calls taken and 5 told, it
    // returns the last 2 and callsTaken becomes 5.
    return {told.begin() + std::exchange(callsTaken, std::ssize(told)), told.end()};
  }

  // Raised directly on the service's event, so no load has to be under way, and a load that is
  // under way can still succeed afterwards.
  void FailLoad(const std::string& unit) const { service.rewarded.OnAdLoadFailedEvent.Raise(unit, {.code = 204}); }

  // What the last event says after the state of the units.
  std::string Details() const {
    const Json::Object& fields = notes->events.back().Members();
    // The six are event_name, ad_type, ad_unit_id, ad_config, ad_config_status and
    // mediation_country. The last is there only while the country isn't blank.
    return Json(Json::Object(fields.begin() + 6, fields.end())).Print();
  }

  const OvaroAdUnitConfig on{};
  const OvaroAdUnitConfig off{false};
  services::AdMediationStandIn& service = services::Get<services::AdMediationStandIn>();
  // Shared with the manager, so a test can alter settings here before it calls Manage.
  std::shared_ptr<OvaroAdConfig> config = std::make_shared<OvaroAdConfig>();
  std::shared_ptr<Notes> notes = std::make_shared<Notes>();
  std::optional<OvaroAdManager> manager;
  std::ptrdiff_t callsTaken = 0;
};

TEST_F(OvaroAdManagerTest, AnEventComesUnderItsOwnTypeAndBeforeTheNextRequest) {
  Manage(Rewarded({{"a", on}}));
  // Drops the first load, so that only what follows the hidden event is counted.
  TakeCalls();
  std::vector<std::string> heard;
  manager->OnAdHiddenEvent() += [&] { heard.emplace_back("interstitial"); };
  manager->OnRewardedAdHiddenEvent() += [&] {
    heard.emplace_back("rewarded");
    // Checked inside the handler: at this moment the next load must not have been requested yet.
    EXPECT_THAT(TakeCalls(), IsEmpty());
  };
  service.rewarded.OnAdHiddenEvent.Raise("a", {});
  EXPECT_THAT(heard, ElementsAre("rewarded"));
  EXPECT_THAT(TakeCalls(), testing::SizeIs(1));
}

TEST_F(OvaroAdManagerTest, LoadsTheEnabledUnitsOnceAndAgainAfterAShowing) {
  Manage({.Interstitial = {{{" ", on}, {"i", on}}},
          .Rewarded = {{{"b", OvaroAdUnitConfig{true, {{"floor", "2"}}}}, {"off", off}, {"a", on}}}});
  // The constructor has started loading already, so this second start must add no calls.
  manager->StartLoading();
  // The unit with the blank id and the disabled one are missing, and the extra parameter is set
  // before the load that it is meant for.
  EXPECT_THAT(TakeCalls(), ElementsAre("Load i", "SetExtraParameter b floor=2", "Load b", "Load a"));
  EXPECT_FALSE(manager->IsRewardedReady());
  // Nothing has loaded yet. The refusal doesn't reach the service either, as the next list of
  // calls has no showing before "Show b".
  EXPECT_FALSE(manager->ShowRewarded("b"));
  Play(1.1);
  EXPECT_THAT(manager->GetLoadedRewardedAdUnitIds(), ElementsAre("b", "a"));

  EXPECT_TRUE(manager->ShowRewarded("b"));
  EXPECT_TRUE(manager->ShowInterstitial("i")) << "It fails later, behind the other advert.";
  Play(6);
  // "Load i" comes first because a failed display leads to a new load at once, while b is loaded
  // again only after its advert is hidden.
  EXPECT_THAT(TakeCalls(), ElementsAre("Show b", "Show i", "Load i", "SetExtraParameter b floor=2", "Load b"));
  EXPECT_THAT(notes->names, testing::Each(testing::AnyOf("ad_loaded", "ad_displayed")));
}

TEST_F(OvaroAdManagerTest, FailedLoadsBackOffUntilOneSucceeds) {
  config->MaxRetryDelay = 3;
  Manage(Rewarded({{"a", on}}));
  for (int failures = 0; failures < 7; ++failures) FailLoad("a");
  FailLoad("somebody else's");
  Play(1.1);
  FailLoad("a");
  // The delay is 2 to the power of the failures in a row, up to 6: the sixth and the seventh both
  // give 64. An unknown unit schedules nothing. The load that succeeds during Play resets the
  // count, so the last failure waits 2 again.
  EXPECT_THAT(notes->delays, ElementsAre(2, 4, 8, 16, 32, 64, 64, 2));
}

// The other platform loads the same units, and each hears of both failures.
TEST_F(OvaroAdManagerTest, OfSeveralFailuresOnlyTheLastLeadsToAnotherLoad) {
  Manage(Rewarded({{"a", on}}));
  TakeCalls();
  FailLoad("a");
  // Copied, because the second failure replaces the action in the notes.
  const engine::Action<> first = notes->retry;
  FailLoad("a");
  // A newer failure has taken over, so this retry must do nothing. Otherwise each failure would
  // bring a load of its own.
  first();
  EXPECT_THAT(TakeCalls(), IsEmpty());
  notes->retry();
  EXPECT_THAT(TakeCalls(), ElementsAre("Load a"));
}

TEST_F(OvaroAdManagerTest, AWaitingRetryOutlivesDisposalButNotItsUnit) {
  Manage(Rewarded({{"a", on}, {"b", on}}));
  TakeCalls();
  FailLoad("a");
  // Whether the unit is enabled is looked at when the retry runs, not when it is scheduled. Unit b
  // isn't named here and stays enabled.
  manager->ApplyConfigUpdate(Rewarded({{"a", off}}));
  notes->retry();
  EXPECT_THAT(TakeCalls(), IsEmpty());

  FailLoad("b");
  manager->Dispose();
  // Ignored after disposal, as is the failure below. The retry still finds b enabled, and the
  // count stays at 1.
  manager->ApplyConfigUpdate(Rewarded({{"b", off}}));
  FailLoad("b");
  notes->retry();
  EXPECT_THAT(TakeCalls(), ElementsAre("Load b"));
  EXPECT_EQ(manager->GetRetryCount("b"), 1);
}

TEST_F(OvaroAdManagerTest, AnUpdateTouchesOnlyWhatItChanges) {
  Manage(Rewarded({{"a", OvaroAdUnitConfig{true, {{"x", "1"}, {"y", "2"}}}}, {"b", off}}));
  Play(1.1);
  TakeCalls();
  // Each step starts from what the last one left. The same parameters in another order change
  // nothing, and an unknown unit isn't added. A changed value is sent without a new load, enabling
  // a unit sends its parameters and loads it, and disabling one makes no calls even if a parameter
  // differs.
  const std::pair<OvaroAdUnits, std::vector<std::string>> steps[] = {
      {{{"a", OvaroAdUnitConfig{true, {{"y", "2"}, {"x", "1"}}}}, {"b", off}, {"new", on}}, {}},
      {{{"a", OvaroAdUnitConfig{true, {{"x", "3"}}}}}, {"SetExtraParameter a x=3"}},
      {{{"b", OvaroAdUnitConfig{true, {{"z", "4"}}}}}, {"SetExtraParameter b z=4", "Load b"}},
      {{{"a", OvaroAdUnitConfig{false, {{"x", "5"}}}}}, {}},
  };
  for (const auto& [update, calls] : steps) {
    manager->ApplyConfigUpdate(Rewarded(update));
    EXPECT_EQ(TakeCalls(), calls);
  }
  EXPECT_FALSE(manager->IsRewardedAdUnitEnabled("new"));
  EXPECT_TRUE(manager->IsRewardedReady()) << "The disabled unit keeps its advert.";
}

TEST_F(OvaroAdManagerTest, AnEventTellsTheStateOfEveryUnit) {
  service.kSettings.Set("a.price", "0.5");
  Manage(Rewarded({{"a", OvaroAdUnitConfig{true, {{"x", "1"}}}}, {"b", off}}));
  Play(1.1);
  EXPECT_THAT(notes->events, ElementsAre(Json::ParseAuthored(R"({
      event_name: "ad_loaded", ad_type: "rewarded", ad_unit_id: "a",
      ad_config: { master: { verbose_logging: false }, interstitial: { ad_id: {} }, rewarded: { ad_id: {
        a: { enabled: true, extra_parameters: { x: "1" } }, b: { enabled: false, extra_parameters: {} } } } },
      ad_config_status: { interstitial: {}, rewarded: {
        a: { enabled: true, is_loaded: true, extra_parameters: { x: "1" },
             price: 0.5, creative_id: "creative_1", network_name: "Stand-in" },
        b: { enabled: false, is_loaded: false, extra_parameters: {},
             price: null, creative_id: null, network_name: null } } },
      mediation_country: "US", network_name: "Stand-in", creative_id: "creative_1", revenue_precision: "exact",
      latency_millis: 1000, revenue: 0.5 })")));

  const auto price = [&] {
    return *notes->events.back().Find("ad_config_status")->Find("rewarded")->Find("a")->Find("price");
  };
  // A second load that tells neither price nor creative: the report keeps the 0.5 of the first.
  service.rewarded.OnAdLoadedEvent.Raise("a", {.revenue = -1});
  EXPECT_EQ(price(), Json(0.5));
  manager->ShowRewarded("a");
  Step(2);
  // The advert has been used up by the showing, so its price is no longer told.
  EXPECT_EQ(price(), Json());
}

TEST_F(OvaroAdManagerTest, VerboseLoggingReportsEveryStep) {
  Manage(Rewarded({{"a", on}}));
  // Names no units, so a stays as it is and only the logging changes.
  manager->ApplyConfigUpdate({.Master = {true}});
  manager->ShowRewarded("");
  EXPECT_EQ(Details(), R"({"failure_reason":"invalid_ad_unit_id"})");
  manager->ShowRewarded("a");
  EXPECT_EQ(Details(), R"({"failure_reason":"ad_not_ready"})");
  FailLoad("a");
  EXPECT_EQ(Details(), R"({"error_code":204,"error_latency_millis":0})");
  EXPECT_THAT(Logged(engine::LogLevel::Info), testing::Contains("[Ovaro] Rewarded failed: a, error: 204, retry in 2s"));
  // The unit isn't in the configuration, but its event is still reported. Its network code of 0
  // must not be taken for an absent one.
  service.rewarded.OnAdDisplayFailedEvent.Raise("other", {.mediatedNetworkErrorCode = 0}, {});
  EXPECT_THAT(Details(), testing::EndsWith(R"("mediated_network_error_code":0})"));
  service.rewarded.OnAdReceivedRewardEvent.Raise("a", {"gems", 0}, {});
  EXPECT_THAT(Details(), testing::Not(testing::HasSubstr("reward_")));
  service.rewarded.OnAdReceivedRewardEvent.Raise("a", {"gems", 3}, {});
  EXPECT_THAT(Details(), testing::EndsWith(R"("reward_label":"gems","reward_amount":3})"));

  notes->names.clear();
  Play(1.1);
  manager->ShowRewarded("a");
  service.rewarded.OnAdClickedEvent.Raise("a", {});
  Play(5.5);
  // The success of the request is told at once, before the service says that the advert is on
  // screen. The click precedes the display only because the test raises it right away.
  EXPECT_THAT(notes->names, ElementsAre("ad_loaded", "ad_show_succeeded, no answer", "ad_clicked", "ad_displayed",
                                        "ad_revenue_paid", "ad_received_reward", "ad_hidden"));
}

// With the time scale at 0, only real time can bring the retries due. A delay below zero runs
// within Schedule itself. The host goes at 4.1 seconds, so the retry due at 9 never runs, and one
// scheduled later doesn't either, even with no delay.
TEST_F(OvaroAdManagerTest, TheSchedulerGoesByRealTimeAndEndsWithItsHost) {
  std::string ran;
  OvaroRetryScheduler scheduler(&OvaroInternal::Instance());
  engine::Time::SetScale(0);
  for (const int delay : {4, 2, -1, 9})
    scheduler.Schedule(delay, [&ran, delay] { ran += std::to_string(delay) + " "; });
  EXPECT_EQ(ran, "-1 ");
  Play(4.1);
  OvaroInternal::Instance().Owner().Destroy();
  Play(6);
  scheduler.Schedule(0, [&] { ran += "late"; });
  EXPECT_EQ(ran, "-1 2 4 ");
}

}  // namespace
}  // namespace Zorv::Adverts
