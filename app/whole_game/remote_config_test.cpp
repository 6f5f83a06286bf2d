// Remote configuration from the service's table to the game's values.
#include "engine/storage/files.h"
#include "engine/ui/label.h"
#include "game/attribution/session_info/session_info_external_parameter_source.h"
#include "game/data/curves/data_asset_curve_type.h"
#include "game/data/remote_config/async_call_remote_fetch.h"
#include "game/data/remote_config/remote_config_dummy_settings.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/data/store/data_accessor.h"
#include "game/framework/conditions/criterion.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/types/assembly_helper.h"
#include "services/crash_reports/crash_reports_stand_in.h"
#include "services/remote_config/remote_config_stand_in.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/game_fixture.h"

namespace Zorv::RemoteConfig {
namespace {

using services::RemoteConfigTable;
using testing::ElementsAre;
using testing::HasSubstr;
using Manager = RemoteConfigManager;

class RemoteConfigServiceTest : public GameFixture {
 protected:
  RemoteConfigServiceTest() { WriteAsset("outside/remote_config.txt", "ab_variant = blue\n"); }

  static services::RemoteConfigStandIn& Service() { return services::Get<services::RemoteConfigStandIn>(); }
  static int Fetches() { return static_cast<int>(std::ranges::count(Service().Told(), "Fetch")); }
  static std::string CrashKey() {
    return services::Get<services::CrashReportsStandIn>().Keys().at("remote_config_state");
  }

  // Until the fetches of the start are over; they aren't counted.
  void StartAndSettle() {
    // The ASSERT ends this helper and not the calling test, so after a failed start
    // fetchesOfTheStart keeps its 0. The snapshot comes last, since a fetch still under way would
    // otherwise count as a later one.
    Start();
    Play(4);
    ASSERT_TRUE(Manager::HasFetchedValues());
    fetchesOfTheStart = Fetches();
  }
  int LaterFetches() const { return Fetches() - fetchesOfTheStart; }

  // The half second after the return is there for a fetch to be sent, answered and applied, as the
  // tests check the values right afterwards.
  static void ComeBackAfter(double seconds) {
    Leave(seconds);
    Play(0.5);
  }

  int fetchesOfTheStart = 0;
};

// The price and the label are held from before the edit and read again after it, so the new values
// must reach objects already in use. The asset's Min of 10 and the component's "Closed" are the
// defaults until the table knows their keys.
TEST_F(RemoteConfigServiceTest, AnEditedFileChangesAPriceAndAWiredLabelAfterAMinuteAway) {
  WriteAsset("data/Price.asset", R"({ $type: "DataAssetCurveType", id: "price", enableRemoteUpdates: true,
                                      remoteJsonData: "price", data: { Min: 10 } })");
  StartAndSettle();
  const auto& price = Data::DataAccessor::GetData<Data::Curves::DataAssetCurveType>("price");
  // The label has no text of its own. Even the default gets there through onValueSet, so the
  // wiring is tested before anything is fetched.
  const auto& sign = Build(R"({ name: "Sign", Label: {}, RemoteStringComponent: {
      remoteValue: ["sign", "Closed"], onValueSet: { call: "Label.SetText" } } })")
                         .Require<engine::Label>();
  EXPECT_EQ(Manager::ABVariant(), "blue");

  const auto file = outside / "remote_config.txt";
  // The old text is kept in front, so ab_variant stays in the table. The price is given as JSON
  // with the same field as the asset's data.
  engine::Files::WriteText(file, engine::Files::ReadText(file) + "sign = Open\nprice = {\"Min\": 25}\n");
  // The file has already changed, but 50 seconds are too short an absence to fetch, so the
  // defaults still stand.
  ComeBackAfter(50);
  EXPECT_EQ(LaterFetches(), 0);
  EXPECT_EQ(price.Data().GetValue(1), 10);
  EXPECT_EQ(sign.Text(), "Closed");

  ComeBackAfter(61);
  EXPECT_EQ(price.Data().GetValue(1), 25);
  EXPECT_EQ(sign.Text(), "Open");
}

