// Help lessons about the wardrobe to follow what the player does there.
#include <algorithm>

#include "engine/animation/visual_state_machine.h"
#include "engine/types/describe.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/cosmetics/wardrobe/inventory_display.h"
#include "game/ui/scene/follow_transform.h"
#include "game/ui/services/ui_block_manager.h"

namespace Gameplay::Tutorial {
namespace {

using namespace Cosmetics;
using engine::Object;
using engine::Ref;
using engine::VisualStateMachine;

class CosmeticInfoScreenOpenTutorialHelper : public engine::Component {
 public:
  // Answers two separate questions, so each opening raises exactly two events, the one about the
  // lock first. A locked item that isn't ready to level up raises onLockedItemOpened and then
  // onNonUpgradeableItemOpened.
  void OnScreenOpen(const CosmeticInstanceData& item) {
    (item.unlocked ? onUnlockedItemOpened : onLockedItemOpened).Raise();
    (item.LevelUpReady() ? onUpgradeableItemOpened : onNonUpgradeableItemOpened).Raise();
  }

  static void Describe(engine::TypeOf<CosmeticInfoScreenOpenTutorialHelper>& type) {
    type.Base<engine::Component>()
        .Field("onUnlockedItemOpened", &CosmeticInfoScreenOpenTutorialHelper::onUnlockedItemOpened)
        .Field("onLockedItemOpened", &CosmeticInfoScreenOpenTutorialHelper::onLockedItemOpened)
        .Field("onUpgradeableItemOpened", &CosmeticInfoScreenOpenTutorialHelper::onUpgradeableItemOpened)
        .Field("onNonUpgradeableItemOpened", &CosmeticInfoScreenOpenTutorialHelper::onNonUpgradeableItemOpened)
        .Operation("OnScreenOpen", &CosmeticInfoScreenOpenTutorialHelper::OnScreenOpen);
  }

 private:
  engine::SceneEvent<> onUnlockedItemOpened;
  engine::SceneEvent<> onLockedItemOpened;
  engine::SceneEvent<> onUpgradeableItemOpened;
  engine::SceneEvent<> onNonUpgradeableItemOpened;
};
const engine::Registered<CosmeticInfoScreenOpenTutorialHelper> cosmeticInfoScreenOpenTutorialHelper;

// Keeps a pointer on the first tile of the inventory. Enabling it aims at once and again a frame
// later; as long as no tile has been found, EachFrame goes on trying.
class SelectFirstCosmeticHelper : public engine::Component {
 public:
  static void Describe(engine::TypeOf<SelectFirstCosmeticHelper>& type) {
    type.Base<engine::Component>()
        .Field("inventoryDisplay", &SelectFirstCosmeticHelper::inventoryDisplay)
        .Field("pointerFollowTransform", &SelectFirstCosmeticHelper::pointerFollowTransform);
  }

 private:
  void WhenEnabled() override { StartRoutine(AimTwice()); }
  // Forgets the target, so that the next enabling searches again and doesn't rely on a tile that
  // may be gone.
  void WhenDisabled() override { hasTarget = false; }
  void EachFrame() override {
    if (!hasTarget) Aim();
  }

  // The grid may fill its tiles anew in the frame in which it opens.
  engine::Routine AimTwice() {
    Aim();
    // The second Aim doesn't look at hasTarget. It has to run even after a first success, or the
    // pointer could stay on a tile from before the grid was filled.
    co_await engine::NextFrame{};
    Aim();
  }

  void Aim() {
    const Ref<Object> tile = inventoryDisplay->GetFirstTile();
    // With no tile yet, the pointer and hasTarget stay as they are, and EachFrame tries again in
    // the next frame if there is still no target.
    if (!tile) return;
    pointerFollowTransform->SetFollowTarget(tile);
    hasTarget = true;
  }

