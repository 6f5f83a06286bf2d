// Tests of a reward's slot and of its flight to a counter.
#include "engine/assets/resources.h"
#include "engine/draw/sprite.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/rewards/display/castle_reward_pop_off.h"
#include "game/rewards/display/event_reward_display.h"
#include "game/rewards/display/reward_data_accessor.h"
#include "testing/game_fixture.h"

namespace Gameplay::Castle {
namespace {

using enum CastleRewardType;
using engine::Object;

// Starts each test with the rewards dispatcher in the scene, and offers Show to fill a slot and
// read back its amount.
class RewardDisplayTest : public GameFixture {
 protected:
  RewardDisplayTest() { Start(R"([{ template: "rewards/Dispatcher" }])"); }

  // The amount that the slot then shows.
  static std::string Show(Object& slot, const CastleReward& reward) {
    // Only for kinds with info, as the answer of Find is dereferenced unchecked.
    slot.Require<CastleRewardDisplay>().Setup(*CastleRewardInfo::Find(reward.RewardType()), reward);
    const engine::Label* amount = slot.GetBelow<engine::Label>();
    // A hidden amount leaves no label to be found, and "hidden" stands for that.
    return amount ? amount->Text() : "hidden";
  }
};

TEST_F(RewardDisplayTest, ASlotShowsEachKindInItsUnit) {
  Object& slot = Build(R"({ template: "rewards/Slot", CastleRewardDisplay: { hideAmountWhenOne: true } })");
  // An amount of one is hidden because the slot sets hideAmountWhenOne.
  EXPECT_EQ(Show(slot, {reward_single_cosmetic, 1}), "hidden");
  EXPECT_TRUE(slot.FindChild("Info")->IsActiveSelf());
  EXPECT_EQ(Show(slot, {reward_hc, 1500}), "+1.50k");
  EXPECT_FALSE(slot.FindChild("Info")->IsActiveSelf());
  // The magnitude of a boost is in seconds: 1800 / 60 = 30 minutes.
  EXPECT_EQ(Show(slot, {reward_sc_booster_x2, 1800}), "30 min");

  std::string name;
  // The kind none has no info, so these lines test the fallbacks.
  EXPECT_FALSE(RewardDataAccessor::TryGetDisplayName(none, name));
  EXPECT_EQ(name, "NOT FOUND");
  EXPECT_EQ(RewardDataAccessor::GetFormattedMagnitude(none, 2.5f), "+2.5");
}

TEST_F(RewardDisplayTest, AnOverrideWithoutANoteChangesTheIconAlone) {
  // The first definition has no RequireMeta, so it applies to any reward_hc, but its text "never"
  // must not appear. The second asks for the note rarity with the value epic.
  Object& slot =
      Build(R"({ template: "rewards/Slot", CastleRewardDisplay: { useInfoOverrides: true, infoData: { iconOverrides: [
      ["reward_hc", "sprites/icons/gift", "never"], ["reward_hc", "sprites/icons/star", "{0} epic {1}", true, "rarity", "epic"]] } } })");
  // "Epic" does not match "epic" here, so the kind's own text is used.
  EXPECT_EQ(Show(slot, {reward_hc, 2, {{"rarity", "Epic"}}}), "+2");
  EXPECT_EQ(Show(slot, {reward_hc, 2, {{"rarity", "epic"}}}), "2 epic Gems");
  // The gift comes from the first definition, which wins for the icon even though the second also
  // suits this reward.
  EXPECT_EQ(slot.FindChild("Icon")->Require<engine::Image>().Sprite(),
            engine::Resources::Load<engine::Sprite>("sprites/icons/gift"));
}

