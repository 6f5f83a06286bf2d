/*
 * Keeps the shown task points behind the real balance until the effect that carries them arrives.
 * A gain is queued, and the shown amount is the balance less all that is queued. DisplayEffect
 * takes one gain off the queue, lets a popoff show it and starts a routine that moves the progress
 * to the new amount. Each step of that motion goes out through OnUpdateAmount, which the readout
 * at the end follows. A newly initialised balance drops the queue and stops the motion.
 */
#include "game/events/checklist/task_point_counter.h"

#include <cmath>

#include "engine/text/format.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/events/checklist/checklist_event_currency_wallet.h"
#include "game/events/checklist/checklist_event_effects.h"
#include "game/framework/text/currency_helper.h"
#include "game/framework/time/time_callback_handler.h"

namespace Gameplay::Events::ChecklistEvent {

using Counter = ChecklistEventTaskPointDisplayEffect;
using Popoff = ChecklistEventTaskPointIncrementPopoff;
using Zorv::Helper::CurrencyHelper::AsCurrency;

void Popoff::Display(double amount, engine::Action<> onGone) {
  Owner().SetActive(true);
  onSetCount.Raise(engine::Format(format, AsCurrency(amount)));
  // Set before the timer starts, because Leave calls it.
  whenGone = std::move(onGone);
  // Also while its screen is closed, or the amount would stand there at the next opening.
  Zorv::Timing::TimeCallbackHandler::CallbackAfterTime(lifespan, {this, &Popoff::Leave});
}

void Popoff::Leave() {
  Owner().SetActive(false);
  // The object is switched off first, so a popoff that goes back to the pool is already hidden.
  whenGone();
}

void Popoff::Describe(engine::TypeOf<Popoff>& type) {
  type.Base<engine::Component>()
      .Field("onSetCount", &Popoff::onSetCount)
      .Field("format", &Popoff::format)
      .Field("lifespan", &Popoff::lifespan);
}
static const engine::Registered<Popoff> popoff;

double Counter::CurrentAmount() const {
  double amount = ChecklistEventCurrencyManager::GetCurrentCurrency(ChecklistEventCurrencyType::TaskPoint);
  // The loop empties a copy, as a std::queue can't be walked, and the member stays whole. With a
  // balance of 120 and gains of 50 and 20 queued, the result is 50.
  for (auto inTheAir = taskPointIncrements; !inTheAir.empty(); inTheAir.pop()) amount -= inTheAir.front();
  return amount;
}

void Counter::WhenStarted() {
  ChecklistEventCurrencyManager::OnCurrencyChangeDelta() += {this, &Counter::HandleCurrencyChange};
  ChecklistEventCurrencyWallet::OnCurrencyInitialised() += {this, &Counter::HandleCurrencyInitialised};
  // Without this the first motion would start from 0 instead of the amount already there.
  cachedProgress = CurrentAmount();
  ShowAmount();
}

// A new balance knows of nothing in the air.
void Counter::HandleCurrencyInitialised(ChecklistEventCurrencyType currency, double) {
  if (currency != ChecklistEventCurrencyType::TaskPoint) return;
  // A routine left running would go on writing its old target into cachedProgress.
  progressRoutine.Stop();
  taskPointIncrements = {};
  cachedProgress = CurrentAmount();
  ShowAmount();
}

void Counter::ShowAmount() const { onSetDisplayAmount.Raise(AsCurrency(CurrentAmount())); }

void Counter::HandleCurrencyChange(ChecklistEventCurrencyType currency, double change) {
  // Only gains fly, so a decrease puts nothing in the queue.
  if (currency != ChecklistEventCurrencyType::TaskPoint || change <= 0) return;
  taskPointIncrements.push(change);
  ShowAmount();
}

void Counter::DisplayEffect() {
  onTrigger.Raise();
  // The queue can be empty when an effect arrives, for instance after a new balance cleared it.
  // Then there is no popoff, but the amount and the motion are still brought up to date.
  if (!taskPointIncrements.empty()) {
    const double amount = taskPointIncrements.front();
    // The gain must leave the queue before CurrentAmount is read below, or it would still be held
    // back. Gains leave in the order they came.
    taskPointIncrements.pop();
    HandlePopoff(amount);
  }
  ShowAmount();
  // Only one motion may write cachedProgress. The next one starts from wherever this one stopped,
  // so effects in quick succession don't make the progress jump.
  progressRoutine.Stop();
  progressRoutine = StartRoutine(RunProgress(CurrentAmount()));
}

void Counter::HandlePopoff(double amount) {
  // The pool grows only when no popoff is idle, so it ends up with as many copies as were ever
  // shown at once.
  if (popoffPool.empty()) popoffPool.emplace(popoffTemplate->Owner().Copy(popoffHolder.Get()).Require<Popoff>());
  const engine::Ref<Popoff> idle = popoffPool.front();
  popoffPool.pop();
  // The counter that the player sees lies on another screen.
  if (const engine::Object* seen =
          ChecklistEffectAnchorTarget::TryGetAnchorTarget(ChecklistEventEffectType::TaskPoints))
    idle->Owner().SetPosition(seen->Position());
  // The popoff is captured by value and returns to the pool once it has left, so it can't be
  // reused while it is still shown.
  idle->Display(amount, {this, [this, idle] { popoffPool.push(idle); }});
}

engine::Routine Counter::RunProgress(double target) {
  const double start = cachedProgress;
  for (float elapsed = 0; elapsed <= taskPointProgressTime; elapsed += engine::Time::Delta()) {
    // With a linear curve, a time of 2 seconds, a start of 50 and a target of 100, the value after
    // 1 second is 75.
    cachedProgress = start + (target - start) * taskPointProgressCurve.Evaluate(elapsed / taskPointProgressTime);
    OnUpdateAmount().Raise(cachedProgress);
    co_await engine::NextFrame{};
  }
  // The last frame of the loop can fall short of the full time, so the target is set exactly here.
  cachedProgress = target;
  OnUpdateAmount().Raise(cachedProgress);
}

void Counter::Describe(engine::TypeOf<Counter>& type) {
  type.Base<engine::Component>()
      .Field("popoffTemplate", &Counter::popoffTemplate)
      .Field("popoffHolder", &Counter::popoffHolder)
      .Field("onTrigger", &Counter::onTrigger)
      .Field("onSetDisplayAmount", &Counter::onSetDisplayAmount)
      .Field("taskPointProgressTime", &Counter::taskPointProgressTime)
      .Field("taskPointProgressCurve", &Counter::taskPointProgressCurve)
      .Operation("DisplayEffect", &Counter::DisplayEffect);
}
static const engine::Registered<Counter> counter;

namespace {

// Shows the counter's amount on a screen that is only there at times.
class ChecklistEventTaskPointReadout : public engine::Component {
  using Self = ChecklistEventTaskPointReadout;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>().Field("onSetAmount", &Self::onSetAmount);
  }

 private:
  void WhenCreated() override { Counter::OnUpdateAmount() += {this, &Self::Show}; }
  void WhenEnabled() override {
    // No motion may be running when the screen opens, so the balance is read directly instead of
    // waiting for an update.
    Show(ChecklistEventCurrencyManager::GetCurrentCurrency(ChecklistEventCurrencyType::TaskPoint));
  }
  // The motion passes through fractions, and rounding down shows a point only once it is reached:
  // 74.9 reads as 74.
  void Show(double amount) { onSetAmount.Raise(AsCurrency(std::floor(amount))); }

  engine::SceneEvent<std::string> onSetAmount;
};
const engine::Registered<ChecklistEventTaskPointReadout> readout;

}  // namespace

}  // namespace Gameplay::Events::ChecklistEvent
