// Tests that play with packs, slots and the davizede.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "engine/ui/label.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/cosmetics/wardrobe/cosmetic_item_tile.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/cosmetics/wardrobe/inventory_display.h"
#include "game/save/save_manager.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace app {
namespace {

using Gameplay::Cosmetics::CosmeticManager;
using Gameplay::Cosmetics::CosmeticPackHandler;

// The tests give the player packs or items, partly through the managers and partly by tapping, and
// compare what the screen shows with what CosmeticManager holds. Cosmetics have to be unlocked
// first, which EnterWithTailor does. Where something must survive a kill, the save is committed
// just before it.
class WardrobeTest : public PlayingFixture {
 protected:
  static void EnterWithTailor(int stage) {
    EnterAt(stage);
    Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
    Play(1);
  }
  // Displays every place whose owner has this name. A wrong name displays nothing, which only the
  // next tap or check will notice.
  static void Show(const std::string& screen) {
    for (auto* place : engine::Scenes::All<Zorv::UI::OnDemand>())
      if (place->Owner().Name() == screen) place->Display();
    Play(1);
  }
  // The order matters: an item is equipped by its instance id, and it has one only after it was
  // added. The result of the lookup is used without a check.
  static void Dress(const std::string& itemId) {
    CosmeticManager::AddItem(itemId);
    CosmeticManager::EquipItem(CosmeticManager::GetCosmeticFromItemId(itemId)->instanceId);
  }
};

TEST_F(WardrobeTest, AFinishedStageBringsAPackThatWaitsForTheMine) {
  EnterWithTailor(1);
  FinishStage();
  Keen::PlayUntil([] { return CosmeticPackHandler::PacksWaiting(); }, 30);
  EXPECT_EQ(CosmeticPackHandler::AllPendingIds(), std::vector<std::string>{"cosmetic_pack01"});
  // A kill keeps only what has been saved. Without the commit the test would depend on whether the
  // game had just saved by itself.
  ASSERT_TRUE(Zorv::Save::SaveManager::CommitNow());
  KillAndReturn();
  EXPECT_TRUE(CosmeticPackHandler::PacksWaiting());

  // An empty mine comes first, so the pack has no button there yet.
  EXPECT_FALSE(CanTap("OpenPacks"));
  // The profile already leads to the pack while the mine is empty. Once the first station stands,
  // the mine has its own button.
  Tap("OpenProfile");
  EXPECT_TRUE(CanTap("OpenOpenPacks"));
  PressBack();

  BuildFirstStation();
  Play(1);
  Photograph("pack_waiting");
  Tap("OpenPacks");
  EXPECT_EQ(CosmeticManager::CosmeticCount(), 3) << "The items are the player's before the cards are shown.";
  Photograph("pack_drops");
  // One tap opens the pack, one follows for each of the three cards and a last one leads to the
  // summary, so the veil is tapped five times.
  Tap("Veil");
  for (int card = 0; card < 3; ++card) {
    Tap("Veil");
    Photograph("pack_card_" + std::to_string(card));
    EXPECT_THAT(Look().misfits, testing::IsEmpty());
  }
  Tap("Veil");
  Photograph("pack_open");
  Tap("GoOn");
  EXPECT_FALSE(CanTap("Veil"));
  EXPECT_FALSE(CosmeticPackHandler::PacksWaiting());
}

TEST_F(WardrobeTest, TheKeenPlayerComesBackFromAnAdvertisersPageToItsCards) {
  EnterWithTailor(1);
  CosmeticPackHandler::AddPackToQueue("cosmetic_pack01");
  Play(1);
  Tap("OpenPacks");
  bool isBack = false;
  // The page lies over the cards, and only its Back button sets the flag. The player has to deal
  // with it before going on with the pack.
  engine::SystemOverlay::Show({.title = "Browser", .buttons = {{"Back", [&] { isBack = true; }}}});
  Keen::PlayUntil([&] { return isBack; }, 10);
}

TEST_F(WardrobeTest, ThePackForReadingTipsOpensAtOnceAndComesOnce) {
  EnterWithTailor(3);
  Show("PowerTips");
  Tap("ReadersGift/GoThere");
  EXPECT_TRUE(CanTap("Veil"));
  // This pack never enters the queue: it opens on the tap, and its three items are there at once.
  // After the kill the gift must not be offered again.
  EXPECT_FALSE(CosmeticPackHandler::PacksWaiting());
  EXPECT_EQ(CosmeticManager::CosmeticCount(), 3);
  ASSERT_TRUE(Zorv::Save::SaveManager::CommitNow());
  KillAndReturn();
  Show("PowerTips");
  EXPECT_FALSE(Shows("You read tips?")) << Look().ToString();
}

TEST_F(WardrobeTest, AHandLeadsFromTheFirstPackToTheFirstHat) {
  Enter();
  const auto tutorial = Gameplay::Tutorial::TutorialManager::Instance();
  // With every other step completed, no other lesson can come first and take the hand.
  for (const auto& step : tutorial->TutorialSteps())
    if (step.ID != "CosmeticTutorial") tutorial->ForceTutorialStepCompleted(step.ID);
  Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
  CosmeticPackHandler::AddPackToQueue("cosmetic_pack01");
  BuildFirstStation();
  Game::UI::Attention::EndPause();
  Play(2);
  EXPECT_TRUE(Shows("Look what's in your pack!"));
  Tap("OpenPacks");
  // Stops as soon as the pack can be closed. The limit of ten lets a show that hangs end in a
  // failed check instead of an endless loop.
  for (int tap = 0; tap < 10 && !CanTap("ClosePack"); ++tap) Tap("Veil");
  Photograph("lesson_pack_open");
  PressBack();
  Play(1);
  EXPECT_TRUE(Shows("Your new things wait here."));
  Photograph("lesson_profile");
  Tap("OpenProfile");
  Play(1);
  EXPECT_TRUE(Shows("Open the wardrobe."));
  Photograph("lesson_door");
  Tap("OpenWardrobe");
  Play(1);
  EXPECT_TRUE(Shows("Put on your new things!"));
  Photograph("lesson_wear");
  Tap("WearBest");
  EXPECT_TRUE(tutorial->IsStepComplete("CosmeticTutorial"));
  EXPECT_FALSE(Shows("Put on your new things!"));
}

TEST_F(WardrobeTest, WhoLeavesTheLessonLyingStillFindsOtherClothesInLaterPacks) {
  Enter();
  const auto open = [] { engine::Scenes::Get<CosmeticPackHandler>()->OpenPack("cosmetic_pack01"); };
  // The first pack holds the hat that the lesson is about. The lesson is left unfinished here, and
  // the second pack must still bring something new: more than the three items of the first.
  open();
  EXPECT_TRUE(CosmeticManager::GetCosmeticFromItemId("cosmetic_head_viking"));
  ASSERT_TRUE(Zorv::Save::SaveManager::CommitNow());
  KillAndReturn();
  open();
  EXPECT_GT(CosmeticManager::CosmeticCount(), 3);
}

TEST_F(WardrobeTest, AdviceOpensThePlayersOwnCardWhichPromisesWhatALevelUpBrings) {
  EnterWithTailor(3);
  for (int copy = 0; copy < 15; ++copy) CosmeticManager::AddItem("cosmetic_head_crown");
  CosmeticManager::RequestPreviewCosmetic("cosmetic_head_crown");
  Play(1);
  // Searches below the owned stat of the card, as names like "Value" are too common to look for in
  // the whole scene. It searches anew on each call, so it reads the label as it is after the
  // level-up.
  const auto owned = [](const char* label) {
    const engine::Object& stat = *engine::Scenes::ByName("UI_Mine").Find("ItemCardScreen")->FindBelow("OwnedStat");
    return stat.FindBelow(label)->Require<engine::Label>().Text();
  };
  // Has to be read before the level-up. Afterwards the promise for the next level stands there.
  const std::string promised = owned("NextValue");
  Tap("LevelUpItem");
  Play(4);
  EXPECT_EQ(owned("Value"), promised);
  Tap("WearItem");
  EXPECT_TRUE(CosmeticManager::IsItemEquipped("cosmetic_head_crown"));
}

TEST_F(WardrobeTest, AHandThatIsBoughtEarlyStaysOpen) {
  EnterWithTailor(2);
  Wallet(CurrencyType::HardCurrency).SetCurrency(200);
  // The sword takes the first hand, so the shield further down has only the left one to go to.
  // That works only after the slot was bought.
  for (const char* item : {"cosmetic_head_crown", "cosmetic_torso_cloakvelvet", "cosmetic_hand_knightsword"})
    Dress(item);
  EXPECT_FALSE(CosmeticManager::GetSlotUnlockedState("LeftHand"));
  Show("OfferLeftHand");
  Photograph("wardrobe_slot_offer");
  EXPECT_THAT(Look().misfits, testing::IsEmpty());
  Tap("UnlockSlot");
  // The slot costs 150 of the 200 gems.
  EXPECT_EQ(Gems(), 50);
  Dress("cosmetic_hand_shield");
  Play(1);
  Photograph("wardrobe_worn");
  ASSERT_TRUE(Zorv::Save::SaveManager::CommitNow());
  KillAndReturn();
  Play(31);
  EXPECT_TRUE(CosmeticManager::GetSlotUnlockedState("LeftHand"));
  EXPECT_EQ(CosmeticManager::GetSlotItem("LeftHand")->itemId, "cosmetic_hand_shield");
}

TEST_F(WardrobeTest, ASlotIsForSaleOnlyWhileItIsLocked) {
  EnterWithTailor(2);
  // At a price of 150, 250 gems are left after the purchase. That would pay for the slot again, so
  // a missing button can't be due to an empty purse.
  Wallet(CurrencyType::HardCurrency).SetCurrency(400);
  Tap("OpenProfile");
  Tap("OpenWardrobe");
  Tap("LeftHandSlot/Locked/Opener");
  Tap("UnlockSlot");
  Play(1);
  EXPECT_TRUE(CosmeticManager::GetSlotUnlockedState("LeftHand"));
  Tap("LeftHandSlot");
  Play(1);
  EXPECT_FALSE(CanTap("UnlockSlot"));
}

TEST_F(WardrobeTest, AHandThatWasJustBoughtCanTakeTheBestAtOnce) {
  EnterWithTailor(2);
  Wallet(CurrencyType::HardCurrency).SetCurrency(200);
  // The boomerang is worn and the shield only owned. The best choice has to count the new slot
  // without the wardrobe being closed and opened again.
  Dress("cosmetic_hand_boomerang");
  CosmeticManager::AddItem("cosmetic_hand_shield");
  Tap("OpenProfile");
  Tap("OpenWardrobe");
  Tap("LeftHandSlot/Locked/Opener");
  Tap("UnlockSlot");
  Play(1);
  Tap("WearBest");
  ASSERT_TRUE(CosmeticManager::GetSlotItem("LeftHand"));
  EXPECT_EQ(CosmeticManager::GetSlotItem("LeftHand")->itemId, "cosmetic_hand_shield");
}

TEST_F(WardrobeTest, TheWardrobeWearsTakesOffAndLevelsUp) {
  EnterWithTailor(2);
  Dress("cosmetic_head_beret");
  // The first crown is the item itself, the further copies are there to be used up by the
  // level-up.
  for (int copy = 0; copy < 3; ++copy) CosmeticManager::AddItem("cosmetic_head_crown");
  // Gives the item and its level in one text, such as "cosmetic_head_crown 1", so that each check
  // covers both. The level must still be 1 after the crown was taken off and put on again.
  const auto head = [] {
    const auto worn = CosmeticManager::GetSlotItem("Head");
    return worn ? worn->itemId + " " + std::to_string(worn->level) : "nothing";
  };
  Tap("OpenProfile");
  Tap("OpenWardrobe");
  Tap("WearBest");
  EXPECT_EQ(head(), "cosmetic_head_crown 0");
  Tap("HeadSlot/Item");
  Tap("LevelUpItem");
  EXPECT_EQ(head(), "cosmetic_head_crown 1");
  Photograph("wardrobe_leveled_up");
  Tap("TakeOffItem");
  EXPECT_EQ(head(), "nothing");
  Photograph("wardrobe_taken_off");
  Tap("WearItem");
  EXPECT_EQ(head(), "cosmetic_head_crown 1");
  // The first step back closes the card and leaves the wardrobe open, the second leads out to the
  // mine.
  PressBack();
  Photograph("wardrobe_after_card");
  PressBack();
  EXPECT_TRUE(CanTap("OpenProfile"));
}

TEST_F(WardrobeTest, WhoChoosesALookIsToldThatTheirClothesGoOverIt) {
  constexpr const char* kNote = "What you wear goes over this.";
  EnterWithTailor(2);
  Dress("cosmetic_hand_shield");
  Tap("OpenProfile");
  // The look changes the helmet, which a shield in the hand leaves visible. Only something worn on
  // the head makes the note necessary, and it comes when a look is chosen, not when the profile
  // opens.
  Tap("look_helmet/Next");
  EXPECT_FALSE(Shows(kNote)) << "A shield covers nothing.";
  Tap("KeepLook");

  Dress("cosmetic_head_crown");
  Tap("OpenProfile");
  EXPECT_FALSE(Shows(kNote));
  Tap("look_helmet/Next");
  EXPECT_TRUE(Shows(kNote));
  Photograph("look_without_clothes");
}

TEST_F(WardrobeTest, WhatHasGainedALevelIsMarkedUntilItIsLookedAt) {
  EnterWithTailor(2);
  for (int copy = 0; copy < 3; ++copy) CosmeticManager::AddItem("cosmetic_head_crown");
  // Fetches the tile on each call, as one that was kept might be out of date after the level-up or
  // a closed card.
  const auto crown = [] { return engine::Scenes::Get<Gameplay::Cosmetics::InventoryDisplay>()->GetFirstTile(); };
  const auto isMarked = [&] { return crown()->FindBelow("Raised")->IsActiveSelf(); };
  Tap("OpenProfile");
  Tap("OpenWardrobe");
  EXPECT_FALSE(isMarked());
  Tap("LevelUpAll");
  Play(1);
  EXPECT_TRUE(isMarked());
  Photograph("wardrobe_raised");
  // Opening the item's card counts as looking at it and takes the mark away.
  crown()->Require<Gameplay::Cosmetics::CosmeticItemTile>().Click();
  Play(0.5);
  PressBack();
  EXPECT_FALSE(isMarked());
}

// It may have waited behind another lesson while the player levelled everything up.
TEST_F(WardrobeTest, TheLessonOnCopiesEndsAtOnceIfNoneIsLeftToUse) {
  const std::string lesson = "CosmeticUpgradeTutorial";
  Enter();
  const auto tutorial = Gameplay::Tutorial::TutorialManager::Instance();
  for (const auto& step : tutorial->TutorialSteps())
    if (step.ID != lesson) tutorial->ForceTutorialStepCompleted(step.ID);
  Play(1);
  // The lesson is started by hand although the player owns no copies. It must end by itself within
  // the second, or it would ask for a step that can't be done and block the lessons after it.
  tutorial->SetCurrentTutorialStep(lesson);
  ASSERT_EQ(tutorial->CurrentStep(), lesson);
  Play(1);
  EXPECT_EQ(tutorial->CurrentStep(), "");
}

TEST_F(WardrobeTest, CopiesOfWhatCannotGrowAreCountedInCoins) {
  EnterWithTailor(2);
  CosmeticManager::AddItem("cosmetic_head_crown");
  const auto crown = CosmeticManager::GetCosmeticFromItemId("cosmetic_head_crown");
  // At the highest level a further copy has no use as material, so it has to be turned into coins.
  crown->level = crown->MaxLevel();
  Gameplay::Cosmetics::PackContents crowns;
  crowns.AddCard("cosmetic_head_crown", 2, Gameplay::Cosmetics::CosmeticPackSet::standard);
  // Five packs with two crowns each make ten copies. OpenAll skips the single cards, so the coins
  // must show in the summary, as a text that begins with a plus.
  for (int pack = 0; pack < 5; ++pack) CosmeticPackHandler::AddPackToQueue("ultimate", crowns);
  Play(1);
  Tap("OpenPacks");
  Tap("OpenAll");
  Play(1);
  Photograph("packs_skipped_maxed");
  EXPECT_THAT(Look().texts, testing::Contains(testing::StartsWith("+")));
}

}  // namespace
}  // namespace app
