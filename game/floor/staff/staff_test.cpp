// Tests of workers at their jobs, and of the boxes that they come in.
#include <map>

#include "engine/types/describe.h"
#include "game/economy/boosts/global_speed_modifier_controller.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/floor/jobs/floor_fixture_test.h"
#include "game/floor/staff/general_staff_manager.h"
#include "game/save/save_manager.h"

namespace Gameplay::Staff {
namespace {

using namespace Economy;
using Stages::StageManager;
using testing::ElementsAre;

// Takes whatever is brought: as a customer, or as an assistant for deliveries.
class Receiver : public engine::Component, public IItemHolder, public IInteractable, public IJobProcessor {
 public:
  Item* HeldItem() const override { return item; }
  void AddItem(Item& given) override { item = &given; }
  void RemoveItem(bool /*destroyItem*/) override { item = nullptr; }
  engine::Object& transform() const override { return Owner(); }
  engine::Object& InteractPoint() const override { return Owner(); }
  bool CanHandleJob(const Job& offered) const override { return offered.JobType() == JobType::DeliverOrder; }
  void SetJob(std::shared_ptr<Job> given) override { job = std::move(given); }
  bool ShouldDoubleOrder(bool /*play*/) override { return false; }
  bool ShouldTripleOrder(bool /*play*/) override { return false; }

  Item* item = nullptr;
  std::shared_ptr<Job> job;
};

// Fixes chosen buffs, so that a chance of 1 makes a roll certain; other buffs keep their real
// values.
class LuckyWorker : public GeneralStaffMember {
 public:
  static void Describe(engine::TypeOf<LuckyWorker>& type) { type.Base<GeneralStaffMember>(); }
  std::map<std::string_view, double> buffs;

 private:
  double Buff(std::string_view id) const override {
    return buffs.contains(id) ? buffs.at(id) : GeneralStaffMember::Buff(id);
  }
};
const engine::Registered<LuckyWorker> registered;

class StaffTest : public FloorFixture {
 protected:
  GeneralStaffManager& Staff() const { return The<GeneralStaffManager>("Staff"); }
  BaseStaffMember& Worker(int index = 0) const { return Staff().GetStaffMember(index); }

  // Each is its kind, its value and its seconds.
  static void OfferUnlocks(const std::vector<std::tuple<const char*, double, float>>& rows) {
    Tables::Unlocks unlocks(rows.size());
    for (std::size_t i = 0; i < rows.size(); ++i) {
      std::tie(unlocks[i].globalUpgradeID, unlocks[i].unlockValue, unlocks[i].unlockTime) = rows[i];
    }
    Tables::OverrideData({}, {}, unlocks);
  }
};

class WorkerTest : public StaffTest {
 protected:
  WorkerTest() {
    LoadFloor();
    BuildSpawners(0, 1);
    customer = Build(R"({ name: "Customer", position: [0, 0, -2] })").Add<Receiver>();
    // Read last, so that Earned counts only what the test itself brings in.
    coinsAtStart = Coins();
  }

  BaseJobManager& Jobs() const { return The<BaseJobManager>("Jobs"); }
  static double Coins() { return CurrencyWallet::Coins().CurrentAmount(); }
  double Earned() const { return Coins() - coinsAtStart; }
  static double Price() { return ItemManager::GetItemValue(0); }

