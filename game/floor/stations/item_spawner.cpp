/*
 * Runs one work place of a station: it shows the product's model, times a run and delivers a
 * finished item. UseSpawner starts a routine that reports progress each frame and at the end takes
 * an item from the manager's pool, prices it and passes it to the callback. Initialise and
 * SetItemId have to come first, because the pool, the model, the duration and the price depend on
 * them.
 */
#include "game/floor/stations/item_spawner.h"

#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/floor/stations/item_manager.h"
#include "ids/data_ids_cosmetic_buff_id.h"

namespace Gameplay {

using Accessor = Economy::CurrentLevelPropertiesAccessor;

void ItemSpawner::Initialise(ItemManager& manager, const engine::Action<>& itemSpawnCallback) {
  myManager = manager;
  OnItemSpawned += itemSpawnCallback;
}

void ItemSpawner::SetItemId(int id) {
  // Lets the product be changed later without leaving the old model in the holder.
  if (visual) visual->Destroy();
  spawnItemId = id;
  visual = Accessor::GetProductSpawnerModel(id)->Copy(spawnerModelHolder.Get());
  visual->SetLocalPosition({});
  const bool turns = Accessor::GetProductSpawnerShouldFaceInteractPoint(id);
  // The direction is spawner minus interact point, so it leads from where the worker stands to the
  // spawner: 5 minus 3 on an axis gives +2.
  visual->SetRotation(turns ? engine::Quat::LookRotation(Owner().Position() - interactPoint->Position())
                            : engine::Quat{});
}

void ItemSpawner::WhenStarted() {
  if (unlocked) {
    hider->Reveal(false);
  } else {
    spawnerModelHolder->SetActive(false);
    hider->Owner().SetActive(true);
  }
  // The station may bounce; the ground that it blocks must not.
  if (navMeshObstacle) navMeshObstacle->Owner().SetParent(nullptr);
}

double ItemSpawner::SpawnTime() const {
  return Accessor::GetProductProcessTime(spawnItemId, Economy::UpgradeManager::GetProductUpgradeLevel(spawnItemId));
}

engine::RoutineHandle ItemSpawner::UseSpawner(engine::Action<Item&> spawnedItemCallback,
                                              engine::Action<double> progressCallback, float speedModifier,
                                              double valueModifier, bool instant, bool perfect) {
  // An instant use raises no status or progress event and returns an empty handle. Without a
  // callback no item is made, so none leaves the pool unowned.
  if (instant) {
    if (spawnedItemCallback) spawnedItemCallback(SpawnItem(valueModifier, perfect));
    inUse = false;
    return {};
  }
  // Marked before the routine is started, so that whoever asks next already finds the spawner
  // taken.
  inUse = true;
  OnUseStatusChanged.Raise(true, speedModifier);
  return StartRoutine(
      Run(std::move(spawnedItemCallback), std::move(progressCallback), speedModifier, valueModifier, perfect));
}

engine::Routine ItemSpawner::Run(engine::Action<Item&> spawnedItemCallback, engine::Action<double> progressCallback,
                                 float speedModifier, double valueModifier, bool perfect) {
  // The duration is read anew in each frame, so that an upgrade speeds up the run under way.
  for (double elapsed = 0, duration = 0; elapsed < (duration = SpawnTime() / speedModifier);) {
    // With a spawn time of 4 and a speed of 2 the run lasts 2 seconds. A frame of 0.2 after 1.9
    // reports 2.1 / 2 = 1.05, so the last share may exceed 1. The speed must be above zero, or the
    // run has no end.
    elapsed += engine::Time::Delta();
    progressCallback(elapsed / duration);
    ProgressUpdatedEvent.Raise(static_cast<float>(elapsed / duration));
    co_await engine::NextFrame{};
    // A floor that was halted at its stage's end has the next stage's tables, which may lack this product.
    while (engine::Time::Scale() == 0) co_await engine::NextFrame{};
  }
  // Cleared before the event and the callback, so that either may start the next run without
  // having its mark wiped afterwards.
  inUse = false;
  OnUseStatusChanged.Raise(false, speedModifier);
  if (spawnedItemCallback) spawnedItemCallback(SpawnItem(valueModifier, perfect));
}

Item& ItemSpawner::SpawnItem(double valueMultiplier, bool perfect, Cosmetics::CosmeticSourceType cosmeticSourceType) {
  Item& item = myManager->GetItemFromPool();
  double value = ItemManager::GetItemValue(spawnItemId) * valueMultiplier;
  if (perfect) {
    using Buffs = ::Data::DataIdsCosmeticBuffID;
    // The buff is added to the multiplier, not multiplied with it: a value of 100, a buff of 0.5
    // and a multiplier of 2 give 100 * 2.5 = 250.
    value *= Cosmetics::WornBuffs::Value(Buffs::BuffPetPerfectProfit, cosmeticSourceType) +
             Accessor::PerfectValueMultiplier();
  }
  // The item gets the product's own id, looked up from its place in the stage.
  item.Setup(Accessor::GetProductForId(spawnItemId), *ItemManager::GetItemModel(spawnItemId), value, perfect);
  OnItemSpawned.Raise();
  // Nobody digs on in a wrapped present: the first miner there unwraps it.
  if (unlocked && !hider->Revealed() && !HiderObject::AreLeftToPlayer()) hider->Reveal(true);
  return item;
}

void ItemSpawner::Describe(engine::TypeOf<ItemSpawner>& type) {
  type.Base<engine::Component>()
      .Field("interactPoint", &ItemSpawner::interactPoint)
      .Field("spawnerModelHolder", &ItemSpawner::spawnerModelHolder)
      .Field("discountParticles", &ItemSpawner::discountParticles)
      .Field("speedBoostParticles", &ItemSpawner::speedBoostParticles)
      .Field("hider", &ItemSpawner::hider)
      .Field("navMeshObstacle", &ItemSpawner::navMeshObstacle)
      .Operation("Unlock", &ItemSpawner::Unlock);
}
static const engine::Registered<ItemSpawner> registered;

}  // namespace Gameplay
