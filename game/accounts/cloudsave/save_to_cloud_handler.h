// The way in which the record reaches the cloud and comes back.
#pragma once

#include <string>

#include "engine/base/action.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::CloudSave {

enum class DownloadError { RequestFailed, UnreadableRecord };

struct UploadError {
  bool isNetworkError = false;  // It came from the connection, not from the backend's answer.
  std::string errorType;
};

// A family, of which the CloudSaveManager takes the first. Each request ends in exactly one of its callbacks.
class SaveToCloudHandler {
 public:
  virtual ~SaveToCloudHandler() = default;

  virtual void DownloadSaveState(engine::Action<CloudSaveState> onRecord, engine::Action<> onNoDataYet,
                                 engine::Action<DownloadError> onFail) = 0;
  virtual void UploadSaveState(const CloudSaveState& record, const std::string& serializedRecord,
                               engine::Action<> onComplete, engine::Action<UploadError> onFail) = 0;
  // Only while the cloud holds what this phone saw or sent there last: another one may have been played since.
  virtual void ReplaceSeenSaveState(const std::string& serializedRecord, engine::Action<> onComplete,
                                    engine::Action<UploadError> onFail) = 0;
  virtual void DeleteSaveState(engine::Action<> onComplete, engine::Action<UploadError> onFail) = 0;

  static void Describe(engine::TypeOf<SaveToCloudHandler>&) {}
};

}  // namespace Zorv::CloudSave
