// The public address, from the local echo service.
#include "game/framework/web/own_address/ip_manager.h"

#include "services/web/local_server.h"
#include "testing/game_fixture.h"

namespace Zorv::General {
namespace {

using IPManagerTest = GameFixture;

TEST_F(IPManagerTest, AsksTheEchoOfTheFamilyAlsoWhenTheSettingsNameNoProvider) {
  // The asset leaves ipProvider out, so reading it fills in the ipify class.
  WriteAsset("Zorv/DataIpSettings.asset", R"({ $type: "DataIpSettings" })");
  EXPECT_EQ(IPManager::GetPublicIPAddress(IpAddressFamily::IPv4), "203.0.113.7");
  EXPECT_EQ(IPManager::GetPublicIPAddress(IpAddressFamily::IPv6), "2001:db8::7");
  EXPECT_EQ(IPManager::GetPublicIPAddress(IpAddressFamily{7}), "");
  // Three requests but two connections: a value outside the enumeration gets its empty answer
  // without asking a server.
  EXPECT_EQ(services::Get<services::LocalServer>().ConnectionCount(), 2);
}

TEST_F(IPManagerTest, AFailureCarriesItsCause) {
  services::Get<services::LocalServer>().StaySilent();
  try {
    IPManager::GetPublicIPAddress(IpAddressFamily::IPv4);
    // Reached only when nothing was thrown, which would otherwise pass unnoticed.
    FAIL();
  } catch (const engine::Error& error) {
    EXPECT_STREQ(error.what(), "Could not retrieve public IP address.");
    // The outer error has a fixed text. The cause is nested in it and has to be rethrown to be
    // read.
    EXPECT_THAT([&] { std::rethrow_if_nested(error); }, testing::ThrowsMessage<engine::Error>("Request timeout"));
  }
}

TEST_F(IPManagerTest, AnUnknownProviderIsAnErrorUnlessCodeHasSetOne) {
  struct Fixed : IPublicIpAddressProvider {
    std::string GetUserIp(IpAddressFamily) override { return "192.0.2.1"; }
  };
  WriteAsset("Zorv/DataIpSettings.asset", R"({ $type: "DataIpSettings", ipProvider: "Zorv.General.Nobody" })");
  EXPECT_THROW(IPManager::GetPublicIPAddress(IpAddressFamily::IPv4), engine::Error);
  // The failed request above stored no provider. With one set, the asset and its unknown name are
  // no longer consulted.
  IPManager::SetProvider(std::make_shared<Fixed>());
  EXPECT_EQ(IPManager::GetPublicIPAddress(IpAddressFamily::IPv4), "192.0.2.1");
}

}  // namespace
}  // namespace Zorv::General
