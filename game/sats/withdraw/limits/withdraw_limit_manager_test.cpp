/*
 * Runs the limit manager against small tables of its own, with the player's country and the remote
 * values set by hand. The fixture writes the assets and installs the remote table before it starts
 * the game; each test then turns the condition on and moves the player in the order it wants to
 * try.
 */
#include "game/sats/withdraw/limits/withdraw_limit_manager.h"

#include "game/analytics/location/player_location_manager.h"
#include "testing/game_fixture.h"
#include "testing/remote_table.h"

namespace Withdrawals {
namespace {

using Zorv::PlayerInfo::Location::PlayerLocationManager;

class WithdrawLimitTest : public GameFixture {
 protected:
  WithdrawLimitTest() {
    // "ca" is in both rows, once as text and once in a list, so that the order of the rows and
    // both ways of writing codes get tested.
    WriteAsset("data/sats/WithdrawLimits.asset", R"({
      $type: "DataAssetWithdrawLimit", enableRemoteUpdates: true, remoteJsonData: "limits",
      data: [{ limit: 900, countryCodesCsv: "us, ca" }, { limit: 40, countryCodes: ["ca", "br"] }] })");
    WriteAsset("data/sats/WithdrawLimitGlobal.asset",
               R"({ $type: "DataAssetWithdrawLimitGlobal", data: { defaultLimit: 70 } })");
    remote = RemoteTable::Install();
    Start();
  }

  void SwitchOn(const std::string& limits = "") {
    Step();
    engine::OrderedMap<std::string, std::string> values{{"use_variable_withdraw_limits", "true"}};
    // Without limits the key is left out and the rows of the asset stay in use.
    if (!limits.empty()) values["limits"] = limits;
    remote->Deliver(values);
    Step();
  }
  static void MoveTo(const std::string& country) {
    PlayerLocationManager::OnRetrievedPlayerLocationInfo({country, ""});
  }

  std::shared_ptr<RemoteTable> remote;
};

TEST_F(WithdrawLimitTest, WithoutALocationItIsOneSat) { EXPECT_EQ(WithdrawLimitManager::MaxLimit(), 1); }

TEST_F(WithdrawLimitTest, TheFirstRowOfTheCountryCountsAndOtherwiseTheDefault) {
  SwitchOn();
  // "ca" gets 900 from the first row although the second says 40; "fr" is in no row and gets the
  // default 70.
  for (const auto& [country, limit] : {std::pair{"us", 900}, {"ca", 900}, {"br", 40}, {"fr", 70}}) {
    MoveTo(country);
    EXPECT_EQ(WithdrawLimitManager::MaxLimit(), limit) << country;
  }
}

TEST_F(WithdrawLimitTest, TablesThatLoadAfterTheLocationCountAtOnceAndSoDoRemoteRows) {
  Play(3);
  MoveTo("br");
  // A location alone loads no tables. CanWithdraw still holds, because variable limits are off.
  EXPECT_FALSE(WithdrawLimitManager::IsInitialized());
  EXPECT_TRUE(WithdrawLimitManager::CanWithdraw());
  SwitchOn();
  EXPECT_EQ(WithdrawLimitManager::MaxLimit(), 40);

  // The player does not move again, so the 5 has to come from the refresh that a remote change
  // sets off. "br" is the second code of the new row.
  SwitchOn(R"([{"limit":5,"countryCodesCsv":"ar, br"}])");
  EXPECT_EQ(WithdrawLimitManager::MaxLimit(), 5);
}

}  // namespace
}  // namespace Withdrawals
