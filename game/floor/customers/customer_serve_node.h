// A counter: it serves one customer at a time, keeps the queue behind, and holds a tip until that is tapped.
#pragma once

#include <string>
#include <vector>

#include "engine/base/action.h"
#include "engine/math/vector.h"
#include "game/floor/customers/customer_node.h"

namespace Gameplay {
class TipObject;
}

namespace Gameplay::Customers {

// Sends a customer to a place, and says whether that is the counter, where one may order.
using ProcessCustomerDelegate = engine::Action<engine::Vec3, bool>;

// Its object is where the customer stands.
class CustomerServeNode : public CustomerNode {
 public:
  // Somebody is at it, or on the way.
  bool Occupied() const override { return occupied; }
  bool HasSpaceInQueue() const { return pendingCustomerProcesses.size() < queuePoints.size(); }
  // Where the worker stands.
  engine::Object& UsePoint() const { return *usePoint; }

  // It must be free or have space. The callback comes at once, and again whenever the queue moves up.
  void AddCustomerToProcess(const ProcessCustomerDelegate& callback);
  void TryProcessNext();
  // Once it is free it calls the next.
  void SetOccupied(bool occupiedState);

  bool TipWaiting() const { return tipWaiting; }
  TipObject& TipObjectHolder() const;
  void SetTipWaiting(double value, bool isBigTip);
  void CollectTip();
  bool CheckContainsTransform(const engine::Object* object) const;

  static void Describe(engine::TypeOf<CustomerServeNode>& type);

 private:
  void WhenStarted() override;
  void OnTap(const std::vector<engine::Object*>& hits);
  // What lay there, if anything did.
  double ForgetTip() const;
  std::string CounterName() const;

  engine::Ref<engine::Object> usePoint;
  TransformArray queuePoints;
  engine::Ref<TipObject> tipObjectHolder;

  bool occupied = false;
  std::vector<ProcessCustomerDelegate> pendingCustomerProcesses;
  bool tipWaiting = false;
  double tipValue = 0;
};

}  // namespace Gameplay::Customers
