// The stage's stations, and which products they can make.
#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace Gameplay {

// TODO(floor): it has no stations.
class ItemManager : public engine::Component {
 public:
  std::vector<int> GetAvailableItemIds() const { return {0}; }
  std::vector<int> GetWeightedItemIds() const { return {0}; }

  static void Describe(engine::TypeOf<ItemManager>& type);
};

}  // namespace Gameplay
