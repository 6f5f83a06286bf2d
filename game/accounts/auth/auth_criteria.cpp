// The criteria that ask about the player's account.
#include "game/accounts/auth/authentication_controller.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/data/remote_config/remote_csv.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Conditions {

using Authentication::AuthenticationController;

// The answer is read from the controller each time and nothing is kept here, so the refresh
// callback only has to make the owner ask again.
class CriterionAuthenticated : public Criterion {
  bool IsEnabled() const override { return AuthenticationController::IsAuthenticated(); }
  std::string CriterionSearchGroupCategory() const override { return "Authentication"; }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    AuthenticationController::PrimaryAuthenticationCompleteAction() += onRefreshState;
  }
};
static const engine::Registered<CriterionAuthenticated> authenticated;

// For testers: the player's id stands in a remote list.
class CriterionAuthPlayerIdMatch : public Criterion {
 public:
  // Gives both events below a method of this class to call, which passes the news on to the base.
  void Refresh() { OnRefreshState(); }

  static void Describe(engine::TypeOf<CriterionAuthPlayerIdMatch>& type) {
    type.Base<Criterion>().Field("remoteMatchPlayerIds", &CriterionAuthPlayerIdMatch::remoteMatchPlayerIds);
  }

 private:
  bool IsEnabled() const override {
    // The login is checked first, because the controller may still hold the player's id from an
    // earlier run.
    return AuthenticationController::IsAuthenticated() &&
           std::ranges::count(remoteMatchPlayerIds.Value(), AuthenticationController::PlayerId()) > 0;
  }
  std::string CriterionSearchGroupCategory() const override { return "Authentication"; }
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    // The login and the remote list arrive in either order, so each of them causes a refresh. If
    // the list comes first, that refresh still gives false, and the one after the login settles
    // the answer.
    AuthenticationController::PrimaryAuthenticationCompleteAction() += {this, &CriterionAuthPlayerIdMatch::Refresh};
    RemoteConfig::RemoteConfigManager::FetchValuesCompleteAction() += {this, &CriterionAuthPlayerIdMatch::Refresh};
  }

  RemoteConfig::RemoteCsvString remoteMatchPlayerIds;
};
static const engine::Registered<CriterionAuthPlayerIdMatch> playerIdMatch;

}  // namespace Zorv::Conditions