  void Order(int product = 0) {
    // With no target, all makes of one product look alike to TakeTwinOf. The delivery chained
    // behind it raises the counter when whoever carries it completes it.
    const auto make = std::make_shared<Job>(JobType::MakeOrder, nullptr, nullptr, product, 1);
    make->SetNextJob(std::make_shared<Job>(JobType::DeliverOrder, customer, [this] { ++deliveries; }, product, 1));
    Jobs().AddJob(make);
  }
  // By a worker who stands there already.
  double SecondsToTakeAnOrder(BaseStaffMember& worker) {
    worker.SetPosition(customer->Owner().Position() + engine::Vec3{0, 0, 0.1f});
    worker.SetJob(std::make_shared<Job>(JobType::TakeOrder, customer, nullptr, std::nullopt, 1));
    int frames = 0;
    for (; !worker.IsIdle() && frames < 1000; ++frames) Step();
    return frames * kFrameSeconds - 0.5;  // Less the turn.
  }
  // In place of the stage's own.
  LuckyWorker& HireLuckyWorker(std::map<std::string_view, double> buffs) {
    // The stage's own worker is switched off, or it could take the orders without the chosen luck.
    Worker().SetEnabled(false);
    auto& worker = Build(R"({ template: "floor/Worker", LuckyWorker: { $replaces: "GeneralStaffMember" } })")
                       .Require<LuckyWorker>();
    worker.buffs = std::move(buffs);
    Staff().AddStaffMember(worker);
    return worker;
  }
  static std::vector<float> HeightsOfEffects() {
    std::vector<float> heights;
    for (auto* effect : engine::Scenes::All<Game::UI::SequencePoolObject>()) {
      heights.push_back(effect->Owner().Position().y);
    }
    return heights;
  }

