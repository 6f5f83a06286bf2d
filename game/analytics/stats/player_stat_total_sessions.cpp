/*
 * Counts detected sessions in a saved integer and tells subscribers the new total.
 * InitializePlayerStat makes the subscription through which a detection reaches
 * OnDetectedNewSession.
 */
#include "game/analytics/stats/player_stat_total_sessions.h"

#include "game/framework/lifecycle/new_session_detector.h"
#include "game/save/saved.h"

namespace Zorv::PlayerStats {
namespace {

const engine::Registered<PlayerStatTotalSessions> registered;
Save::StaticSaved<PlayerStatTotalSessions, Save::SaveValueInt> SavedTotalSessions(
    "PlayerStatTotalSessions", Save::SaveCategoryAttribute{PlayerStatsManager::SaveCategory});

void OnDetectedNewSession() {
  // Stored before the event is raised, so a handler that calls TotalSessions() gets the same
  // number that it was passed.
  SavedTotalSessions->SetValue(SavedTotalSessions->Value() + 1);
  PlayerStatTotalSessions::UpdatedTotalSessionsAction().Raise(SavedTotalSessions->Value());
}

}  // namespace

int PlayerStatTotalSessions::TotalSessions() { return SavedTotalSessions->Value(); }

void PlayerStatTotalSessions::InitializePlayerStat() {
  Lifecycle::NewSessionDetector::DetectedNewSessionAction() += &OnDetectedNewSession;
}

void PlayerStatTotalSessions::Describe(engine::TypeOf<PlayerStatTotalSessions>& type) {
  type.Implements<IPlayerStat>();
}

}  // namespace Zorv::PlayerStats