  Ref<InventoryDisplay> inventoryDisplay;
  Ref<Zorv::General::FollowTransform> pointerFollowTransform;
  // Stops the search in EachFrame. Once it is set, a later change of the grid doesn't move the
  // pointer until this is enabled anew.
  bool hasTarget = false;
};
const engine::Registered<SelectFirstCosmeticHelper> selectFirstCosmeticHelper;

// Turns the inventory to the best item that can level up.
class SelectUpgradeableCosmeticTutorialHelper : public engine::Component {
 public:
  static void Describe(engine::TypeOf<SelectUpgradeableCosmeticTutorialHelper>& type) {
    type.Base<engine::Component>().Field("inventoryDisplay",
                                         &SelectUpgradeableCosmeticTutorialHelper::inventoryDisplay);
  }

 private:
  void WhenEnabled() override {
    // Needs a name of its own, since best is an iterator into it. The list is read once per
    // enabling; items that become ready later don't turn the inventory.
    const auto items = CosmeticManager::GetUpgradeableItems();
    const auto best = std::ranges::max_element(
        items, {}, [](const CosmeticRecord& item) { return std::pair(item->Rarity(), item->level); });
    // An empty list gives end(), which must not be read. The inventory then keeps the type it
    // shows.
    if (best != items.end()) inventoryDisplay->SetCosmeticType((*best)->CosmeticType());
  }

  Ref<InventoryDisplay> inventoryDisplay;
};
const engine::Registered<SelectUpgradeableCosmeticTutorialHelper> selectUpgradeableCosmeticTutorialHelper;

// Moves a lesson on when an item levels up. It listens only while enabled, so a level gained
// before the lesson reaches this step doesn't count.
class UpgradeCosmeticTutorialListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<UpgradeCosmeticTutorialListener>& type) {
    type.Base<engine::Component>()
        .Field("stateMachine", &UpgradeCosmeticTutorialListener::stateMachine)
        .Field("upgradeTransitionLabel", &UpgradeCosmeticTutorialListener::upgradeTransitionLabel);
  }

 private:
  void WhenEnabled() override {
    CosmeticManager::OnItemLevelUp() += {this, &UpgradeCosmeticTutorialListener::OnLevelUp};
  }
  void WhenDisabled() override {
    // Must name the same object and method as the subscription in WhenEnabled. If it stayed
    // subscribed, each new enabling would add another call per level.
    CosmeticManager::OnItemLevelUp() -= {this, &UpgradeCosmeticTutorialListener::OnLevelUp};
  }
  // Which item it was and how many levels it gained play no part: any level-up will do.
  void OnLevelUp(const std::string& /*itemId*/, int /*levels*/) const {
    stateMachine->TryTransitionByLabel(upgradeTransitionLabel);
  }

  Ref<VisualStateMachine> stateMachine;
  std::string upgradeTransitionLabel;
};
const engine::Registered<UpgradeCosmeticTutorialListener> upgradeCosmeticTutorialListener;

class PetTutorialStartedHelper : public engine::Component {
 public:
  // Covers a lesson that starts with the inspector already open. Its opening won't come again, so
  // the state machine is put straight into the state that follows it.
  void OnTutorialStarted() {
    // Asks about the whole hierarchy, so a screen that is on under a parent that is off counts as
    // closed. The state's name must match the one in the scene's machine.
    if (itemInspectScreen->IsActiveInHierarchy()) stateMachine->ForceState("ItemInspectorOpen");
  }

  static void Describe(engine::TypeOf<PetTutorialStartedHelper>& type) {
    type.Base<engine::Component>()
        .Field("stateMachine", &PetTutorialStartedHelper::stateMachine)
        .Field("itemInspectScreen", &PetTutorialStartedHelper::itemInspectScreen)
        .Operation("OnTutorialStarted", &PetTutorialStartedHelper::OnTutorialStarted);
  }

 private:
  Ref<VisualStateMachine> stateMachine;
  Ref<Object> itemInspectScreen;
};
const engine::Registered<PetTutorialStartedHelper> petTutorialStartedHelper;

}  // namespace
}  // namespace Gameplay::Tutorial
