/*
 * Takes one customer through a visit. Setup stores the order and the callbacks, then StartMovement
 * picks a counter and signs up with it, and the counter sends the customer to a place. Items come
 * in through AddItem, while DecrementOrderCount counts them off and asks for the exit at zero.
 * Leave frees the counter and passes the customer to the exit node, or straight to Despawn, which
 * ends with the action given to Leave. Setup has to come before StartMovement and the order
 * methods.
 */
#include "game/floor/customers/customer.h"

#include "engine/animation/animator.h"
#include "engine/animation/particles.h"
#include "engine/loop/hooks.h"
#include "engine/platform/run_figures.h"
#include "engine/types/describe.h"
#include "game/economy/boosts/global_speed_modifier_controller.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/income/tip_manager.h"
#include "game/floor/customers/customer_exit_node.h"
#include "game/floor/customers/customer_manager.h"
#include "game/floor/customers/customer_serve_node.h"
#include "game/floor/customers/order_display.h"
#include "game/floor/looks/runtime_character_model_lookup.h"
#include "game/floor/movement/movement_controller.h"
#include "game/floor/stations/item.h"

namespace Gameplay::Customers {

using namespace engine;
using Economy::CurrentLevelPropertiesAccessor;
using Economy::GlobalSpeedModifierController;

namespace {

constexpr AnimatorId kSpeed("Speed");
constexpr AnimatorId kHolding("Holding");
constexpr AnimatorId kFloating("Floating");
constexpr float kTurnSeconds = 0.5f;

}  // namespace

// One count for all customers together, raised when an order is complete.
static constinit Static<int> servedThisRun;

void Customer::Initialise() {
  Cosmetics::RuntimeCharacterModelLookup::Load();
  // The count is read when the figures are collected, not when this is subscribed.
  RunFigures::Collecting() += [](Json& figures) { figures.Set("served", *servedThisRun); };
}
static const StartupHook hook(&Customer::Initialise, HookPhase::AfterFirstScene);

// Both events lead to RefreshSpeed, so a change of speed also reaches customers who are already on
// the floor.
void Customer::WhenCreated() {
  GlobalSpeedModifierController::OnGlobalSpeedUpdated() += {this, &Customer::RefreshSpeed};
  CustomerManager::OnCustomerMoveSpeedChanged() += {this, &Customer::RefreshSpeed};
}

void Customer::Setup(std::shared_ptr<Orders::Order> order, std::function<CustomerServeNode*()> getServeNode,
                     Action<> orderAction, Action<> exitAction) {
  cachedOrder = std::move(order);
  // Read through cachedOrder, since `order` was moved from and is empty by now.
  remainingOrderCount = cachedOrder->ItemCount;
  requestExitAction = std::move(exitAction);
  if (!heldItemParent) heldItemParent = Owner().FindBelow("HeldItemParent");
  movement->SetDefaultSpeed(CurrentLevelPropertiesAccessor::BaseCustomerSpeed());
  RefreshSpeed();
  // The counter is chosen when StartMovement runs this, not during Setup, so the choice fits the
  // floor at that moment.
  initialMoveAction = [this, getServeNode, orderAction] { GoTo(getServeNode(), orderAction); };
}

void Customer::SetupVisuals() {
  Cosmetics::RuntimeCharacterModelLookup::Load().GetRandomCustomerModel().Copy(modelHolder.Get());
  // The animator belongs to the copied model, so there is none before this. That is why the other
  // methods check it before use.
  animator = modelHolder->GetBelow<Animator>();
}

void Customer::SetBigSpender() {
  isBigSpender = true;
  bigSpenderIdleParticles->Owner().SetActive(true);
}

void Customer::SetFloating() {
  if (animator) animator->SetTrigger(kFloating);
}

void Customer::GoTo(CustomerServeNode* counter, const Action<>& orderAction) {
  serveNode = counter;
  if (!counter) return requestExitAction();
  // The counter calls this with a place and says whether arriving there should raise the order;
  // otherwise the customer just turns to face it. `orderAction` is captured by copy because the
  // walk can outlast the reference.
  const auto stepUp = [this, orderAction](Vec3 place, bool shouldCreateOrder) {
    SetMovementTarget(place, [this, orderAction, shouldCreateOrder] {
      movement->RotateToFaceTarget(InteractPoint(), kTurnSeconds);
      if (shouldCreateOrder) orderAction();
    });
  };
  counter->AddCustomerToProcess({this, stepUp});
}

CustomerServeNode* Customer::ServeNode() const { return serveNode.Get(); }

// Needs a counter, so it is valid only once GoTo has found one.
Object& Customer::InteractPoint() const { return serveNode->UsePoint(); }

void Customer::EnableMovement() { movement->SetEnabled(true); }

void Customer::DisableMovement() { movement->SetEnabled(false); }

// Sets the same multiplier as RefreshSpeed, so the next change of global or customer speed writes
// over this value.
void Customer::SetMovementSpeedModifier(double value) { movement->SetSpeedMultiplier(value); }

// The factors multiply: a global 1.5, a customer modifier of 2 and a buff of 1 give 3.
void Customer::RefreshSpeed() {
  movement->SetSpeedMultiplier(GlobalSpeedModifierController::GlobalSpeedModifier() *
                               CustomerManager::CustomerMoveSpeedModifier() *
                               Economy::GlobalBuffManager::GetBuff("buffCustomerWalkSpeed", true));
}

void Customer::SetMovementTarget(Vec3 position, Action<> onArrive) {
  // EachFrame switches the component off after a walk, so each new one has to switch it on again.
  SetEnabled(true);
  const RoutineHandle move =
      movement->MoveToPosition(position, MovementController::kUsualTolerance, std::move(onArrive));
  // A move that is already over on return must not replace `walk`, which may hold another one
  // begun from within `onArrive`.
  if (move.IsRunning()) walk = move;
}

void Customer::EachFrame() {
  const float speed = movement->GetCurrentSpeed();
  if (animator) animator->SetFloat(kSpeed, speed);
  // Speed alone isn't enough, as it can be 0 while the walk's routine still runs. The animator
  // gets its 0 above before the frames stop; otherwise it would keep the last walking speed.
  if (speed == 0 && !walk.IsRunning()) SetEnabled(false);
}

void Customer::SetPosition(Vec3 position, bool withParticles) {
  movement->SetPosition(position);
  if (withParticles) teleportEffectsHolder->SetActive(true);
}

void Customer::OnOrderTaken() {
  orderDisplay->ShowDisplay(Wish());
  remainingOrderCount = cachedOrder->ItemCount;
  orderDisplay->UpdateDisplay(remainingOrderCount);
}

// Writes into the shared order, so whoever else holds it sees the new product. A hidden display
// needs nothing, because OnOrderTaken reads the wish when it shows it.
void Customer::ChangeWish(int product) {
  cachedOrder->ItemId = product;
  if (orderDisplay->Owner().IsActiveSelf()) orderDisplay->ShowDisplay(product);
}

Item* Customer::HeldItem() const { return heldItem.Get(); }

void Customer::AddItem(Item& item) {
  // One item is held at a time: the previous one is reset before its reference is replaced.
  if (heldItem) heldItem->ResetItem();
  heldItem = item;
  PutInto(*heldItemParent, item.Owner());
  item.HideValue();
  ShowHolding(true);
  // The count still includes the item being added. In an order of 3 it reads 3, 2 and 1, so the
  // third item gets past this line, provided that DecrementOrderCount follows AddItem.
  if (remainingOrderCount != 1) return;
  onItemAdded.Raise(item);
  RollTip();
}

void Customer::RollTip() const {
  using Economy::Tips::TipManager;
  // A counter keeps one waiting tip at a time. The draw comes last, so no chance is rolled when
  // tips are off or one is already waiting.
  if (!TipManager::TipsEnabled() || serveNode->TipWaiting() || !Random::Chance(TipManager::TipChance())) return;
  const bool isBig = TipManager::ShouldClaimBigTip();
  const double seconds = isBig ? TipManager::BigTipValue() : TipManager::TipValue();
  // Tip values are seconds of one worker's earnings: 60 seconds at 5 per second make a tip of 300.
  serveNode->SetTipWaiting(CurrentLevelPropertiesAccessor::GetOneWorkersEarningsPerSecond(true) * seconds, isBig);
}

// With false the item is only let go and stays as it is for its next holder. A second call finds
// nothing held, so Despawn followed by WhenDestroyed resets the item once.
void Customer::RemoveItem(bool destroyItem) {
  if (destroyItem && heldItem) heldItem->ResetItem();
  heldItem = nullptr;
  ShowHolding(false);
}

void Customer::DecrementOrderCount() {
  --remainingOrderCount;
  orderCompleteParticles->Play();
  orderDisplay->UpdateDisplay(remainingOrderCount);
  // Compares with exactly zero, so a further call, which takes the count to -1, doesn't ask for
  // the exit again.
  if (remainingOrderCount != 0) return;
  ++*servedThisRun;
  requestExitAction();
}

void Customer::AddExtraModel(Ref<Object> model) {
  extraItemModel = std::move(model);
  PutInto(*heldItemParent, *extraItemModel);
  ShowHolding(true);
}

Ref<Object> Customer::RemoveExtraModel() {
  // The pose stays if an ordinary item is still in hand. The caller receives the model, which
  // hangs below heldItemParent until it is moved.
  ShowHolding(static_cast<bool>(heldItem));
  return std::exchange(extraItemModel, {});
}

void Customer::ShowHolding(bool isHolding) {
  if (animator) animator->SetBool(kHolding, isHolding);
}

void Customer::Leave(CustomerExitNode* exitNode, Action<> onComplete) {
  // A customer who found no room has no counter to free.
  if (serveNode) serveNode->SetOccupied(false);
  orderDisplay->HideDisplay();
  // Stored before either way out, since Despawn calls it.
  despawnAction = std::move(onComplete);
  if (!exitNode) return Despawn();
  exitNode->AddCustomer(*this);
}

// The item goes first: whatever hangs below an object when that is destroyed goes with it.
void Customer::Despawn() {
  RemoveItem(true);
  despawnAction();
}

// RemoveExtraModel is wrapped in a lambda that drops the returned reference, so the operation
// gives nothing back.
void Customer::Describe(TypeOf<Customer>& type) {
  type.Base<Component>()
      .Field("movement", &Customer::movement)
      .Field("modelHolder", &Customer::modelHolder)
      .Field("heldItemParent", &Customer::heldItemParent)
      .Field("orderDisplay", &Customer::orderDisplay)
      .Field("orderCompleteParticles", &Customer::orderCompleteParticles)
      .Field("bigSpenderIdleParticles", &Customer::bigSpenderIdleParticles)
      .Field("teleportEffectsHolder", &Customer::teleportEffectsHolder)
      .Field("onItemAdded", &Customer::onItemAdded)
      .Operation("EnableMovement", &Customer::EnableMovement)
      .Operation("DisableMovement", &Customer::DisableMovement)
      .Operation("SetMovementSpeedModifier", &Customer::SetMovementSpeedModifier)
      .Operation("SetFloating", &Customer::SetFloating)
      .Operation("AddExtraModel", &Customer::AddExtraModel)
      .Operation("RemoveExtraModel", [](Customer& customer) { customer.RemoveExtraModel(); });
}
static const Registered<Customer> registered;

}  // namespace Gameplay::Customers
