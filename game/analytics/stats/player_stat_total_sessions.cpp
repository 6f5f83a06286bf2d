#include "game/analytics/stats/player_stat_total_sessions.h"

#include "engine/loop/hooks.h"
#include "game/framework/lifecycle/new_session_detector.h"
#include "game/save/saved.h"

namespace Zorv::PlayerStats {

struct PlayerStatTotalSessions::State {
  Save::Saved<Save::SaveValueInt> SavedTotalSessions;
  engine::Event<int> updatedTotalSessionsAction;
};
constinit engine::Static<PlayerStatTotalSessions::State> PlayerStatTotalSessions::state;

engine::Event<int>& PlayerStatTotalSessions::UpdatedTotalSessionsAction() { return state->updatedTotalSessionsAction; }

int PlayerStatTotalSessions::TotalSessions() { return state->SavedTotalSessions->Value(); }

void PlayerStatTotalSessions::InitializePlayerStat() {
  Lifecycle::NewSessionDetector::DetectedNewSessionAction() += &OnDetectedNewSession;
}
static const engine::StartupHook hook(&PlayerStatTotalSessions::InitializePlayerStat);

void PlayerStatTotalSessions::OnDetectedNewSession() {
  state->SavedTotalSessions->SetValue(TotalSessions() + 1);
  UpdatedTotalSessionsAction().Raise(TotalSessions());
}

void PlayerStatTotalSessions::Describe(engine::TypeOf<PlayerStatTotalSessions>& type) {
  type.Mark(Save::SaveCategoryAttribute{"PlayerStats"})
      .StaticField("SavedTotalSessions", state, &State::SavedTotalSessions,
                   Save::ManagedSaveValueAttribute("PlayerStatTotalSessions"));
}
static const engine::Registered<PlayerStatTotalSessions> registered;

}  // namespace Zorv::PlayerStats
