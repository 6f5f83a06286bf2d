// Where customers come onto the floor.
#pragma once

#include "engine/base/action.h"
#include "game/floor/customers/customer_node.h"

namespace Gameplay::Customers {

class Customer;

// The manager's timed spawning uses only the automatic nodes.
enum class CustomerSpawnType { Automatic, Manual };

// With `requireManualRelease` it is a lift or a cart, in which they ride until the scene lets them out.
class CustomerSpawnNode : public CustomerNode {
 public:
  CustomerSpawnType SpawnType() const { return spawnType; }
  bool RequireManualRelease() const { return requireManualRelease; }
  bool Occupied() const override { return isMultiPointSpawn && currentCustomers.size() >= spawnPoints.size(); }

  void Setup(engine::Action<CustomerSpawnNode&> requestSpawnCustomer);
  // Asks for one at each of its points; the manager decides whether they come.
  void SpawnCustomers();
  void AddCustomer(Customer& customer);
  void ReleaseCustomers();

  static void Describe(engine::TypeOf<CustomerSpawnNode>& type);

 private:
  CustomerSpawnType spawnType = CustomerSpawnType::Automatic;
  bool isMultiPointSpawn = false;
  TransformArray spawnPoints;
  bool requireManualRelease = false;

  std::vector<engine::Ref<Customer>> currentCustomers;
  engine::Action<CustomerSpawnNode&> requestSpawnCustomerAction;
};

}  // namespace Gameplay::Customers