  engine::Ref<Receiver> customer;
  int deliveries = 0;
  double coinsAtStart = 0;
};

TEST_F(WorkerTest, MakesAnItemCarriesItOverAndIsPaid) {
  Order();
  // Stops at the first frame with an item in hand, to catch the worker still at the spawner and
  // not yet paid.
  for (int frame = 0; frame < 2000 && !Worker().HeldItem(); ++frame) Step();
  const Item* item = Worker().HeldItem();
  ASSERT_TRUE(item && item->Owner().IsBelow(Worker().Owner()));
  EXPECT_LT(Distance(Worker().Owner().Position(), Spawner(0, 0).InteractPoint().Position()), 0.3f);
  EXPECT_EQ(Earned(), 0);

  Play(8);
  EXPECT_EQ(customer->item, item);
  EXPECT_EQ(Earned(), Price());
  EXPECT_EQ(deliveries, 1);
  EXPECT_TRUE(Worker().IsIdle());
  EXPECT_FALSE(Worker().Owner().GetBelow<engine::Animator>()->GetBool("Holding"));
}

TEST_F(WorkerTest, AJobWaitsInTheStoreUntilItsProductHasASpawner) {
  Order(1);
  // Handed over directly, since a worker looking for jobs itself would leave this one alone;
  // MakeItem then puts it back into the store.
  Worker().SetJob(Jobs().DequeueJob());
  Play(1);
  EXPECT_TRUE(Worker().IsIdle() && Jobs().HasJobAvailable());
  BuildSpawners(1, 1);
  Play(20);
  EXPECT_EQ(deliveries, 1);
}

TEST_F(WorkerTest, ServeSpeedAndTheGlobalSpeedShortenAnOrder) {
  OfferUnlocks({{"serveSpeed", 0.25, 0}});
  // The margin of 0.08 allows for counting in whole frames. The two speeds multiply, 1.25 * 2 =
  // 2.5.
  EXPECT_NEAR(SecondsToTakeAnOrder(Worker()), Tables::DefaultOrderTime(), 0.08);
  UnlockManager::AddUnlock(0);
  EXPECT_NEAR(SecondsToTakeAnOrder(Worker()), Tables::DefaultOrderTime() / 1.25, 0.08);
  GlobalSpeedModifierController::SetGlobalSpeedModifier(2);
  EXPECT_NEAR(SecondsToTakeAnOrder(Worker()), Tables::DefaultOrderTime() / 2.5, 0.08);
}

TEST_F(WorkerTest, AnAurasFactorEndsWithTheNextDelivery) {
  Worker().ActivateTurbatio(5);
  Order();
  // Both orders wait together: the first item is made at 5 times its price, its delivery ends the
  // boost, and the second earns the plain price, 6 prices in all.
  Order();
  Play(40);
  EXPECT_EQ(Earned(), 5 * Price() + Price());
  EXPECT_FALSE(Worker().TurbatioActive());
}

TEST_F(WorkerTest, AnAssistantTakesOverTheItemWithItsDelivery) {
  // Receiver takes deliveries only, so the worker still makes the item itself. It never completes
  // the job, which is why no delivery is counted.
  auto& assistant = Build(R"({ name: "Pet" })").Add<Receiver>();
  Worker().AddAssistantJobProcessor(assistant);
  Order();
  Play(20);
  EXPECT_TRUE(assistant.item && assistant.job);
  EXPECT_TRUE(Worker().IsIdle() && !Worker().HeldItem());
  EXPECT_EQ(deliveries, 0);
}

TEST_F(WorkerTest, AnInstantOrderTakesNoTime) {
  EXPECT_NEAR(SecondsToTakeAnOrder(HireLuckyWorker({{"buffInstantOrder", 1}})), 0, 0.08);
  EXPECT_EQ(HeightsOfEffects().size(), 1);
}

TEST_F(WorkerTest, ADoubleItemServesTwoOrdersOfItsProductAndNoOther) {
  // The two chances add up to 1, so that every item here is made double. Product 1 has no spawner
  // and its order stays. The first item serves two of the other three orders; the last finds no
  // twin but is still sold for double: 3 deliveries, 2 + 2 = 4 prices.
  HireLuckyWorker({{"buffDoubleOrder", 0.01}, {"buffDoublePrep", 0.99}});
  Order(1);
  Order();
  Order();
  Order();
  Play(40);
  EXPECT_EQ(deliveries, 3);
  EXPECT_EQ(Earned(), 4 * Price());
  EXPECT_EQ(Jobs().PeekNextJob()->RequiredItem(), 1);
}

TEST_F(WorkerTest, EffectsOfOneMomentStackAndThenGoBack) {
  // The effects start in frames 0, 1, 2 and 7. One frame apart they rise by 0.5 each, while the
  // gap of five is enough to begin again at the bottom of the stack.
  for (const int framesAfter : {1, 1, 5, 1}) {
    Worker().PlayPerfectVisuals(engine::Vec3{});
    Step(framesAfter);
  }
  EXPECT_THAT(HeightsOfEffects(), ElementsAre(0, 0.5f, 1, 0));
  Play(2);
  EXPECT_THAT(HeightsOfEffects(), testing::IsEmpty());
}

TEST_F(WorkerTest, TheHelperFinishesItsWorkBeforeLeavingAndNeverCountsTwice) {
  Worker().SetEnabled(false);
  Staff().RequestSpawnHelper();
  // This second request finds the helper on the floor, so the staff is two: the disabled worker
  // and one helper.
  Staff().RequestSpawnHelper();
  ASSERT_EQ(Staff().StaffCount(), 2);
  Order();
  Play(1);
  int deliveriesAtLeaving = -1;
  Staff().RequestRemoveHelper([&] { deliveriesAtLeaving = deliveries; });
  Play(20);
  EXPECT_EQ(deliveriesAtLeaving, 1);
  EXPECT_EQ(Staff().StaffCount(), 1);
}

TEST_F(WorkerTest, UnlocksAndTheGlobalSpeedSetThePace) {
  OfferUnlocks({{"staffSpeed", 0.5, 0}});
  UnlockManager::AddUnlock(0);
  GlobalSpeedModifierController::SetGlobalSpeedModifier(2);
  EXPECT_NEAR(Worker().Owner().Require<MovementController>().GetMaxSpeed(), 3 * Tables::BaseStaffSpeed(), 1e-4);
}

class BoxesTest : public StaffTest {
 protected:
  BoxesTest() { LoadFloor(); }

