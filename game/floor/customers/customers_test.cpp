// Tests of customers from door to door, with the test as the only worker.
#include <map>

#include "engine/draw/camera.h"
#include "engine/input/input_feed.h"
#include "engine/random/random.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/ui/label.h"
#include "game/economy/boosts/global_speed_modifier_controller.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/income/tip_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/floor/customers/customer.h"
#include "game/floor/customers/customer_exit_node.h"
#include "game/floor/customers/customer_manager.h"
#include "game/floor/customers/customer_serve_node.h"
#include "game/floor/customers/customer_spawn_node.h"
#include "game/floor/jobs/job_manager.h"
#include "game/floor/movement/movement_controller.h"
#include "game/floor/stations/item_manager.h"
#include "testing/game_fixture.h"

namespace Gameplay::Customers {
namespace {

using namespace engine;
using Economy::CurrentLevelPropertiesAccessor;
using Economy::Tips::TipManager;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// Seen from the counter at the origin, NearExit is about 4 away and FarExit about 9, on opposite
// sides, so the sign of x tells which one a customer has chosen.
constexpr std::string_view kDoors = R"(
  { template: "floor/Entrance", position: [0, 0, -6] },
  { template: "floor/Exit", name: "FarExit", position: [-9, 0, -1] },
  { template: "floor/Exit", name: "NearExit", position: [4, 0, -1] })";

// Two seats, and three places to wait for them.
constexpr std::string_view kCart = R"(
  { template: "floor/Entrance", position: [0, 0, -6] },
  { name: "Cart", position: [9, 0, 0],
    CustomerQueue: { queuePoints: ["First", "Second", "Third"] },
    CustomerExitNode: { manuallyDespawn: true, exitIsAccessible: false, waitingQueue: ".", isMultiPointExit: true,
                        exitPoints: ["Front", "Back"] },
    children: [{ name: "Front" }, { name: "Back", position: [1, 0, 0] }, { name: "First", position: [-5, 0, 0] },
               { name: "Second", position: [-5, 0, -1] }, { name: "Third", position: [-5, 0, -2] }] })";

// Six points are more than the house admits, and the manual type keeps timed spawning away. There
// is no exit in this scene.
constexpr std::string_view kLift = R"(
  { name: "Lift", position: [0, 0, -6],
    CustomerSpawnNode: { spawnType: "Manual", requireManualRelease: true, isMultiPointSpawn: true,
                         spawnPoints: ["A", "B", "C", "D", "E", "F"] },
    children: [{ name: "A" }, { name: "B", position: [1, 0, 0] }, { name: "C", position: [2, 0, 0] },
               { name: "D", position: [3, 0, 0] }, { name: "E", position: [4, 0, 0] }, { name: "F", position: [5, 0, 0] }] })";

