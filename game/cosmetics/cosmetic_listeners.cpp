// What starts the lessons on cosmetics and pets, and the states that lead through their screens.
#include <algorithm>

#include "engine/animation/visual_state_machine.h"
#include "engine/types/describe.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/cosmetics/wardrobe/inventory_display.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/ui/scene/follow_transform.h"
#include "game/ui/services/ui_block_manager.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Gameplay::Tutorial {
namespace {

using namespace Cosmetics;
using engine::Object;
using engine::Ref;
using engine::VisualState;
using engine::VisualStateMachine;
using Game::UI::UIBlockManager;

// No lesson gets in the way of a player who is about to leave the stage.
void OfferLesson(const std::string& stepId) {
  if (!CosmeticManager::CosmeticsEnabled() || Stages::StageStarHandling::IsComplete()) return;
  TutorialManager::Instance()->SetCurrentTutorialStep(stepId);
}

class CosmeticPackWaitingListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CosmeticPackWaitingListener>& type) {
    type.Base<engine::Component>().Field("tutorialId", &CosmeticPackWaitingListener::tutorialId);
  }

 private:
  void WhenStarted() override {
    if (CosmeticPackHandler::PacksWaiting()) Offer();
    CosmeticPackHandler::OnPackAdded() += {this, &CosmeticPackWaitingListener::Offer};
    CosmeticPackHandler::OnPackOpenStart() += {this, &CosmeticPackWaitingListener::Offer};
    CosmeticManager::OnEquippedItemsChanged() += {this, &CosmeticPackWaitingListener::EndWhenWorn};
    EndWhenWorn();
  }

  void Offer() const { OfferLesson(tutorialId); }
  void EndWhenWorn() const {
    if (CosmeticManager::HasItemEquipped()) TutorialManager::Instance()->ForceTutorialStepCompleted(tutorialId);
  }

  std::string tutorialId;
};
const engine::Registered<CosmeticPackWaitingListener> cosmeticPackWaitingListener;

// On a control of a screen that is made late: a lesson's hand finds it through the follower, which was there before.
class LessonSpot : public engine::Component {
 public:
  static void Describe(engine::TypeOf<LessonSpot>& type) {
    type.Base<engine::Component>().Field("follower", &LessonSpot::follower);
  }

 private:
  void WhenStarted() override { follower->SetFollowTarget(Owner()); }

  Ref<Zorv::General::FollowTransform> follower;
};
const engine::Registered<LessonSpot> lessonSpot;

class CosmeticSlotUnlockedListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CosmeticSlotUnlockedListener>& type) {
    type.Base<engine::Component>()
        .Field("tutorialId", &CosmeticSlotUnlockedListener::tutorialId)
        .Field("targetSlotId", &CosmeticSlotUnlockedListener::targetSlotId);
  }

 private:
  void WhenStarted() override { CosmeticManager::OnSlotUpdated() += {this, &CosmeticSlotUnlockedListener::Check}; }

  void Check(const std::string& slotId) const {
    if (slotId == targetSlotId && CosmeticManager::GetSlotUnlockedState(slotId)) OfferLesson(tutorialId);
  }

  std::string tutorialId;
  std::string targetSlotId;
};
const engine::Registered<CosmeticSlotUnlockedListener> cosmeticSlotUnlockedListener;

class CosmeticUpgradeReadyListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CosmeticUpgradeReadyListener>& type) {
    type.Base<engine::Component>().Field("tutorialId", &CosmeticUpgradeReadyListener::tutorialId);
  }

 private:
  void WhenStarted() override {
    CosmeticManager::OnInventoryUpdated() += {this, &CosmeticUpgradeReadyListener::Check};
    TutorialManager::OnTutorialComplete() += {this, &CosmeticUpgradeReadyListener::Check};
  }

  void Check() const {
    if (CosmeticManager::IsAnyItemUpgradeable()) OfferLesson(tutorialId);
  }

  std::string tutorialId;
};
const engine::Registered<CosmeticUpgradeReadyListener> cosmeticUpgradeReadyListener;

class CosmeticInfoScreenOpenTutorialHelper : public engine::Component {
 public:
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

class SelectFirstCosmeticHelper : public engine::Component {
 public:
  static void Describe(engine::TypeOf<SelectFirstCosmeticHelper>& type) {
    type.Base<engine::Component>()
        .Field("inventoryDisplay", &SelectFirstCosmeticHelper::inventoryDisplay)
        .Field("pointerFollowTransform", &SelectFirstCosmeticHelper::pointerFollowTransform);
  }

