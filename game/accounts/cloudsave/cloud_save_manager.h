// Keeps the local save and its copy in the cloud in step.
#pragma once

#include <string>

#include "engine/base/action.h"
#include "engine/time/time_span.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::CloudSave {

// TODO(accounts): nobody can log in: nothing is downloaded or uploaded, and a deletion fails.
class CloudSaveManager {
 public:
  static void DeleteCloudSaveData(const engine::Action<>& onComplete, const engine::Action<>& onFail);

  static bool BlockUploads();
  static void SetBlockUploads(bool block);
  // The next sync uploads the local save over the cloud's. It lasts from run to run.
  static bool OverwriteCloudSaveWithLocal();
  static void SetOverwriteCloudSaveWithLocal(bool overwrite);

  static CloudSaveState ConvertLocalSaveToCloudSave(engine::TimeSpan timePlayed, bool overwriteLocal);
  static std::string ConvertLocalSaveToSerialziedCloudSave(engine::TimeSpan timePlayed, bool overwriteLocal);
};

}  // namespace Zorv::CloudSave
