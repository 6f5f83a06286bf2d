/*
 * Keeps items in order of arrival and finds them by product id. AddItem hangs each one under a
 * common parent, while RemoveItem and HasItem share Find and so agree on the first match.
 */
#include "game/floor/parts/item_slot.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Gameplay {

void ItemSlot::AddItem(Item& toAdd) {
  storedItems.emplace_back(toAdd);
  toAdd.Owner().SetParent(storedItemParent.Get(), engine::Keep::LocalPlacement);
  // The new item is already counted here, so a size of 1 means the slot was empty.
  if (storedItems.size() > 1) toAdd.Owner().SetActive(false);
}

void ItemSlot::RemoveItem(const std::string& toRemoveId) {
  if (const auto found = Find(toRemoveId); found != storedItems.end()) storedItems.erase(found);
}

ItemSlot::Items::const_iterator ItemSlot::Find(const std::string& id) const {
  // A stored reference may be empty, so it is tested before its id is read.
  return std::ranges::find_if(storedItems, [&](const engine::Ref<Item>& item) { return item && item->ItemId() == id; });
}

void ItemSlot::Describe(engine::TypeOf<ItemSlot>& type) {
  type.Base<engine::Component>()
      .Field("storedItemParent", &ItemSlot::storedItemParent)
      .Operation("AddItem", [](ItemSlot& slot, engine::Ref<Item> item) { slot.AddItem(*item); })
      .Operation("RemoveItem", &ItemSlot::RemoveItem);
}
static const engine::Registered<ItemSlot> registered;

}  // namespace Gameplay
