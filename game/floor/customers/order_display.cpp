/*
 * Switches the owning object on or off and fills in its icon and counter. ShowDisplay sets only
 * the picture, so the counter keeps its old text until UpdateDisplay is called.
 */
#include "game/floor/customers/order_display.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/economy/current_level_properties_accessor.h"

namespace Gameplay::Customers {

void OrderDisplay::ShowDisplay(int itemId) {
  Owner().SetActive(true);
  itemIcon->SetSprite(Economy::CurrentLevelPropertiesAccessor::GetProductSprite(itemId));
}

// The number is written as given, zero included; hiding a finished order is left to the caller.
void OrderDisplay::UpdateDisplay(int requiredAmount) { progressCounter->SetText(std::to_string(requiredAmount)); }

void OrderDisplay::HideDisplay() { Owner().SetActive(false); }

void OrderDisplay::Describe(engine::TypeOf<OrderDisplay>& type) {
  type.Base<engine::Component>()
      .Field("itemIcon", &OrderDisplay::itemIcon)
      .Field("progressCounter", &OrderDisplay::progressCounter);
}
static const engine::Registered<OrderDisplay> registered;

}  // namespace Gameplay::Customers
