// Lets a development snapshot be written as the cloud's record.
#include "engine/loop/hooks.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/analytics/stats/player_stat_time_played.h"
#include "game/save/states/save_state_manager.h"

namespace Zorv::CloudSave {
namespace {

std::string CurrentCloudRecord() {
  return CloudSaveManager::ConvertLocalSaveToSerialziedCloudSave(PlayerStats::PlayerStatTimePlayed::GetTimePlayed(),
                                                                 true);
}

void OfferCloudRecords() { Save::SaveStateManager::SetCloudRecordWriter(&CurrentCloudRecord); }
const engine::StartupHook hook(&OfferCloudRecords);

}  // namespace
}  // namespace Zorv::CloudSave