  // A letter for each worker: at Work, in a box that is Ready to open, or in a Locked one.
  std::string Boxes() const {
    std::string letters;
    for (int index = 0; index < Staff().StaffCount(); ++index) {
      const HiderObject& box = *Worker(index).Hider();
      EXPECT_EQ(Worker(index).IsEnabled(), box.Revealed());
      letters += box.Revealed() ? 'W' : box.Locked() ? 'L' : 'R';
    }
    return letters;
  }
  // Leaves the floor at WWR: one worker of the stage's own, one opened and one still boxed.
  void HireTwoAndOpenOne() {
    OfferUnlocks({{"staffAdd", 2, 0}});
    UnlockManager::AddUnlock(0);
    Step(2);
    Tap(*Worker(1).Hider());
  }
  // The variant must change before the event, whose handler fills in a missing count for the
  // current one. Saving comes while the old floor still stands, to show that it doesn't write its
  // count into the new variant.
  void SwitchTo(const std::string& variant) {
    Zorv::Save::SaveManager::SetMultiSaveGroupVariant("GameplayType", variant);
    StageManager::OnStageLoadStarted().Raise();
    Zorv::Save::SaveManager::SaveAll();
    LoadFloor();
  }
};

TEST_F(BoxesTest, AnOpenedBoxStaysOpenThroughARestart) {
  int hire = 0;
  while (Tables::GetUnlockGlobalId(hire) != "staffAdd") ++hire;
  UnlockManager::AddUnlock(hire);
  // Takes an hour off the timers at once, so the hire is finished when the floor loads.
  Timers::IncrementTimers(-3600);
  Step(3);
  LoadFloor();
  EXPECT_EQ(Boxes(), "WR");
  EXPECT_TRUE(Worker(0).IsPlayerCharacter());

  Tap(*Worker(1).Hider());
  CloseAndReopen();
  StartGame();
  LoadFloor();
  EXPECT_EQ(Boxes(), "WW");
}

TEST_F(BoxesTest, AnUnlockOpensOnlyItsOwnBoxes) {
  // Two boxes wait for 60 seconds, one for 2, and the last unlock has no timer and comes ready to
  // open.
  OfferUnlocks({{"staffAdd", 2, 60}, {"staffAdd", 1, 2}, {"staffAdd", 1, 0}});
  UnlockManager::AddUnlock(0);
  UnlockManager::AddUnlock(1);
  EXPECT_EQ(Boxes(), "WLLL");
  Play(3);
  EXPECT_EQ(Boxes(), "WLLR");
  UnlockManager::AddUnlock(2);
  EXPECT_EQ(Boxes(), "WLLRR");

  // Loading puts the finished hires first, so the two locked boxes move to the end.
  LoadFloor();
  EXPECT_EQ(Boxes(), "WRRLL");
  // Tapping a locked box only asks for a skip; the skip itself opens both boxes of unlock 0
  // without another tap.
  Tap(*Worker(4).Hider());
  EXPECT_THAT(skipRequests, ElementsAre("Unlock_0"));
  Timers::SkipTimer("Unlock_0");
  Step(2);
  EXPECT_EQ(Boxes(), "WRRWW");
}

TEST_F(BoxesTest, AnUpdateThatShortensTheStagesListOfUnlocksLeavesItsMinersAtWork) {
  OfferUnlocks({{"staffAdd", 1, 0}, {"staffAdd", 1, 0}, {"staffAdd", 1, 60}});
  for (const int unlock : {0, 1, 2}) UnlockManager::AddUnlock(unlock);
  EXPECT_EQ(Boxes(), "WRRL");

  OfferUnlocks({{"staffAdd", 1, 0}});
  StageManager::OnReloadGame().Raise();
  LoadFloor();
  // Only unlock 0 is left in the list, so the floor has 1 + 1 workers and the pending box is gone.
  EXPECT_EQ(Boxes(), "WR");
  EXPECT_TRUE(UnlockManager::HasAllUnlocks());
}

TEST_F(BoxesTest, AChallengeLeavesTheStagesCountAlone) {
  HireTwoAndOpenOne();
  SwitchTo("Challenge");
  EXPECT_EQ(Boxes().substr(0, 1), "W");
  SwitchTo("");
  EXPECT_EQ(Boxes(), "WWR");
}

TEST_F(BoxesTest, ANewStageOpensWithOneWorkerWhateverTheOldFloorSaves) {
  HireTwoAndOpenOne();
  StageManager::OnStageChanged().Raise();
  // This makes three opened workers on the old floor, but after the change of stage it no longer
  // saves, so the new one starts from 1.
  Tap(*Worker(2).Hider());
  Zorv::Save::SaveManager::SaveAll();
  OfferUnlocks({{"staffAdd", 2, 0}});
  UnlockManager::AddUnlock(0);
  LoadFloor();
  EXPECT_EQ(Boxes(), "WRR");
}

}  // namespace
}  // namespace Gameplay::Staff
