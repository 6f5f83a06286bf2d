// Tests of an installation's draw against the rules of sampling.
#include "game/analytics/sampling/sampled_events_manager.h"

#include "engine/storage/preferences.h"
#include "testing/game_fixture.h"
#include "testing/remote_table.h"

namespace Zorv::Analytics::SampledEvents {
namespace {

class SampledEventsTest : public GameFixture {
 protected:
  SampledEventsTest() {
    WriteAsset("Zorv/AnalyticsSettings.asset", R"({ $type: "AnalyticsSettings", sampledEventSendInfos: ["knock"] })");
  }

  void StartWithRemote() {
    remote = RemoteTable::Install();
    Start();
    Play(1);
  }

  std::string FateOfAKnock(const std::string& rule) {
    remote->Deliver({{"knock", R"({"enabled": true, )" + rule + "}"}});
    AnalyticsEventCustom knock("knock", {{"door", "front"}, {"times", 3}});
    SampledEventsManager::UpdateEventWithSampling(knock);
    return knock.ExcludeFromSending() ? "dropped" : knock.BatchEnabled() ? "batched" : "sent";
  }

  std::shared_ptr<RemoteTable> remote;
};

TEST_F(SampledEventsTest, ARuleIsHeldAgainstTheDrawOfTheFirstRun) {
  StartWithRemote();
  CloseAndReopen();
  ASSERT_THAT(engine::Preferences::GetString("SampledEventProbabilityValues"), testing::HasSubstr("knock"));
  engine::Preferences::SetString("SampledEventProbabilityValues", R"({"knock": 0.25})");
  StartWithRemote();

  const std::pair<const char*, const char*> cases[] = {
      {R"("enrollment_probability": 0.2499)", "dropped"},
      {R"("enrollment_probability": 0.25)", "sent"},
      {R"("enrollment_probability": 0.25, "batch_eos": true)", "batched"},
      {R"("only_specific_values": true, "required_parameter": "door", "required_values": ["3"])", "dropped"},
      {R"("only_specific_values": true, "required_parameter": "gate", "required_values": ["3"])", "sent"},
      {R"("only_specific_values": true, "required_values": ["Front"])", "sent"},
  };
  for (const auto& [rule, fate] : cases) EXPECT_EQ(FateOfAKnock(rule), fate) << rule;
}

}  // namespace
}  // namespace Zorv::Analytics::SampledEvents
