#include "game/analytics/stats/player_stat_time_played.h"

#include "engine/loop/hooks.h"
#include "engine/time/time.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/save/saved.h"

namespace Zorv::PlayerStats {

struct PlayerStatTimePlayed::State {
  Save::Saved<Save::SaveValueDouble> savedTimePlayed;
};
constinit engine::Static<PlayerStatTimePlayed::State> PlayerStatTimePlayed::state;

double PlayerStatTimePlayed::TotalSecondsPlayed() { return state->savedTimePlayed->Value(); }
void PlayerStatTimePlayed::ManuallySetTimePlayed(double seconds) { state->savedTimePlayed->SetValue(seconds); }

void PlayerStatTimePlayed::InitializePlayerStat() { Lifecycle::LifecycleEventBroadcaster::UpdateAction() += &OnUpdate; }
static const engine::StartupHook hook(&PlayerStatTimePlayed::InitializePlayerStat);

void PlayerStatTimePlayed::OnUpdate() {
  state->savedTimePlayed->SetValue(TotalSecondsPlayed() + engine::Time::Delta());
}

void PlayerStatTimePlayed::Describe(engine::TypeOf<PlayerStatTimePlayed>& type) {
  type.Mark(Save::SaveCategoryAttribute{"PlayerStats"})
      .StaticField("savedTimePlayed", state, &State::savedTimePlayed,
                   Save::ManagedSaveValueAttribute("PlayerStatTimePlayedSaveKey"));
}
static const engine::Registered<PlayerStatTimePlayed> registered;

}  // namespace Zorv::PlayerStats
