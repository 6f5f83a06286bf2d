// Criteria on what lies beyond the device: the connection and the server's time.
#include "game/framework/conditions/criterion.h"
#include "game/framework/time/server_time_manager.h"
#include "game/framework/web/connectivity_manager.h"

namespace Zorv::Conditions {

// Holds while the device is connected. IsEnabled reads the connection afresh on each call, so a
// change of connectivity only has to prompt a new reading and needn't carry the new value.
class CriterionConnectedInternet : public Criterion {
  bool IsEnabled() const override { return Web::ConnectivityManager::IsConnected(); }
  std::string CriterionSearchGroupCategory() const override { return "Player"; }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    Web::ConnectivityManager::OnConnectivityChanged() += onRefreshState;
  }
};
static const engine::Registered<CriterionConnectedInternet> connectedInternet;

// Asks whether the server's time is known, not what it is. The arrival of a time only triggers the
// report; the answer still comes from IsEnabled.
class CriterionHasServerTime : public Criterion {
  bool IsEnabled() const override { return Timing::ServerTimeManager::HasServerTime(); }
  std::string CriterionSearchGroupCategory() const override { return "Server Time"; }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    Timing::ServerTimeManager::ServerTimeReceivedAction().Resubscribe(onRefreshState);
  }
};
static const engine::Registered<CriterionHasServerTime> hasServerTime;

}  // namespace Zorv::Conditions
