// What was paid for is there once, on whichever phone and in whichever mine, whatever the network, the app store, the
// phones and the player do.
#include <map>
#include <set>

#include "engine/json/json.h"
#include "engine/loop/hooks.h"
#include "engine/scene/scenes.h"
#include "engine/text/strings.h"
#include "engine/text/values.h"
#include "game/accounts/auth/choosing_fixture_test.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/economy/wallet/piggy_bank_handler.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/paid_goods.h"
#include "game/sats/history_fixture_test.h"
#include "game/save/serialization/serializer.h"
#include "game/save/states/save_state_manager.h"
#include "services/backend/games_sign_in_stand_in.h"
#include "services/store/billing_stand_in.h"

namespace Gameplay::Castle {
namespace {

using Economy::PiggyBankHandler;
using Zorv::Purchasing::PurchasingManager;
namespace Save = Zorv::Save;

constexpr char kSack[] = "sack";
constexpr char kBank[] = "bank";
constexpr char kBundle[] = "bundle";  // With coins, which wait for the mine. It always shows more than its table says.
constexpr int kGemsInASack = 10;
constexpr int kGemsOfANewcomer = 20;
constexpr int kGemsInANewBank = 300;

// The tests' own count, which goes wherever the gems go.
struct Cellar {};
Save::StaticSaved<Cellar, Save::SaveValueInt> goods("CellarGoods");
Save::StaticSaved<Cellar, Save::SaveValueInt> gemsBought("CellarGemsBought");
Save::StaticSaved<Cellar, Save::SaveValueInt> gemsSpent("CellarGemsSpent");

int Gems() { return static_cast<int>(Economy::CurrencyWallet::Gems().CurrentAmount()); }

std::vector<CastleReward> GoodsOf(const std::string& product, int gemsInABundle = kGemsInASack) {
  if (product == kBank) return {};
  if (product == kSack) return {{CastleRewardType::reward_hc, kGemsInASack}};
  return {{CastleRewardType::reward_hc, static_cast<float>(gemsInABundle)}, {CastleRewardType::reward_sc, 60}};
}

void HandOver(const std::string& product, const PaidGoods::Payment& payment) {
  const int before = Gems();
  if (product == kBank) PiggyBankHandler::HandlePurchase();
  CastleRewardManager::Instance()->Reward(payment.goods, {"test"});
  if (product == kBundle) EXPECT_TRUE(CastleRewardManager::IsMineThere());
  goods->SetValue(goods->Value() + 1);
  gemsBought->SetValue(gemsBought->Value() + Gems() - before);
}

const engine::StartupHook hook([] {
  PaidGoods::Add([] { return std::vector<std::string>{kSack, kBank, kBundle}; },
                 [](const std::string& product) { return GoodsOf(product); }, &HandOver);
});

using Payments = std::map<std::string, int>;  // The gems that each has brought, or is to bring at least.

class PaymentsTest : public Zorv::Authentication::ChoosingFixture<Game::Vuz::HistoryFixture> {
 public:
  using Self = PaymentsTest;

  PaymentsTest() { WriteAsset("outside/store_products.txt", "sack = 0.99\nbank = 2.99\nbundle = 4.99\n"); }

  void PlayHistory(const std::vector<Happening<Self>>& changes) {
    std::vector<Happening<Self>> choices{{6, &Self::BuySack},      {3, &Self::BuyBank},        {5, &Self::BuyBundle},
                                         {4, &Self::Spend},        {9, &Self::Wait},           {5, &Self::UpsetBackend},
                                         {3, &Self::UpsetStore},   {1, &Self::GoOffline},      {4, &Self::EndTroubles},
                                         {4, &Self::Kill},         {1, &Self::Restart},        {2, &Self::StayAway},
                                         {3, &Self::LeaveTheMine}, {3, &Self::ReturnToTheMine}};
    choices.insert(choices.end(), changes.begin(), changes.end());
    HistoryFixture::PlayHistory(choices);
  }

  void EndTroubles() override {
    HistoryFixture::EndTroubles();
    Store().AnswerNormally();
    ReturnToTheMine();
    Games().AnswerNormally();
  }

  // Two games accounts, each with a mine, and this phone is in the first one's.
  void FoundTwoMines() {
    for (const char* phone : {"old phone", ""}) {
      SwitchToPhone(phone);
      ChangeGamesAccount();
      LaunchAndSync();
      Upload();
    }
    KillAndReopen();
    hasTwoMines = true;
  }

