#include "game/cosmetics/wardrobe/inventory_display.h"

#include "engine/types/describe.h"

namespace Gameplay::Cosmetics {

void InventoryDisplay::SetCosmeticType(const std::string& category) {
  currentDisplayedCategory = category;
  OnDisplayedItemsChanged.Raise();
  OnCategoryChanged.Raise(category);
}

void InventoryDisplay::Describe(engine::TypeOf<InventoryDisplay>& type) { type.Base<engine::Component>(); }
static const engine::Registered<InventoryDisplay> registered;

}  // namespace Gameplay::Cosmetics
