// The stage's stations: what can be made now, where, and what it is worth.
#pragma once

#include <vector>

#include "game/floor/stations/item.h"
#include "game/framework/objects/object_pool.h"

namespace Gameplay {

class ItemSpawner;
class ItemStation;

class ItemObjectPool : public Zorv::Helper::ExpandingObjectPoolGeneric<Item> {
 public:
  static void Describe(engine::TypeOf<ItemObjectPool>& type);

 private:
  Item& ObjectOriginal() const override { return *original; }

  engine::Ref<Item> original;
};

// An `itemId` is a product's place in the stage.
class ItemManager : public engine::Component {
 public:
  // For a floor that is still being put together.
  void SetStations(std::vector<engine::Ref<ItemStation>> ownStations) { stations = std::move(ownStations); }

  Item& GetItemFromPool() { return itemPool->GetFirstAvailableObject(); }

  // The built products with a free spawner: once each, or once a free spawner. Without any, the first that is built; in
  // an empty mine, the first station's.
  std::vector<int> GetAvailableItemIds() const;
  std::vector<int> GetWeightedItemIds() const;
  int GetMaxUnlockedId() const;

  // These three may find nothing, and look for free spawners only.
  ItemStation* GetStationForItem(int itemId) const;
  ItemSpawner* GetSpawnerForItem(int itemId) const;
  ItemSpawner* GetRandomSpawner() const;

  static engine::Ref<engine::Object> GetItemModel(int itemId);
  // At the product's present level.
  static double GetItemValue(int itemId);
  double GetHighestItemValue() const;

  static void Describe(engine::TypeOf<ItemManager>& type);

 private:
  void WhenCreated() override;
  int GetItemIdWhileAllAreBusy() const;

  // Left empty, it takes all of its scene.
  std::vector<engine::Ref<ItemStation>> stations;
  engine::Ref<ItemObjectPool> itemPool;
};

}  // namespace Gameplay
