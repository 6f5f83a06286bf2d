// Tells analytics the player's id at the backend.
#include "engine/types/describe.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/analytics/player_id/analytics_player_id_handler.h"
#include "game/analytics/session_info/session_info_external_parameter_source.h"
#include "game/framework/web/parameters/watching_parameter.h"

namespace Zorv::Authentication {

class ParameterAuthenticationUserId : public General::Parameters::WatchingParameter<> {
 public:
  bool HasParameter() const override { return AuthenticationController::IsAuthenticated(); }
  std::string Value() override { return HasParameter() ? AuthenticationController::PlayerId() : ""; }

 private:
  std::string GetKey() const override { return "userId"; }
  engine::Event<>& Source() const override { return AuthenticationController::PrimaryAuthenticationCompleteAction(); }
};
static const engine::Registered<ParameterAuthenticationUserId> userId;

class ExternalParameterSourceAuthentication : public Analytics::SessionInfo::SessionInfoExternalParameterSource {
 public:
  Parameters CreateParameters() const override {
    const auto parameter = std::make_shared<ParameterAuthenticationUserId>();
    parameter->SetOverrideKey("third_id");
    return {parameter};
  }

  static void Describe(engine::TypeOf<ExternalParameterSourceAuthentication>& type) {
    type.Base<SessionInfoExternalParameterSource>().Order(1);
  }
};
static const engine::Registered<ExternalParameterSourceAuthentication> parameterSource;

class AnalyticsPlayerIdHandlerAuthentication : public Analytics::PlayerId::AnalyticsPlayerIdHandler {
 public:
  std::string IdParameterName() const override { return "playfab_id"; }
  std::string PlayerId() const override { return AuthenticationController::PlayerId(); }

  void Initialize(const engine::Action<>& onIdRetrieved) override {
    AuthenticationController::AssignedPlayerIdAction() += [onIdRetrieved](const std::string&) { onIdRetrieved(); };
    if (AuthenticationController::IsAuthenticated()) return onIdRetrieved();
    report = onIdRetrieved;
    AuthenticationController::PrimaryAuthenticationCompleteAction() += {this, &Self::OnFirstAuthentication};
  }

  static void Describe(engine::TypeOf<AnalyticsPlayerIdHandlerAuthentication>& type) {
    type.Base<AnalyticsPlayerIdHandler>().Order(4);
  }

 private:
  using Self = AnalyticsPlayerIdHandlerAuthentication;

  void OnFirstAuthentication() {
    AuthenticationController::PrimaryAuthenticationCompleteAction() -= {this, &Self::OnFirstAuthentication};
    report();
  }

  engine::Action<> report;
};
static const engine::Registered<AnalyticsPlayerIdHandlerAuthentication> idHandler;

}  // namespace Zorv::Authentication
