/*
 * Keeps waiting customers in order of arrival, the one at index i standing at queuePoints[i]. Each
 * arrival and each departure sends everybody to the point of their present index.
 */
#include "game/floor/customers/customer_queue.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/floor/customers/customer.h"

namespace Gameplay::Customers {

void CustomerQueue::AddCustomer(Customer& customer) {
  waiting.emplace_back(customer);
  MoveUp();
}

Customer* CustomerQueue::DequeueNextCustomer() {
  if (waiting.empty()) return nullptr;
  // Read before the erase, which removes the entry it comes from.
  Customer* next = PeekNext();
  waiting.erase(waiting.begin());
  MoveUp();
  return next;
}

Customer* CustomerQueue::PeekNext() const { return waiting.empty() ? nullptr : waiting.front().Get(); }

void CustomerQueue::MoveUp() const {
  // `at` throws if more wait than there are points.
  for (std::size_t i = 0; i < waiting.size(); ++i) waiting[i]->SetMovementTarget(queuePoints.at(i)->Position());
}

void CustomerQueue::Describe(engine::TypeOf<CustomerQueue>& type) {
  type.Base<engine::Component>().Field("queuePoints", &CustomerQueue::queuePoints);
}
static const engine::Registered<CustomerQueue> registered;

}  // namespace Gameplay::Customers
