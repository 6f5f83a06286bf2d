/*
 * Asks the manager for customers and can hold them until the scene releases them. SpawnCustomers
 * only sends requests through the action given in Setup, which must therefore come first. The
 * manager may answer by calling AddCustomer, and ReleaseCustomers later sets the whole group
 * walking.
 */
#include "game/floor/customers/customer_spawn_node.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/floor/customers/customer.h"

namespace Gameplay::Customers {

using namespace engine;

void CustomerSpawnNode::Setup(Action<CustomerSpawnNode&> requestSpawnCustomer) {
  requestSpawnCustomerAction = std::move(requestSpawnCustomer);
}

void CustomerSpawnNode::SpawnCustomers() {
  const std::size_t count = isMultiPointSpawn ? spawnPoints.size() : 1;
  for (std::size_t i = 0; i < count; ++i) requestSpawnCustomerAction(*this);
}

void CustomerSpawnNode::AddCustomer(Customer& customer) {
  currentCustomers.emplace_back(customer);
  if (requireManualRelease) {
    // As a child of the node, the customer is carried along when it moves.
    customer.Owner().SetParent(&Owner());
    customer.DisableMovement();
  }
  if (!isMultiPointSpawn) return customer.SetPosition(Owner().Position(), false);
  // Places everybody aboard again on each arrival, customer i at point i. Customers beyond the
  // last point are not placed.
  for (std::size_t i = 0; i < std::min(spawnPoints.size(), currentCustomers.size()); ++i) {
    currentCustomers[i]->SetPosition(spawnPoints[i]->Position(), false);
    currentCustomers[i]->Owner().SetLocalRotation(spawnPoints[i]->LocalRotation());
  }
}

void CustomerSpawnNode::ReleaseCustomers() {
  // Emptied up front, so the next group fills the points from the first one.
  for (const Ref<Customer>& customer : std::exchange(currentCustomers, {})) {
    customer->EnableMovement();
    customer->StartMovement();
    // Cut loose from the lift, so that its next ride doesn't drag them along.
    customer->Owner().SetParent(nullptr);
  }
}

void CustomerSpawnNode::Describe(TypeOf<CustomerSpawnNode>& type) {
  type.Base<CustomerNode>()
      .Field("spawnType", &CustomerSpawnNode::spawnType)
      .Field("isMultiPointSpawn", &CustomerSpawnNode::isMultiPointSpawn)
      .Field("spawnPoints", &CustomerSpawnNode::spawnPoints)
      .Field("requireManualRelease", &CustomerSpawnNode::requireManualRelease)
      .Operation("SpawnCustomers", &CustomerSpawnNode::SpawnCustomers)
      .Operation("ReleaseCustomers", &CustomerSpawnNode::ReleaseCustomers);
}
static const Registered<CustomerSpawnNode> registered;

}  // namespace Gameplay::Customers
