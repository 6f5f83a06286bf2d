// Tests of what the player owns and wears: copies, levels, slots, buffs and advice.
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/cosmetics/cosmetic_fixture_test.h"
#include "game/cosmetics/wardrobe/animated_cosmetic_stat_display.h"
#include "game/cosmetics/wardrobe/helper_outfit.h"
#include "game/cosmetics/wardrobe/inventory_display.h"
#include "game/cosmetics/wardrobe/slot_unlock_helpers.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/save/save_manager.h"
#include "game/ui/screens/on_demand.h"

namespace Gameplay::Cosmetics {
namespace {

using engine::Preferences;
using testing::DoubleNear;
using testing::ElementsAre;

class WardrobeTest : public CosmeticFixture {
 protected:
  static double Buff(std::string_view id, CosmeticSourceType source) {
    return CosmeticManager::GetBuffValue(id, source);
  }
  static double Profit() { return Buff("buffAllProfit", CosmeticSourceType::Global); }
};

// Costs are asked for by the level to be reached: 20 for the first, then 25, 35 and 40. The steps
// between them are 5, 10 and 5 again, which is how the series goes on where the table ends.
TEST_F(WardrobeTest, LevelsBeyondTheTableGoRoundItsStepsAndGrowDearer) {
  Start();
  std::vector<int> costs;
  for (int level = 1; level <= 4; ++level)
    costs.push_back(CosmeticsDataAccessor::GetXPForLevel("cosmetic_head_beret", level));
  EXPECT_THAT(costs, ElementsAre(20, 25, 35, 40));

  const CosmeticRecord beret = Own("head_beret");
  EXPECT_EQ(beret->exp, 10) << "The first copy counts too.";
  EXPECT_FALSE(beret->LevelUpReady());
  // Six copies of 10 each make 60. Levels 1 and 2 take 20 and 25, which leaves 15, short of the 35
  // for level 3.
  for (int copy = 0; copy < 5; ++copy) Own("head_beret");
  EXPECT_EQ(beret->ReachableLevel(), 2);
  EXPECT_TRUE(beret->TryLevelUp() && beret->TryLevelUp());
  EXPECT_FALSE(beret->TryLevelUp());
  EXPECT_EQ(beret->exp, 15);

  // Far more than the levels need, to meet the limit: ReachableLevel stops at 5, three above the
  // present 2, while GetAvailableLevels counts on past those three.
  beret->exp = 1000;
  EXPECT_EQ(beret->ReachableLevel(), 5);
  EXPECT_GT(beret->GetAvailableLevels(), 3) << "That one knows no highest level.";
}

TEST_F(WardrobeTest, ACopyTooManyBecomesCoins) {
  Start();
  const CosmeticRecord beret = Own("head_beret");
  // Set by hand to the highest level, so that a further copy has no use as experience. It is paid
  // out in coins, and exp stays at the 10 of the first copy.
  beret->level = 5;
  const auto& coins = Economy::CurrencyWallet::Coins();
  const double before = coins.CurrentAmount();
  Own("head_beret");
  EXPECT_GT(coins.CurrentAmount(), before);
  EXPECT_EQ(beret->exp, 10);

  CosmeticManager::AddItem("cosmetic_head_sombrero");
  EXPECT_EQ(CosmeticManager::GetCosmeticFromItemId("cosmetic_head_sombrero"), nullptr);
  EXPECT_EQ(TakeErrors().size(), 1);
}

// Older versions kept a record for each copy, and slots in a plain map.
TEST_F(WardrobeTest, AnOlderSaveKeepsItsBestCopiesAndWhatWasWorn) {
  // The beret is listed twice, and the better copy c wins with its level 2. Its saved 99 points
  // are not carried over: the axe, listed once, ends with 7, and the beret has 10 more for its
  // second copy. The mount is not counted.
  Preferences::SetString("CurrentCosmetics", R"([
      {"instanceId":"a","itemId":"cosmetic_head_beret","level":0,"unlocked":true},
      {"instanceId":"b","itemId":"cosmetic_hand_axe","level":1,"unlocked":true},
      {"instanceId":"c","itemId":"cosmetic_head_beret","level":2,"exp":99},
      {"instanceId":"d","itemId":"cosmetic_mount_davizede","level":3}])");
  Preferences::SetString("CosmeticSlots", R"({
      "Head":{"slotId":{"value":"Head"},"validType":{"value":"category_head"},"equippedInstanceId":"c","unlocked":true},
      "LeftHand":{"slotId":{"value":"LeftHand"},"validType":{"value":"category_hand"},"equippedInstanceId":"x"}})");
  Start();
  EXPECT_EQ(CosmeticManager::CosmeticCount(), 2);
  EXPECT_EQ(Record("head_beret")->instanceId, "c");
  EXPECT_EQ(Record("head_beret")->level, 2);
  EXPECT_EQ(Record("head_beret")->exp, 7 + 10);
  EXPECT_EQ(Record("hand_axe")->exp, 7);
  EXPECT_FALSE(Record("torso_tutu")->unlocked);
  // Head names the copy that was kept, so the beret is worn. LeftHand names x, which matches no
  // record, and ends up empty. The old map held two slots, yet seven exist afterwards.
  EXPECT_EQ(Worn("Head"), "head_beret");
  EXPECT_EQ(Worn("LeftHand"), "");
  EXPECT_EQ(CosmeticManager::GetSlots().Count(), 7);

