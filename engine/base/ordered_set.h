// A set that keeps the order of insertion.
#pragma once

#include "engine/base/ordered_table.h"

namespace engine {

template <class Item>
class OrderedSet : public detail::OrderedTable<Item, const Item> {
 public:
  using detail::OrderedTable<Item, const Item>::OrderedTable;
};

}  // namespace engine
