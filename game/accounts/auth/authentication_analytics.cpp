// Tells analytics, web addresses and crash reports who the player is at the backend.
#include "engine/types/describe.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/analytics/crashlytics/crashlytics_custom_key_handler.h"
#include "game/analytics/location/player_location_manager.h"
#include "game/analytics/player_id/analytics_player_id_handler.h"
#include "game/attribution/session_info/session_info_external_parameter_source.h"
#include "game/framework/web/parameters/watching_parameter.h"

namespace Zorv::Authentication {

class ParameterAuthenticationUserId : public General::Parameters::WatchingParameter<std::string> {
 public:
  // PlayerId can return the id cached by an earlier run before anyone has logged in, so a filled
  // value alone does not prove a login.
  bool HasParameter() const override { return AuthenticationController::IsAuthenticated(); }
  std::string Value() override { return AuthenticationController::PlayerId(); }

 private:
  std::string GetKey() const override { return "userId"; }
  // TakeAsPrimaryAccount raises this after it has stored the new account info, so a handler that
  // reads the id at that moment gets the new one.
  engine::Event<std::string>& Source() const override { return AuthenticationController::AssignedPlayerIdAction(); }
};
static const engine::Registered<ParameterAuthenticationUserId> userId;

class ParameterAuthenticationPlayerCountry : public General::Parameters::WatchingParameter<> {
  using Locations = PlayerInfo::Location::PlayerLocationManager;

  bool HasParameter() const override { return Locations::HasPlayerLocationInfo(); }
  // The check is repeated here so that a call without HasParameter before it gets an empty text
  // and does not dereference missing location info.
  std::string Value() override { return HasParameter() ? Locations::PlayerLocationInfo()->CountryCode : ""; }
  std::string GetKey() const override { return "country"; }
  engine::Event<>& Source() const override { return Locations::PlayerLocationInfoRetrievalProcessCompleteAction(); }
};
static const engine::Registered<ParameterAuthenticationPlayerCountry> country;

class CrashlyticsCustomKeyHandlerAuthPlayerId : public Crashlytics::CrashlyticsCustomKeyHandler {
  std::string Key() const override { return "auth_player_id"; }
  std::string Value() const override { return AuthenticationController::PlayerId(); }

  void OnInitialize() override {
    // The id cached by an earlier run can be set at once, so crashes before this run's login carry
    // it too. On a device without one, the key waits for the event below.
    Refresh();
    AuthenticationController::AssignedPlayerIdAction() += {this, &CrashlyticsCustomKeyHandlerAuthPlayerId::Refresh};
  }
  void Refresh() const {
    if (!Value().empty()) RequestSetCrashlyticsKey();
  }
};
static const engine::Registered<CrashlyticsCustomKeyHandlerAuthPlayerId> crashKey;

class ExternalParameterSourceAuthentication : public Analytics::SessionInfo::SessionInfoExternalParameterSource {
 public:
  Parameters CreateParameters() const override {
    const auto parameter = std::make_shared<ParameterAuthenticationUserId>();
    // The key is changed on a new instance, so the parameter registered above goes on as userId.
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
    // This event is raised while the account info is stored, and the one for primary
    // authentication follows it. On a device without a cached id, one login can therefore call
    // onIdRetrieved through both.
    AuthenticationController::AssignedIdForFirstTimeOnDeviceAction() += onIdRetrieved;
    if (AuthenticationController::IsAuthenticated()) return onIdRetrieved();
    // Kept in a member because the handler takes no arguments and is removed by object and method,
    // which a lambda around the callback would not allow.
    report = onIdRetrieved;
    AuthenticationController::PrimaryAuthenticationCompleteAction().Resubscribe({this, &Self::OnFirstAuthentication});
  }

  static void Describe(engine::TypeOf<AnalyticsPlayerIdHandlerAuthentication>& type) {
    type.Base<AnalyticsPlayerIdHandler>().Order(4);
  }

 private:
  using Self = AnalyticsPlayerIdHandlerAuthentication;

  void OnFirstAuthentication() {
    // The event comes with later primary logins and with links of the primary component as well.
    // Removing the handler before the report limits this route to one call.
    AuthenticationController::PrimaryAuthenticationCompleteAction() -= {this, &Self::OnFirstAuthentication};
    report();
  }

  engine::Action<> report;
};
static const engine::Registered<AnalyticsPlayerIdHandlerAuthentication> idHandler;

}  // namespace Zorv::Authentication
