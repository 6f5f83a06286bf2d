// Tells crash reports what the cloud save did last.
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/analytics/crashlytics/crashlytics_manager.h"

namespace Zorv::CloudSave {

class CrashlyticsCustomKeyHandlerCloudSaveState : public Crashlytics::CrashlyticsCustomKeyHandler {
 public:
  // Inside this class the name hides the record type CloudSaveState. Value() sends the
  // enumerators' own names, so renaming one changes what the crash reports show.
  enum class CloudSaveState {
    NotFetched,
    Fetching,
    Fetched,
    SyncingCloudToLocal,
    SyncedCloudToLocal,
    FailedToFetch,
    Uploading,
    Uploaded,
    UploadFailed,
  };

  std::string Key() const override { return "cloud_save_state"; }
  std::string Value() const override { return engine::EnumName(currentState); }

 private:
  using enum CloudSaveState;

  void OnInitialize() override {
    // A download may have begun before this handler was set up, and its start event would then
    // have been missed.
    if (CloudSaveManager::IsDownloading()) SetState(Fetching);
    Follow(CloudSaveManager::DownloadStateStartAction(), Fetching);
    CloudSaveManager::DownloadStateResultAction() += {this, &CrashlyticsCustomKeyHandlerCloudSaveState::OnDownloaded};
    Follow(CloudSaveManager::SyncCloudToLocalCompleteAction(), SyncedCloudToLocal);
    Follow(CloudSaveManager::UploadStateStartAction(), Uploading);
    Follow(CloudSaveManager::UploadStateCompleteAction(), Uploaded);
    Follow(CloudSaveManager::UploadStateFailAction(), UploadFailed);
  }

  void Follow(engine::Event<>& event, CloudSaveState state) {
    // The state is captured by value, since the parameter is gone by the time the event is raised.
    event += {this, [this, state] { SetState(state); }};
  }

  void OnDownloaded(DownloadStateResult result) {
    switch (result) {
      case DownloadStateResult::Failed:
        return SetState(FailedToFetch);
      case DownloadStateResult::CompletedWithNoSyncRequired:
        return SetState(Fetched);
      case DownloadStateResult::CompletedWithSyncRequired:
        // Not an end state: the event for the completed sync moves it on to SyncedCloudToLocal.
        return SetState(SyncingCloudToLocal);
    }
  }

  void SetState(CloudSaveState state) {
    // Has to come first, because Value() reads this field for the log line below. Each change thus
    // leaves a line in the log, while the key holds one state at a time.
    currentState = state;
    RequestSetCrashlyticsKey();
    Crashlytics::CrashlyticsManager::Log("cloud_save_state: " + Value());
  }

  CloudSaveState currentState = NotFetched;
};
static const engine::Registered<CrashlyticsCustomKeyHandlerCloudSaveState> crashKey;

}  // namespace Zorv::CloudSave
