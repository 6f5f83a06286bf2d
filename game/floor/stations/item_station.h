// Where one product is made: its sign, and the spawners that its level has brought.
#pragma once

#include <vector>

#include "game/floor/stations/item_spawner.h"

namespace Gameplay {

class StationUpgradeNotification;

class ItemStation : public engine::Component {
 public:
  static void Initialise();
  // Those that have started, in any scene.
  static const std::vector<ItemStation*>& All();

  // For one that is still being put together: the product's place in the stage, and its spawners as they unlock.
  void Arrange(int productIndex, std::vector<engine::Ref<ItemSpawner>> itemSpawners);
  // Puts up the product's sign and models.
  void Setup(ItemManager& itemManager);

  // The product's place in the stage.
  int ItemId() const { return itemId; }
  // Whether the product is built.
  bool Unlocked() const;
  engine::Object& UiAnchor() const { return *uiAnchor; }

  int GetAvailableSpawnerCount() const;
  ItemSpawner* GetAvailableSpawner() const;

  // Leads the player to its panel, also if that is open already.
  void SelectStation();
  void OnStationSelected() { onSelected.Raise(); }
  bool CheckContainsTransform(const engine::Object* object) const;

  // With none for a tap on the floor that met no station.
  static inline engine::StaticEvent<ItemStation*> ItemStationClickedEvent;
  engine::SceneEvent<> onUpgraded;
  engine::SceneEvent<> onSelected;

  static void Describe(engine::TypeOf<ItemStation>& type);

 private:
  void WhenStarted() override;
  void WhenDestroyed() override;

  static void OnTouchRaycast(const std::vector<engine::Object*>& hits);
  void OnTapped();
  void TellOfTap();

  void FindSpawners();
  void RestoreSpawners();
  void RefreshStationLevel();
  ItemSpawner* OwnSpawner(int spawnerItemId, int spawnerIndex) const;
  void OnSpawnerActivated(int spawnerItemId, int spawnerIndex);
  void OnSpawnerUnlocked(int spawnerItemId, int spawnerIndex, bool skipReveal);

  int itemId = 0;
  engine::Ref<engine::Object> signHolder;
  engine::Ref<engine::Object> lockedSignOverlay;
  // Left empty, it takes all below it.
  std::vector<engine::Ref<ItemSpawner>> spawners;
  engine::Ref<engine::Object> uiAnchor;
  engine::Ref<StationUpgradeNotification> notification;

  int previousLevel = 0;
};

}  // namespace Gameplay