  Zorv::Save::SaveManager::SaveAll();
  KillAndReopen();
  Start();
  EXPECT_EQ(Record("head_beret")->exp, 7 + 10) << "The old list is read once.";
  EXPECT_TRUE(Record("head_beret")->equipped);
}

TEST_F(WardrobeTest, AnItemThatAVersionLacksWaitsForOneThatHasIt) {
  const std::string sombrero =
      R"(["cosmetic_head_sombrero", 0, "standard", "category_head", "rare", false, true, "buffAllProfit", true])";
  WriteItems(sombrero);
  Start();
  Wear("head_sombrero");
  Record("head_sombrero")->level = 2;
  Own("hand_axe");

  const auto updateTo = [&](const std::string& items) {
    // The order matters: the state is saved before the game is killed, and the new list of items
    // is written before the start that reads it.
    Zorv::Save::SaveManager::SaveAll();
    KillAndReopen();
    WriteItems(items);
    Start();
    Step(2);
  };
  // This version has no sombrero. Its record is out of sight and its slot empty, and only the axe
  // counts.
  updateTo("");
  EXPECT_EQ(Record("head_sombrero"), nullptr);
  EXPECT_EQ(CosmeticManager::CosmeticCount(), 1);
  EXPECT_EQ(Worn("Head"), "");
  EXPECT_FALSE(CosmeticManager::HasNewItems("category_pet"));

  updateTo(sombrero);
  ASSERT_NE(Record("head_sombrero"), nullptr);
  // The level is back although the version that lacked the item has saved in between, so that save
  // must not have dropped it.
  EXPECT_TRUE(Record("head_sombrero")->unlocked);
  EXPECT_EQ(Record("head_sombrero")->level, 2);
}

TEST_F(WardrobeTest, AnItemGoesWhereThereIsRoomAndIsNeverInTwoSlots) {
  Start();
  Wear("hand_axe");
  Wear("hand_shovel");
  EXPECT_EQ(Worn("RightHand"), "hand_shovel");
  EXPECT_FALSE(Record("hand_axe")->equipped);

  CosmeticManager::UnlockSlot("LeftHand");
  Wear("hand_axe");
  EXPECT_EQ(Worn("LeftHand"), "hand_axe");
  // Naming a slot moves the item: LeftHand is emptied, and the shovel that was in the way comes
  // off rather than changing hands.
  CosmeticManager::EquipItem(Record("hand_axe")->instanceId, "RightHand");
  EXPECT_EQ(Worn("RightHand"), "hand_axe");
  EXPECT_EQ(Worn("LeftHand"), "");
  EXPECT_FALSE(Record("hand_shovel")->equipped);

  CosmeticManager::LockSlot("RightHand");
  EXPECT_FALSE(Record("hand_axe")->equipped);
  Wear("pet_frog");
  EXPECT_FALSE(Record("pet_frog")->equipped) << "Its slots are locked.";
}

