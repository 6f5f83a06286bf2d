/*
 * Completes with true at once if values have been fetched, and otherwise lets the first successful
 * fetch or a timer decide. Both ways end in EndWait, which takes down the two before it reports.
 */
#include "game/data/remote_config/async_call_remote_fetch.h"

#include "engine/scene/object.h"
#include "game/data/remote_config/remote_config_manager.h"

namespace Zorv::RemoteConfig {

constexpr float kWaitSeconds = 5;

void AsyncCallRemoteFetch::ProcessCall(engine::Action<bool> onComplete, engine::Action<> onFail) {
  if (RemoteConfigManager::HasFetchedValues()) return onComplete(true);
  onValues = std::move(onComplete);
  onTimeOut = std::move(onFail);
  timer = &Timing::SetTimer::StartTimer(kWaitSeconds, {this, [this] { EndWait(false); }}, /*repeating=*/false,
                                        "Timer_Analytics_Remote_Fetch", /*keepAcrossScenes=*/true);
  RemoteConfigManager::FetchValuesCompleteAction() += {this, &AsyncCallRemoteFetch::OnFetched};
}

void AsyncCallRemoteFetch::EndWait(bool completed) {
  // Both are undone before the callbacks run, so that a late fetch or timer can't report a second
  // outcome.
  RemoteConfigManager::FetchValuesCompleteAction() -= {this, &AsyncCallRemoteFetch::OnFetched};
  if (timer) timer->ActivateTimer(false);
  timer = nullptr;
  if (completed) return onValues(true);
  onTimeOut();
}

}  // namespace Zorv::RemoteConfig
