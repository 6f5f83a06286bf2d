// Shows how to fetch the remote configuration, and how to read values from it.
#include "engine/text/values.h"
#include "engine/time/time.h"
#include "engine/ui/label.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/data/remote_config/remote_values.h"

namespace Zorv::Samples {

using RemoteConfig::RemoteConfigManager;

// Shows the state of the last fetch in a label. Success arrives through the manager's shared
// event, so fetches started elsewhere update the label too; failure is heard only for fetches
// started by this button.
class ExampleRemoteRefreshValuesController : public engine::Component {
 public:
  void OnRefreshButtonPressed() {
    // The success callback stays empty because OnFetchedValues is already subscribed to the event
    // that tells of it.
    RemoteConfigManager::FetchValues({}, {this, [this] { textStatus->SetText("Failed to fetch values"); }});
  }

  static void Describe(engine::TypeOf<ExampleRemoteRefreshValuesController>& type) {
    type.Base<engine::Component>()
        .Field("textStatus", &ExampleRemoteRefreshValuesController::textStatus)
        .Operation("OnRefreshButtonPressed", &ExampleRemoteRefreshValuesController::OnRefreshButtonPressed);
  }

 private:
  void WhenCreated() override {
    RemoteConfigManager::FetchValuesCompleteAction() += {this, &ExampleRemoteRefreshValuesController::OnFetchedValues};
    // Values may have been fetched before this component existed, and the event won't tell of that
    // fetch again.
    if (RemoteConfigManager::HasFetchedValues()) OnFetchedValues();
  }

  void OnFetchedValues() {
    // The time is read when this runs, in UTC. For values fetched earlier it is therefore the
    // moment this component was created.
    textStatus->SetText("Fetched Values At " + engine::Time::UtcNow().ToString("yyyy-MM-dd HH:mm:ss"));
  }

  engine::Ref<engine::Label> textStatus;
};
static const engine::Registered<ExampleRemoteRefreshValuesController> refreshValuesController;

// Reads a remote value of each type on demand and shows it as text. The label doesn't follow the
// configuration: after a new fetch it keeps the old text until one of the operations is called
// again.
class ExampleRemoteValues : public engine::Component {
 public:
  void GetRemoteString() { SetText(remoteString.Value()); }
  // Numbers and flags go through ToText first, since the label takes only text; the string above
  // needs no such step.
  void GetRemoteInt() { SetText(engine::ToText(remoteInt.Value())); }
  void GetRemoteFloat() { SetText(engine::ToText(remoteFloat.Value())); }
  void GetRemoteBool() { SetText(engine::ToText(remoteBool.Value())); }
  // The getters all end here, and as a registered operation it can also be given a text directly.
  void SetText(const std::string& text) { textComponent->SetText(text); }

  static void Describe(engine::TypeOf<ExampleRemoteValues>& type) {
    type.Base<engine::Component>()
        .Field("textComponent", &ExampleRemoteValues::textComponent)
        .Field("remoteString", &ExampleRemoteValues::remoteString)
        .Field("remoteInt", &ExampleRemoteValues::remoteInt)
        .Field("remoteFloat", &ExampleRemoteValues::remoteFloat)
        .Field("remoteBool", &ExampleRemoteValues::remoteBool)
        .Operation("GetRemoteString", &ExampleRemoteValues::GetRemoteString)
        .Operation("GetRemoteInt", &ExampleRemoteValues::GetRemoteInt)
        .Operation("GetRemoteFloat", &ExampleRemoteValues::GetRemoteFloat)
        .Operation("GetRemoteBool", &ExampleRemoteValues::GetRemoteBool)
        .Operation("SetText", &ExampleRemoteValues::SetText);
  }

 private:
  engine::Ref<engine::Label> textComponent;
  // Described as fields, so which remote value each one reads is set in the scene's data and not
  // in this code.
  RemoteConfig::RemoteString remoteString;
  RemoteConfig::RemoteInt remoteInt;
  RemoteConfig::RemoteFloat remoteFloat;
  RemoteConfig::RemoteBool remoteBool;
};
static const engine::Registered<ExampleRemoteValues> remoteValues;

}  // namespace Zorv::Samples
