// The extra miner: bought once, he works on every floor, and so do his ghosts.
#include "engine/scene/scenes.h"
#include "game/floor/jobs/floor_fixture_test.h"
#include "game/floor/staff/general_staff_manager.h"
#include "game/save/states/save_state_manager.h"
#include "game/store/items/hard_currency_purchase_manager.h"
#include "game/store/worker/iap_worker_handler.h"

namespace Gameplay::Offers {
namespace {

class ExtraWorkerTest : public FloorFixture {
 protected:
  // Can be called again within a test to load a new floor, and miner then refers to the new one.
  // The steps give his components time to start and to listen, before a test raises events.
  void LoadFloorWithHim() {
    LoadFloor();
    miner = Build(R"({ template: "floor/ExtraMiner" })", floor.Get());
    Step(2);
  }
  int StaffCount() const { return The<Staff::GeneralStaffManager>("Staff").StaffCount(); }
  engine::Object& Waiting() const { return *miner->FindBelow("MinerForHire"); }

  engine::Ref<engine::Object> miner;
};

TEST_F(ExtraWorkerTest, HeWaitsForATapUntilHeIsBought) {
  LoadFloorWithHim();
  // The tests compare with this count, so they don't depend on how many others work on the floor.
  const int staff = StaffCount();
  int clicks = 0;
  IAPWorkerHandler::OnIAPWorkerClicked() += [&clicks] { ++clicks; };
  const auto tapHim = [this] { RaycastOnTouch::OnRaycastHit().Raise({&Waiting()}); };
  tapHim();
  EXPECT_EQ(clicks, 1);

  HardCurrencyPurchaseManager::Purchase("extraWorker01", {});
  EXPECT_EQ(StaffCount(), staff + 1);
  EXPECT_FALSE(Waiting().IsActiveSelf());
  tapHim();
  // The tap is ignored because he is already released, so the count stays at 1.
  EXPECT_EQ(clicks, 1);
}

TEST_F(ExtraWorkerTest, AnotherSaveHasToHireHimAnew) {
  LoadFloorWithHim();
  HardCurrencyPurchaseManager::Purchase("extraWorker01", {});
  // The new floor must be loaded after the reset, since ownership is looked up while it loads.
  Zorv::Save::SaveStateManager::ResetSaveState();
  LoadFloorWithHim();
  EXPECT_TRUE(Waiting().IsActiveSelf());
}

TEST_F(ExtraWorkerTest, AGhostThatIsCalledBackInTimeIsTheSame) {
  LoadFloorWithHim();
  const int staff = StaffCount();
  IAPWorkerHandler::AddGhostWorker();
  IAPWorkerHandler::AddGhostWorker();
  EXPECT_EQ(StaffCount(), staff + 2);
  // The ghost sent away stays on the staff until his job is done. Adding one right after takes him
  // back instead of making a third, so the count is still two above the start.
  IAPWorkerHandler::RemoveGhostWorker();
  IAPWorkerHandler::AddGhostWorker();
  Step(3);
  EXPECT_EQ(StaffCount(), staff + 2);
  IAPWorkerHandler::RemoveGhostWorker();
  // Nobody calls him back this time, so he leaves once his job is done.
  Step(3);
  EXPECT_EQ(StaffCount(), staff + 1);
}

}  // namespace
}  // namespace Gameplay::Offers