// The fixture passes itself as the worker when it completes a job. The tests pull jobs from the
// manager by hand, so SetJob has nothing to do.
class CustomersTest : public GameFixture, public IJobProcessor {
 protected:
  // One counter that takes four. Nobody comes unasked until spawning is enabled.
  void Open(std::string_view doors = kDoors, int maxOrderSize = 1) {
    Start(R"([
      { name: "Eye", position: [0, 10, -8], rotation: [50, 0, 0], Camera: {}, RaycastOnTouch: {} },
      { name: "Jobs", GeneralJobManager: {} },
      { name: "Items", ItemManager: {} },
      { template: "floor/Station", itemId: 0, position: [0, 0, 20] },
      { name: "Counter", BoxCollider: {}, children: [
          { name: "Use", position: [0, 0, 1] }, { template: "floor/Tip" }, { name: "Second", position: [0, 0, -1] },
          { name: "Third", position: [0, 0, -2] }, { name: "Fourth", position: [0, 0, -3] }],
        CustomerServeNode: { usePoint: "Use", queuePoints: ["Second", "Third", "Fourth"], tipObjectHolder: "Tip" } },
      { name: "Customers", OrderGenerator: { itemManager: "Items", maxOrderSize: )" +
          std::to_string(maxOrderSize) + R"( },
        CustomerManager: { jobManager: "Jobs", customerTemplate: "@floor/Customer", orderGenerator: "." } },)" +
          std::string(doors) + "]");
    // A fixed seed makes the random choices repeat from run to run.
    Random::Seed(3);
    // Outlasts the second that SpawnRoutine may wait before its loop begins.
    Play(1.1);
  }

  template <class T>
  static T& The() {
    return *Ref<T>(Scenes::Get<T>());
  }
  static std::vector<Customer*> Everybody() { return Scenes::All<Customer>(); }
  static bool Stands(const Customer& customer, Vec3 place) {
    return Distance(customer.Owner().Position(), place) < 0.1f;
  }
  static double Coins() { return Economy::CurrencyWallet::Coins().CurrentAmount(); }
  // Empty while there is no bubble.
  static std::string WishOf(const Customer& customer) {
    const Label* count = customer.Owner().GetBelow<Label>();
    return count ? count->Text() : "";
  }

  // Has reached the counter or the queue on return.
  static Ref<Customer> LetOneIn() {
    // Calling CreateCustomer directly passes by MaySpawn, so this works with spawning disabled and
    // beyond maxCustomers.
    EXPECT_TRUE(The<CustomerManager>().CreateCustomer(false, The<CustomerSpawnNode>()));
    Ref<Customer> newcomer = Everybody().back();
    Play(4);
    return newcomer;
  }

  // Expects exactly one such job, as only the customer at the counter may have asked to order.
  void TakeOrder() {
    const auto jobs = The<BaseJobManager>().DequeueJobsOfType(JobType::TakeOrder);
    ASSERT_THAT(jobs, SizeIs(1));
    jobs.front()->CompleteJob(*this);
  }

  // Only the chained delivery is completed; the make job just leads to it. The item comes straight
  // from the pool, so no station has to work.
  void Deliver() {
    const std::shared_ptr<Job> make = The<BaseJobManager>().DequeueJob();
    ASSERT_TRUE(make && make->JobType() == JobType::MakeOrder);
    make->NextJob()->Target()->AddItem(The<ItemManager>().GetItemFromPool());
    make->NextJob()->CompleteJob(*this);
  }

  Ref<Customer> ServeOne() {
    Ref<Customer> customer = LetOneIn();
    TakeOrder();
    Deliver();
    return customer;
  }

  bool CanHandleJob(const Job&) const override { return true; }
  void SetJob(std::shared_ptr<Job>) override {}
  bool ShouldDoubleOrder(bool) override { return Roll(2); }
  bool ShouldTripleOrder(bool) override { return Roll(3); }
  // Wins for factors up to `luckyUpTo`: 1 wins nothing, 2 only the double, 3 the triple as well.
  // Each question is noted in `rolled`, in the order asked.
  bool Roll(int factor) {
    rolled.push_back(factor);
    return factor <= luckyUpTo;
  }

  int luckyUpTo = 1;
  std::vector<int> rolled;
};

TEST_F(CustomersTest, TheyComeOneADelayUntilTheHouseIsFull) {
  Open();
  // At most four, because the counter and its three queue points must hold a full house.
  ASSERT_THAT(CustomerManager::maxCustomers(), testing::AllOf(testing::Gt(1), testing::Le(4)));
  // The spawn timer runs on during this time, which is why a single step is enough once spawning
  // is enabled.
  Play(20);
  EXPECT_THAT(Everybody(), IsEmpty());

  CustomerManager::SetSpawningEnabled(true);
  Step();
  EXPECT_THAT(Everybody(), SizeIs(1));
  const double delay = CurrentLevelPropertiesAccessor::BaseCustomerSpawnRate() / CustomerManager::maxCustomers();
  // Halves the delay, so the next customer is due at delay / 2; the checks lie 0.1 before and 0.1
  // after that.
  CustomerManager::SetCustomerSpawnRateModifier(2);
  Play(delay / 2 - 0.1);
  EXPECT_THAT(Everybody(), SizeIs(1));
  Play(0.2);
  EXPECT_THAT(Everybody(), SizeIs(2));
  Play(20);
  EXPECT_THAT(Everybody(), SizeIs(CustomerManager::maxCustomers()));

  TakeOrder();
  Deliver();
  // The timer ran past its delay while the house was full, so a successor appears in one step,
  // with the served customer still on the way out.
  Step();
  EXPECT_THAT(Everybody(), SizeIs(CustomerManager::maxCustomers() + 1)) << "one who is leaving no longer counts";
}

