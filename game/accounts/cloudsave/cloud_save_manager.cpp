#include "game/accounts/cloudsave/cloud_save_manager.h"

#include "engine/base/static.h"
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/accounts/log_categories.h"
#include "game/analytics/stats/player_stat_start_date.h"
#include "game/analytics/stats/player_stat_total_sessions.h"
#include "game/framework/logging/debug_logger.h"
#include "game/save/serialization/serializer.h"
#include "game/save/states/save_state_manager.h"

namespace Zorv::CloudSave {
namespace {

using Debugging::CloudSaveLogs;
using Debugging::DebugLogger;

constexpr std::string_view OverwriteCloudSaveWithLocalSaveKey = "EditorDeleteCloudDataAtRuntimeSaveKey";

struct State {
  bool blockUploads = false;
};
constinit engine::Static<State> state;

}  // namespace

void CloudSaveManager::DeleteCloudSaveData(const engine::Action<>& /*onComplete*/, const engine::Action<>& onFail) {
  DebugLogger::Log<CloudSaveLogs>("Begin delete cloud save data");
  DebugLogger::LogWarning<CloudSaveLogs>("Is not authenticated. Cannot delete save data");
  onFail();
}

bool CloudSaveManager::OverwriteCloudSaveWithLocal() {
  return engine::Preferences::GetInt(OverwriteCloudSaveWithLocalSaveKey) == 1;
}

void CloudSaveManager::SetOverwriteCloudSaveWithLocal(bool overwrite) {
  engine::Preferences::SetInt(OverwriteCloudSaveWithLocalSaveKey, overwrite ? 1 : 0);
  engine::Preferences::Flush();
}

CloudSaveState CloudSaveManager::ConvertLocalSaveToCloudSave(engine::TimeSpan timePlayed, bool overwriteLocal) {
  return {Save::SaveStateManager::GetCurrentSaveState(), timePlayed.TotalSeconds(),
          PlayerStats::PlayerStatStartDate::DateStart(), PlayerStats::PlayerStatTotalSessions::TotalSessions(),
          overwriteLocal};
}

std::string CloudSaveManager::ConvertLocalSaveToSerialziedCloudSave(engine::TimeSpan timePlayed, bool overwriteLocal) {
  return Serialization::Serializer::Serialize(ConvertLocalSaveToCloudSave(timePlayed, overwriteLocal));
}

bool CloudSaveManager::BlockUploads() { return state->blockUploads; }

void CloudSaveManager::SetBlockUploads(bool block) { state->blockUploads = block; }

}  // namespace Zorv::CloudSave