  // The games service's player changes, and the game notices at its next start.
  void ChangeAccount() {
    ChangeGamesAccount();
    StartAgain();
  }
  void ChooseTheAccountsMine() { TryChoose(/*keepsDevice=*/false); }
  void ChooseAnyMine() { TryChoose(random.Chance(0.5)); }

  void MoveToTheOtherMine() {
    EndTroubles();
    ChangeGamesAccount();
    KillAndReopen();
    LaunchAndSync();
    for (int tries = 0; tries < 60 && !IsChoiceOpen(); ++tries) Pass(1);
    TryChoose(/*keepsDevice=*/false);
    EndQuietly();
  }

  void ExpectThePurseBalances() const {
    EXPECT_EQ(Gems() + gemsSpent->Value(), kGemsOfANewcomer + gemsBought->Value());
    EXPECT_EQ(goods->Value(), static_cast<int>(PaymentsHere().size()));
  }

  static Payments PaymentsHere() {
    using Texts = Save::SaveValueDictionaryStringString::ValueType;
    const auto& entries = Save::SaveStateManager::GetCurrentSaveState().saveStateEntries;
    const auto found = entries.find("GrantedPayments");
    Payments payments;
    if (found == entries.end()) return payments;
    for (const auto& [id, text] : Zorv::Serialization::Serializer::Convert<Texts>(found->second)) {
      payments[id] = GemsIn(text);
    }
    return payments;
  }

  // "bank 30", or "bundle {...}" with what was shown of it.
  static int GemsIn(const std::string& payment) {
    const std::vector<std::string> words = engine::Split(payment, ' ');
    if (words[0] == kBank) return engine::ParseInt(words[1]).value_or(0);
    const std::size_t note = payment.find('{');
    if (note == std::string::npos) return kGemsInASack;
    const engine::Json shown = engine::Json::Parse(payment.substr(note));
    return static_cast<int>(shown.Find("goods")->Items().front().Find("rewardMagnitude")->AsNumber());
  }

  Payments paid;

 private:
  std::string World() const override {
    return HistoryFixture::World() + R"(, { name: "Grants", template: "rewards/Dispatcher" })";
  }
  std::string Standing() const override {
    return std::to_string(goods->Value()) + " of " + std::to_string(paid.size()) + " goods, " + std::to_string(Gems());
  }

  static services::BillingStandIn& Store() { return services::Get<services::BillingStandIn>(); }
  static services::GamesSignInStandIn& Games() { return services::Get<services::GamesSignInStandIn>(); }

  void ChangeGamesAccount() {
    isFirstAccount = !isFirstAccount;
    const char* account = isFirstAccount ? "miner" : "digger";
    Note(std::string("the games account is now ") + account);
    services::GamesSignInStandIn::SetAccount(account);
  }

  void TryChoose(bool keepsDevice) {
    Pass(1);                        // The word about a failed payment would lie over the choice.
    if (IsChoiceOpen()) Pass(0.4);  // It takes no tap while it opens.
    if (!IsChoiceOpen() || IsLoading()) return Wait();
    Note(keepsDevice ? "this device's mine" : "the account's mine");
    Choose(keepsDevice);
    WaitFor(OneOf({0.1, 0.5, 1.0, 3.0, 3.5, 4.0, 8.0}));
  }

  void BuySack() { Buy(kSack, kGemsInASack); }
  void BuyBundle() {
    const int gems = kGemsInASack + random.Range(1, 20);
    PaidGoods::Show(kBundle, GoodsOf(kBundle, gems));
    Buy(kBundle, IsDiskFull() ? kGemsInASack : gems);  // What was shown can't be noted then.
  }
  void BuyBank() {
    const int gems = static_cast<int>(PiggyBankHandler::CurrentStoredValue());
    Buy(kBank, IsDiskFull() ? std::min(gems, kGemsInANewBank) : gems);  // Nor what has gone into it since.
  }
  void Buy(const std::string& product, int gems) {
    if (!PurchasingManager::HasProduct(product) || PurchasingManager::IsPurchasing()) return Wait();
    if (!engine::Scenes::Get<CastleRewardManager>()) return Wait();
    Note("buy a " + product + " with " + std::to_string(gems));
    PurchasingManager::Purchase(product, "test", PaidGoods::ReceiverOf(product));
    for (int frame = 0; frame < 5; ++frame) {
      Step(1, 0.1);  // At its end the store's dialog takes the focus, and the game is saved.
      const engine::Overlay* overlay = engine::SystemOverlay::Current();
      if (overlay && overlay->title == "App store") {
        engine::SystemOverlay::Press(random.Chance(0.1) ? "Cancel" : "Pay");
        break;
      }
    }
    for (const auto& purchase : Store().UnfinishedPurchases()) {
      if (paid.try_emplace(purchase.transactionId, gems).second) Note("  paid: " + purchase.transactionId);
    }
    WaitFor(0.1 * random.Next(8));
  }

