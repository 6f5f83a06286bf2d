// Tells crash reports how the latest fetch of remote values stands.
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/analytics/crashlytics/crashlytics_manager.h"
#include "game/data/remote_config/remote_config_manager.h"

namespace Zorv::RemoteConfig {

class CrashlyticsCustomKeyHandlerRemoteConfigState : public Crashlytics::CrashlyticsCustomKeyHandler {
 public:
  enum class ConfigState { NotFetched, Fetching, Fetched, FailedToFetch };

  std::string Key() const override { return "remote_config_state"; }
  // The enumerator's name is the reported text, so renaming one changes what the reports say.
  std::string Value() const override { return engine::EnumName(currentState); }

 private:
  void OnInitialize() override {
    // A fetch that began before this handler was set up has already raised its start event, so the
    // state is asked for here instead.
    if (RemoteConfigManager::IsFetchingValues()) currentState = ConfigState::Fetching;
    RemoteConfigManager::FetchValuesStartAction() += {this, [this] { SetState(ConfigState::Fetching); }};
    RemoteConfigManager::FetchValuesCompleteAction() += {this, [this] { SetState(ConfigState::Fetched); }};
    RemoteConfigManager::FetchValuesFailAction() += {this, [this] { SetState(ConfigState::FailedToFetch); }};
  }

  void SetState(ConfigState state) {
    // Set first, as both the key and the log line read it back through Value. The key holds only
    // the latest state, while the lines keep the sequence, such as "remote_config_state: Fetching"
    // and then "remote_config_state: Fetched".
    currentState = state;
    RequestSetCrashlyticsKey();
    Crashlytics::CrashlyticsManager::Log("remote_config_state: " + Value());
  }

  ConfigState currentState = ConfigState::NotFetched;
};
static const engine::Registered<CrashlyticsCustomKeyHandlerRemoteConfigState> crashKey;

}  // namespace Zorv::RemoteConfig
