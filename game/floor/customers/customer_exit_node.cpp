/*
 * Sends departing customers off the floor, either directly or by way of a queue and seats. Without
 * `manuallyDespawn`, AddCustomer has them walk to the node and despawn on arrival. With it they
 * join `waitingQueue`, and DequeueNextCustomers moves them on into `currentCustomers` when the
 * exit opens, or at once if it is open already. They then stay there until DespawnCustomers clears
 * the list.
 */
#include "game/floor/customers/customer_exit_node.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/floor/customers/customer.h"
#include "game/floor/customers/customer_queue.h"

namespace Gameplay::Customers {

using namespace engine;

namespace {
// One who is further from a seat than this runs for it.
constexpr float kRunningDistance = 4;
constexpr double kRunningSpeedMultiplier = 4;
}  // namespace

// The queue is looked at only with `manuallyDespawn`, so a plain exit needs none.
bool CustomerExitNode::HasSpace() const { return !manuallyDespawn || !waitingQueue->IsFull(); }

void CustomerExitNode::AddCustomer(Customer& customer) {
  if (!manuallyDespawn) return WalkOut(customer);
  if (waitingQueue->IsFull()) return customer.Despawn();
  waitingQueue->AddCustomer(customer);
  // Even at an open exit one joins the queue first, so nobody overtakes those already waiting.
  if (exitIsAccessible) DequeueNextCustomers();
}

void CustomerExitNode::DequeueNextCustomers() {
  if (!waitingQueue || !waitingQueue->AnyWaiting()) return;
  if (isMultiPointExit) {
    while (!Occupied() && waitingQueue->AnyWaiting()) {
      // The count before boarding is the index of the next seat: with one aboard, the next gets
      // exitPoints[1].
      Board(*waitingQueue->DequeueNextCustomer(), exitPoints.at(currentCustomers.size()));
    }
    return;
  }
  Customer& next = *waitingQueue->DequeueNextCustomer();
  if (!manuallyDespawn) return WalkOut(next);
  currentCustomers.emplace_back(next);
  next.SetMovementTarget(Owner().Position());
}

// These are not entered in `currentCustomers`, so DespawnCustomers doesn't touch them.
void CustomerExitNode::WalkOut(Customer& customer) const {
  customer.SetMovementTarget(Owner().Position(), {&customer, &Customer::Despawn});
}

void CustomerExitNode::Board(Customer& customer, Ref<Object> seat) {
  currentCustomers.emplace_back(customer);
  if (Distance(customer.Owner().Position(), seat->Position()) > kRunningDistance) {
    customer.SetMovementSpeedModifier(kRunningSpeedMultiplier);
  }
  // Runs on arrival. Once parented to the seat, the customer moves along with the cart.
  const auto sitDown = [&customer, seat] {
    customer.DisableMovement();
    customer.Owner().SetParent(seat.Get());
  };
  customer.SetMovementTarget(seat->Position(), {&customer, sitDown});
}

void CustomerExitNode::OpenExit() {
  exitIsAccessible = true;
  DequeueNextCustomers();
}

void CustomerExitNode::DespawnCustomers() {
  // The list is emptied before the first Despawn, so seats count from 0 again.
  for (const Ref<Customer>& customer : std::exchange(currentCustomers, {})) {
    if (customer) customer->Despawn();
  }
}

void CustomerExitNode::Describe(TypeOf<CustomerExitNode>& type) {
  type.Base<CustomerNode>()
      .Field("isMultiPointExit", &CustomerExitNode::isMultiPointExit)
      .Field("exitPoints", &CustomerExitNode::exitPoints)
      .Field("waitingQueue", &CustomerExitNode::waitingQueue)
      .Field("manuallyDespawn", &CustomerExitNode::manuallyDespawn)
      .Field("exitIsAccessible", &CustomerExitNode::exitIsAccessible)
      .Operation("OpenExit", &CustomerExitNode::OpenExit)
      .Operation("CloseExit", &CustomerExitNode::CloseExit)
      .Operation("DespawnCustomers", &CustomerExitNode::DespawnCustomers);
}
static const Registered<CustomerExitNode> registered;

}  // namespace Gameplay::Customers
