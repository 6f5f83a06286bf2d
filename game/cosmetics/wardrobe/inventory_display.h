// The grid of the player's cosmetics, one category at a time.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Gameplay::Cosmetics {

// TODO(cosmetics): it shows no tiles: it only keeps the category.
class InventoryDisplay : public engine::Component {
 public:
  const std::string& CurrentDisplayedCategory() const { return currentDisplayedCategory; }
  void SetCosmeticType(const std::string& category);
  engine::Ref<engine::Object> GetFirstTile() const { return {}; }

  static void Describe(engine::TypeOf<InventoryDisplay>& type);

  engine::Event<> OnDisplayedItemsChanged;
  engine::Event<std::string> OnCategoryChanged;

 private:
  void WhenDisabled() override { OnDisplayedItemsChanged.Raise(); }

  std::string currentDisplayedCategory;
};

}  // namespace Gameplay::Cosmetics
