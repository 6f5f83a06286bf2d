// Criteria on the player's cosmetics.
#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetic_ids.h"
#include "game/cosmetics/season/cosmetic_delivery_manager.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/cosmetics/wardrobe/inventory_display.h"
#include "game/framework/conditions/criterion.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/goals/base_goal_handler.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "game/ui/services/ui_focus_behaviour.h"

namespace Zorv::Conditions {

namespace {

using Game::UI::UIFocusBehaviour;
using Gameplay::Cosmetics::CosmeticDeliveryManager;
using Gameplay::Cosmetics::CosmeticManager;
using Gameplay::Cosmetics::InventoryDisplay;
using Gameplay::Goals::GoalType;

// The player owns something better than what is worn.
class CriterionCanOptimiseEquip : public Criterion {
 public:
  // Answers from the last check and does no work itself. It is false until the first event has led
  // to a check.
  bool IsEnabled() const override { return canEquip; }

 private:
  // Each of these events can change what would be recommended, so all four lead to the same check.
  // The callback goes unused, because Check calls OnRefreshState itself.
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    CosmeticManager::OnItemLevelUp() += {this, &CriterionCanOptimiseEquip::Check};
    CosmeticManager::OnEquippedItemsChanged() += {this, &CriterionCanOptimiseEquip::Check};
    CosmeticManager::OnInventoryUpdated() += {this, &CriterionCanOptimiseEquip::Check};
    CosmeticManager::OnSlotUpdated() += {this, &CriterionCanOptimiseEquip::Check};
  }

  void Check() {
    // One recommendation is enough. The result is stored before the refresh, so that whoever reads
    // IsEnabled in answer to it gets the new value.
    canEquip = !CosmeticManager::GenerateRecommendations().items.empty();
    OnRefreshState();
  }

  bool canEquip = false;
};
const engine::Registered<CriterionCanOptimiseEquip> canOptimiseEquip;

// True when the manager's list of items not upgraded has at least one entry. It caches and
// refreshes like the criterion above, but doesn't listen for slots.
class CriterionCanUpgradeAnyCosmetic : public Criterion {
 public:
  bool IsEnabled() const override { return canUpgrade; }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    CosmeticManager::OnItemLevelUp() += {this, &CriterionCanUpgradeAnyCosmetic::Check};
    CosmeticManager::OnEquippedItemsChanged() += {this, &CriterionCanUpgradeAnyCosmetic::Check};
    CosmeticManager::OnInventoryUpdated() += {this, &CriterionCanUpgradeAnyCosmetic::Check};
  }

  void Check() {
    canUpgrade = !CosmeticManager::GetAllNotUpgraded().items.empty();
    OnRefreshState();
  }

  bool canUpgrade = false;
};
const engine::Registered<CriterionCanUpgradeAnyCosmetic> canUpgradeAnyCosmetic;

// Keeps no state: each read asks the delivery manager. That is why the callback can be subscribed
// directly, with no check in between.
class CriterionCosmeticSetAvailable : public Criterion {
 public:
  bool IsEnabled() const override { return CosmeticDeliveryManager::AnySetActive(); }
  std::string CriterionSearchGroupCategory() const override { return "Cosmetics"; }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    CosmeticDeliveryManager::OnSetState() += onRefreshState;
  }
};
const engine::Registered<CriterionCosmeticSetAvailable> cosmeticSetAvailable;

// From a level-up until a screen opens that isn't about cosmetics.
class CriterionCosmeticUpgraded : public Criterion {
 public:
  bool IsEnabled() const override { return hasPurchased; }
  std::string CriterionSearchGroupCategory() const override { return "Cosmetics"; }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    // This event reports goals of other types too, so the type is passed on for OnIncrement to
    // sort out. The lambda accepts whatever else the event carries and drops it.
    Gameplay::Goals::BaseGoalHandler::OnAnyTrackedIncrement() +=
        {this, [this](GoalType goalType, auto&&... /*details*/) { OnIncrement(goalType); }};
    UIFocusBehaviour::OnHandleOpen() += {this, &CriterionCosmeticUpgraded::OnScreenOpened};
  }

  void OnIncrement(GoalType goalType) {
    if (goalType != GoalType::LevelUpCosmetic) return;
    hasPurchased = true;
    OnRefreshState();
  }

  void OnScreenOpened(const UIFocusBehaviour& screen) {
    // The search minds upper and lower case: an id with "Cosmetic" in it keeps the mark, while one
    // with only "cosmetic" clears it like any other screen.
    if (screen.ScreenId().find("Cosmetic") != std::string::npos) return;
    hasPurchased = false;
    OnRefreshState();
  }

  bool hasPurchased = false;
};
const engine::Registered<CriterionCosmeticUpgraded> cosmeticUpgraded;

class CriterionIsCosmeticInventoryDisplayingType : public Criterion {
 public:
  // The order matters, since the first test guards the two that use the pointer. With no inventory
  // the answer is false.
  bool IsEnabled() const override {
    return cachedInventory && cachedInventory->IsActiveAndEnabled() &&
           cosmeticTypeId == cachedInventory->CurrentDisplayedCategory();
  }
  std::string CriterionSearchGroupCategory() const override { return "Cosmetics"; }

  static void Describe(engine::TypeOf<CriterionIsCosmeticInventoryDisplayingType>& type) {
    type.Base<Criterion>().Field("cosmeticTypeId", &CriterionIsCosmeticInventoryDisplayingType::cosmeticTypeId);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    // A scene load always replaces the inventory that is followed. When none is found, the null is
    // passed on too, which lets go of the old one.
    Lifecycle::SceneLoader::LoadedSceneAction() +=
        {this, [this] { Follow(Lifecycle::SceneHelper::GetComponentInScene<InventoryDisplay>()); }};
    // The wardrobe is only made when it is asked for.
    UI::UiScreenManager::ScreenMadeAction() +=
        {this, [this](const UI::UiScreen& screen) {
           // Inactive objects are searched as well, because a screen may be made before it is
           // shown. Unlike a scene load, a screen without an inventory leaves the followed one in
           // place.
           if (auto* made = screen.Owner().GetBelow<InventoryDisplay>(engine::Include::Inactive)) Follow(made);
         }};
  }

  // Accepts null, after which IsEnabled is false until another inventory is found.
  void Follow(InventoryDisplay* inventory) {
    cachedInventory = inventory;
    if (!cachedInventory) return;
    // The same inventory can arrive here twice, from a scene load and from a screen, so this
    // resubscribes where the other criteria add.
    cachedInventory->OnCategoryChanged.Resubscribe({this, &Criterion::OnRefreshState});
    cachedInventory->OnDisplayedItemsChanged.Resubscribe({this, &Criterion::OnRefreshState});
  }

  // Set through the field in Describe, and compared with the category on display at each read.
  Gameplay::Cosmetics::DropdownCosmeticTypeId cosmeticTypeId;
  engine::Ref<InventoryDisplay> cachedInventory;
};
const engine::Registered<CriterionIsCosmeticInventoryDisplayingType> isCosmeticInventoryDisplayingType;

}  // namespace

}  // namespace Zorv::Conditions
