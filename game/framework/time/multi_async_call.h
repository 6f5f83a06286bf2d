// Runs several calls together and reports once: when all have ended, at the first failure if asked, or on a time-out.
#pragma once

#include <memory>
#include <vector>

#include "game/framework/time/async_call.h"

namespace Zorv::Timing {

// Make it with std::make_shared. Its members don't retry, and run on after the group has ended.
class MultiAsyncCall : public std::enable_shared_from_this<MultiAsyncCall> {
 public:
  using Calls = std::vector<std::shared_ptr<AsyncCall<>>>;

  // The time-out is in unscaled seconds, and 0 is none.
  MultiAsyncCall(Calls asyncCalls, bool exitOnFirstFail, float timeout = 0)
      : asyncCalls(std::move(asyncCalls)), exitOnFirstFail(exitOnFirstFail), timeout(timeout) {}

  void Call(const engine::Action<>& onComplete);

  bool IsComplete() const { return isComplete; }
  bool DidTimeout() const { return didTimeout; }
  bool AllCallsHaveFinished() const;
  // A call that still runs counts as succeeded.
  bool AllCallsSucceeded() const;

 private:
  void EndIfDone();
  void OnTimeout();
  void End();

  Calls asyncCalls;
  bool exitOnFirstFail;
  bool didTimeout = false;
  float timeout;
  bool isComplete = false;
  engine::Event<> completeActions;
};

}  // namespace Zorv::Timing
