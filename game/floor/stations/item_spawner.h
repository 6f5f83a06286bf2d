// One place of a station at which a worker makes its product.
#pragma once

#include "engine/animation/particles.h"
#include "engine/base/event.h"
#include "engine/navigation/navigation_obstacle.h"
#include "game/economy/worn_buffs.h"
#include "game/floor/stations/hider_object.h"
#include "game/floor/stations/item.h"

namespace Gameplay {

class ItemManager;

class ItemSpawner : public engine::Component, public IInteractable {
 public:
  void Initialise(ItemManager& manager, const engine::Action<>& itemSpawnCallback = {});
  // Puts up that product's model.
  void SetItemId(int id);
  int SpawnItemId() const { return spawnItemId; }

  engine::Object& transform() const override { return Owner(); }
  engine::Object& InteractPoint() const override { return *interactPoint; }
  HiderObject& Hider() const { return *hider; }

  bool Unlocked() const { return unlocked; }
  void Unlock() { unlocked = true; }
  bool InUse() const { return inUse; }
  void Reserve(bool shouldReserve) { inUse = shouldReserve; }
  bool IsAvailable() const { return !inUse && unlocked && IsActiveAndEnabled(); }

  // Seconds for one item at the product's present level.
  double SpawnTime() const;
  // Makes one item and frees the spawner; without a callback to take it, none. An instant use gives an empty handle.
  engine::RoutineHandle UseSpawner(engine::Action<Item&> spawnedItemCallback, engine::Action<double> progressCallback,
                                   float speedModifier, double valueModifier, bool instant, bool perfect);
  Item& SpawnItem(double valueMultiplier, bool perfect,
                  Cosmetics::CosmeticSourceType cosmeticSourceType = Cosmetics::CosmeticSourceType::Global);

  engine::Event<> OnItemSpawned;
  // At the start and the end of a timed run, with its speed.
  engine::Event<bool, float> OnUseStatusChanged;
  engine::Event<float> ProgressUpdatedEvent;

  static void Describe(engine::TypeOf<ItemSpawner>& type);

 private:
  void WhenStarted() override;
  engine::Routine Run(engine::Action<Item&> spawnedItemCallback, engine::Action<double> progressCallback,
                      float speedModifier, double valueModifier, bool perfect);

  engine::Ref<engine::Object> interactPoint;
  engine::Ref<engine::Object> spawnerModelHolder;
  engine::Ref<engine::Particles> discountParticles;
  engine::Ref<engine::Particles> speedBoostParticles;
  engine::Ref<HiderObject> hider;
  engine::Ref<engine::NavigationObstacle> navMeshObstacle;

  engine::Ref<ItemManager> myManager;
  engine::Ref<engine::Object> visual;
  int spawnItemId = 0;
  bool inUse = false;
  bool unlocked = false;
};

}  // namespace Gameplay
