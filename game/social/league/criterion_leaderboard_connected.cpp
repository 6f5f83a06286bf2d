// Holds while the league can be reached.
#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"
#include "game/social/league/social_leaderboard_connectivity_manager.h"

namespace Zorv::Conditions {

using Game::Social::SocialLeaderboardConnectivityManager;

// Its answer is the manager's cached one, which is false until the device has been asked for the
// first time.
class CriterionLeaderboardConnected : public Criterion {
  bool IsEnabled() const override { return SocialLeaderboardConnectivityManager::IsConnected(); }
  std::string CriterionSearchGroupCategory() const override { return "Leaderboard"; }
  // Without this subscription nothing here would announce a change. The manager's first check
  // raises the event too, so an early false is looked at again.
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    SocialLeaderboardConnectivityManager::OnConnectivityChanged() += onRefreshState;
  }
};
static const engine::Registered<CriterionLeaderboardConnected> leaderboardConnected;

}  // namespace Zorv::Conditions
