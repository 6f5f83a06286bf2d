// What was paid for is there once, on whichever phone, whatever the network, the app store and the phones do.
#include "engine/loop/hooks.h"
#include "engine/scene/scenes.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/paid_goods.h"
#include "game/sats/history_fixture_test.h"
#include "services/store/billing_stand_in.h"

namespace Gameplay::Castle {
namespace {

using Zorv::Purchasing::PurchasingManager;
namespace Save = Zorv::Save;

constexpr char kProduct[] = "sack";
constexpr int kGemsInASack = 10;
constexpr int kGemsOfANewcomer = 20;

// The tests' own count, which goes wherever the gems go.
struct Cellar {};
Save::StaticSaved<Cellar, Save::SaveValueInt> sacks("CellarSacks");
Save::StaticSaved<Cellar, Save::SaveValueInt> gemsSpent("CellarGemsSpent");

const engine::StartupHook hook([] {
  PaidGoods::Add([] { return std::vector<std::string>{kProduct}; },
                 [](const std::string&) {
                   CastleRewardManager::Instance()->Reward({CastleRewardType::reward_hc, kGemsInASack}, {"test"});
                   sacks->SetValue(sacks->Value() + 1);
                 });
});

class PaymentsTest : public Game::Vuz::HistoryFixture {
 public:
  using Self = PaymentsTest;

  PaymentsTest() { WriteAsset("outside/store_products.txt", std::string(kProduct) + " = 0.99\n"); }

  void PlayHistory(Happening<Self> changeOfPhone) {
    HistoryFixture::PlayHistory<Self>({{10, &Self::Buy},
                                       {4, &Self::Spend},
                                       {9, &Self::Wait},
                                       {5, &Self::UpsetBackend},
                                       {3, &Self::UpsetStore},
                                       {1, &Self::GoOffline},
                                       {1, &Self::FillDisk},
                                       {4, &Self::EndTroubles},
                                       {4, &Self::Kill},
                                       {1, &Self::Restart},
                                       {2, &Self::StayAway},
                                       changeOfPhone});
  }

  void ExpectThePursesBalance() const {
    EXPECT_EQ(Gems() + gemsSpent->Value(), kGemsOfANewcomer + kGemsInASack * sacks->Value());
  }

  int sacksPaid = 0;

 private:
  std::string World() const override {
    return HistoryFixture::World() + R"(, { name: "Grants", template: "rewards/Dispatcher" })";
  }
  std::string Standing() const override {
    return std::to_string(sacks->Value()) + " of " + std::to_string(sacksPaid) + " sacks, " + std::to_string(Gems());
  }

  static services::BillingStandIn& Store() { return services::Get<services::BillingStandIn>(); }
  static int Gems() { return static_cast<int>(Economy::CurrencyWallet::Gems().CurrentAmount()); }

  void Buy() {
    if (!PurchasingManager::HasProduct(kProduct) || PurchasingManager::IsPurchasing()) return Wait();
    if (!engine::Scenes::Get<CastleRewardManager>()) return Wait();
    Note("buy");
    PurchasingManager::Purchase(kProduct, "test", PaidGoods::ReceiverOf(kProduct));
    for (int frame = 0; frame < 5; ++frame) {
      const engine::Overlay* overlay = engine::SystemOverlay::Current();
      if (overlay && overlay->title == "App store") {
        const auto unfinished = Store().UnfinishedPurchases().size();
        engine::SystemOverlay::Press("Pay");
        if (Store().UnfinishedPurchases().size() > unfinished) ++sacksPaid;
        break;
      }
      Step(1, 0.1);
    }
    WaitFor(0.1 * random.Next(8));
  }

  void Spend() {
    const int gems = random.Range(0, Gems());
    Note("spend " + std::to_string(gems));
    Economy::CurrencyWallet::Gems().RemoveCurrency(gems);
    gemsSpent->SetValue(gemsSpent->Value() + gems);
  }

  void UpsetStore() {
    const int how = random.Next(4);
    Note(std::array{"the store is 8 s late", "the store fails", "the store stays silent", "the store answers"}[how]);
    how == 0   ? Store().AnswerLate(8)
    : how == 1 ? Store().FailWith(1)
    : how == 2 ? Store().StaySilent()
               : Store().AnswerNormally();
  }
};
INSTANTIATE_TEST_SUITE_P(Seed, PaymentsTest, Game::Vuz::Seeds());

TEST_P(PaymentsTest, BothPhonesOfAnAccountHaveAllThatWasPaidForOnce) {
  PlayHistory({8, &PaymentsTest::GoOnWithTheOtherPhone});
  // The first has what the second didn't know of, and the other way round.
  for (int phone = 0; phone < 3; ++phone) {
    EndQuietly();
    ExpectThePursesBalance();
    if (phone > 0) EXPECT_EQ(sacks->Value(), sacksPaid);
    GoOnWithTheOtherPhone();
  }
}

TEST_P(PaymentsTest, NothingIsHandedOverTwiceBetweenOlderSaves) {
  PlayHistory({8, &PaymentsTest::PickUpAnyPhone});
  EndQuietly();
  ExpectThePursesBalance();
  EXPECT_LE(sacks->Value(), sacksPaid);
}

}  // namespace
}  // namespace Gameplay::Castle
