// Tells analytics that the player has logged in to VUZ, and under which id.
#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/player_id/analytics_player_id_handler.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/sats/vuz/vuz_auth_withdrawal_manager.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"

namespace VUZZorv::Analytics {

// Sets a user property once the player is logged in. It looks when the first valid scene has
// loaded, which catches a login kept from an earlier run, and again whenever the withdrawal state
// is refreshed. A login by itself doesn't trigger it.
class AnalyticsVuzLoggedInUserProperty {
 public:
  static constexpr const char* UserPropertyKey = "is_vuz_registered";

  static void Initialize() {
    Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += [] {
      SetProperty();
      VUZAuthWithdrawalManager::AuthStateUpdatedAction() += &SetProperty;
    };
  }

 private:
  // It is never taken back.
  static void SetProperty() {
    if (!VUZZorvAuthLogin::IsLoggedIn()) return;
    // This runs again at each refresh while the player is logged in; OnlySetOnce marks the
    // property as one to be set a single time.
    Zorv::Analytics::AnalyticsManager::SetUserProperties(
        {{.Key = UserPropertyKey, .Value = true, .OnlySetOnce = true}});
  }
};
static const engine::StartupHook hook(&AnalyticsVuzLoggedInUserProperty::Initialize);

// Supplies the gamer tag's id as a player id for analytics.
class AnalyticsPlayerIdHandlerVuz : public Zorv::Analytics::PlayerId::AnalyticsPlayerIdHandler {
 public:
  std::string IdParameterName() const override { return "vuz_user_id"; }
  std::string PlayerId() const override { return VUZZorvAuthLogin::GamerTagId(); }
  void Initialize(const engine::Action<>& onIdRetrieved) override {
    // Subscribing covers later logins, and the check below covers a player who was already logged
    // in and for whom no new login would be raised.
    VUZZorvAuthLogin::NewLoginAction() += onIdRetrieved;
    if (VUZZorvAuthLogin::IsLoggedIn()) onIdRetrieved();
  }

  static void Describe(engine::TypeOf<AnalyticsPlayerIdHandlerVuz>& type) {
    type.Base<AnalyticsPlayerIdHandler>().Order(1);
  }
};
static const engine::Registered<AnalyticsPlayerIdHandlerVuz> registered;

}  // namespace VUZZorv::Analytics