TEST_F(CustomersTest, OnlyTheFirstInLineOrdersAndTheOthersMoveUp) {
  Open();
  const std::vector line{LetOneIn(), LetOneIn(), LetOneIn(), LetOneIn()};
  // One at the counter and three in line fill it, so a fifth is refused.
  EXPECT_FALSE(The<CustomerManager>().CreateCustomer(false, The<CustomerSpawnNode>()));
  // Places run backwards from the counter: (0, 0, 0), (0, 0, -1), (0, 0, -2) and (0, 0, -3).
  for (int place = 0; place < 4; ++place) EXPECT_TRUE(Stands(*line[place], Vec3::Forward() * -place)) << place;
  EXPECT_EQ(The<BaseJobManager>().PeekNextJob()->Target().Get(), line[0].Get());

  TakeOrder();
  Deliver();
  // The next customer has yet to walk up to the counter, so no order is waiting at this moment.
  EXPECT_FALSE(The<BaseJobManager>().HasJobAvailable());
  Play(4);
  EXPECT_FALSE(line[0]);
  for (int place = 0; place < 3; ++place) EXPECT_TRUE(Stands(*line[place + 1], Vec3::Forward() * -place)) << place;
  EXPECT_EQ(The<BaseJobManager>().DequeueJob()->Target().Get(), line[1].Get());
  // One job for the new first in line, and none for the two behind.
  EXPECT_FALSE(The<BaseJobManager>().HasJobAvailable());
}

TEST_F(CustomersTest, AWishCountsDownAndTheLastItemIsCarriedToTheNearestExit) {
  Open();
  const Ref<Customer> customer = LetOneIn();
  EXPECT_EQ(WishOf(*customer), "");
  EXPECT_FALSE(customer->IsEnabled()) << "waiting takes no frame steps";
  // Doubles the order of one, since `maxOrderSize` is 1 here.
  luckyUpTo = 2;
  TakeOrder();
  EXPECT_EQ(WishOf(*customer), "2");
  Deliver();
  EXPECT_EQ(WishOf(*customer), "1");
  const Ref<Item> firstItem = customer->HeldItem();
  Deliver();
  EXPECT_EQ(WishOf(*customer), "");
  // The second item replaces the first in the customer's hands, and the first must not stay
  // visible.
  EXPECT_FALSE(firstItem->Owner().IsActiveInHierarchy());

  const Ref<Item> lastItem = customer->HeldItem();
  Play(1);
  // A positive x means the walk leads to NearExit at 4, not to FarExit at -9.
  EXPECT_GT(lastItem->Owner().Position().x, 1);
  Play(3);
  EXPECT_FALSE(customer);
  ASSERT_TRUE(lastItem) << "it goes back to the pool, not down with its owner";
  EXPECT_FALSE(lastItem->Owner().IsActiveInHierarchy());
}

TEST_F(CustomersTest, InAnEmptyMineTheyTakeWhateverIsBuiltFirst) {
  // Set before Open, so that the scene starts in this stage.
  Preferences::SetString("Current Stage", "1");
  Open(std::string(kDoors) + R"(, { template: "floor/Station", itemId: 1, position: [9, 0, 20] })");
  const Ref<Customer> customer = LetOneIn();
  // The first customer has ordered and the second only has a wish, so the change must reach both a
  // queued job and a customer without one.
  TakeOrder();
  const Ref<Customer> nextInLine = LetOneIn();
  EXPECT_EQ(customer->Wish(), 0);

  // Product 0 stays unbuilt while product 1 reaches level 1, which sets off ServeWhatIsBuilt.
  Economy::UpgradeManager::AddProductLevels(1, 1);
  EXPECT_EQ(customer->Wish(), 1);
  EXPECT_EQ(nextInLine->Wish(), 1);
  EXPECT_EQ(The<BaseJobManager>().PeekNextJob()->RequiredItem(), 1);
  // The chained delivery must change along with its make job, or the worker would bring the wrong
  // product.
  EXPECT_EQ(The<BaseJobManager>().PeekNextJob()->NextJob()->RequiredItem(), 1);
}

