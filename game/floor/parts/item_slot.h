// A shelf for items, of which only the first shows.
#pragma once

#include <string>
#include <vector>

#include "game/floor/stations/item.h"

namespace Gameplay {

class ItemSlot : public engine::Component {
 public:
  void AddItem(Item& toAdd);
  // Forgets the first of that product. What shows stays as it is.
  void RemoveItem(const std::string& toRemoveId);
  bool HasItem(const std::string& toFindId) const { return Find(toFindId) != storedItems.end(); }

  static void Describe(engine::TypeOf<ItemSlot>& type);

 private:
  using Items = std::vector<engine::Ref<Item>>;
  Items::const_iterator Find(const std::string& id) const;

  engine::Ref<engine::Object> storedItemParent;
  Items storedItems;
};

}  // namespace Gameplay
