// Tests of payments: their goods are handed over once, whatever happens to the phone and to the save.
#include "game/rewards/paid_goods.h"

#include "engine/loop/hooks.h"
#include "engine/platform/system_overlay.h"
#include "game/accounts/cloudsave/cloud_fixture_test.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/rewards/castle_reward_manager.h"
#include "services/backend/database.h"
#include "services/store/billing_stand_in.h"

namespace Gameplay::Castle {
namespace {

using Zorv::CloudSave::barrels;
using Zorv::Purchasing::PurchasingManager;

const engine::StartupHook hook([] {
  PaidGoods::Add([] { return std::vector<std::string>{"cellar", "fifty_gems"}; },
                 [](const std::string& productId) {
                   const bool isCellar = productId == "cellar";
                   const double gems = isCellar ? PurchasingManager::AmountPaidFor(barrels->Value()) : 50;
                   CastleRewardManager::Instance()->Reward({CastleRewardType::reward_hc, static_cast<float>(gems)},
                                                           {"test"});
                 });
});

class PaidGoodsTest : public Zorv::CloudSave::CloudFixture {
 protected:
  PaidGoodsTest() {
    WriteAsset("outside/store_products.txt", "cellar = 0.99\nfifty_gems = 3.99\n");
    WriteAsset("scenes/Empty.scene", kGrants);  // Where a load of the cloud's save leads.
  }

  // The store sells nothing before a second has passed.
  void Enter(const char* roots = kGrants) {
    Zorv::Lifecycle::ResetGameHandler::SetResetGameSceneIndex(1);
    GameFixture::Start(roots);
    Play(2);
  }
  // The account's save isn't weighed yet.
  void EnterAndLogIn() {
    Enter(R"([{ template: "ui/Canvas", children: [{ template: "screens/Consent" }] },
              { template: "rewards/Dispatcher" }])");
    Consent();
    PlayUntil(&Auth::IsAuthenticated);
  }

  static services::BillingStandIn& Store() { return services::Get<services::BillingStandIn>(); }
  static void Buy(const std::string& product) {
    PurchasingManager::Purchase(product, "test", PaidGoods::ReceiverOf(product));
    Play(0.5);
    engine::SystemOverlay::Press("Pay");
    Play(0.5);
  }

  static double Gems() { return Economy::CurrencyWallet::Gems().CurrentAmount(); }

  static constexpr const char* kGrants = R"([{ template: "rewards/Dispatcher" }])";
};

TEST_F(PaidGoodsTest, WhatWasPaidBeforeAKillIsHandedOverOnceByTheFirstSceneThatCan) {
  Enter();
  const double gems = Gems();
  Store().StaySilent();
  Buy("fifty_gems");
  EXPECT_EQ(Gems(), gems);

  KillAndReopen();
  Enter("[]");
  EXPECT_EQ(Gems(), gems);
  KillAndReopen();
  for (int run = 0; run < 2; ++run) {
    Enter();
    EXPECT_EQ(Gems(), gems + 50);
    KillAndReopen();
  }
}

TEST_F(PaidGoodsTest, APaymentOnAFullDiskIsFinishedOnlyWhenItsGoodsAreSafe) {
  Enter();
  const double gems = Gems();
  {
    services::Database disk(dataFolder / "preferences.sqlite");
    disk.RunScript("CREATE TRIGGER full BEFORE INSERT ON preferences BEGIN SELECT RAISE(FAIL, 'full'); END");
    Buy("fifty_gems");
    EXPECT_EQ(Gems(), gems + 50);
    KillAndReopen();
    disk.RunScript("DROP TRIGGER full");
  }
  TakeErrors();
  for (int run = 0; run < 2; ++run) {
    Enter();
    EXPECT_EQ(Gems(), gems + 50);
    KillAndReopen();
  }
}

// The cloud's save is an hour ahead, and its answer late.
TEST_F(PaidGoodsTest, WhatWasPaidForOutlastsTheLoadOfALongerSaveWheneverTheGameIsKilled) {
  enum class Kill { Never, WhileItLoads, BeforeTheGoods, AfterTheGoods };
  for (const Kill kill : {Kill::Never, Kill::WhileItLoads, Kill::BeforeTheGoods, Kill::AfterTheGoods}) {
    SCOPED_TRACE(static_cast<int>(kill));
    SwitchToPhone("phone " + std::to_string(static_cast<int>(kill)));
    EnterAndLogIn();
    Economy::CurrencyWallet::Gems().SetCurrency(7);
    PutInCloud(RecordOf(0, 3600));
    Economy::CurrencyWallet::Gems().SetCurrency(100);
    barrels->SetValue(10);
    Play(1);
    Buy("fifty_gems");
    Buy("cellar");
    Economy::CurrencyWallet::Gems().RemoveCurrency(130);
    EXPECT_EQ(Gems(), 30);
    const auto isLoaded = [] { return Manager::LocalTimePlayed() > 3000; };
    PlayUntil([&] { return kill == Kill::WhileItLoads ? !Manager::CanDownload() : isLoaded(); });
    if (kill == Kill::AfterTheGoods) Play(6);
    if (kill != Kill::Never) {
      KillAndReopen();
      EnterAndLogIn();
    }
    Play(20);
    EXPECT_EQ(Gems(), 7 + 60);
  }
}

}  // namespace
}  // namespace Gameplay::Castle