TEST_F(WardrobeTest, ARuleOpensItsSlotOnceAndIsNoNewsAfterwards) {
  Start(
      R"([{ name: "Rule", MineLevelCosmeticSlotUnlockHelper: { unlockSlotId: "LeftHand", remoteUnlockMine: ["", 0] } }])");
  Step(2);
  EXPECT_TRUE(CosmeticManager::GetSlotUnlockedState("LeftHand"));
  CosmeticManager::EquipItem(Own("hand_axe")->instanceId, "LeftHand");
  // Counting starts after the slot is open and filled, so only the repeated signal could be heard.
  // The rule finds its slot open and must stay silent.
  int news = 0;
  CosmeticManager::OnSlotUpdated() += [&] { ++news; };
  engine::Scenes::Get<MineLevelCosmeticSlotUnlockHelper>()->UnlockConditionUpdated.Raise();
  EXPECT_EQ(news, 0) << "A task to put something on would count it.";
}

// The crown's full profit is 0.5. Owned it adds a fifth, 1 + 0.1 = 1.1, and worn the whole on top,
// 1.1 + 0.5 = 1.6. Profit rests at 1 as a factor, the perfect chance at 0.
TEST_F(WardrobeTest, OwnedItemsAddAFifthOfTheirProfitAndWornOnesAllOfIt) {
  Start();
  EXPECT_EQ(Profit(), 1);
  EXPECT_EQ(Buff("buffPerfectChance", CosmeticSourceType::Player), 0);
  Own("head_crown");
  EXPECT_DOUBLE_EQ(Profit(), 1.1);
  EXPECT_EQ(CosmeticManager::GetCurrentAllProfitBuff(), "Profit +10%");
  Wear("head_crown");
  EXPECT_DOUBLE_EQ(Profit(), 1.6);

  Wear("head_beret");
  EXPECT_EQ(Buff("buffWalkSpeed", CosmeticSourceType::Global), 1) << "It helps its wearer alone.";
  EXPECT_DOUBLE_EQ(Buff("buffWalkSpeed", CosmeticSourceType::Player), 1.1);
  EXPECT_THAT(CosmeticManager::GetCurrentPlayerBuffStrings(), ElementsAre("Walking speed +10%"));

  const auto mount = std::make_shared<CosmeticInstanceData>("cosmetic_head_crown");
  const double before = Profit();
  // The same instance put on twice counts twice, 2 x 0.5, and one removal takes back one of them.
  // A virtual item adds no fifth for being owned.
  CosmeticManager::EquipVirtualItem(mount);
  CosmeticManager::EquipVirtualItem(mount);
  EXPECT_DOUBLE_EQ(Profit(), before + 1);
  CosmeticManager::UnequipVirtualItem(mount);
  EXPECT_DOUBLE_EQ(Profit(), before + 0.5);
}

TEST_F(WardrobeTest, TheHelperBringsBuffsOfTheirOwn) {
  Start();
  HelperOutfit::SetSource([](std::string_view slotId) {
    return slotId == "Head" ? std::optional(HelperOutfit::Item{"cosmetic_head_beret", 1}) : std::nullopt;
  });
  // Setting the source changes nothing yet; the outfit counts once the update is raised.
  EXPECT_EQ(CosmeticManager::GetAllHelperProfitBuff(), "-");
  HelperOutfit::OnHelperUpdated().Raise();
  EXPECT_DOUBLE_EQ(Profit(), 1.2);
  EXPECT_DOUBLE_EQ(Buff("buffWalkSpeed", CosmeticSourceType::Helper), 1.2);
  // The helper's 0.2 goes into the common profit, yet the player's own walking speed and own share
  // of the profit stay as they were.
  EXPECT_EQ(Buff("buffWalkSpeed", CosmeticSourceType::Player), 1);
  EXPECT_EQ(CosmeticManager::GetAllPlayerProfitBuff(), "-");
}

TEST_F(WardrobeTest, BuffsFollowTheirScalingPastTheLastLevel) {
  WriteScaling(
      R"(levelCap: 9, defaultScalingMode: "Uncapped", scalingOverrides: [["buffWalkSpeed", "CapAtLevelZero"]])");
  Start();
  const auto at = [](const char* buff, int level) {
    return CosmeticsDataAccessor::GetBuffValue("common", buff, level);
  };
  // Uncapped profit goes on growing, 0.5 at level 3 and 0.7 at level 4, while walking speed stays
  // at the 0.1 of level zero. Sums of decimal fractions are not exact in binary, hence the
  // tolerance.
  EXPECT_THAT(at("buffAllProfit", 3), DoubleNear(0.2 + 0.3, 1e-9));
  EXPECT_THAT(at("buffAllProfit", 4), DoubleNear(0.1 + 0.6, 1e-9));
  EXPECT_EQ(at("buffWalkSpeed", 4), 0.1);
}