 private:
  void WhenEnabled() override { StartRoutine(AimTwice()); }
  void WhenDisabled() override { hasTarget = false; }
  void EachFrame() override {
    if (!hasTarget) Aim();
  }

  // The grid may fill its tiles anew in the frame in which it opens.
  engine::Routine AimTwice() {
    Aim();
    co_await engine::NextFrame{};
    Aim();
  }

  void Aim() {
    const Ref<Object> tile = inventoryDisplay->GetFirstTile();
    if (!tile) return;
    pointerFollowTransform->SetFollowTarget(tile);
    hasTarget = true;
  }

  Ref<InventoryDisplay> inventoryDisplay;
  Ref<Zorv::General::FollowTransform> pointerFollowTransform;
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
    const auto items = CosmeticManager::GetUpgradeableItems();
    const auto best = std::ranges::max_element(
        items, {}, [](const CosmeticRecord& item) { return std::pair(item->Rarity(), item->level); });
    if (best != items.end()) inventoryDisplay->SetCosmeticType((*best)->CosmeticType());
  }

  Ref<InventoryDisplay> inventoryDisplay;
};
const engine::Registered<SelectUpgradeableCosmeticTutorialHelper> selectUpgradeableCosmeticTutorialHelper;

class OpenPackState : public VisualState {
 public:
  OpenPackState() : VisualState("OpenPack") {}

  static void Describe(engine::TypeOf<OpenPackState>& type) {
    type.Base<VisualState>().Field("pointerHolder", &OpenPackState::pointerHolder);
  }

 private:
  void Enter(VisualStateMachine& owner) override {
    machine = &owner;
    // First, since the check may leave the state at once.
    CosmeticManager::OnInventoryUpdated() += {this, &OpenPackState::Check};
    Check();
  }
  void Update(VisualStateMachine&) override { pointerHolder->SetActive(!UIBlockManager::ScreenBlocked()); }
  void Exit(VisualStateMachine&) override { CosmeticManager::OnInventoryUpdated() -= {this, &OpenPackState::Check}; }

  void Check() const {
    if (CosmeticManager::CosmeticCount() > 0) machine->Trigger("PackOpened");
  }

  Ref<Object> pointerHolder;
  Ref<VisualStateMachine> machine;
};
const engine::Registered<OpenPackState> openPackState;

class OpenCosmeticMenuState : public VisualState {
 public:
  OpenCosmeticMenuState() : VisualState("OpenCosmeticMenu") {}

  static void Describe(engine::TypeOf<OpenCosmeticMenuState>& type) {
    type.Base<VisualState>()
        .Field("pointerHolder", &OpenCosmeticMenuState::pointerHolder)
        .Field("cosmeticScreen", &OpenCosmeticMenuState::cosmeticScreen)
        .Field("openCosmeticsTrigger", &OpenCosmeticMenuState::openCosmeticsTrigger);
  }

 private:
  void Update(VisualStateMachine& machine) override {
    pointerHolder->SetActive(!UIBlockManager::ScreenBlocked());
    if (cosmeticScreen->IsActiveInHierarchy()) machine.Trigger(openCosmeticsTrigger);
  }

  Ref<Object> pointerHolder;
  Ref<Object> cosmeticScreen;
  std::string openCosmeticsTrigger;
};
const engine::Registered<OpenCosmeticMenuState> openCosmeticMenuState;

class EquipItemState : public VisualState {
 public:
  EquipItemState() : VisualState("EquipItem") {}

  static void Describe(engine::TypeOf<EquipItemState>& type) { type.Base<VisualState>(); }

 private:
  void Enter(VisualStateMachine& owner) override {
    machine = &owner;
    CosmeticManager::OnEquippedItemsChanged() += {this, &EquipItemState::OnEquipped};
  }
  void Exit(VisualStateMachine&) override {
    CosmeticManager::OnEquippedItemsChanged() -= {this, &EquipItemState::OnEquipped};
  }
  void OnEquipped() const { machine->Trigger("ItemEquipped"); }

  Ref<VisualStateMachine> machine;
};
const engine::Registered<EquipItemState> equipItemState;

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
    CosmeticManager::OnItemLevelUp() -= {this, &UpgradeCosmeticTutorialListener::OnLevelUp};
  }
  void OnLevelUp(const std::string& /*itemId*/, int /*levels*/) const {
    stateMachine->TryTransitionByLabel(upgradeTransitionLabel);
  }

  Ref<VisualStateMachine> stateMachine;
  std::string upgradeTransitionLabel;
};
const engine::Registered<UpgradeCosmeticTutorialListener> upgradeCosmeticTutorialListener;

class PetTutorialStartedHelper : public engine::Component {
 public:
  void OnTutorialStarted() {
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
