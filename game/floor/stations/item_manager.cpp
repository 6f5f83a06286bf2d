/*
 * Gathers the floor's stations, hands itself to each and creates the item pool, then answers
 * questions by walking the station list. Nothing is cached: locks, free spawners and upgrade
 * levels are asked for on each call. Stations given through SetStations have to arrive before
 * creation, as that is when they are set up.
 */
#include "game/floor/stations/item_manager.h"

#include <algorithm>

#include "engine/assets/resources.h"
#include "engine/random/random.h"
#include "engine/scene/scene.h"
#include "engine/scene/scene_file.h"
#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/floor/stations/item_station.h"

namespace Gameplay {

using Economy::CurrentLevelPropertiesAccessor;

constexpr double kValueWithoutStations = 5;

void ItemManager::WhenCreated() {
  if (stations.empty()) {
    for (ItemStation* station : Owner().GetScene().All<ItemStation>()) stations.emplace_back(station);
  }
  // The pool doesn't exist yet at this point, so a station must not take an item during its Setup.
  for (const auto& station : stations) station->Setup(*this);

  const auto poolTemplate = engine::Resources::Load<engine::Template>("ItemObjectPool");
  if (!poolTemplate) throw engine::Error("The template ItemObjectPool is missing.");
  // The pool becomes a child of this object, and the copy's root must have the ItemObjectPool
  // component.
  itemPool = poolTemplate->Root().Copy(&Owner()).Require<ItemObjectPool>();
}

std::vector<int> ItemManager::GetAvailableItemIds() const {
  std::vector<int> ids;
  for (const auto& station : stations) {
    if (station->Unlocked() && station->GetAvailableSpawner()) ids.push_back(station->ItemId());
  }
  if (ids.empty()) ids.push_back(GetItemIdWhileAllAreBusy());
  return ids;
}

std::vector<int> ItemManager::GetWeightedItemIds() const {
  std::vector<int> ids;
  for (const auto& station : stations) {
    // A product is repeated for each free spawner: with two free for product 0 and one for product
    // 1 the list is 0, 0, 1, so an even pick from it gives product 0 two times in three. A count
    // of zero adds nothing.
    if (station->Unlocked()) ids.insert(ids.end(), station->GetAvailableSpawnerCount(), station->ItemId());
  }
  if (ids.empty()) ids.push_back(GetItemIdWhileAllAreBusy());
  return ids;
}

int ItemManager::GetItemIdWhileAllAreBusy() const {
  const auto built = std::ranges::find_if(stations, [](const auto& station) { return station->Unlocked(); });
  // With no stations at all, at(0) throws, so the two lists above need at least one station.
  return (built == stations.end() ? stations.at(0) : *built)->ItemId();
}

int ItemManager::GetMaxUnlockedId() const {
  // Zero is also the answer while nothing is built, so it can't be told apart from product 0 being
  // the highest.
  int highest = 0;
  for (const auto& station : stations) {
    if (station->Unlocked()) highest = std::max(highest, station->ItemId());
  }
  return highest;
}

ItemStation* ItemManager::GetStationForItem(int itemId) const {
  for (const auto& station : stations) {
    if (station->ItemId() == itemId) return station.Get();
  }
  return nullptr;
}

ItemSpawner* ItemManager::GetSpawnerForItem(int itemId) const {
  const ItemStation* station = GetStationForItem(itemId);
  return station ? station->GetAvailableSpawner() : nullptr;
}

ItemSpawner* ItemManager::GetRandomSpawner() const {
  std::vector<ItemSpawner*> candidates;
  for (const auto& station : stations) {
    // Each station offers at most one candidate, so one with three free spawners is as likely to
    // be picked as one with a single free spawner.
    if (ItemSpawner* spawner = station->GetAvailableSpawner()) candidates.push_back(spawner);
  }
  return candidates.empty() ? nullptr : candidates[engine::Random::Index(candidates.size())];
}

engine::Ref<engine::Object> ItemManager::GetItemModel(int itemId) {
  return CurrentLevelPropertiesAccessor::GetProductModel(itemId);
}

double ItemManager::GetItemValue(int itemId) {
  const int level = Economy::UpgradeManager::GetProductUpgradeLevel(itemId);
  return CurrentLevelPropertiesAccessor::GetProductValue(itemId, level);
}

double ItemManager::GetHighestItemValue() const {
  if (stations.empty()) return kValueWithoutStations;
  double highest = 0;
  // Locked stations count too, so this is the best price on the floor at present levels, whether
  // or not it can be made yet.
  for (const auto& station : stations) highest = std::max(highest, GetItemValue(station->ItemId()));
  return highest;
}

void ItemManager::Describe(engine::TypeOf<ItemManager>& type) {
  type.Base<engine::Component>().Field("stations", &ItemManager::stations);
}
static const engine::Registered<ItemManager> itemManager;

void ItemObjectPool::Describe(engine::TypeOf<ItemObjectPool>& type) {
  // The pool dereferences this when asked for its original, so the template has to fill it in.
  type.Base<ExpandingObjectPoolGeneric>().Field("original", &ItemObjectPool::original);
}
static const engine::Registered<ItemObjectPool> itemObjectPool;

}  // namespace Gameplay
