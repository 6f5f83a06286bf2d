// Criteria on remote configuration: on one flag of it, and on how far it has come in this run.
#include "engine/types/describe.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/data/remote_config/remote_values.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Conditions {

// Follows one remote flag. IsEnabled reads the flag anew on each call and keeps no copy, so the
// subscriptions serve only to have the condition ask again.
class CriterionRemoteBool : public Criterion {
 public:
  bool IsEnabled() const override { return remoteValue.Value(); }
  std::string CriterionSearchGroupCategory() const override { return "Remote Config"; }
  std::string CriterionSummaryDisplayString() const override { return remoteValue.Key(); }

  static void Describe(engine::TypeOf<CriterionRemoteBool>& type) {
    type.Base<Criterion>().Field("remoteValue", &CriterionRemoteBool::remoteValue);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    remoteValue.SubscribeToValueChangeDetection(onRefreshState);
    RemoteConfig::RemoteConfigManager::FetchValuesCompleteAction() += onRefreshState;
    // The subscriptions above tell of what happens from now on; this call lets the condition take
    // in the value that is already there.
    onRefreshState();
  }

  RemoteConfig::RemoteBool remoteValue;
};
static const engine::Registered<CriterionRemoteBool> remoteBool;

}  // namespace Zorv::Conditions

namespace Zorv::RemoteConfig {

// Keeps no state of its own: the answer comes from the manager on each call, and the subscription
// just prompts a refresh when initialization is announced.
class CriterionRemoteConfigInitialized : public Conditions::Criterion {
  bool IsEnabled() const override { return RemoteConfigManager::IsInitialized(); }
  std::string CriterionSearchGroupCategory() const override { return "Remote Config"; }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    RemoteConfigManager::InitializedAction() += onRefreshState;
  }
};
static const engine::Registered<CriterionRemoteConfigInitialized> initialized;

class CriterionRemoteConfigFetched : public Conditions::Criterion {
  bool IsEnabled() const override { return RemoteConfigManager::HasFetchedValues(); }
  std::string CriterionSearchGroupCategory() const override { return "Remote Config"; }
  void OnInitialize(const engine::Action<>&) override {
    // Once values have been fetched, IsEnabled already answers true and there is nothing to wait
    // for, so no handler is added.
    if (IsEnabled()) return;
    RemoteConfigManager::FetchValuesCompleteAction() += {this, &CriterionRemoteConfigFetched::OnFetched};
  }

  void OnFetched() {
    // The first fetch is enough, so later ones cause no refresh here. The removal names the same
    // object and method as the addition in OnInitialize, which is how the handler is found.
    RemoteConfigManager::FetchValuesCompleteAction() -= {this, &CriterionRemoteConfigFetched::OnFetched};
    OnRefreshState();
  }
};
static const engine::Registered<CriterionRemoteConfigFetched> fetched;

}  // namespace Zorv::RemoteConfig
