// Where customers leave the floor.
#pragma once

#include "game/floor/customers/customer_node.h"

namespace Gameplay::Customers {

class Customer;
class CustomerQueue;

// They vanish on reaching it. With `manuallyDespawn` it is a lift or a cart, which they queue for and board, and which
// the scene opens, closes and empties.
class CustomerExitNode : public CustomerNode {
 public:
  bool Occupied() const override { return isMultiPointExit && currentCustomers.size() >= exitPoints.size(); }
  bool HasSpace() const;

  void AddCustomer(Customer& customer);
  void DequeueNextCustomers();
  void OpenExit();
  void CloseExit() { exitIsAccessible = false; }
  // All who have boarded, or are on their way to.
  void DespawnCustomers();

  static void Describe(engine::TypeOf<CustomerExitNode>& type);

 private:
  void WalkOut(Customer& customer) const;
  void Board(Customer& customer, engine::Ref<engine::Object> seat);

  bool isMultiPointExit = false;
  TransformArray exitPoints;
  engine::Ref<CustomerQueue> waitingQueue;
  bool manuallyDespawn = false;
  bool exitIsAccessible = true;

  std::vector<engine::Ref<Customer>> currentCustomers;
};

}  // namespace Gameplay::Customers
