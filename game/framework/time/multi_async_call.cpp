/*
 * Starts the members and gathers their ends into one report. The callbacks hold the group and so
 * keep it alive, and isComplete lets only the first reason to end count.
 */
#include "game/framework/time/multi_async_call.h"

#include <algorithm>

#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Timing {

void MultiAsyncCall::Call(const engine::Action<>& onComplete) {
  if (isComplete) return onComplete();
  const std::shared_ptr<MultiAsyncCall> self = shared_from_this();
  completeActions += onComplete;
  for (const auto& call : asyncCalls) call->Call({self, &MultiAsyncCall::EndIfDone});
  if (asyncCalls.empty()) End();
  if (timeout != 0) TimeCallbackHandler::CallbackAfterUnscaledTime(timeout, {self, &MultiAsyncCall::OnTimeout});
}

bool MultiAsyncCall::AllCallsHaveFinished() const { return std::ranges::all_of(asyncCalls, &AsyncCall<>::IsCompleted); }

bool MultiAsyncCall::AllCallsSucceeded() const { return std::ranges::none_of(asyncCalls, &AsyncCall<>::DidFail); }

void MultiAsyncCall::EndIfDone() {
  if (!isComplete && (AllCallsHaveFinished() || (exitOnFirstFail && !AllCallsSucceeded()))) End();
}

void MultiAsyncCall::OnTimeout() {
  if (isComplete) return;
  didTimeout = true;
  End();
}

void MultiAsyncCall::End() {
  // Set before the callbacks run, so a Call made from one of them is answered at once. The
  // exchange empties the list first, so no callback is raised twice.
  isComplete = true;
  std::exchange(completeActions, {}).Raise();
}

}  // namespace Zorv::Timing
