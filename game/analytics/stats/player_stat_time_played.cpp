#include "game/analytics/stats/player_stat_time_played.h"

#include "engine/time/time.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/save/saved.h"

namespace Zorv::PlayerStats {
namespace {

const engine::Registered<PlayerStatTimePlayed> registered;
Save::StaticSaved<PlayerStatTimePlayed, Save::SaveValueDouble> savedTimePlayed("PlayerStatTimePlayedSaveKey",
                                                                               Save::SaveCategoryAttribute{
                                                                                   PlayerStatsManager::SaveCategory});

void OnUpdate() { savedTimePlayed->SetValue(savedTimePlayed->Value() + engine::Time::Delta()); }

}  // namespace

double PlayerStatTimePlayed::TotalSecondsPlayed() { return savedTimePlayed->Value(); }
void PlayerStatTimePlayed::ManuallySetTimePlayed(double seconds) { savedTimePlayed->SetValue(seconds); }

void PlayerStatTimePlayed::InitializePlayerStat() { Lifecycle::LifecycleEventBroadcaster::UpdateAction() += &OnUpdate; }

void PlayerStatTimePlayed::Describe(engine::TypeOf<PlayerStatTimePlayed>& type) { type.Implements<IPlayerStat>(); }

}  // namespace Zorv::PlayerStats
