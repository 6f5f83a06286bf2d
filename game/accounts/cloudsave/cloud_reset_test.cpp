// The cloud's share in a full reset.
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/save/reset/reset_persistent_data_manager.h"
#include "testing/game_fixture.h"

namespace Zorv::CloudSave {
namespace {

using CloudResetTest = GameFixture;

TEST_F(CloudResetTest, NothingIsUploadedAfterAFullReset) {
  Start();
  // Checked beforehand, so that the block seen below can only come from the reset.
  EXPECT_FALSE(CloudSaveManager::BlockUploads());
  // Neither callback does anything, so the block has to be in place when ResetData returns.
  Save::ResetPersistentDataManager::ResetData([] {}, [](const std::vector<std::string>&) {});
  EXPECT_TRUE(CloudSaveManager::BlockUploads());
  TakeErrors();
}

}  // namespace
}  // namespace Zorv::CloudSave