TEST_F(CustomersTest, AnOrderGrowsByOneFactorAtMost) {
  struct Case {
    bool isBigSpender;
    int luck;
    std::size_t items;
    std::vector<int> rolls;
  };
  Open();
  // Each order starts at one item, so the expected count equals the factor. The triple is asked
  // for first: a win there leaves {3}, a miss goes on to {3, 2}, and a big spender gets 8 with no
  // roll at all.
  for (const Case& given : {Case{false, 1, 1, {3, 2}}, {false, 2, 2, {3, 2}}, {false, 3, 3, {3}}, {true, 3, 8, {}}}) {
    const Ref<Customer> customer = LetOneIn();
    // Set before the order is taken, because the factor is worked out in TakeOrder.
    if (given.isBigSpender) customer->SetBigSpender();
    luckyUpTo = given.luck;
    TakeOrder();
    // The exchange also clears the record for the next case.
    EXPECT_EQ(std::exchange(rolled, {}), given.rolls);
    std::size_t delivered = 0;
    for (; The<BaseJobManager>().HasJobAvailable(); ++delivered) Deliver();
    EXPECT_EQ(delivered, given.items);
    // The counter must be free again, or the next case's customer would wait in line.
    EXPECT_FALSE(The<CustomerServeNode>().Occupied());
  }
}

TEST_F(CustomersTest, OrdersComeInEverySizeUpToTheLargest) {
  Open(kDoors, 3);
  std::map<int, int> drawn;
  for (int i = 0; i < 100; ++i) ++drawn[The<Orders::OrderGenerator>().GenerateOrder().ItemCount];
  // The map is sorted by key, so this demands the sizes 1, 2 and 3 and rules out every other, 0
  // and 4 included.
  EXPECT_THAT(drawn, ElementsAre(testing::Key(1), testing::Key(2), testing::Key(3)));
}

TEST_F(CustomersTest, ATipComesWithTheLastItemBlocksTheNextAndIsPaidOnce) {
  Open();
  Economy::UpgradeManager::AddProductLevels(0, 1);
  TipManager::SetTipChance(1);
  auto& counter = The<CustomerServeNode>();
  LetOneIn();
  // Two items, to show that the first delivery leaves no tip and the last one does.
  luckyUpTo = 2;
  TakeOrder();
  Deliver();
  EXPECT_FALSE(counter.TipWaiting());
  Deliver();
  EXPECT_TRUE(counter.TipWaiting());
  // Worked out now, with the earnings and multiplier under which the tip was left.
  const double tip = CurrentLevelPropertiesAccessor::GetAverageEarningsPerSecond(true) * TipManager::TipValue();
  ASSERT_GT(tip, 1);

  // The scene is built anew, so the tip can only come back from the save.
  CloseAndReopen(60);
  Open();
  auto& again = The<CustomerServeNode>();
  EXPECT_TRUE(again.TipWaiting()) << "Nobody has taken it.";

  TipManager::SetTipChance(1);
  // A new tip would now be a hundred times as large, so a payment of about `tip` proves that the
  // old one stayed and blocked it.
  TipManager::SetTipValueMultiplier(100);
  luckyUpTo = 1;
  ServeOne();
  // Taken after ServeOne, so that whatever the order earned is already included.
  const double before = Coins();
  const auto tap = [](Vec3 place) {
    InputFeed::Tap(ToVec2(Camera::Main()->WorldToScreenPoint(place)));
    Step(3);
  };
  // Beside the counter, so nothing below it is hit.
  tap({2, 0, 0});
  EXPECT_EQ(Coins(), before);
  tap({});
  // The second tap finds no tip and must add nothing.
  tap({});
  EXPECT_NEAR(Coins(), before + tip, 0.5);
  EXPECT_FALSE(again.TipWaiting());
  // Once collected, the tip must be gone from the save too.
  CloseAndReopen(60);
  Open();
  EXPECT_FALSE(The<CustomerServeNode>().TipWaiting());
}

