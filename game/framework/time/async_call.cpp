#include "game/framework/time/async_call.h"

#include <map>
#include <typeindex>

#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Timing {

static constinit engine::Static<std::map<std::type_index, std::shared_ptr<AsyncCall<>>>> primaryActiveCalls;

void AsyncCall<>::Call(const engine::Action<>& onComplete, float retryOnFailIndefinitelyDelay) {
  if (isCompleted) return onComplete();
  retryDelay = retryOnFailIndefinitelyDelay;
  completeActions += onComplete;
  if (std::exchange(isInProgress, true)) return;

  if (OnlyAllowOneActiveInstance()) {
    const auto [primary, isFirst] = primaryActiveCalls->try_emplace(typeid(*this), shared_from_this());
    if (!isFirst) return primary->second->completedCallAction += {shared_from_this(), &AsyncCall::OnPrimaryComplete};
  }
  Process();
}

void AsyncCall<>::Process() {
  ProcessCall({shared_from_this(), &AsyncCall::OnSuccess}, {shared_from_this(), &AsyncCall::OnFail});
}

void AsyncCall<>::OnSuccess() {
  wasSuccess = true;
  End();
}

void AsyncCall<>::OnFail() {
  if (retryDelay == 0) return End();
  TimeCallbackHandler::CallbackAfterUnscaledTime(retryDelay, {shared_from_this(), &AsyncCall::Process});
}

void AsyncCall<>::OnPrimaryComplete(const AsyncCall* primary) {
  if (!primary->wasSuccess) return OnFail();
  TakeResultFrom(*primary);
  OnSuccess();
}

void AsyncCall<>::End() {
  isCompleted = true;
  isInProgress = false;
  // Before the callbacks: one of them may start the next primary.
  const auto primary = primaryActiveCalls->find(typeid(*this));
  if (primary != primaryActiveCalls->end() && primary->second.get() == this) primaryActiveCalls->erase(primary);
  std::exchange(completeActions, {}).RaiseGuarded();
  std::exchange(completedCallAction, {}).RaiseGuarded(this);
}

}  // namespace Zorv::Timing
