#include "game/framework/time/async_call.h"

#include <map>
#include <set>
#include <typeindex>

#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Timing {

struct AsyncCall<>::State {
  // A caller's callback often holds the call, to read its result; unanswered, the two would keep each other for ever.
  ~State() {
    for (const auto& call : running) call->completeActions.Clear();
  }

  std::set<std::shared_ptr<AsyncCall>> running;
  std::map<std::type_index, AsyncCall*> primaryActiveCalls;
};
constinit engine::Static<AsyncCall<>::State> AsyncCall<>::state;

void AsyncCall<>::Call(const engine::Action<>& onComplete, float retryOnFailIndefinitelyDelay) {
  if (isCompleted) return onComplete();
  state->running.insert(shared_from_this());
  retryDelay = retryOnFailIndefinitelyDelay;
  completeActions += onComplete;
  if (std::exchange(isInProgress, true)) return;

  AsyncCall* primary = this;
  if (OnlyAllowOneActiveInstance()) primary = state->primaryActiveCalls.try_emplace(typeid(*this), this).first->second;
  if (primary == this) return Process();
  awaitsAnswer = true;
  primary->completedCallAction += {this, &AsyncCall::OnPrimaryComplete};
}

// Left in progress after an error, it would hold up every later call of its class.
void AsyncCall<>::Process() {
  awaitsAnswer = true;
  if (!engine::Guarded(this, [&] { ProcessCall({this, &AsyncCall::OnSuccess}, {this, &AsyncCall::OnFail}); })) OnFail();
}

void AsyncCall<>::OnSuccess() {
  if (!std::exchange(awaitsAnswer, false)) return;
  wasSuccess = true;
  End();
}

void AsyncCall<>::OnFail() {
  if (!std::exchange(awaitsAnswer, false)) return;
  if (retryDelay == 0) return End();
  TimeCallbackHandler::CallbackAfterUnscaledTime(retryDelay, {this, &AsyncCall::Process});
}

void AsyncCall<>::OnPrimaryComplete(const AsyncCall* primary) {
  if (!primary->wasSuccess) return OnFail();
  TakeResultFrom(*primary);
  OnSuccess();
}

void AsyncCall<>::End() {
  isCompleted = true;
  isInProgress = false;
  // The operation that has just answered may still be under way.
  TimeCallbackHandler::CallbackNextFrame([self = shared_from_this()] {});
  state->running.erase(shared_from_this());
  // Before the callbacks: one of them may start the next primary.
  std::erase_if(state->primaryActiveCalls, [this](const auto& entry) { return entry.second == this; });
  std::exchange(completeActions, {}).RaiseGuarded();
  std::exchange(completedCallAction, {}).RaiseGuarded(this);
}

}  // namespace Zorv::Timing