TEST_F(RewardDisplayTest, AnEventsSlotPicksTheIconOfTheKindAndShowsItsPartsByItsState) {
  // reward_sats stands in both icon lists, so the order has to decide for SatIcon. Chest starts
  // inactive and needs both the state Available and an open lock.
  Object& object = Build(R"({ template: "rewards/EventSlot",
      EventRewardDisplay: { conditionalIcons: [[["reward_sats"], "SatIcon"], [["reward_sats", "reward_xp"], "XpIcon"]] },
      children: [
        { name: "SatIcon", EventRewardDisplayIcon: { icon: "." }, Image: {} },
        { name: "XpIcon", Image: {}, EventRewardDisplayIcon: { icon: ".", useConditionalSprites: true,
            conditionalSprites: [[["reward_xp", 0, [["size", "big"]]], "sprites/icons/star"]] } },
        { name: "Chest", active: false,
          EventRewardStateConditionalObjectToggle: { validStates: ["Available"], requireUnlock: true } }] })");
  auto& slot = object.Require<Events::EventRewardDisplay>();
  const auto shown = [&] {
    std::string names;
    for (const char* name : {"Reward", "SatIcon", "XpIcon", "Glow", "Claimed", "Chest"}) {
      if (object.FindChild(name)->IsActiveSelf()) names += std::string(" ") + name;
    }
    return names;
  };
  // reward_hc is in neither list, so the default icon draws it.
  slot.SetReward({reward_hc, 1500});
  EXPECT_EQ(shown(), " Reward");
  // No plus here, unlike in the plain slot, as the icon writes this kind with CurrencyToString.
  EXPECT_EQ(object.FindBelow("Amount")->Require<engine::Label>().Text(), "1.50k");
  slot.SetReward({reward_sats, 5});
  EXPECT_EQ(shown(), " SatIcon");
  // The sprite's condition has amount 0 and the note "big", yet it suits an amount of 5 and "Big":
  // amounts are not compared, and here case does not matter.
  slot.SetReward({reward_xp, 5, {{"size", "Big"}}});
  slot.SetState(Events::EventRewardDisplayState::Available);
  // Chest is still missing, since nothing has told it about the lock.
  EXPECT_EQ(shown(), " XpIcon Glow");
  EXPECT_EQ(object.FindChild("XpIcon")->Require<engine::Image>().Sprite(),
            engine::Resources::Load<engine::Sprite>("sprites/icons/star"));
  // The state stays Available, so the lock alone brings Chest out.
  slot.SetLocked(false);
  EXPECT_EQ(shown(), " XpIcon Glow Chest");
  slot.SetState(Events::EventRewardDisplayState::Claimed);
  // Claimed is not among the valid states of Chest, so it goes although the slot is still open.
  EXPECT_EQ(shown(), " XpIcon Claimed");
}

TEST_F(RewardDisplayTest, APopOffFliesToTheCounterOfItsKindAndIsUsedAgain) {
  Object& canvas = Build(R"({ template: "ui/Canvas", children: [
      { name: "Purse", position: [-200, 400, 0] }, { name: "Bag", position: [200, 400, 0] },
      { template: "rewards/PopOffs", CastleRewardPopOffSpawner: { rewardDestinations: [[["reward_sc"], "Purse"]], defaultTarget: "Bag" } }] })");
  Step();
  const auto& pooled = canvas.GetBelow<CastleRewardPopOffPool>()->AllPooledObjects();
  // reward_sc has a destination of its own, while reward_xp falls back to the default target.
  for (const auto& [type, counter] : {std::pair{reward_sc, "Purse"}, {reward_xp, "Bag"}}) {
    canvas.GetBelow<CastleRewardPopOffSpawner>()->Spawn({type, 3}, {270, 300, 0});
    Play(0.2);
    // Still one in the second round, which shows that the first picture was used again rather than
    // copied.
    ASSERT_EQ(pooled.size(), 1);
    EXPECT_TRUE(pooled[0]->Owner().IsActiveSelf());
    Play(2);
    // Returning to the pool switches the object off.
    EXPECT_FALSE(pooled[0]->Owner().IsActiveSelf());
    // The position outlasts the switching off, so the end of the flight can be measured. The
    // counters are 400 apart, so a picture within 60 of one cannot be at the other.
    EXPECT_LT(Distance(pooled[0]->Owner().Position(), canvas.FindChild(counter)->Position()), 60) << counter;
  }
}

}  // namespace
}  // namespace Gameplay::Castle
