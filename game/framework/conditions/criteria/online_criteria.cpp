// Criteria on what lies beyond the device: remote flags, the connection and the server's time.
#include "game/data/remote_config/remote_config_manager.h"
#include "game/data/remote_config/remote_values.h"
#include "game/framework/conditions/criterion.h"
#include "game/framework/time/server_time_manager.h"
#include "game/framework/web/connectivity_manager.h"

namespace Zorv::Conditions {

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
    onRefreshState();
  }

  RemoteConfig::RemoteBool remoteValue;
};
static const engine::Registered<CriterionRemoteBool> remoteBool;

class CriterionConnectedInternet : public Criterion {
  bool IsEnabled() const override { return Web::ConnectivityManager::IsConnected(); }
  std::string CriterionSearchGroupCategory() const override { return "Player"; }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    Web::ConnectivityManager::OnConnectivityChanged() += onRefreshState;
  }
};
static const engine::Registered<CriterionConnectedInternet> connectedInternet;

class CriterionHasServerTime : public Criterion {
  bool IsEnabled() const override { return Timing::ServerTimeManager::HasServerTime(); }
  std::string CriterionSearchGroupCategory() const override { return "Server Time"; }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    Timing::ServerTimeManager::ServerTimeReceivedAction().Resubscribe(onRefreshState);
  }
};
static const engine::Registered<CriterionHasServerTime> hasServerTime;

}  // namespace Zorv::Conditions