TEST_F(WardrobeTest, TheBestOutfitPutsNoItemIntoBothHands) {
  Start();
  CosmeticManager::UnlockSlot("LeftHand");
  for (const char* item : {"hand_axe", "hand_shovel", "head_beret", "head_crown"}) Own(item);
  CosmeticManager::EquipItem(Record("hand_shovel")->instanceId, "LeftHand");

  CosmeticManager::RequestEquipOptimalCosmetics();
  EXPECT_EQ(Worn("Head"), "head_crown");
  EXPECT_EQ(Worn("LeftHand"), "hand_shovel");
  EXPECT_TRUE(CosmeticManager::GenerateRecommendations().items.empty());

  // Four berets make 40 points: level 1 takes 20, and the 20 left are short of the 25 for level 2.
  // The crown is on the head, so the beret counts as owned only, and 0.1 more profit gives a fifth
  // of it, 0.02.
  for (int copy = 0; copy < 3; ++copy) Own("head_beret");
  const auto upgrades = CosmeticManager::GetAllNotUpgraded();
  ASSERT_EQ(upgrades.items.size(), 1);
  EXPECT_EQ(upgrades.items[0].cosmeticId, "cosmetic_head_beret");
  EXPECT_NEAR(upgrades.total - upgrades.current, 0.02, 1e-9);
}

// The list of items has the better one first, and so the other is the best of the rest.
TEST_F(WardrobeTest, ABetterToolMovesTheFormerToTheOtherHand) {
  WriteItems(
      R"(["cosmetic_hand_woodenspoon", 0, "standard", "category_hand", "common", false, true, "buffAllProfit", true],)");
  Start();
  Castle::GatedContentManager::Instance().UnlockContent(Castle::GatedContentType::Cosmetics);
  Step(2);
  CosmeticManager::UnlockSlot("LeftHand");
  CosmeticManager::EquipItem(Own("hand_woodenspoon")->instanceId, "RightHand");
  Own("hand_shovel");

  // The spoon alone gives 0.1. With the shovel's 0.5 beside it the sum is 0.6, which needs the
  // spoon to change hands and not to come off.
  const auto advice = CosmeticManager::GenerateRecommendations();
  EXPECT_NEAR(advice.current, 0.1, 1e-9);
  EXPECT_NEAR(advice.total, 0.6, 1e-9);
  CosmeticManager::RequestEquipOptimalCosmetics();
  EXPECT_EQ(Worn("RightHand"), "hand_shovel");
  EXPECT_EQ(Worn("LeftHand"), "hand_woodenspoon");
}

TEST_F(WardrobeTest, LevelUpsThatWaitToBeShownAreToldWhenTheirScreenCloses) {
  Start();
  engine::Object& screen = Build(R"({ name: "Screen", children: [
      { name: "Hats", InventoryDisplay: { defaultCategory: "category_head" } },
      { name: "All", Button: { onClick: { call: "CosmeticUpgradeAllHelper.UpgradeAll" } },
        CosmeticUpgradeAllHelper: { upgradeAllButton: ".", inventoryDisplay: "Hats", delay: 5 } } ] })");
  Step(2);
  // A beret with 100 points pays 20, 25 and 35 for three levels, and the 20 left do not reach the
  // 40 for a fourth.
  for (const char* item : {"head_beret", "head_crown", "torso_tutu"}) Own(item)->exp = 100;
  std::vector<std::string> told;
  CosmeticManager::OnItemLevelUp() += [&told](const std::string& id, int levels) {
    told.push_back(CosmeticManager::GetCosmeticFromInstanceId(id)->itemId + " +" + std::to_string(levels));
  };
  // No time passes after the click. The tutu is not in the category on show and is told at once,
  // as is the first hat; the beret waits for the delay, and closing the screen has to tell it
  // early.
  screen.FindBelow("All")->Require<engine::Button>().OnClick().Raise();
  EXPECT_THAT(told, ElementsAre("cosmetic_torso_tutu +3", "cosmetic_head_crown +1")) << "Hats are shown one by one.";
  screen.SetActive(false);
  EXPECT_EQ(told.back(), "cosmetic_head_beret +3");
}

