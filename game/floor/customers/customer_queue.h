// A line in which leaving customers wait for a lift or a cart.
#pragma once

#include "game/floor/customers/customer_node.h"

namespace Gameplay::Customers {

class Customer;

class CustomerQueue : public engine::Component {
 public:
  bool IsFull() const { return waiting.size() >= queuePoints.size(); }
  bool AnyWaiting() const { return !waiting.empty(); }

  // It must not be full.
  void AddCustomer(Customer& customer);
  // These two give none when nobody waits.
  Customer* DequeueNextCustomer();
  Customer* PeekNext() const;

  static void Describe(engine::TypeOf<CustomerQueue>& type);

 private:
  void MoveUp() const;

  TransformArray queuePoints;
  std::vector<engine::Ref<Customer>> waiting;
};

}  // namespace Gameplay::Customers
