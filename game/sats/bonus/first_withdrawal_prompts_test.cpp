// What a first cash-out is promised to bring, and brings.
#include "engine/storage/preferences.h"
#include "game/economy/global_buff_manager.h"
#include "game/framework/web/parameters/parameter.h"
#include "game/sats/bonus/has_withdrawn_listener.h"
#include "testing/condition_fixture.h"
#include "testing/remote_table.h"

namespace Game::GoldenKPI {
namespace {

using FirstWithdrawalTest = Zorv::Conditions::ConditionFixture;

// The default factor of 2 shows as "1", and the delivered 1.5 as "0.5". The empty table comes
// after Dispose and must add no third text.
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

TEST_F(FirstWithdrawalTest, WhoHasTheHigherProfitKeepsItWhenItIsOfferedNoMore) {
  // "Never" has no criterion that could hold, which keeps the debuff and the prompt out of the
  // test; "Offered" follows the lever.
  WriteConditions(R"(["Offered", "ALL", { CriterionLever: "offered" }], ["Never", "ANY"])");
  // One run of the game. It ends by closing and reopening, so the next call starts from what was
  // saved.
  const auto profitIsHigher = [this](bool isOffered, bool withdraws) {
    Start(R"([{ name: "Offer", WalletConnectedMultiplierHandler: {
      enabledCondition: "Offered", debuffCondition: "Never", showPromptCondition: "Never", reopenFirstWithdrawScreenPrompt: "Open" },
      children: [{ name: "Open" }] }])");
    Step(2);
    Pull("offered", isOffered);
    if (withdraws) HasWithdrawnListener::OnWithdrawSuccess();
    const double factor = Gameplay::Economy::GlobalBuffManager::GetBuffFromSource(
        Gameplay::Economy::BuffID::BuffAllProfit, "WalletConnected");
    CloseAndReopen();
    return factor > 1;
  };
  // The runs build on one another. The withdrawal of this first one brings nothing until the third
  // makes the offer, and the fourth keeps the boost without it.
  EXPECT_FALSE(profitIsHigher(/*isOffered=*/false, /*withdraws=*/true));
  EXPECT_FALSE(profitIsHigher(false, false));
  EXPECT_TRUE(profitIsHigher(true, false));
  EXPECT_TRUE(profitIsHigher(false, false));
  // With the key gone, WhenStarted fills the flag from the withdrawal saved in the first run.
  engine::Preferences::DeleteKey("HasWithdrawalBoost");
  EXPECT_TRUE(profitIsHigher(false, false)) << "An earlier version saved the withdrawal alone.";
}

}  // namespace
}  // namespace Game::GoldenKPI
