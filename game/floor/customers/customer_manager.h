// Brings customers to a stage, turns their orders into jobs, and sends them home.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace Gameplay {
class BaseJobManager;
class IJobProcessor;
}  // namespace Gameplay

namespace Gameplay::Orders {
class OrderGenerator;
struct Order;
}  // namespace Gameplay::Orders

namespace Gameplay::Customers {

class Customer;
class CustomerExitNode;
class CustomerServeNode;
class CustomerSpawnNode;

// One to a stage. It finds the counters, entrances and exits of its scene by itself.
class CustomerManager : public engine::Component {
 public:
  // These hold in every stage, and none is saved. Nobody comes until spawning is enabled.
  static bool SpawningEnabled();
  static void SetSpawningEnabled(bool enabled);
  static void SetCustomerTeleport(bool enable, float chance);
  static double CustomerMoveSpeedModifier();
  static void SetCustomerSpeedModifier(double value);
  static void SetCustomerSpawnRateModifier(double value);
  static inline engine::StaticEvent<> OnCustomerMoveSpeedChanged;
  static inline engine::StaticEvent<> OnCustomerSpawnRateChanged;

  static int maxCustomers();
  // In seconds. A house of any size fills in the same time.
  static double SpawnDelay();

  // False when no counter has room.
  virtual bool CreateCustomer(bool shouldTeleport, CustomerSpawnNode& spawnNode);
  void ManuallySpawnCustomer(CustomerSpawnNode& spawnNode);
  // A free counter, or else one with room in its queue, or none.
  CustomerServeNode* GetRandomNode() const;
  // Among those with space; may be none.
  CustomerExitNode* GetNearestExit(engine::Vec3 position) const;

  static void Describe(engine::TypeOf<CustomerManager>& type);

 private:
  void WhenStarted() override;
  engine::Routine SpawnRoutine();
  bool MaySpawn() const;
  bool RollTeleport() const;
  int availableServeNodeCount() const;
  void TakeOrder(Customer& customer, Orders::Order& order, IJobProcessor& taker) const;
  void ServeWhatIsBuilt() const;
  void SendAway(Customer& customer);

  engine::Ref<BaseJobManager> jobManager;
  engine::Ref<Customer> customerTemplate;
  engine::Ref<engine::Object> customerParent;
  engine::Ref<Orders::OrderGenerator> orderGenerator;
  bool useManualSpawning = false;

  std::vector<engine::Ref<CustomerServeNode>> servingNodes;
  std::vector<engine::Ref<CustomerSpawnNode>> spawnNodes;
  std::vector<engine::Ref<CustomerExitNode>> exitNodes;
  std::vector<engine::Ref<Customer>> currentCustomers;  // Without those on their way out.
};

}  // namespace Gameplay::Customers
