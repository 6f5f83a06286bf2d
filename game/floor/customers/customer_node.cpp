/*
 * Registers the common base of the customer nodes, which adds no fields of its own.
 */
#include "game/floor/customers/customer_node.h"

#include "engine/types/describe.h"

namespace Gameplay::Customers {

void CustomerNode::Describe(engine::TypeOf<CustomerNode>& type) { type.Base<engine::Component>(); }
static const engine::Registered<CustomerNode> registered;

}  // namespace Gameplay::Customers
