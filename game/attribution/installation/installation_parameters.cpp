// What Firebase calls this installation, as parameters.
#include "engine/storage/digest.h"
#include "engine/types/describe.h"
#include "game/analytics/analytics_manager.h"
#include "game/attribution/installation/firebase_installation_values_manager.h"
#include "game/attribution/session_info/session_info_external_parameter_source.h"
#include "game/framework/web/parameters/watching_parameter.h"

namespace Zorv::Analytics::Parameters {

using General::Parameters::WatchingParameter;

// Both kinds share one event, so each parameter watches the same source and picks out its own
// kind.
template <FirebaseInstallationValueType kValueType>
class ParameterFirebaseInstallationValue : public WatchingParameter<FirebaseInstallationValueType, std::string> {
  using Manager = FirebaseInstallationValuesManager;

 public:
  bool HasParameter() const override { return Manager::HasValue(kValueType); }
  // The empty text stands for no value yet; HasParameter tells the two apart.
  std::string Value() override { return Manager::TryGetValue(kValueType).value_or(""); }

 private:
  engine::Event<FirebaseInstallationValueType, std::string>& Source() const override {
    return Manager::FetchedIdAction();
  }

  void OnInitialize(engine::Action<> onParameterUpdated) override {
    WatchingParameter::OnInitialize(std::move(onParameterUpdated));
    // The value may have been fetched before this parameter began to watch, and that event won't
    // be raised for it again, so it reports at once.
    if (HasParameter()) ReportUpdate();
  }

  void OnSourceRaised(const FirebaseInstallationValueType& valueType, const std::string&) override {
    // When the token arrives, for example, the id's parameter hears of it too and stays quiet.
    if (valueType == kValueType) ReportUpdate();
  }
};

class ParameterFirebaseInstallationId : public ParameterFirebaseInstallationValue<FirebaseInstallationValueType::Id> {
  std::string GetKey() const override { return "installation_id"; }
};
static const engine::Registered<ParameterFirebaseInstallationId> id;

// A parameter is meant to be sent, so its value is a one-way digest of the token.
class ParameterFirebaseInstallationToken
    : public ParameterFirebaseInstallationValue<FirebaseInstallationValueType::Token> {
 public:
  // The base is named in the call because a plain Value() would call this override again without
  // end. The check comes first so that a missing token gives empty text; a digest of the empty
  // fallback would look like that of a real token.
  std::string Value() override {
    return HasParameter() ? engine::Sha256Hex(ParameterFirebaseInstallationValue::Value()) : "";
  }

 private:
  std::string GetKey() const override { return "installation_token_id"; }
};
static const engine::Registered<ParameterFirebaseInstallationToken> token;

// It reports one update, at the next retrieval.
class ParameterAnalyticsUserId : public WatchingParameter<std::string> {
 public:
  // Looks only at the cached user id and never starts a retrieval.
  bool HasParameter() const override { return AnalyticsManager::TryGetCachedUserId().has_value(); }
  std::string Value() override { return AnalyticsManager::TryGetCachedUserId().value_or(""); }

 private:
  std::string GetKey() const override { return "analytics_user_id"; }
  engine::Event<std::string>& Source() const override { return AnalyticsManager::RetrievedUserIdAction(); }

  // The id that comes with the event is ignored, as Value reads the cached one. The cache
  // therefore has to be filled before the event is raised. The report goes out before OnDispose,
  // while the parameter is still in use.
  void OnSourceRaised(const std::string&) override {
    ReportUpdate();
    OnDispose();
  }
};
static const engine::Registered<ParameterAnalyticsUserId> userId;

class ExternalParameterSourceFirebase : public SessionInfo::SessionInfoExternalParameterSource {
 public:
  // Each call makes new objects for the id and the token. The analytics user id isn't part of this
  // source.
  Parameters CreateParameters() const override {
    return {std::make_shared<ParameterFirebaseInstallationId>(),
            std::make_shared<ParameterFirebaseInstallationToken>()};
  }

  static void Describe(engine::TypeOf<ExternalParameterSourceFirebase>& type) {
    type.Base<SessionInfoExternalParameterSource>().Order(2);
  }
};
static const engine::Registered<ExternalParameterSourceFirebase> parameterSource;

}  // namespace Zorv::Analytics::Parameters
