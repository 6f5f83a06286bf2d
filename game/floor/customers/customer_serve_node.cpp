/*
 * Runs a counter as a small state machine around `occupied` and a list of callbacks for those in
 * line. AddCustomerToProcess either claims the counter or appends to the list, and
 * SetOccupied(false) hands the counter to the first in it. Apart from that, the counter holds one
 * tip, which is mirrored in `waitingTips` so that WhenStarted can put it back after a reload.
 */
#include "game/floor/customers/customer_serve_node.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/floor/customers/tip_object.h"
#include "game/save/saved.h"
#include "game/ui/scene/raycast_on_touch.h"

namespace Gameplay::Customers {

using namespace engine;
using namespace Zorv::Save;

// By the counter's name. A tip lies there until somebody takes it, also while the stage isn't loaded.
static StaticSaved<CustomerServeNode, MultiSaveValueOf<SaveValueDictionaryStringDouble>> waitingTips(
    "WaitingTips", MultiSaveGroup::GameplayType);

static const StartupHook hook([] {
  // Without this, a counter of the same name in the new stage would find the old stage's tip.
  Stages::StageManager::OnStageChanged() += [] { waitingTips->CurrentSaveValue().SetValue({}); };
});

void CustomerServeNode::WhenStarted() {
  RaycastOnTouch::OnRaycastHit() += {this, &CustomerServeNode::OnTap};
  // ForgetTip removes the saved entry and SetTipWaiting writes it again. The size isn't saved, so
  // a restored tip is shown as a small one.
  if (const double left = ForgetTip(); left > 0) SetTipWaiting(left, false);
}

void CustomerServeNode::AddCustomerToProcess(const ProcessCustomerDelegate& callback) {
  if (!std::exchange(occupied, true)) return callback(Owner().Position(), true);
  // Read before the push, while the size is still the index of the next point: with two in line,
  // the third gets queuePoints[2].
  const Vec3 place = queuePoints.at(pendingCustomerProcesses.size())->Position();
  pendingCustomerProcesses.push_back(callback);
  callback(place, false);
}

void CustomerServeNode::TryProcessNext() {
  if (pendingCustomerProcesses.empty()) return;
  // A copy, because the erase destroys the entry.
  const ProcessCustomerDelegate next = pendingCustomerProcesses.front();
  pendingCustomerProcesses.erase(pendingCustomerProcesses.begin());
  occupied = true;
  next(Owner().Position(), true);
  for (std::size_t i = 0; i < pendingCustomerProcesses.size(); ++i) {
    pendingCustomerProcesses[i](queuePoints.at(i)->Position(), false);
  }
}

// Occupied() can still be true after SetOccupied(false), as the next in line claims the counter at
// once.
void CustomerServeNode::SetOccupied(bool occupiedState) {
  occupied = occupiedState;
  if (!occupied) TryProcessNext();
}

TipObject& CustomerServeNode::TipObjectHolder() const { return *tipObjectHolder; }

void CustomerServeNode::SetTipWaiting(double value, bool isBigTip) {
  tipWaiting = true;
  tipValue = value;
  tipObjectHolder->SetTipActive(isBigTip, value);
  waitingTips->CurrentSaveValue().Value()[CounterName()] = value;
}

// Gives 0 when nothing is saved, which WhenStarted takes as no tip.
double CustomerServeNode::ForgetTip() const {
  auto& tips = waitingTips->CurrentSaveValue().Value();
  const auto tip = tips.find(CounterName());
  if (tip == tips.end()) return 0;
  const double value = tip->second;
  tips.erase(tip);
  return value;
}

// Counters whose parents share a name also share one saved tip.
std::string CustomerServeNode::CounterName() const {
  const Object* counter = Owner().Parent();
  return counter ? counter->Name() : Owner().Name();
}

void CustomerServeNode::CollectTip() {
  // The exchange clears the flag first, so a second tap pays nothing.
  if (!std::exchange(tipWaiting, false)) return;
  ForgetTip();
  Economy::CurrencyWallet::Coins().AddCurrency(std::exchange(tipValue, 0), {"customer_tip_collected"});
  tipObjectHolder->OnClaim();
}

bool CustomerServeNode::CheckContainsTransform(const Object* object) const {
  return object && object->IsBelow(Owner());
}

void CustomerServeNode::OnTap(const std::vector<Object*>& hits) {
  // However many parts of the counter one tap hits, it collects once.
  if (std::ranges::any_of(hits, [this](const Object* hit) { return CheckContainsTransform(hit); })) CollectTip();
}

void CustomerServeNode::Describe(TypeOf<CustomerServeNode>& type) {
  type.Base<CustomerNode>()
      .Field("usePoint", &CustomerServeNode::usePoint)
      .Field("queuePoints", &CustomerServeNode::queuePoints)
      .Field("tipObjectHolder", &CustomerServeNode::tipObjectHolder)
      .Operation("SetOccupied", &CustomerServeNode::SetOccupied)
      .Operation("CollectTip", &CustomerServeNode::CollectTip);
}
static const Registered<CustomerServeNode> registered;

}  // namespace Gameplay::Customers
