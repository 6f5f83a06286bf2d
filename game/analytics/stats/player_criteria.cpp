// Criteria on what is known of the player: their sessions and their time played.
#include "game/analytics/stats/player_stat_time_played.h"
#include "game/analytics/stats/player_stat_total_sessions.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/data/remote_config/remote_values.h"
#include "game/framework/conditions/criterion.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Conditions {

using PlayerStats::PlayerStatTimePlayed;
using PlayerStats::PlayerStatTotalSessions;

class CriterionPlayerStatTotalSessions : public Criterion {
 public:
  bool IsEnabled() const override { return PlayerStatTotalSessions::TotalSessions() >= targetTotalSessions; }
  std::string CriterionSearchGroupCategory() const override { return "Player"; }

  static void Describe(engine::TypeOf<CriterionPlayerStatTotalSessions>& type) {
    type.Base<Criterion>().Field("targetTotalSessions", &CriterionPlayerStatTotalSessions::targetTotalSessions);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    PlayerStatTotalSessions::UpdatedTotalSessionsAction() += onRefreshState;
  }

  int targetTotalSessions = 0;
};
static const engine::Registered<CriterionPlayerStatTotalSessions> totalSessions;

class CriterionPlayerStatTotalTimePlayed : public Criterion {
 public:
  static constexpr float RefreshCheck = 1;

  bool IsEnabled() const override {
    return PlayerStatTimePlayed::GetTimePlayed().TotalSeconds() > TargetTimePlayedInSeconds();
  }
  std::string CriterionSearchGroupCategory() const override { return "Player"; }
  std::string CriterionSummaryDisplayString() const override { return std::to_string(TargetTimePlayedInSeconds()); }
  int TargetTimePlayedInSeconds() const { return remoteTargetTimePlayedInSeconds.Value(); }

  static void Describe(engine::TypeOf<CriterionPlayerStatTotalTimePlayed>& type) {
    type.Base<Criterion>().Field("remoteTargetTimePlayedInSeconds",
                                 &CriterionPlayerStatTotalTimePlayed::remoteTargetTimePlayedInSeconds);
  }

 private:
  void OnInitialize(const engine::Action<>&) override {
    const engine::Action<> checkAgain(this, &CriterionPlayerStatTotalTimePlayed::CheckAgain);
    Lifecycle::ResetGameHandler::ResetGameProcessCompleteAction() += checkAgain;
    RemoteConfig::RemoteConfigManager::FetchValuesCompleteAction() += checkAgain;
    Check();
  }

  // A loaded save state may have been played for less, or more may be asked for, after the checks had ended.
  void CheckAgain() {
    if (!isChecking) Check();
  }

  void Check() {
    OnRefreshState();
    isChecking = !IsEnabled();
    if (!isChecking) return;
    Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(RefreshCheck,
                                                           {this, &CriterionPlayerStatTotalTimePlayed::Check});
  }

  RemoteConfig::RemoteInt remoteTargetTimePlayedInSeconds;
  bool isChecking = false;
};
static const engine::Registered<CriterionPlayerStatTotalTimePlayed> totalTimePlayed;

}  // namespace Zorv::Conditions
