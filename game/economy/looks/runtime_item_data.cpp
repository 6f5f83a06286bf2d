/*
 * Finds the looks of a product by its visual id. GetItemData answers null for an unknown id, while
 * the getters of single fields go through Expected, which logs an error and falls back to an empty
 * item. One missing entry therefore leaves a product without looks but doesn't stop the game.
 */
#include "game/economy/looks/runtime_item_data.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/types/describe.h"

namespace Gameplay::Economy {

// Points into the list of items, so the result is no longer valid after SetItems.
const ItemData* RuntimeItemData::GetItemData(std::string_view itemId) const {
  const auto item = std::ranges::find(items, itemId, &ItemData::itemId);
  return item == items.end() ? nullptr : &*item;
}

// The fallback is a member, so the reference outlives the call and GetItemName can pass on a
// reference to its name.
const ItemData& RuntimeItemData::Expected(std::string_view itemId) const {
  if (const ItemData* item = GetItemData(itemId)) return *item;
  engine::Log::Error("The product " + std::string(itemId) + " has no looks.");
  return noItem;
}

void ItemData::Describe(engine::TypeOf<ItemData>& type) {
  type.Field("itemId", &ItemData::itemId)
      .Field("itemName", &ItemData::itemName)
      .Field("itemSprite", &ItemData::itemSprite)
      .Field("itemModelTemplate", &ItemData::itemModelTemplate)
      .Field("itemSpawnerTemplate", &ItemData::itemSpawnerTemplate)
      .Field("itemSignTemplate", &ItemData::itemSignTemplate)
      .Field("spawnerShouldFaceInteractPoint", &ItemData::spawnerShouldFaceInteractPoint);
}

void RuntimeItemData::Describe(engine::TypeOf<RuntimeItemData>& type) {
  type.Base<engine::Asset>().Field("items", &RuntimeItemData::items);
}
static const engine::Registered<RuntimeItemData> registered;

}  // namespace Gameplay::Economy