  void LeaveTheMine() {
    Note("into a challenge");
    Stages::GameplayMode::SetChallenge(Stages::RunningChallenge{});
  }
  void ReturnToTheMine() {
    if (!Stages::GameplayMode::IsChallenge()) return;
    Note("back in the mine");
    Stages::GameplayMode::SetChallenge(std::nullopt);
    PurchasingManager::SettleSoon();  // As with each new scene.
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

  // The catalogue may then come after another account's mine, and the choice after hours in this one.
  void UpsetOthers() override {
    if (random.Chance(0.3)) UpsetStore();
    if (!hasTwoMines || !random.Chance(0.2)) return;
    const int lateness = OneOf({6, 20, 60, 200});
    Note("the games sign-in takes " + std::to_string(lateness) + " s");
    Games().AnswerLate(lateness);
  }

  bool isFirstAccount = true;
  bool hasTwoMines = false;
};
INSTANTIATE_TEST_SUITE_P(Seed, PaymentsTest, Game::Vuz::Seeds());

TEST_P(PaymentsTest, BothPhonesOfAnAccountHaveAllThatWasPaidForOnce) {
  PlayHistory({{8, &PaymentsTest::GoOnWithTheOtherPhone}, {1, &PaymentsTest::FillDisk}});
  // The first has what the second didn't know of, and the other way round.
  for (int phone = 0; phone < 3; ++phone) {
    EndQuietly();
    ExpectThePurseBalances();
    if (phone > 0) EXPECT_EQ(PaymentsHere().size(), paid.size());
    GoOnWithTheOtherPhone();
  }
}

TEST_P(PaymentsTest, NothingIsHandedOverTwiceBetweenOlderSaves) {
  PlayHistory({{8, &PaymentsTest::PickUpAnyPhone}, {1, &PaymentsTest::FillDisk}});
  EndQuietly();
  ExpectThePurseBalances();
  EXPECT_LE(PaymentsHere().size(), paid.size());
}

// A choice that a full disk forgets may leave both accounts with the same mine.
TEST_P(PaymentsTest, BetweenTwoMinesEachPaymentIsInOneOfThemWithAllThatWasSold) {
  FoundTwoMines();
  PlayHistory({{6, &PaymentsTest::ChangeAccount}, {12, &PaymentsTest::ChooseTheAccountsMine}});
  Payments found;
  for (int mine = 0; mine < 2; ++mine) {
    MoveToTheOtherMine();
    ExpectThePurseBalances();
    for (const auto& [id, gems] : PaymentsHere())
      EXPECT_TRUE(found.try_emplace(id, gems).second) << id << " is in both.";
  }
  for (const auto& [id, gems] : paid) EXPECT_GE(found[id], gems) << id;
}

// A device's mine that is kept goes on in both accounts, with all that was paid for in it.
TEST_P(PaymentsTest, WhicheverMineThePlayerKeepsNoPaymentIsLostOrComesTwice) {
  FoundTwoMines();
  PlayHistory({{6, &PaymentsTest::ChangeAccount}, {12, &PaymentsTest::ChooseAnyMine}, {1, &PaymentsTest::FillDisk}});
  Payments found;
  for (int mine = 0; mine < 2; ++mine) {
    MoveToTheOtherMine();
    ExpectThePurseBalances();
    for (const auto& [id, gems] : PaymentsHere()) found[id] = std::max(found[id], gems);
  }
  for (const auto& [id, gems] : paid) EXPECT_GE(found[id], gems) << id;
}

}  // namespace
}  // namespace Gameplay::Castle
