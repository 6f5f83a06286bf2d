// Tests of the buffs of finished mines.
#include "engine/storage/preferences.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/save/states/save_state_manager.h"
#include "testing/game_fixture.h"

namespace Gameplay::Castle {
namespace {

using Economy::GlobalBuffManager;
using SectionBuffTest = GameFixture;

// Three mines are finished at stage 34 and hand out the two rewards in turn: 0.1, then 0.25, then
// 0.1 again.
TEST_F(SectionBuffTest, FinishedMinesAddUpUntilTheGameIsReset) {
  WriteAsset("data/floor/MineRewards.asset",
             R"({ $type: "DataAssetMapFinalReward", data: [["buffAllProfit", 0.1], ["buffStaffWalkSpeed", 0.25]] })");
  engine::Preferences::SetString("Current Stage", "34");
  Boot();
  Play(1.5);
  // The magnitudes are summed before they become a factor, so two rewards of 0.1 give 1 + 0.2 =
  // 1.2 and not 1.1 * 1.1 = 1.21.
  EXPECT_DOUBLE_EQ(GlobalBuffManager::GetBuffFromSource("buffAllProfit", "mineProgression"), 1.2);
  const bool isFactor =
      GlobalBuffManager::GetBuffStackingType("buffStaffWalkSpeed") == Economy::BuffStackingType::Multiplicative;
  EXPECT_DOUBLE_EQ(GlobalBuffManager::GetBuffFromSource("buffStaffWalkSpeed", "mineProgression"),
                   isFactor ? 1.25 : 0.25);

  // Six more stages finish one more mine, whose 0.25 doubles the sum. The test calls neither
  // AddBuff nor RefreshBuffs itself, so the change has to come by way of OnMineComplete.
  for (int stage = 4; stage < 10; ++stage) Stages::StageManager::ApplyStageComplete();
  EXPECT_DOUBLE_EQ(GlobalBuffManager::GetBuffFromSource("buffStaffWalkSpeed", "mineProgression"), isFactor ? 1.5 : 0.5)
      << "Not only from the map on.";

  // With no finished mine left, RefreshBuffs has nothing to apply, so the 0 below depends on
  // HandleLoad removing the old buff first.
  Zorv::Save::SaveStateManager::ResetSaveState();
  Play(3);
  EXPECT_EQ(GlobalBuffManager::GetBuffFromSource("buffAllProfit", "mineProgression"), 0);
}

}  // namespace
}  // namespace Gameplay::Castle