// The first 61 seconds away bring one fetch. The second absence is as long but was announced as
// the game's own, so the count stays at 1.
TEST_F(RemoteConfigServiceTest, OneAbsenceOfAMinuteIsEnoughUnlessTheGameCausedIt) {
  StartAndSettle();
  ComeBackAfter(61);
  EXPECT_EQ(LaterFetches(), 1);
  // This has to come before the player leaves, as it marks the absence that follows.
  Lifecycle::AppFocusMethodBroadcaster::SetAppFocusTriggerInfo("advert");
  ComeBackAfter(61);
  EXPECT_EQ(LaterFetches(), 1);
}

// The late answer is due after 11 seconds and the check comes at 12.5, so the fetch was given up
// before the answer and the answer was then ignored. The 503 is logged as one error, while
// lateness and silence log none. In all three cases the state for crash reports is the same.
TEST_F(RemoteConfigServiceTest, LateFailingAndSilentAnswersLeaveTheDefaultsAndTheNextFetchWorks) {
  const struct {
    // A plain function pointer is enough because the lambdas capture nothing, and they can do
    // without because Service() is static.
    void (*misbehave)();
    double seconds;
    size_t errors;
  } cases[] = {
      {[] { Service().AnswerLate(11); }, 12.5, 0},
      {[] { Service().FailWith(503); }, 2, 1},
      {[] { Service().StaySilent(); }, 12, 0},
  };
  for (const auto& [misbehave, seconds, errors] : cases) {
    misbehave();
    Start();
    Play(seconds);
    EXPECT_EQ(Manager::ABVariant(), "unassigned");
    EXPECT_EQ(CrashKey(), "FailedToFetch");
    // Each() also holds for an empty list, so it's the size that tells the failing case from the
    // two quiet ones.
    EXPECT_THAT(TakeErrors(),
                testing::AllOf(testing::SizeIs(errors), testing::Each(HasSubstr("Fetch failed. Error: "))));

    // There is no second Start and no absence here: the game has to try again by itself within two
    // seconds.
    Service().AnswerNormally();
    Play(2);
    EXPECT_EQ(Manager::ABVariant(), "blue");
    EXPECT_EQ(CrashKey(), "Fetched");
    WipePhone();  // Or the next run would begin with the values of this one.
    log.clear();
  }
}

// One call brings a fetch within the first second and another within the next six. The second call
// is cut off by closing the game, so what is still owed must be kept for the next run.
TEST_F(RemoteConfigServiceTest, APropertyThatMayChangeTheSegmentFetchesTwiceEvenAcrossRuns) {
  StartAndSettle();
  Manager::OnAnalyticsUserPropertiesSetThatCouldImmediatelyChangeUserSegment();
  Play(1);
  EXPECT_EQ(LaterFetches(), 1);
  Play(6);
  EXPECT_EQ(LaterFetches(), 2);

  Manager::OnAnalyticsUserPropertiesSetThatCouldImmediatelyChangeUserSegment();
  CloseAndReopen();
  Start();
  // Asked before any time is played, so the flag can only come from the run before.
  EXPECT_TRUE(Manager::FetchAgainOnSuccessfulFetch());
  Play(4);
  // The snapshot in LaterFetches() belongs to the closed run, so the whole count of this one is
  // compared.
  EXPECT_EQ(Fetches(), 2);
}

// x goes from "table" to "a" through the first rollout, y from "a" to "b" through the third. The
// broken one holds a number where a string belongs and is dropped whole, so its x doesn't count
// either. It is reported with 0, as is the empty one; those applied get 1.
TEST_F(RemoteConfigServiceTest, RolloutsAreLaidOverTheTableInOrderAndReported) {
  using Property = std::pair<std::string, decltype(RemoteUserProperty::value)>;
  std::vector<Property> properties;
  // Subscribed before Start, because the properties are reported while the first values are taken
  // in.
  Manager::SetUserPropertyAction() +=
      [&](const RemoteUserProperty& set) { properties.emplace_back(set.key, set.value); };
  RemoteConfigTable::Set("x", "table");
  RemoteConfigTable::Set("zorv_rollout_a",
                         R"({"note": 1, "parameters": {"x": "a", "y": "a", "zorv_rollout_new": "?"}})");
  RemoteConfigTable::Set("zorv_rollout_broken", R"({"parameters": {"x": "broken", "y": 5}})");
  RemoteConfigTable::Set("zorv_rollout_b", R"({"parameters": {"y": "b"}})");
  RemoteConfigTable::Set("zorv_rollout_empty", "{}");
  Start();
  Play(1);
  EXPECT_EQ(Manager::TryGetValue("x"), "a");
  EXPECT_EQ(Manager::TryGetValue("y"), "b");
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Failed to deserialize rollout data. Key: zorv_rollout_broken.")));
  EXPECT_THAT(properties, ElementsAre(Property("remote_player_state", "production"), Property("zorv_rollout_a", 1),
                                      Property("zorv_rollout_broken", 0), Property("zorv_rollout_b", 1),
                                      Property("zorv_rollout_empty", 0)));
}

