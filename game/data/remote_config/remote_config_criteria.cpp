// Criteria on how far remote configuration has come in this run.
#include "engine/types/describe.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::RemoteConfig {

// True as soon as the manager reports that it is initialized, whether or not any values have been
// fetched yet; the criterion below waits for those.
class CriterionRemoteConfigInitialized : public Conditions::Criterion {
  bool IsEnabled() const override { return RemoteConfigManager::IsInitialized(); }
  std::string CriterionSearchGroupCategory() const override { return "Remote Config"; }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    // Passes the condition's own refresh on to the event, so no handler of this class stands in
    // between.
    RemoteConfigManager::InitializedAction() += onRefreshState;
  }
};
static const engine::Registered<CriterionRemoteConfigInitialized> initialized;

class CriterionRemoteConfigFetched : public Conditions::Criterion {
  bool IsEnabled() const override { return RemoteConfigManager::HasFetchedValues(); }
  std::string CriterionSearchGroupCategory() const override { return "Remote Config"; }
  void OnInitialize(const engine::Action<>&) override {
    if (IsEnabled()) return;
    // Added only while values are still awaited. OnFetched takes the handler off again, so it
    // serves for a single fetch.
    RemoteConfigManager::FetchValuesCompleteAction() += {this, &CriterionRemoteConfigFetched::OnFetched};
  }

  void OnFetched() {
    RemoteConfigManager::FetchValuesCompleteAction() -= {this, &CriterionRemoteConfigFetched::OnFetched};
    // Has the condition ask again, now that the fetch it waited for is complete.
    OnRefreshState();
  }
};
static const engine::Registered<CriterionRemoteConfigFetched> fetched;

}  // namespace Zorv::RemoteConfig
