// The framework's parameters, and how any parameter tells of its value.
#include "game/framework/web/parameters/parameter.h"

#include "engine/platform/app_facts.h"
#include "game/framework/types/assembly_helper.h"
#include "services/device/reachability_stand_in.h"
#include "services/web/local_server.h"
#include "services/web/standard_routes.h"
#include "testing/game_fixture.h"

namespace Zorv::General::Parameters {
namespace {

class ParameterTest : public GameFixture {
 protected:
  static std::shared_ptr<Parameter> Make(const std::string& name) {
    const auto parameter =
        Helper::AssemblyHelper::TryCreateInstance<Parameter>("Zorv.General.Parameters.Parameter" + name);
    if (!parameter) throw engine::Error("There is no Parameter" + name);
    parameter->Initialize({}, "");
    return parameter;
  }

  static void ExpectPairs(std::initializer_list<std::pair<const char*, const char*>> cases) {
    for (const auto& [name, pair] : cases) EXPECT_EQ(Make(name)->Key() + "=" + Make(name)->ValueString(), pair) << name;
  }

  engine::AppFacts& facts = engine::Platform::Get<engine::AppFacts>();
  services::LocalServer& server = services::Get<services::LocalServer>();
};

TEST_F(ParameterTest, EachIsMadeByNameAndHasItsKeyAndValue) {
  facts = {.bundleId = "a.b",
           .productName = "Deep Old Mine",
           .appVersion = "1.2",
           .deviceId = "d1",
           .deviceModel = "M",
           .operatingSystem = "Android OS 13 / API-33 (x)",
           .httpAgent = "Agent/1"};
  ExpectPairs({
      {"AppBundleId", "bundleId=a.b"},
      {"AppName", "appName=Deep Old Mine"},
      {"AppNameSnakeCase", "appName=deep_old_mine"},
      {"AppPlatform", "platform=Android"},
      {"AppPlatformLowerCase", "platform=android"},
      {"AppPlatformBuildLowerCase", "platform=android"},
      {"AppVersion", "version=1.2"},
      {"BuildVersion", "build=1.2"},
      {"DevMode", "devMode=False"},
      {"DeviceId", "deviceId=d1"},
      {"DeviceModel", "deviceModel=M"},
      {"DeviceType", "deviceType=android"},
      {"Ipv4", "ip_v4="},
      {"Ipv6", "ip_v6="},
      {"Language", "language=en-US"},
      {"OS", "os=Android OS 13 / API-33 (x)"},
      {"OSVersion", "OS_version=13"},
      {"OSVersionFull", "osVersion=13"},
      {"RemoteDouble", "RemoteDouble=0"},
      {"RemoteInt", "RemoteInt=0"},
      {"Timestamp", "timestamp=1736164800"},
      {"UserAgent", "userAgent=Agent/1"},
      {"UserAgentForceMobile", "userAgent=Agent/1"},
  });
}

TEST_F(ParameterTest, OnAnotherPlatform) {
  facts = {.platform = engine::RuntimePlatform::Linux,
           .engineName = "E",
           .engineVersion = "2",
           .deviceModel = "M",
           .operatingSystem = "Linux 6 "};
  ExpectPairs({
      {"AppPlatformLowerCase", "platform=Unknown"},
      {"DeviceType", "deviceType=Linux"},
      {"OSVersion", "OS_version=Linux 6"},
      {"OSVersionFull", "osVersion=Linux 6 "},
      {"UserAgent", "userAgent=E/2 (Linux 6 ; M)"},
  });
}

TEST_F(ParameterTest, AnAddressIsFetchedOnceForEachSpellOnline) {
  Start();
  Play(1);
  const auto ip = Make("Ipv4");
  EXPECT_EQ(ip->ValueString(), "203.0.113.7");
  server.Route(services::kIpv4EchoAddress, {.body = "203.0.113.8"});
  EXPECT_EQ(ip->ValueString(), "203.0.113.7");

  for (const bool connected : {false, true}) {
    services::Get<services::ReachabilityStandIn>().connected = connected;
    Step();
  }
  EXPECT_EQ(ip->ValueString(), "203.0.113.8");
}

TEST_F(ParameterTest, AFailedFetchIsAnErrorForIpv4AndEmptyForIpv6) {
  Start();
  Play(1);
  server.CutTheLine();
  EXPECT_THROW(Make("Ipv4")->ValueString(), engine::Error);
  EXPECT_EQ(Make("Ipv6")->ValueString(), "");
}

TEST_F(ParameterTest, IsPopulatedOnceAndDisposeDropsOnlyThePlainUpdate) {
  struct Login : ParameterOf<int> {
    bool HasParameter() const override { return id != 0; }
    int Value() override { return id; }
    std::string GetKey() const override { return "login"; }
    void OnInitialize(engine::Action<> onUpdated) override { report = onUpdated; }
    void OnDispose() override {}

    int id = 0;
    engine::Action<> report;
  } login;
  std::string heard;
  login.Initialize([&] { heard += " callback"; }, "");
  login.ParameterUpdatedAction() += [&] { heard += " updated"; };
  login.ParameterInstanceUpdatedAction() += [&](Parameter& which) { heard += " " + which.Key(); };
  login.ParameterPopulatedForFirstTimeAction() += [&] { heard += " populated"; };
  login.ParameterInstancePopulatedFirstTimeAction() += [&](Parameter& which) { heard += " " + which.ValueString(); };

  login.report();
  EXPECT_EQ(std::exchange(heard, ""), " callback updated login");
  login.Dispose();
  login.id = 7;
  login.report();
  login.report();
  EXPECT_EQ(heard, " callback login populated 7 callback login");
}

}  // namespace
}  // namespace Zorv::General::Parameters
