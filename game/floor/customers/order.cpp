/*
 * Pairs a random product id with a count. The draws differ in the item manager's list they use and
 * in whether the count varies.
 */
#include "game/floor/customers/order.h"

#include "engine/random/random.h"
#include "engine/types/describe.h"
#include "game/floor/stations/item_manager.h"

namespace Gameplay::Orders {

namespace {
int OneOf(const std::vector<int>& products) { return products.at(engine::Random::Index(products.size())); }
}  // namespace

Order OrderGenerator::GenerateOrder() const {
  const int count = engine::Random::Range(1, maxOrderSize + 1);
  return {OneOf(itemManager->GetAvailableItemIds()), count};
}

Order OrderGenerator::GenerateAvailabilityWeightedOrder() const {
  // OneOf picks by position and knows no weights, so an id can only be likelier here by standing
  // in the list more than once.
  return {OneOf(itemManager->GetWeightedItemIds()), 1};
}

Order OrderGenerator::GenerateSingleItemOrder() const { return {OneOf(itemManager->GetAvailableItemIds()), 1}; }

void OrderGenerator::Describe(engine::TypeOf<OrderGenerator>& type) {
  type.Base<engine::Component>()
      .Field("itemManager", &OrderGenerator::itemManager)
      .Field("maxOrderSize", &OrderGenerator::maxOrderSize);
}
static const engine::Registered<OrderGenerator> registered;

}  // namespace Gameplay::Orders
