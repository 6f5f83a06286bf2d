// Levels up every item that is ready, and tells of one after the other.
#include <deque>

#include "engine/draw/material.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/cosmetics/wardrobe/inventory_display.h"
#include "game/cosmetics/wardrobe/item_upgrade.h"

namespace Gameplay::Cosmetics {

// Levels are raised at once, but the news of them can come later. Items of the category on display
// wait in a queue that a routine works off, and the others are told of right away.
class CosmeticUpgradeAllHelper : public engine::Component {
 public:
  void UpgradeAll() {
    ItemUpgradeReport report;
    for (const CosmeticRecord& item : CosmeticManager::InOrderOfWorth(CosmeticManager::GetUpgradeableItems())) {
      const LevelUp levelUp{item->instanceId, report.LevelUp(*item)};
      // Without a display nothing waits, and all the news goes out within this loop.
      if (inventoryDisplay && item->CosmeticType() == inventoryDisplay->CurrentDisplayedCategory()) {
        toShow.push_back(levelUp);
      } else {
        Send(levelUp);
      }
    }
    report.Send();
    // The queued news would update the button only later, though the levels are already used up.
    UpdateButton();
    StartRoutine(ShowOneByOne());
  }

  static void Describe(engine::TypeOf<CosmeticUpgradeAllHelper>& type) {
    using Self = CosmeticUpgradeAllHelper;
    type.Base<engine::Component>()
        .Field("upgradeAllButton", &Self::upgradeAllButton)
        .Field("upgradeAllLabel", &Self::upgradeAllLabel)
        .Field("activeSprite", &Self::activeSprite)
        .Field("inactiveSprite", &Self::inactiveSprite)
        .Field("activeFontMaterial", &Self::activeFontMaterial)
        .Field("inactiveFontMaterial", &Self::inactiveFontMaterial)
        .Field("inactiveColor", &Self::inactiveColor)
        .Field("inventoryDisplay", &Self::inventoryDisplay)
        .Field("delay", &Self::delay)
        .Field("onSetUpgradeAvailable", &Self::onSetUpgradeAvailable)
        .Operation("UpgradeAll", &Self::UpgradeAll);
  }

 private:
  // News of one item that has its new level, with the number of levels gained.
  struct LevelUp {
    std::string instanceId;
    int levels = 0;
  };

  void WhenStarted() override {
    CosmeticManager::OnInventoryUpdated() += {this, &CosmeticUpgradeAllHelper::UpdateButton};
    CosmeticManager::OnItemLevelUp() += {this, &CosmeticUpgradeAllHelper::UpdateButton};
    UpdateButton();
  }

  // The levels are there already: without their news, buffs and tasks would miss them.
  void WhenDisabled() override {
    // The queue is emptied before anything is sent, so no entry can go out a second time.
    for (const LevelUp& levelUp : std::exchange(toShow, {})) Send(levelUp);
  }

  static void Send(const LevelUp& levelUp) { CosmeticManager::SendItemLevelUp(levelUp.instanceId, levelUp.levels); }

  engine::Routine ShowOneByOne() {
    while (!toShow.empty()) {
      // The entry is copied and taken out before it is sent. If a listener disables this component
      // meanwhile, WhenDisabled sends only the rest.
      const LevelUp next = toShow.front();
      toShow.pop_front();
      Send(next);
      // The pause follows each entry, so three of them with a delay of 0.5 go out at about 0, 0.5
      // and 1 second.
      co_await engine::Seconds{delay};
    }
  }

  // The button itself is required, while its image and the label may be missing. The event is
  // raised on every call, even if the answer is the same as before.
  void UpdateButton() {
    const bool isAvailable = CosmeticManager::IsAnyItemUpgradeable();
    upgradeAllButton->SetInteractable(isAvailable);
    // The picture changes only if both sprites are set, so a button with one of them keeps its
    // own.
    if (auto* image = upgradeAllButton->Owner().Get<engine::Image>(); image && activeSprite && inactiveSprite)
      image->SetSprite(isAvailable ? activeSprite : inactiveSprite);
    if (upgradeAllLabel) {
      if (activeFontMaterial) upgradeAllLabel->SetMaterial(isAvailable ? activeFontMaterial : inactiveFontMaterial);
      upgradeAllLabel->SetColor(isAvailable ? engine::Color::White() : inactiveColor);
    }
    onSetUpgradeAvailable.Raise(isAvailable);
  }

  engine::Ref<engine::Button> upgradeAllButton;
  engine::Ref<engine::Label> upgradeAllLabel;
  std::shared_ptr<engine::Sprite> activeSprite;
  std::shared_ptr<engine::Sprite> inactiveSprite;
  std::shared_ptr<engine::Material> activeFontMaterial;
  std::shared_ptr<engine::Material> inactiveFontMaterial;
  engine::Color inactiveColor{1, 1, 1, 0.5f};
  engine::Ref<InventoryDisplay> inventoryDisplay;
  // Seconds between two entries of the queue.
  float delay = 0;
  engine::SceneEvent<bool> onSetUpgradeAvailable;
  // Levels that the items already have but that nobody has been told of. None may be dropped
  // unsent.
  std::deque<LevelUp> toShow;
};
static const engine::Registered<CosmeticUpgradeAllHelper> registered;

}  // namespace Gameplay::Cosmetics
