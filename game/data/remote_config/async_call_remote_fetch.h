// Waits for the run's first remote values, but not for long.
#pragma once

#include "game/framework/time/async_call.h"
#include "game/framework/time/set_timer.h"

namespace Zorv::RemoteConfig {

// Fails after five seconds without a successful fetch; a failed fetch doesn't end the wait.
class AsyncCallRemoteFetch : public Timing::AsyncCall<bool> {
  void ProcessCall(engine::Action<bool> onComplete, engine::Action<> onFail) override;
  void OnFetched() { EndWait(true); }
  void EndWait(bool completed);

  engine::Action<bool> onValues;
  engine::Action<> onTimeOut;
  engine::Ref<Timing::SetTimer> timer;
};

}  // namespace Zorv::RemoteConfig
