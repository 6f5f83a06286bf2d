// Tests of payments that are settled without anybody's look at a store.
#include "game/rewards/paid_goods.h"

#include "engine/loop/hooks.h"
#include "engine/platform/system_overlay.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/rewards/castle_reward_manager.h"
#include "services/store/billing_stand_in.h"
#include "testing/game_fixture.h"

namespace Gameplay::Castle {
namespace {

const engine::StartupHook hook([] {
  PaidGoods::Add([] { return std::vector<std::string>{"ten_gems", "fifty_gems"}; },
                 [](const std::string& productId) {
                   const float gems = productId == "ten_gems" ? 10 : 50;
                   CastleRewardManager::Instance()->Reward({CastleRewardType::reward_hc, gems}, {"test"});
                 });
});

class PaidGoodsTest : public GameFixture {
 protected:
  PaidGoodsTest() { WriteAsset("outside/store_products.txt", "ten_gems = 0.99\nfifty_gems = 3.99\n"); }

  // The store sells nothing before a second has passed.
  void Enter(const char* roots) {
    Start(roots);
    Play(2);
  }
  static double Gems() {
    return Economy::CurrencyWallet::GetWalletInstance(Economy::CurrencyType::HardCurrency)->CurrentAmount();
  }
};

TEST_F(PaidGoodsTest, WhatWasPaidBeforeAKillIsHandedOverOnceByTheFirstSceneThatCan) {
  constexpr const char* kGrants = R"([{ template: "rewards/Dispatcher" }])";
  Enter(kGrants);
  const double gems = Gems();
  auto& store = services::Get<services::BillingStandIn>();
  store.StaySilent();
  Zorv::Purchasing::PurchasingManager::Purchase("fifty_gems", "test", PaidGoods::ReceiverOf("fifty_gems"));
  Play(0.5);
  engine::SystemOverlay::Press("Pay");
  EXPECT_EQ(Gems(), gems);

  KillAndReopen();
  Enter("[]");
  EXPECT_EQ(Gems(), gems);
  KillAndReopen();
  for (int run = 0; run < 2; ++run) {
    Enter(kGrants);
    EXPECT_EQ(Gems(), gems + 50);
    KillAndReopen();
  }
}

}  // namespace
}  // namespace Gameplay::Castle
