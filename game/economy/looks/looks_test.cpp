/*
 * Checks the lookups behind a stage's looks: theme materials, unlock overlays, currency icons and
 * tags, and the final rewards of mines. Some tests build their data in memory or load a small
 * asset that they write themselves, and others start the game to read its tables. Most of them
 * also ask for something that has no entry, where the answer should be empty.
 */
#include "engine/assets/resources.h"
#include "game/economy/looks/currency_data_accessor.h"
#include "game/economy/looks/data_environment_theme.h"
#include "game/economy/looks/global_unlock_icon_data.h"
#include "game/stages/map/mine_progression_map_data_accessor.h"
#include "ids/decoration_material_ids.h"
#include "testing/game_fixture.h"

namespace Gameplay::Economy {
namespace {

using Map = MineProgressionMapDataAccessor;
using StageLooksTest = GameFixture;

TEST_F(StageLooksTest, ARefreshedThemeListsEveryMaterialAndNoStranger) {
  const auto wall = std::make_shared<engine::Material>();
  ::Data::DataEnvironmentTheme theme{"ice", {{"cave_wall", wall}, {"moon_dust", wall}, {"cave_wall", nullptr}}};
  theme.RefreshMaterialDataIds();
  // One entry for each known id, plus the second "cave_wall". "moon_dust" is gone.
  EXPECT_EQ(theme.materialData.size(), Stages::DecorationMaterialIds::AllValues.size() + 1);
  // The first of the two entries is found, so the empty duplicate doesn't hide the wall.
  EXPECT_EQ(theme.GetMaterial("cave_wall"), wall);
  EXPECT_EQ(theme.GetMaterial("moon_dust"), nullptr);
}

TEST_F(StageLooksTest, AnOverlayNeedsAProductOrItsFlag) {
  // Only "staffAdd" has the fourth value, the flag that shows its overlay without a product.
  WriteAsset("Icons.asset", R"({ $type: "GlobalUnlockIconData", icons: [
    ["valueBoost", null, "sprites/icons/coin"], ["staffAdd", null, "sprites/icons/plus", true]] })");
  const auto icons = engine::Resources::Load<GlobalUnlockIconData>("Icons");
  EXPECT_FALSE(icons->GetOverlayIconForUnlock("valueBoost", false));
  EXPECT_TRUE(icons->GetOverlayIconForUnlock("valueBoost", true));
  EXPECT_TRUE(icons->GetOverlayIconForUnlock("staffAdd", false));
  // A product doesn't help an id that has no entry.
  EXPECT_FALSE(icons->GetOverlayIconForUnlock("counterAdd", true));
}

TEST_F(StageLooksTest, CurrenciesAreFoundByTheirType) {
  Start();
  EXPECT_EQ(CurrencyDataAccessor::GetTextTagForCurrency(CurrencyType::HardCurrency), "<sprite=1>");
  // No currency has the value 9, so no row is found and the sprite is null.
  EXPECT_FALSE(CurrencyDataAccessor::GetSpriteForCurrency(static_cast<CurrencyType>(9)));
}

TEST_F(StageLooksTest, MinesTakeTheFinalRewardsInTurnAndSkipAnEmptyTable) {
  WriteAsset("data/floor/MineRewards.asset", R"({ $type: "DataAssetMapFinalReward", data: [
    ["buffAllProfit", 1], ["buffAllProfit", 2], ["buffAllProfit", 3], ["buffAllProfit", 4]] })");
  Start();
  // Mines count from 0 and the four rewards repeat: 6 modulo 4 is 2, which is the third reward.
  EXPECT_EQ(Map::GetBuffForMine(6)->magnitude, 3);

  KillAndReopen();
  // An empty table must give no buff and an error in the log. Taking the errors lets the test
  // check that message.
  WriteAsset("data/floor/MineRewards.asset", R"({ $type: "DataAssetMapFinalReward", data: [] })");
  Start();
  EXPECT_EQ(Map::GetBuffForMine(0), nullptr);
  EXPECT_THAT(TakeErrors(), testing::Contains(testing::HasSubstr("no final rewards")));
}

}  // namespace
}  // namespace Gameplay::Economy
