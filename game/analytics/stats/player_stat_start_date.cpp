#include "game/analytics/stats/player_stat_start_date.h"

#include "engine/time/time.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/saved.h"
#include "game/save/timers/saved_end.h"

namespace Zorv::PlayerStats {
namespace {

const engine::Registered<PlayerStatStartDate> registered;
Save::StaticSaved<PlayerStatStartDate, Save::SaveValueDateTime> SavedDateStart("PlayerStatDateStartSaveKey",
                                                                               Save::SaveCategoryAttribute{
                                                                                   PlayerStatsManager::SaveCategory});

void InitializeSavedDateStart() {
  if (SavedDateStart->IsPopulated()) return;
  SavedDateStart->SetValue(Serialization::SerializableDateTime(engine::Time::UtcNow()));
}

}  // namespace

engine::DateTime PlayerStatStartDate::DateStart() {
  InitializeSavedDateStart();
  return Timing::SavedStart(*SavedDateStart, engine::Time::UtcNow()).WithKind(engine::DateTimeKind::Utc);
}

void PlayerStatStartDate::InitializePlayerStat() {
  Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &InitializeSavedDateStart;
}

void PlayerStatStartDate::Describe(engine::TypeOf<PlayerStatStartDate>& type) { type.Implements<IPlayerStat>(); }

}  // namespace Zorv::PlayerStats
