// Keeps the record in the logged-in player's user data at the backend.
#pragma once

#include "engine/base/event.h"
#include "game/accounts/cloudsave/save_to_cloud_handler.h"

namespace Zorv::CloudSave {

// A request that has no answer after ten seconds is given up, and fails as if the connection had.
class SaveToCloudHandlerPlayFab : public SaveToCloudHandler {
 public:
  void DownloadSaveState(engine::Action<CloudSaveState> onRecord, engine::Action<> onNoDataYet,
                         engine::Action<DownloadError> onFail) override;
  void UploadSaveState(const CloudSaveState& record, const std::string& serializedRecord, engine::Action<> onComplete,
                       engine::Action<UploadError> onFail) override;
  void DeleteSaveState(engine::Action<> onComplete, engine::Action<UploadError> onFail) override;

  // Before and after the answer to a download is handled.
  static inline engine::StaticEvent<> CloudReadStartAction;
  static inline engine::StaticEvent<> CloudReadCompleteAction;

  static void Describe(engine::TypeOf<SaveToCloudHandlerPlayFab>& type);
};

}  // namespace Zorv::CloudSave
