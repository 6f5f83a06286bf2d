// What a customer asks for, and how that is drawn.
#pragma once

#include "engine/scene/component.h"

namespace Gameplay {
class ItemManager;
}

namespace Gameplay::Orders {

struct Order {
  void MultiplyOrder(int factor) { ItemCount *= factor; }

  int ItemId = 0;  // The product's place in the stage.
  int ItemCount = 0;
};

// Draws among the products that can be made right now.
class OrderGenerator : public engine::Component {
 public:
  Order GenerateOrder() const;
  // One item, of a product that is the likelier the more free spawners it has.
  Order GenerateAvailabilityWeightedOrder() const;
  Order GenerateSingleItemOrder() const;

  static void Describe(engine::TypeOf<OrderGenerator>& type);

 private:
  engine::Ref<ItemManager> itemManager;
  int maxOrderSize = 3;
};

}  // namespace Gameplay::Orders
