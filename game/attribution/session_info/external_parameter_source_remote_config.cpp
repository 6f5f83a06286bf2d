// Adds the player's test group to the "session_info" event.
#include "engine/types/describe.h"
#include "game/attribution/session_info/session_info_external_parameter_source.h"
#include "game/data/remote_config/remote_config_manager.h"

namespace Zorv::RemoteConfig {

// The player's test group. It reports one update, after the next successful fetch.
class ParameterRemoteConfigABGroup : public General::Parameters::Parameter {
 public:
  bool HasParameter() const override { return RemoteConfigManager::HasFetchedValues(); }
  AnyValue ValueObject() override { return RemoteConfigManager::ABVariant(); }

 private:
  std::string GetKey() const override { return "ab_test_id"; }

  void OnInitialize(engine::Action<> onParameterUpdated) override {
    parameterUpdatedAction = std::move(onParameterUpdated);
    RemoteConfigManager::FetchValuesCompleteAction() += {this, &ParameterRemoteConfigABGroup::OnFetched};
  }

  void OnDispose() override {
    RemoteConfigManager::FetchValuesCompleteAction() -= {this, &ParameterRemoteConfigABGroup::OnFetched};
  }

  void OnFetched() {
    OnDispose();
    parameterUpdatedAction();
  }

  engine::Action<> parameterUpdatedAction;
};
static const engine::Registered<ParameterRemoteConfigABGroup> abGroup;

class ExternalParameterSourceRemoteConfig : public Analytics::SessionInfo::SessionInfoExternalParameterSource {
 public:
  Parameters CreateParameters() const override { return {std::make_shared<ParameterRemoteConfigABGroup>()}; }

  // Its parameter comes before those of every other source.
  static void Describe(engine::TypeOf<ExternalParameterSourceRemoteConfig>& type) {
    type.Base<SessionInfoExternalParameterSource>().Order(-1);
  }
};
static const engine::Registered<ExternalParameterSourceRemoteConfig> parameterSource;

}  // namespace Zorv::RemoteConfig