// The answer comes at 7 seconds. The first wait began at 0 and has failed by 5.3; the second
// begins then, has five seconds of its own and gets the values 1.7 seconds later. Giving up a wait
// therefore doesn't end the fetch.
TEST_F(RemoteConfigServiceTest, TheWaitForValuesEndsWithThemOrAfterFiveSeconds) {
  Service().AnswerLate(7);
  Start();
  const auto impatient = std::make_shared<AsyncCallRemoteFetch>();
  impatient->Call({});
  Play(4.8);
  EXPECT_FALSE(impatient->IsCompleted());
  Play(0.5);
  EXPECT_TRUE(impatient->DidFail());

  const auto second = std::make_shared<AsyncCallRemoteFetch>();
  second->Call({});
  Play(3);
  EXPECT_TRUE(second->WasSuccess() && second->Result());
}

// All three listeners write into one string, so it shows their order as well as their number. The
// second fetch must add nothing to it.
TEST_F(RemoteConfigServiceTest, TheTestGroupAndTheCriteriaReportOnce) {
  Start();
  using Analytics::SessionInfo::SessionInfoExternalParameterSource;
  const auto group =
      Helper::AssemblyHelper::TryCreateFirstInstanceOf<SessionInfoExternalParameterSource>()->CreateParameters().at(0);
  std::string heard;
  group->Initialize([&] { heard += "[" + group->Key() + " " + group->ValueString() + "]"; }, "");
  std::vector<std::shared_ptr<Conditions::Criterion>> criteria;
  // The name is copied into the callback, which is called long after this pass of the loop has
  // ended.
  for (const std::string name : {"CriterionRemoteConfigInitialized", "CriterionRemoteConfigFetched"}) {
    const auto criterion = engine::TypeRegistry::FindByName(name)->Make().Share<Conditions::Criterion>();
    criterion->Initialize();
    criterion->RefreshedStateAction() += [&heard, name] { heard += "[" + name + "]"; };
    EXPECT_FALSE(criterion->IsEnabled());
    // The list keeps the criteria alive until the values come, and its order is the one the last
    // check relies on.
    criteria.push_back(criterion);
  }
  Play(1);
  Manager::FetchValues();
  Play(1);
  EXPECT_EQ(heard, "[CriterionRemoteConfigInitialized][ab_test_id blue][CriterionRemoteConfigFetched]");
  EXPECT_TRUE(criteria[0]->IsEnabled() && criteria[1]->IsEnabled());
}

// The service forgets its values, but the Manager goes on answering with those it took over
// earlier in the run.
TEST_F(RemoteConfigServiceTest, DeletingTheCacheLeavesTheValuesOfTheRun) {
  StartAndSettle();
  EXPECT_FALSE(Service().AllValues().empty());
  Manager::DeleteRemoteConfigCache();
  EXPECT_TRUE(Service().AllValues().empty());
  EXPECT_EQ(Manager::TryGetValue("ab_variant"), "blue");
}

TEST_F(RemoteConfigServiceTest, OfTwoDummyValuesTheFirstCounts) {
  WriteAsset("Zorv/RemoteConfigDummySettings.asset",
             R"({ $type: "RemoteConfigDummySettings", configs: [["a", "1"], ["a", "2"]] })");
  EXPECT_EQ(RemoteConfigDummySettings::GetSettings()->GetValue("a"), "1");
  EXPECT_EQ(RemoteConfigDummySettings::GetSettings()->GetValue("b"), "");
}

}  // namespace
}  // namespace Zorv::RemoteConfig