TEST_F(WardrobeTest, ABuffCountsUpFromItsEarlierLevel) {
  Start();
  engine::Object& row = Build(R"({
    name: "Row", AnimatedCosmeticStatDisplay: { statDisplay: "Buff", addedValueDisplay: "Added" },
    children: [{ name: "Buff", Label: {} }, { name: "Added", Label: {} }] })");
  const auto buff = [&row] { return row.FindBelow("Buff")->Get<engine::Label>()->Text(); };
  auto& display = row.Require<AnimatedCosmeticStatDisplay>();

  // Shows the earlier level first: 50% with 10% to be added. Half a second into the animation it
  // reads 55%, and after 1.1 seconds it has stopped at 60%.
  display.Setup("cosmetic_head_crown", 1, 0, 0);
  EXPECT_THAT(buff(), testing::StartsWith("+50% "));
  EXPECT_EQ(row.FindBelow("Added")->Get<engine::Label>()->Text(), "10%");
  display.TryStartAnimation();
  Play(0.5);
  EXPECT_THAT(buff(), testing::StartsWith("+55% "));
  Play(0.6);
  EXPECT_THAT(buff(), testing::StartsWith("+60% "));

  // With -1 there is no earlier level to compare with, so the added value is hidden.
  display.Setup("cosmetic_head_crown", 0, -1, 0);
  EXPECT_FALSE(row.FindBelow("Added")->IsActiveInHierarchy());
}

TEST_F(WardrobeTest, AConditionKnowsWhichItemsTheWardrobeShows) {
  WriteAsset("conditions/closet.asset", R"({ $type: "ConditionsData", conditions: [
      ["ShowsHats", "ALL", { CriterionIsCosmeticInventoryDisplayingType: "category_head" }]] })");
  WriteAsset("Closet.template", R"({ name: "Closet", active: false, UiScreen: {}, children: [
      { name: "Things", InventoryDisplay: { defaultCategory: "category_head" } }] })");
  Start(R"([{ template: "ui/Canvas", children: [{ name: "Place", OnDemand: "Closet" }] }])");
  const auto showsHats = [] { return Zorv::Conditions::ConditionManager::IsConditionEnabled("ShowsHats"); };
  EXPECT_FALSE(showsHats());
  engine::Scenes::Get<Zorv::UI::OnDemand>()->Display();
  Step(2);
  EXPECT_TRUE(showsHats());
  engine::Scenes::Get<InventoryDisplay>()->SetCosmeticType("category_hand");
  EXPECT_FALSE(showsHats());
}

TEST_F(WardrobeTest, ItOpensWhereSomethingIsNew) {
  WriteAsset("Closet.template", R"({ name: "Closet", active: false, UiScreen: {}, children: [
      { name: "Things", InventoryDisplay: { defaultCategory: "category_head" } }] })");
  Start(R"([{ template: "ui/Canvas", children: [{ name: "Place", OnDemand: "Closet" }] }])");
  // New in a category other than the default one, so the display must choose hands over hats.
  Own("hand_axe");
  engine::Scenes::Get<Zorv::UI::OnDemand>()->Display();
  Step(2);
  EXPECT_EQ(engine::Scenes::Get<InventoryDisplay>()->CurrentDisplayedCategory(), "category_hand");
}

TEST_F(WardrobeTest, WhatCameIsNewUntilItIsLookedAt) {
  Start();
  EXPECT_FALSE(CosmeticManager::HasNewItems());
  const CosmeticRecord beret = Own("head_beret");
  EXPECT_TRUE(CosmeticManager::HasNewItems("category_head"));
  EXPECT_FALSE(CosmeticManager::HasNewItems("category_hand"));
  // An upgrade is remembered apart from the newness of the item, and opening the item clears both.
  CosmeticManager::SendItemLevelUp(beret->instanceId, 1);
  EXPECT_TRUE(CosmeticManager::HasNotViewedUpgrade(beret->instanceId));
  CosmeticManager::OnOpenedInstance(beret->instanceId);
  EXPECT_FALSE(CosmeticManager::HasNewItems());
  EXPECT_FALSE(CosmeticManager::HasNotViewedUpgrade(beret->instanceId));
}

}  // namespace
}  // namespace Gameplay::Cosmetics
