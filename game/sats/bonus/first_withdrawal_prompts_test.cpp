// What the texts promise for a first cash-out.
#include "game/framework/web/parameters/parameter.h"
#include "testing/game_fixture.h"
#include "testing/remote_table.h"

namespace Game::GoldenKPI {
namespace {

using FirstWithdrawalTest = GameFixture;

TEST_F(FirstWithdrawalTest, TheGainFollowsTheRemoteTable) {
  const auto remote = RemoteTable::Install();
  Start();
  Step();
  const auto gain = engine::TypeRegistry::FindByName("ParameterFirstWithdrawalGain")
                        ->Make()
                        .Share<Zorv::General::Parameters::Parameter>();
  std::vector<std::string> shown{gain->ValueString()};
  gain->Initialize([&] { shown.push_back(gain->ValueString()); }, "");
  remote->Deliver({{"first_withdrawal_boost_multiplier", "1.5"}});
  gain->Dispose();
  remote->Deliver({});
  EXPECT_THAT(shown, testing::ElementsAre("1", "0.5"));
}

}  // namespace
}  // namespace Game::GoldenKPI
