// Somebody who comes to buy: walks to a counter, waits for an order, and leaves.
#pragma once

#include <functional>
#include <memory>

#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/floor/customers/order.h"
#include "game/floor/stations/item_holder.h"

class MovementController;

namespace engine {
class Animator;
class Particles;
}  // namespace engine

namespace Gameplay::Customers {

class CustomerExitNode;
class CustomerServeNode;
class OrderDisplay;

// The component is on only while the customer walks, so that a full house of waiting people takes no frame steps.
class Customer : public engine::Component, public IItemHolder, public IInteractable {
 public:
  static void Initialise();

  // `orderAction` comes on reaching the counter; `exitAction` after the last item, or when no counter has room.
  void Setup(std::shared_ptr<Orders::Order> order, std::function<CustomerServeNode*()> getServeNode,
             engine::Action<> orderAction, engine::Action<> exitAction);
  void SetupVisuals();
  bool IsBigSpender() const { return isBigSpender; }
  void SetBigSpender();
  void SetFloating();

  // Chooses a counter, and sets out for it or its queue.
  void StartMovement() { initialMoveAction(); }
  // None before that, and for one who found no room.
  CustomerServeNode* ServeNode() const;
  void EnableMovement();
  void DisableMovement();
  void SetMovementSpeedModifier(double value);
  void RefreshSpeed();
  void SetMovementTarget(engine::Vec3 position, engine::Action<> onArrive = {});
  void SetPosition(engine::Vec3 position, bool withParticles);

  void OnOrderTaken();
  // The product's place in the stage.
  int Wish() const { return cachedOrder->ItemId; }
  void ChangeWish(int product);
  Item* HeldItem() const override;
  // The last item of an order may leave a tip.
  void AddItem(Item& item) override;
  void RemoveItem(bool destroyItem) override;
  void DecrementOrderCount();
  engine::Object& transform() const override { return Owner(); }
  // The workers' side of its counter.
  engine::Object& InteractPoint() const override;

  void AddExtraModel(engine::Ref<engine::Object> model);
  engine::Ref<engine::Object> RemoveExtraModel();

  // Frees its counter. `onComplete` is what removes it: at the exit, or at once without one.
  void Leave(CustomerExitNode* exitNode, engine::Action<> onComplete);
  void Despawn();

  // With the last item of the order.
  engine::SceneEvent<engine::Ref<Item>> onItemAdded;

  static void Describe(engine::TypeOf<Customer>& type);

 private:
  void WhenCreated() override;
  void WhenDestroyed() override { RemoveItem(true); }
  void EachFrame() override;

  void GoTo(CustomerServeNode* counter, const engine::Action<>& orderAction);
  void RollTip() const;
  void ShowHolding(bool isHolding);

  engine::Ref<MovementController> movement;
  engine::Ref<engine::Object> modelHolder;
  engine::Ref<engine::Object> heldItemParent;
  engine::Ref<OrderDisplay> orderDisplay;
  engine::Ref<engine::Particles> orderCompleteParticles;
  engine::Ref<engine::Particles> bigSpenderIdleParticles;
  engine::Ref<engine::Object> teleportEffectsHolder;

  std::shared_ptr<Orders::Order> cachedOrder;
  int remainingOrderCount = 0;
  bool isBigSpender = false;
  engine::Ref<CustomerServeNode> serveNode;
  engine::Ref<Item> heldItem;
  engine::Ref<engine::Object> extraItemModel;
  engine::Ref<engine::Animator> animator;
  engine::RoutineHandle walk;
  engine::Action<> initialMoveAction;
  engine::Action<> requestExitAction;
  engine::Action<> despawnAction;
};

}  // namespace Gameplay::Customers