TEST_F(CustomersTest, ChangesOfPaceReachThoseWhoAreWaiting) {
  Open();
  const auto& movement = LetOneIn()->Owner().Require<MovementController>();
  Economy::GlobalSpeedModifierController::SetGlobalSpeedModifier(2);
  CustomerManager::SetCustomerSpeedModifier(1.5);
  // Both modifiers multiply: 2 * 1.5 = 3 times the base speed. The customer was already standing
  // there when they were set.
  EXPECT_NEAR(movement.GetMaxSpeed(), CurrentLevelPropertiesAccessor::BaseCustomerSpeed() * 3, 0.001);
}

TEST_F(CustomersTest, OneWhoIsTeleportedOrdersAtOnce) {
  Open();
  CustomerManager::SetCustomerTeleport(true, 1);
  CustomerManager::SetSpawningEnabled(true);
  The<CustomerSpawnNode>().SpawnCustomers();
  // Much too short for the walk of six units from the entrance.
  Play(0.2);
  EXPECT_TRUE(Stands(*Everybody().at(0), {}));
  EXPECT_TRUE(The<BaseJobManager>().HasJobAvailable());
}

TEST_F(CustomersTest, ThoseInALiftRideAlongUntilReleasedAndLeaveIfThereIsNoRoom) {
  Open(kLift);
  auto& lift = The<CustomerSpawnNode>();
  CustomerManager::SetSpawningEnabled(true);
  Play(10);
  EXPECT_THAT(Everybody(), IsEmpty());
  // Asks for one at each of the six points, and the manager refuses those beyond its limit.
  lift.SpawnCustomers();
  EXPECT_THAT(Everybody(), SizeIs(CustomerManager::maxCustomers()));
  while (Everybody().size() < 5) ASSERT_TRUE(The<CustomerManager>().CreateCustomer(false, lift));

  lift.Owner().SetPosition({0, 0, -5});
  Play(2);
  const Ref<Customer> second = Everybody().at(1);
  // The second sits at point B, one to the right of the lift, and has followed it from z -6 to -5.
  EXPECT_TRUE(Stands(*second, {1, 0, -5}));
  lift.ReleaseCustomers();
  // Moved away right after the release; anyone still attached would go with it.
  lift.Owner().SetPosition({0, 0, -20});
  Play(8);
  // Five were released, but the counter and its line hold four. The fifth goes although the scene
  // has no exit to walk to.
  EXPECT_THAT(Everybody(), SizeIs(4));
  EXPECT_TRUE(Stands(*second, {0, 0, -1}));
}

TEST_F(CustomersTest, ACartTakesAsManyAsItHasSeatsAndTheRestWait) {
  Open(kCart);
  auto& cart = The<CustomerExitNode>();
  const std::vector served{ServeOne(), ServeOne(), ServeOne(), ServeOne()};
  Play(3);
  // Three fill the waiting places, so for the fourth GetNearestExit finds no exit with space.
  EXPECT_FALSE(served[3]) << "there was no place to wait";
  // The third waiting place: the cart's x of 9 less 5, and z -2.
  EXPECT_TRUE(Stands(*served[2], {4, 0, -2}));

  cart.OpenExit();
  Play(1.5);
  EXPECT_TRUE(cart.Occupied());
  // From its place at (4, 0, -1) to the back seat at (10, 0, 0) is about 6.1, more than the
  // running distance of 4.
  EXPECT_TRUE(Stands(*served[1], {10, 0, 0})) << "it is far enough to run";
  // With both seats taken, the third customer only moves up to the head of the line.
  EXPECT_TRUE(Stands(*served[2], {4, 0, 0}));
  cart.CloseExit();
  cart.Owner().SetPosition({9, 0, 3});
  Step();
  // Whoever has sat down travels with the cart.
  EXPECT_TRUE(Stands(*served[0], {9, 0, 3}));

  cart.DespawnCustomers();
  // The seats are free again, so the one left in line gets the front seat, which has moved with
  // the cart to (9, 0, 3).
  cart.OpenExit();
  Play(2);
  ASSERT_THAT(Everybody(), ElementsAre(served[2].Get()));
  EXPECT_TRUE(Stands(*served[2], {9, 0, 3}));
}

}  // namespace
}  // namespace Gameplay::Customers
