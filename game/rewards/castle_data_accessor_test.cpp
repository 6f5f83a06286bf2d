// Tests of reward aliases, and of what the castle asks of its tables.
#include "game/rewards/castle_data_accessor.h"

#include "game/economy/place/castle_scene_static_value_helper.h"
#include "testing/game_fixture.h"
#include "testing/remote_table.h"

namespace Gameplay::Castle {
namespace {

using enum CastleRewardType;
using Castle = CastleDataAccessor;
using testing::ElementsAre;
using CastleDataTest = GameFixture;

// Each source is given an alias that a later source could answer too, or that only it can answer,
// so the cases fix the order of the lookup.
TEST_F(CastleDataTest, AnAliasIsARowThenAPrizeOfTheWeekThenAKindsName) {
  // The second "hat" row must lose to the first, and the "reward_fuel" row must win over the kind
  // of that name.
  WriteAsset("data/rewards/RewardAliases.asset", R"({ $type: "DataAssetCastleRewardAlias", data: [
      ["hat", ["reward_single_cosmetic", 1, [["cosmeticId", "hat"]]]], ["hat", ["reward_hc"]], ["reward_fuel", ["reward_xp"]]] })");
  // The prizes are aliases themselves and are looked up in turn. The third one leads back to its
  // own place in the list, which must end in no reward.
  WriteAsset("data/events/CosmeticPrizes.asset",
             R"({ $type: "DataAssetEventCosmeticList", data: [["hat"], ["reward_hc"], ["cosmetic_list_offset_2"]] })");
  Start();

  // The row for "hat" says 1, but the caller asks for 7, and 7 is what counts.
  const CastleReward hat(reward_single_cosmetic, 7, {{"cosmeticId", "hat"}});
  // "9" is the number of reward_sc in the enum, counted from none as 0. Offset 4 leaves 1 when
  // divided by the three prizes, hence the second prize, and -4 is expected to land there too.
  // Names must match in case, so "Reward_HC" finds nothing.
  const std::pair<const char*, std::optional<CastleReward>> cases[] = {
      {"hat", hat},
      {"reward_fuel", CastleReward(reward_xp, 7)},
      {"reward_hc", CastleReward(reward_hc, 7)},
      {"9", CastleReward(reward_sc, 7)},
      {"cosmetic_list", hat},
      {"cosmetic_ultimate", hat},
      {"cosmetic_list_offset_4", CastleReward(reward_hc, 7)},
      {"cosmetic_list_offset_-4", CastleReward(reward_hc, 7)},
      {"cosmetic_list_offset_2", std::nullopt},  // It names itself.
      {"cosmetic_list_offset_x", std::nullopt},
      {"Reward_HC", std::nullopt},
      {"", std::nullopt},
  };
  for (const auto& [alias, reward] : cases) EXPECT_EQ(Castle::TryGenerateCastleReward(alias, 7), reward) << alias;
}

// Asks for the same alias before and after the switch changes, which shows that the kind is
// settled at each question and not when the tables load.
TEST_F(CastleDataTest, SatsBecomeGemsWhileTheyAreSwitchedOff) {
  const auto remote = RemoteTable::Install();
  Start();
  Step();
  remote->Deliver({{"sats_system_enabled", "true"}});
  Step();
  EXPECT_EQ(Castle::TryGenerateCastleReward("reward_sats", 3), CastleReward(reward_sats, 3));
  remote->Deliver({{"sats_system_enabled", "false"}});
  Step();
  EXPECT_EQ(Castle::TryGenerateCastleReward("reward_sats", 3), CastleReward(reward_hc, 3));
}

TEST_F(CastleDataTest, BuildingsAreOfferedInTheirOrder) {
  WriteAsset("data/rewards/CastleBuildings.asset", R"({ $type: "DataAssetCastleConfiguration", data: [
      ["forge", false, "First"], ["forge", false, "Second"], ["tower"], ["well"]] })");
  // The levels are deliberately out of sequence: tower needs stage 5 but stands before well, which
  // needs 2.
  WriteAsset("data/rewards/CastleOrder.asset", R"({ $type: "DataAssetCastleConstructionOrder", data: [
      ["forge", 0, "GatedContent", "Spells"], ["tower", 5, "Reward"], ["well", 2, "Buff", "None", ["buffAllProfit", 0.5]]] })");
  Start();
  const auto offered = [](const Castle::BuildingIds& built, int most) {
    Castle::BuildingIds ids;
    for (const auto* row : Castle::GetAvailableBuildings(3, built, most)) ids.push_back(row->BuildingId());
    return ids;
  };
  // The lambda asks at stage 3, so tower is left out and well still follows.
  EXPECT_THAT(offered({}, 5), ElementsAre("forge", "well"));
  // Even a limit of 0 offers one building.
  EXPECT_THAT(offered({}, 0), ElementsAre("forge"));
  EXPECT_THAT(offered({"forge"}, 1), ElementsAre("well"));
  EXPECT_EQ(Castle::TryGetConfiguration("forge")->DisplayName(), "First");
  // Well is built too, but its bonus is a buff, so its content field adds nothing to the list.
  EXPECT_THAT(Castle::CompileUnlockedGatedContent({"forge", "well"}), ElementsAre(GatedContentType::Spells));
  EXPECT_THAT(Castle::CompileActiveBuffs({"forge", "well"}),
              ElementsAre(testing::Field(&CastleSectionBuff::magnitude, 0.5)));

  EXPECT_EQ(Castle::GetHighestOrderedBuilding({"shed", "well", "forge"}), "well");
  // Neither id is in the order, so they tie and the first is returned.
  EXPECT_EQ(Castle::GetHighestOrderedBuilding({"shed", "barn"}), "shed");
  // Stage 11 differs from its clamped position. The answer is then tower, second in the order,
  // although only well was among the options.
  CastleSceneStaticValueHelper::SetCurrentStageValues(11, "", 1, false, false);
  EXPECT_EQ(Castle::GetHighestOrderedBuilding({"well"}), "tower");
}

TEST_F(CastleDataTest, ABuffReadsAsAPercentageWithHalvesToTheEvenSide) {
  Start();
  // 0.125 is exact in binary, so this is a true half: 12.5 goes to the even 12, not to 13. Only
  // the number is checked, not the wording around it.
  EXPECT_THAT(Castle::TryGetFormattedBuffText("buffAllProfit", 0.125), testing::Optional(testing::HasSubstr("12")));
  EXPECT_FALSE(Castle::TryGetFormattedBuffText("nothing", 1));
}

}  // namespace
}  // namespace Gameplay::Castle
