// Tests of a reward's slot and of its flight to a counter.
#include "engine/assets/resources.h"
#include "engine/draw/sprite.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/rewards/display/castle_reward_pop_off.h"
#include "game/rewards/display/reward_data_accessor.h"
#include "testing/game_fixture.h"

namespace Gameplay::Castle {
namespace {

using enum CastleRewardType;
using engine::Object;

class RewardDisplayTest : public GameFixture {
 protected:
  RewardDisplayTest() { Start(R"([{ template: "rewards/Dispatcher" }])"); }

  // The amount that the slot then shows.
  static std::string Show(Object& slot, const CastleReward& reward) {
    slot.Require<CastleRewardDisplay>().Setup(*CastleRewardInfo::Find(reward.RewardType()), reward);
    const engine::Label* amount = slot.GetBelow<engine::Label>();
    return amount ? amount->Text() : "hidden";
  }
};

TEST_F(RewardDisplayTest, ASlotShowsEachKindInItsUnit) {
  Object& slot = Build(R"({ template: "rewards/Slot", CastleRewardDisplay: { hideAmountWhenOne: true } })");
  EXPECT_EQ(Show(slot, {reward_single_cosmetic, 1}), "hidden");
  EXPECT_TRUE(slot.FindChild("Info")->IsActiveSelf());
  EXPECT_EQ(Show(slot, {reward_hc, 1500}), "+1.50k");
  EXPECT_FALSE(slot.FindChild("Info")->IsActiveSelf());
  EXPECT_EQ(Show(slot, {reward_sc_booster_x2, 1800}), "30 min");

  std::string name;
  EXPECT_FALSE(RewardDataAccessor::TryGetDisplayName(none, name));
  EXPECT_EQ(name, "NOT FOUND");
  EXPECT_EQ(RewardDataAccessor::GetFormattedMagnitude(none, 2.5f), "+2.5");
}

TEST_F(RewardDisplayTest, AnOverrideWithoutANoteChangesTheIconAlone) {
  Object& slot =
      Build(R"({ template: "rewards/Slot", CastleRewardDisplay: { useInfoOverrides: true, infoData: { iconOverrides: [
      ["reward_hc", "sprites/icons/gift", "never"], ["reward_hc", "sprites/icons/star", "{0} epic {1}", true, "rarity", "epic"]] } } })");
  EXPECT_EQ(Show(slot, {reward_hc, 2, {{"rarity", "Epic"}}}), "+2");
  EXPECT_EQ(Show(slot, {reward_hc, 2, {{"rarity", "epic"}}}), "2 epic Gems");
  EXPECT_EQ(slot.FindChild("Icon")->Require<engine::Image>().Sprite(),
            engine::Resources::Load<engine::Sprite>("sprites/icons/gift"));
}

TEST_F(RewardDisplayTest, APopOffFliesToTheCounterOfItsKindAndIsUsedAgain) {
  Object& canvas = Build(R"({ template: "ui/Canvas", children: [
      { name: "Purse", position: [-200, 400, 0] }, { name: "Bag", position: [200, 400, 0] },
      { template: "rewards/PopOffs", CastleRewardPopOffSpawner: { rewardDestinations: [[["reward_sc"], "Purse"]], defaultTarget: "Bag" } }] })");
  Step();
  const auto& pooled = canvas.GetBelow<CastleRewardPopOffPool>()->AllPooledObjects();
  for (const auto& [type, counter] : {std::pair{reward_sc, "Purse"}, {reward_xp, "Bag"}}) {
    canvas.GetBelow<CastleRewardPopOffSpawner>()->Spawn({type, 3}, {270, 300, 0});
    Play(0.2);
    ASSERT_EQ(pooled.size(), 1);
    EXPECT_TRUE(pooled[0]->Owner().IsActiveSelf());
    Play(2);
    EXPECT_FALSE(pooled[0]->Owner().IsActiveSelf());
    EXPECT_LT(Distance(pooled[0]->Owner().Position(), canvas.FindChild(counter)->Position()), 60) << counter;
  }
}

}  // namespace
}  // namespace Gameplay::Castle
