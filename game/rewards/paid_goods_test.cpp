// Tests of payments: their goods are handed over once, whatever happens to the phone and to the save.
#include "game/rewards/paid_goods.h"

#include <functional>

#include "engine/loop/hooks.h"
#include "engine/platform/system_overlay.h"
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/accounts/auth/choosing_fixture_test.h"
#include "game/accounts/cloudsave/cloud_fixture_test.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/economy/wallet/piggy_bank_handler.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/rewards/castle_reward_info.h"
#include "game/rewards/castle_reward_manager.h"
#include "services/backend/database.h"
#include "services/backend/games_sign_in_stand_in.h"
#include "services/store/billing_stand_in.h"

namespace Gameplay::Castle {
namespace {

using Economy::PiggyBankHandler;
using Zorv::Purchasing::PurchasingManager;

// Kept from run to run.
std::vector<engine::DateTime> daysOfPayments;

const engine::StartupHook hook([] {
  // The bank lists no goods because its grant pays out the piggy bank itself. NoteOnSale therefore
  // returns an empty note for it.
  PaidGoods::Add([] { return std::vector<std::string>{"bank"}; },
                 [](const std::string&) { return std::vector<CastleReward>(); },
                 [](const std::string&, const PaidGoods::Payment&) { PiggyBankHandler::HandlePurchase(); });
  // The tests show seven gems for coins_and_a_gem where this table says one, so the count that
  // arrives tells whether the note or the table was used.
  PaidGoods::Add([] { return std::vector<std::string>{"fifty_gems", "coins_and_a_gem"}; },
                 [](const std::string& product) {
                   return product == "fifty_gems" ? std::vector<CastleReward>{{CastleRewardType::reward_hc, 50}}
                                                  : std::vector<CastleReward>{{CastleRewardType::reward_hc, 1},
                                                                              {CastleRewardType::reward_sc, 60}};
                 },
                 [](const std::string&, const PaidGoods::Payment& payment) {
                   CastleRewardManager::Instance()->Reward(payment.goods, {"test"});
                   daysOfPayments.push_back(payment.Day());
                 });
});

class PaidGoodsTest : public Zorv::Authentication::ChoosingFixture<Zorv::CloudSave::CloudFixture> {
 protected:
  PaidGoodsTest() {
    WriteAsset("outside/store_products.txt", "bank = 2.99\nfifty_gems = 3.99\ncoins_and_a_gem = 4.99\n");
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
  // Half a second lets the store's dialog open, and another half lets a prompt answer arrive. With
  // a store that is later than that, the goods are still missing when this returns.
  static void Buy(const std::string& product, const std::string& answer = "Pay") {
    PurchasingManager::Purchase(product, "test", PaidGoods::ReceiverOf(product));
    Play(0.5);
    engine::SystemOverlay::Press(answer);
    Play(0.5);
  }

  // The account changes before the kill, so the next start is the first to meet it. beforeTheStart
  // runs between the two, for troubles that must already be there when the new run begins.
  void EnterAs(const std::string& gamesAccount, const std::function<void()>& beforeTheStart = [] {}) {
    services::GamesSignInStandIn::SetAccount(gamesAccount);
    KillAndReopen();
    beforeTheStart();
    EnterAndLogIn();
  }
  // One with seven gems, after a minute of play.
  void GiveAMineTo(const std::string& gamesAccount) {
    // Sets the gems before the record is made and put in the cloud. The 7 in later expectations is
    // this one.
    EnterAs(gamesAccount);
    Economy::CurrencyWallet::Gems().SetCurrency(7);
    PutInCloud(RecordOf(0, 60));
  }
  static void KeepTheAccountsMine() {
    Choose(/*keepsDevice=*/false);
    Play(10);
  }
  void MoveToTheMineOf(const std::string& gamesAccount) {
    EnterAs(gamesAccount);
    AwaitChoice();
    KeepTheAccountsMine();
  }

  static double Gems() { return Economy::CurrencyWallet::Gems().CurrentAmount(); }

  static constexpr const char* kGrants = R"([{ template: "rewards/Dispatcher" }])";
};

// The silent store leaves the payment without its goods in the first run, so a later run has to
// bring them.
TEST_F(PaidGoodsTest, WhatWasPaidBeforeAKillIsHandedOverOnceByTheFirstSceneThatCan) {
  Enter();
  const double gems = Gems();
  Store().StaySilent();
  Buy("fifty_gems");
  EXPECT_EQ(Gems(), gems);

  KillAndReopen();
  // Without the dispatcher Receive finds no CastleRewardManager and returns before it registers a
  // receiver, so the payment has to wait.
  Enter("[]");
  EXPECT_EQ(Gems(), gems);
  KillAndReopen();
  // The second run shows that the fifty gems were saved and aren't handed over again.
  for (int run = 0; run < 2; ++run) {
    Enter();
    EXPECT_EQ(Gems(), gems + 50);
    KillAndReopen();
  }
}

// The store fails while the new run starts and recovers afterwards. The goods must then come by
// either way: after the player has left for five seconds and returned, or after a minute of play
// without leaving.
TEST_F(PaidGoodsTest, WhatWasPaidForArrivesOnceTheStoreCanBeReached) {
  for (const bool isAway : {false, true}) {
    Enter();
    const double gems = Gems();
    Store().StaySilent();
    Buy("fifty_gems");
    KillAndReopen();
    Store().FailWith(1);
    Enter();
    Store().AnswerNormally();
    isAway ? Leave(5) : Play(60);
    Play(1);
    EXPECT_EQ(Gems(), gems + 50);
    KillAndReopen();
  }
}

// The tables say less by then, and the mine earns more.
TEST_F(PaidGoodsTest, WhatWasShownArrivesInTheMineAndIsOfItsOwnDay) {
  using Stages::GameplayMode;
  const auto coins = [] { return Economy::CurrencyWallet::Coins().CurrentAmount(); };
  Enter();
  Economy::UpgradeManager::AddProductLevels(0, 30);
  // Taken at the income of the showing. The five levels added after Show raise the income, so
  // seconds that were granted unconverted would bring too many coins.
  const double shown = 60 * CastleRewardInfo::IncomePerSecond();
  PaidGoods::Show("coins_and_a_gem", {{CastleRewardType::reward_hc, 7}, {CastleRewardType::reward_sc, 60}});
  Economy::UpgradeManager::AddProductLevels(0, 5);
  // Makes sure that the income has grown by more than a tenth, or the check of the coins below
  // would prove little.
  ASSERT_GT(60 * CastleRewardInfo::IncomePerSecond(), 1.1 * shown);
  const double gems = Gems();
  const double purse = coins();
  const engine::DateTime day = engine::Time::LocalNow().Date();
  Store().StaySilent();
  Buy("coins_and_a_gem");

  // A day passes before the goods arrive, so the day of the payment and the day of the grant
  // differ.
  KillAndReopen(24 * 3600);
  Store().AnswerLate(5);
  Enter();
  // CanGrant refuses a payment as a whole: while its coins have to wait for the mine, its seven
  // gems wait too.
  GameplayMode::SetChallenge(Stages::RunningChallenge{.starsRequired = 5});
  Play(10);
  // The late store has answered by now, so it is the challenge that holds the goods back.
  ASSERT_TRUE(PurchasingManager::HasProductInfo());
  EXPECT_EQ(Gems(), gems) << "A challenge's coins are lost with it.";
  GameplayMode::SetChallenge(std::nullopt);
  // No scene is loaded here that would ask for it through the hook.
  PurchasingManager::SettleSoon();
  Play(1);
  EXPECT_EQ(Gems(), gems + 7);
  // The seconds pass through a float on their way, so the tolerance is relative, a millionth of
  // the amount.
  EXPECT_NEAR(coins() - purse, shown, 1e-6 * shown);
  EXPECT_EQ(daysOfPayments.back(), day);
}

// An earlier version has noted nothing, and neither has another phone.
TEST_F(PaidGoodsTest, APaymentWithoutANoteBringsWhatTheTablesSay) {
  Enter();
  const double gems = Gems();
  PaidGoods::Show("coins_and_a_gem", {{CastleRewardType::reward_hc, 7}});
  Store().StaySilent();
  Buy("coins_and_a_gem");
  SwitchToPhone("another");
  Enter();
  // The seven gems were noted on the first phone only. Here WhatWasOffered gets no note and takes
  // the table's single gem.
  EXPECT_EQ(Gems(), gems + 1);
}

TEST_F(PaidGoodsTest, APaymentOnAFullDiskIsFinishedOnlyWhenItsGoodsAreSafe) {
  Enter();
  const double gems = Gems();
  {
    services::Database disk(dataFolder / "preferences.sqlite");
    // Each insert into the preferences fails from now on, so the goods reach the running game but
    // can't be saved.
    disk.RunScript("CREATE TRIGGER full BEFORE INSERT ON preferences BEGIN SELECT RAISE(FAIL, 'full'); END");
    Buy("fifty_gems");
    // The gems are there in memory only. If the payment were finished now, the kill below would
    // lose them for good.
    EXPECT_EQ(Gems(), gems + 50);
    KillAndReopen();
    disk.RunScript("DROP TRIGGER full");
  }
  // Takes away the errors that the failed writes have left, before the runs that should go well.
  TakeErrors();
  for (int run = 0; run < 2; ++run) {
    Enter();
    EXPECT_EQ(Gems(), gems + 50);
    KillAndReopen();
  }
}

// The cloud's save is an hour ahead, and its answer late.
TEST_F(PaidGoodsTest, WhatWasPaidForOutlastsTheLoadOfALongerSaveWheneverTheGameIsKilled) {
  // The kill comes during the download, right after the load, or six seconds after it, when the
  // goods should be back.
  enum class Kill { Never, WhileItLoads, BeforeTheGoods, AfterTheGoods };
  for (const Kill kill : {Kill::Never, Kill::WhileItLoads, Kill::BeforeTheGoods, Kill::AfterTheGoods}) {
    SCOPED_TRACE(static_cast<int>(kill));
    SwitchToPhone("phone " + std::to_string(static_cast<int>(kill)));
    EnterAndLogIn();
    Economy::CurrencyWallet::Gems().SetCurrency(7);
    PutInCloud(RecordOf(0, 3600));
    Economy::CurrencyWallet::Gems().SetCurrency(100);
    // Comes after the record went to the cloud, so the bank sold below holds more than the cloud
    // knows of.
    PiggyBankHandler::AddCurrency(20);
    Play(1);
    Buy("fifty_gems");
    const double inBank = PiggyBankHandler::CurrentStoredValue();
    Buy("bank");
    Economy::CurrencyWallet::Gems().RemoveCurrency(130);
    // 100 + 50 + inBank - 130. The spending is part of the save that is about to be replaced.
    EXPECT_EQ(Gems(), 20 + inBank);
    // The cloud's record has 3600 seconds of play and this phone's only a few, so 3000 tells them
    // apart.
    const auto isLoaded = [] { return Manager::LocalTimePlayed() > 3000; };
    PlayUntil([&] { return kill == Kill::WhileItLoads ? !Manager::CanDownload() : isLoaded(); });
    if (kill == Kill::AfterTheGoods) Play(6);
    if (kill != Kill::Never) {
      KillAndReopen();
      EnterAndLogIn();
    }
    Play(20);
    // The cloud's seven gems with both payments on top. The 100 gems and the spending of 130 went
    // with the replaced save.
    EXPECT_EQ(Gems(), 7 + 50 + inBank);
  }
}

TEST_F(PaidGoodsTest, AnotherAccountsMineGetsWhatTheFormerOneDoesNotHaveInTheCloud) {
  // The order matters: comparisons below take all before BeforeTheCards as paid in the former
  // account's run, and the first two as given time to reach the cloud.
  enum Paid { LongAgo, WithoutWordToTheStore, JustBefore, ToASilentStore, BeforeTheCards, WhileTheCardsAreOpen };
  for (const Paid paid :
       {LongAgo, WithoutWordToTheStore, JustBefore, ToASilentStore, BeforeTheCards, WhileTheCardsAreOpen}) {
    const std::string round = std::to_string(paid);
    SCOPED_TRACE(round);
    SwitchToPhone("old phone " + round);
    GiveAMineTo("digger " + round);

    SwitchToPhone("phone " + round);
    EnterAs("miner " + round);
    AwaitSync();
    // Uploads the miner's mine before the purchase, so the cloud has the payment only if a later
    // upload brings it.
    Manager::UploadSaveState();
    Play(3);
    const double gems = Gems();
    if (paid == ToASilentStore) Store().StaySilent();
    if (paid == WithoutWordToTheStore) Store().AnswerLate(1);
    if (paid < BeforeTheCards) Buy("fifty_gems");
    // The failure comes after the payment but before the store hears that its goods were granted,
    // so the store may offer it again.
    if (paid == WithoutWordToTheStore) Store().FailWith(1);
    if (paid <= WithoutWordToTheStore) Play(4);

    EnterAs("digger " + round, [&] {
      if (paid == WithoutWordToTheStore) Store().FailWith(1);
      // The late sign-in leaves time to buy in the miner's mine before the other account's choice
      // opens.
      if (paid == BeforeTheCards) services::Get<services::GamesSignInStandIn>().AnswerLate(6);
    });
    if (paid == BeforeTheCards) Buy("fifty_gems");
    AwaitChoice();
    if (paid == WhileTheCardsAreOpen) {
      Store().AnswerLate(3);
      Buy("fifty_gems");
    }
    KeepTheAccountsMine();
    // These payments were made too late for the miner's save in the cloud, so they would be lost
    // if they stayed behind. The other three are in that save and must stay there.
    const bool goesAlong = paid == JustBefore || paid == ToASilentStore || paid == WhileTheCardsAreOpen;
    EXPECT_EQ(Gems(), 7 + (goesAlong ? 50 : 0));
    // Nor do they come later, or to who goes back and forth.
    EnterAs("digger " + round);
    Play(3);
    EXPECT_EQ(Gems(), 7 + (goesAlong ? 50 : 0));
    MoveToTheMineOf("miner " + round);
    // Each payment is in exactly one mine: where the digger has 7 + 50, the miner has what it had
    // before, and the other way round.
    EXPECT_EQ(Gems(), gems + (goesAlong ? 0 : 50));
    MoveToTheMineOf("digger " + round);
    EXPECT_EQ(Gems(), 7 + (goesAlong ? 50 : 0));
  }
}

// The store never heard that the first phone had it, so the second hands it over too, while the first one's save loads.
TEST_F(PaidGoodsTest, AnotherAccountsMineGetsNothingThatALoadedRecordHas) {
  GiveAMineTo("digger");
  // Both phones get the miner's mine before the payment. The loop ends on the first phone, which
  // then buys.
  for (const char* phone : {"second", "first"}) {
    SwitchToPhone(phone);
    EnterAs("miner");
    AwaitSync();
  }
  Store().AnswerLate(1);
  Buy("fifty_gems");
  Store().FailWith(1);
  Play(1);
  // Puts the payment in the cloud as part of a record an hour long, which the second phone will
  // load.
  PutInCloud(RecordOf(0, 3600));

  SwitchToPhone("second");
  EnterAs("digger", [] {
    Store().FailWith(1);
    services::Get<services::GamesSignInStandIn>().AnswerLate(1);  // The choice is open before an upload.
  });
  PlayUntil([] { return !Manager::CanDownload(); });
  Store().AnswerNormally();
  // The catalogue brings the unfinished payment to this phone while the record that already has it
  // is still loading.
  Store().LoadCatalogue();
  const double gems = Gems();
  Play(1);
  EXPECT_EQ(Gems(), gems + 50);
  AwaitChoice();
  KeepTheAccountsMine();
  // The gems handed over here don't go along, since the miner's loaded record has the same
  // payment.
  EXPECT_EQ(Gems(), 7);
}

// The cloud makes up for what a damage has taken, and has never heard of the payment.
TEST_F(PaidGoodsTest, AnotherAccountsMineGetsWhatOnlyARepairedSaveHas) {
  GiveAMineTo("digger");
  SwitchToPhone("damaged phone");
  EnterAs("miner");
  AwaitSync();
  // The upload precedes the purchase, so only the save on this phone has the payment.
  Manager::UploadSaveState();
  Play(3);
  Buy("fifty_gems");
  // The stray bracket makes the saved value unreadable, and the flush puts it on the disk before
  // the next start.
  engine::Preferences::SetString("CellarBarrels", "5]");
  engine::Preferences::Flush();

  EnterAs("digger");
  PlayUntil([] { return engine::SystemOverlay::Current() != nullptr; });
  EXPECT_EQ(engine::SystemOverlay::Current()->title, "Your saved game was damaged");
  engine::SystemOverlay::Press(0);
  AwaitChoice();
  KeepTheAccountsMine();
  EXPECT_EQ(Gems(), 7 + 50);
  EXPECT_EQ(TakeErrors().size(), 1) << "The damage.";
}

// Another phone has emptied it, and that phone's save arrives between the payment and its goods.
TEST_F(PaidGoodsTest, APiggyBankIsPaidOutAsItWasSold) {
  enum class Sale { AsTheSaveLoads, BeforeAKill, AfterOneThatWasCancelled };
  for (const Sale sale : {Sale::AsTheSaveLoads, Sale::BeforeAKill, Sale::AfterOneThatWasCancelled}) {
    SCOPED_TRACE(static_cast<int>(sale));
    SwitchToPhone("phone " + std::to_string(static_cast<int>(sale)));
    EnterAndLogIn();
    Economy::CurrencyWallet::Gems().SetCurrency(0);
    // One, two and three hours, so each round's record is longer than what the round before it
    // left in the cloud.
    PutInCloud(RecordOf(0, 3600 * (1 + static_cast<int>(sale))));
    const double emptied = PiggyBankHandler::CurrentStoredValue();
    // These 100 are on this phone only. Whether they are paid out shows which bank was sold, this
    // one or the cloud's.
    PiggyBankHandler::AddCurrency(100);
    if (sale == Sale::BeforeAKill) {
      Store().StaySilent();
      Buy("bank");
      KillAndReopen();
      // Silent again, so that the goods can't come before the cloud's save has loaded.
      Store().StaySilent();
      EnterAndLogIn();
    }
    PlayUntil([] { return !Manager::CanDownload(); });
    if (sale == Sale::AfterOneThatWasCancelled) {
      // This sale was begun with the 100 still in the bank. What was noted for it must not serve
      // the next sale, which comes after the load.
      Buy("bank", "Cancel");
      Play(6);
    }
    if (sale == Sale::BeforeAKill) {
      Play(6);
      Store().AnswerNormally();
      Store().LoadCatalogue();
    } else {
      // Five seconds are enough for the load to finish between the payment and its goods.
      Store().AnswerLate(5);
      Buy("bank");
    }
    EXPECT_EQ(Gems(), 0);
    Play(10);
    // A bank sold before the load pays its 100 even though the loaded save lacks them. After the
    // cancelled sale the cloud's bank is what is sold, so only its content counts.
    EXPECT_EQ(Gems(), emptied + (sale == Sale::AfterOneThatWasCancelled ? 0 : 100));
  }
}

}  // namespace
}  // namespace Gameplay::Castle
