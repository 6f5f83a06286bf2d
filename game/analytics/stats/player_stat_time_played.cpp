/*
 * Sums up game time in a saved double and hands it out with a cap. InitializePlayerStat hooks
 * OnUpdate to the lifecycle's update event, and nothing is counted before that. Reading and
 * overwriting don't need the hook, as both go straight to the saved value.
 */
#include "game/analytics/stats/player_stat_time_played.h"

#include <algorithm>

#include "engine/time/time.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/save/saved.h"

namespace Zorv::PlayerStats {
namespace {

const engine::Registered<PlayerStatTimePlayed> registered;
Save::StaticSaved<PlayerStatTimePlayed, Save::SaveValueDouble> savedTimePlayed("PlayerStatTimePlayedSaveKey",
                                                                               Save::SaveCategoryAttribute{
                                                                                   PlayerStatsManager::SaveCategory});

// The delta follows the time scale, so an update at scale 0 adds nothing.
void OnUpdate() { savedTimePlayed->SetValue(savedTimePlayed->Value() + engine::Time::Delta()); }

}  // namespace

// At most a hundred years: what goes by the time played could tell nothing of a save that has more.
double PlayerStatTimePlayed::TotalSecondsPlayed() { return std::min(savedTimePlayed->Value(), 100 * 365 * 86400.0); }
// Replaces the sum instead of adding to it. The cap applies on reading only, so a larger number is
// stored as given.
void PlayerStatTimePlayed::ManuallySetTimePlayed(double seconds) { savedTimePlayed->SetValue(seconds); }

void PlayerStatTimePlayed::InitializePlayerStat() { Lifecycle::LifecycleEventBroadcaster::UpdateAction() += &OnUpdate; }

void PlayerStatTimePlayed::Describe(engine::TypeOf<PlayerStatTimePlayed>& type) { type.Implements<IPlayerStat>(); }

}  // namespace Zorv::PlayerStats
