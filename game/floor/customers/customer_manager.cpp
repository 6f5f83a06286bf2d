/*
 * Paces the arrival of customers and follows each from entrance to exit. WhenStarted collects the
 * scene's nodes and starts SpawnRoutine; spawn nodes can also ask for customers through
 * ManuallySpawnCustomer, and both ways end in CreateCustomer. There a customer gets an order and
 * three callbacks: to choose a counter, to queue its TakeOrder job, and to be sent away.
 * Completing that job calls TakeOrder, which adds a make job and a chained delivery for each item.
 * The settings in `state` are shared by all managers, while the lists of nodes and customers
 * belong to one.
 */
#include "game/floor/customers/customer_manager.h"

#include <algorithm>

#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/scene/scene.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/worn_buffs.h"
#include "game/floor/customers/customer.h"
#include "game/floor/customers/customer_exit_node.h"
#include "game/floor/customers/customer_serve_node.h"
#include "game/floor/customers/customer_spawn_node.h"
#include "game/floor/jobs/job_manager.h"
#include "game/startup/loading_screen_helper.h"

namespace Gameplay::Customers {

using namespace engine;
using Economy::CurrentLevelPropertiesAccessor;

namespace {

constexpr int kBigSpenderFactor = 8;

struct State {
  bool spawningEnabled = false;
  bool teleportCustomersEnabled = false;
  // Used only while teleportCustomersEnabled is set.
  float teleportChance = 0;
  double customerMoveSpeedModifier = 1;
  // Divides the delay between customers, so 2 brings them twice as often.
  double customerSpawnRateModifier = 1;
};
constinit Static<State> state;

// Keeps the nodes as Refs, which the later searches test for null before use.
template <class Node>
std::vector<Ref<Node>> NodesOf(const Scene& scene, Include include) {
  const std::vector<Node*> found = scene.All<Node>(include);
  return {found.begin(), found.end()};
}

// None when none fits.
template <class Node>
Node* AnyThatFits(const std::vector<Ref<Node>>& nodes, bool (*fits)(const Node&)) {
  std::vector<Node*> fitting;
  for (const Ref<Node>& node : nodes) {
    if (node && fits(*node)) fitting.push_back(node.Get());
  }
  // The choice is made among the fitting nodes only, so each call needs a fresh list;
  // Random::Index is not reached with a size of 0.
  return fitting.empty() ? nullptr : fitting[Random::Index(fitting.size())];
}

bool IsFree(const CustomerServeNode& counter) { return counter.IsActiveAndEnabled() && !counter.Occupied(); }

bool HasRoomInQueue(const CustomerServeNode& counter) {
  return counter.IsActiveAndEnabled() && counter.HasSpaceInQueue();
}

bool SpawnsByItself(const CustomerSpawnNode& node) {
  return node.Owner().IsActiveInHierarchy() && node.SpawnType() == CustomerSpawnType::Automatic;
}

// The first rule that applies wins and factors never multiply each other. A big spender returns
// before the taker is asked, so no roll is made; a double is asked for only after a triple has
// failed.
int OrderFactor(const Customer& customer, IJobProcessor& taker) {
  if (customer.IsBigSpender()) return kBigSpenderFactor;
  if (taker.ShouldTripleOrder(true)) return 3;
  return taker.ShouldDoubleOrder(true) ? 2 : 1;
}

}  // namespace

bool CustomerManager::SpawningEnabled() { return state->spawningEnabled; }

void CustomerManager::SetSpawningEnabled(bool enabled) { state->spawningEnabled = enabled; }

void CustomerManager::SetCustomerTeleport(bool enable, float chance) {
  state->teleportCustomersEnabled = enable;
  state->teleportChance = chance;
}

double CustomerManager::CustomerMoveSpeedModifier() { return state->customerMoveSpeedModifier; }

void CustomerManager::SetCustomerSpeedModifier(double value) {
  state->customerMoveSpeedModifier = value;
  // Raised after the value is stored, so listeners that read it back get the new one.
  OnCustomerMoveSpeedChanged().Raise();
}

void CustomerManager::SetCustomerSpawnRateModifier(double value) {
  state->customerSpawnRateModifier = value;
  OnCustomerSpawnRateChanged().Raise();
}

// The stage's own number plus the upgrade, whose fraction is dropped: 3 and 1.9 give 4.
int CustomerManager::maxCustomers() {
  return CurrentLevelPropertiesAccessor::GetStageDefaultCustomers() +
         TruncateToInt(Economy::UnlockManager::GetUpgradeValue("customerAdd"));
}

// With a base rate of 40, four customers and a modifier of 2, the delay is 40 / 4 / 2 = 5. It is
// worked out anew on each call, so upgrades and modifiers act on a wait already under way.
double CustomerManager::SpawnDelay() {
  const float delay = CurrentLevelPropertiesAccessor::BaseCustomerSpawnRate() / static_cast<float>(maxCustomers());
  return delay / state->customerSpawnRateModifier;
}

void CustomerManager::WhenStarted() {
  const Scene scene = Owner().GetScene();
  // Inactive counters are collected too, because IsFree and HasRoomInQueue check for activity at
  // the moment of choosing. A counter that is switched on later can thus be used without another
  // search. Spawn and exit nodes must be active by now to be found.
  servingNodes = NodesOf<CustomerServeNode>(scene, Include::Inactive);
  spawnNodes = NodesOf<CustomerSpawnNode>(scene, Include::ActiveOnly);
  exitNodes = NodesOf<CustomerExitNode>(scene, Include::ActiveOnly);
  // The first upgrade of a product may be what gives waiting customers something they can get.
  Economy::UpgradeManager::ProductUpgraded() += {this, &CustomerManager::ServeWhatIsBuilt};
  StartRoutine(SpawnRoutine());
  for (const Ref<CustomerSpawnNode>& node : spawnNodes) node->Setup({this, &CustomerManager::ManuallySpawnCustomer});
}

Routine CustomerManager::SpawnRoutine() {
  if (!Zorv::Lifecycle::LoadingScreenHelper::HasShownLoadingScreen()) co_await RealSeconds{1};
  // Starting at half the delay brings the first customer sooner. The time also grows while
  // MaySpawn is false, so after a long pause one comes on the first frame that allows it.
  for (double waited = SpawnDelay() / 2;;) {
    if (MaySpawn() && waited > SpawnDelay()) {
      const bool teleports = RollTeleport();
      // One who teleports comes even with `useManualSpawning`, since the node then serves only as
      // the place of creation.
      CustomerSpawnNode* node = teleports || !useManualSpawning ? AnyThatFits(spawnNodes, &SpawnsByItself) : nullptr;
      if (node) CreateCustomer(teleports, *node);
      // Reset even if no node was found or no counter had room; the next try comes a full delay
      // later.
      waited = 0;
    }
    waited += Time::Delta();
    co_await NextFrame{};
  }
}

// Neither the timer nor the node's spawn type matters here, but the limit on customers does.
void CustomerManager::ManuallySpawnCustomer(CustomerSpawnNode& spawnNode) {
  if (MaySpawn()) CreateCustomer(RollTeleport(), spawnNode);
}

bool CustomerManager::MaySpawn() const { return SpawningEnabled() && std::ssize(currentCustomers) < maxCustomers(); }

bool CustomerManager::RollTeleport() const {
  // The check for a counter with room must hold before anyone teleports, since CreateCustomer
  // places them at their ServeNode. The chance is drawn last, only when it can matter.
  return state->teleportCustomersEnabled && availableServeNodeCount() > 0 && Random::Chance(state->teleportChance);
}

// Counts counters, not places: one with three free queue points still counts as 1.
int CustomerManager::availableServeNodeCount() const {
  return static_cast<int>(std::ranges::count_if(servingNodes, [](const Ref<CustomerServeNode>& counter) {
    return counter && (IsFree(*counter) || HasRoomInQueue(*counter));
  }));
}

bool CustomerManager::CreateCustomer(bool shouldTeleport, CustomerSpawnNode& spawnNode) {
  if (availableServeNodeCount() == 0) return false;
  auto& customer = customerTemplate->Owner().Copy(customerParent.Get()).Require<Customer>();
  // From here on the customer counts towards maxCustomers, also while riding in a lift.
  currentCustomers.emplace_back(customer);
  customer.SetPosition(spawnNode.Owner().Position(), false);
  if (Random::Chance(Cosmetics::WornBuffs::Value("buffPetBigSpender", Cosmetics::CosmeticSourceType::Global))) {
    customer.SetBigSpender();
  }

  // The customer and the callback below share this order, so the factor applied in TakeOrder
  // changes the one the customer holds.
  const auto order = std::make_shared<Orders::Order>(orderGenerator->GenerateOrder());
  const Job::Result onTaken{&customer,
                            [this, &customer, order](IJobProcessor& by) { TakeOrder(customer, *order, by); }};
  const auto takeJob = std::make_shared<Job>(JobType::TakeOrder, customer, onTaken, std::nullopt, 1);
  customer.SetupVisuals();
  // The job exists already but reaches the job manager only when the customer calls back, which
  // keeps those still in the queue from ordering.
  customer.Setup(order, [this] { return GetRandomNode(); }, {this, [this, takeJob] { jobManager->AddJob(takeJob); }},
                 {this, [this, &customer] { SendAway(customer); }});

  // Lift passengers don't start moving here; ReleaseCustomers does that later. Those who teleport
  // skip the ride.
  if (!shouldTeleport && spawnNode.RequireManualRelease()) {
    spawnNode.AddCustomer(customer);
    return true;
  }
  customer.StartMovement();
  // Must follow StartMovement, as ServeNode() is read here to find the place to appear at.
  if (shouldTeleport) customer.SetPosition(customer.ServeNode()->Owner().Position(), true);
  return true;
}

CustomerServeNode* CustomerManager::GetRandomNode() const {
  CustomerServeNode* freeCounter = AnyThatFits(servingNodes, &IsFree);
  return freeCounter ? freeCounter : AnyThatFits(servingNodes, &HasRoomInQueue);
}

// A big spender buys more, at the usual price.
void CustomerManager::TakeOrder(Customer& customer, Orders::Order& order, IJobProcessor& taker) const {
  // Multiplied before the loop, which reads ItemCount: an order of 2 with factor 3 gives six pairs
  // of jobs.
  order.MultiplyOrder(OrderFactor(customer, taker));
  const Job::Result onDelivered{&customer, &Customer::DecrementOrderCount};
  for (int i = 0; i < order.ItemCount; ++i) {
    auto make = std::make_shared<Job>(JobType::MakeOrder, nullptr, nullptr, order.ItemId, 1);
    // The delivery hangs on its make job and is not queued by itself. Each completed delivery
    // takes one off the customer's count.
    make->SetNextJob(std::make_shared<Job>(JobType::DeliverOrder, customer, onDelivered, order.ItemId, 1));
    jobManager->AddJob(std::move(make));
  }
  customer.OnOrderTaken();
}

// In an empty mine they wish for the first station's product. If another one is built, they take its: their orders
// would wait on top of all others, and the mine would stand still.
void CustomerManager::ServeWhatIsBuilt() const {
  const auto isMissing = [](int product) { return Economy::UpgradeManager::GetProductUpgradeLevel(product) < 1; };
  const auto waitsInVain = [&](const Ref<Customer>& customer) { return customer && isMissing(customer->Wish()); };
  if (std::ranges::none_of(currentCustomers, waitsInVain)) return;
  const int built = orderGenerator->GenerateSingleItemOrder().ItemId;
  // The generator may itself name a product that nobody has built; then wishes and jobs stay as
  // they are.
  if (isMissing(built)) return;

  for (const Ref<Customer>& customer : currentCustomers) {
    if (waitsInVain(customer)) customer->ChangeWish(built);
  }
  // This takes every queued make job out, so those that need no change must be added back as well.
  for (const std::shared_ptr<Job>& make : jobManager->DequeueJobsOfType(JobType::MakeOrder)) {
    if (isMissing(make->RequiredItem().value())) make->ChangeRequiredItem(built);
    jobManager->AddJob(make);
  }
}

// The exit may be null when none has space. Erasing the customer here, before the walk out is
// over, lets a successor come in the meantime.
void CustomerManager::SendAway(Customer& customer) {
  customer.Leave(GetNearestExit(customer.Owner().Position()), {&customer.Owner(), &Object::Destroy});
  std::erase(currentCustomers, &customer);
}

CustomerExitNode* CustomerManager::GetNearestExit(Vec3 position) const {
  const auto wayTo = [position](const CustomerExitNode& exit) {
    // Squared lengths order the exits just as distances would. From the origin, an exit at (4, 0,
    // -1) scores 17 and one at (-9, 0, -1) scores 82, so the first is chosen. On a tie the earlier
    // one in the list stays.
    return LengthSquared(exit.Owner().Position() - position);
  };
  CustomerExitNode* nearest = nullptr;
  for (const Ref<CustomerExitNode>& exit : exitNodes) {
    if (exit && exit->HasSpace() && (!nearest || wayTo(*exit) < wayTo(*nearest))) nearest = exit.Get();
  }
  return nearest;
}

void CustomerManager::Describe(TypeOf<CustomerManager>& type) {
  type.Base<Component>()
      .Field("jobManager", &CustomerManager::jobManager)
      .Field("customerTemplate", &CustomerManager::customerTemplate)
      .Field("customerParent", &CustomerManager::customerParent)
      .Field("orderGenerator", &CustomerManager::orderGenerator)
      .Field("useManualSpawning", &CustomerManager::useManualSpawning);
}
static const Registered<CustomerManager> registered;

}  // namespace Gameplay::Customers
