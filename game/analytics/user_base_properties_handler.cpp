// The user properties of every player: sessions, first day and version, age in days.
#include "engine/loop/hooks.h"
#include "engine/platform/app_facts.h"
#include "engine/time/time.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/log_categories.h"
#include "game/analytics/stats/player_stat_start_date.h"
#include "game/analytics/stats/player_stat_total_sessions.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/time_helper.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::Analytics {

class UserBasePropertiesHandler {};  // Owns the saved values.

namespace {

using PlayerStats::PlayerStatStartDate;

constexpr Debugging::CategoryLog<Debugging::AnalyticsLogs> kLog(typeid(UserBasePropertiesHandler));

constexpr const char* TotalSessionsKey = "custom_total_sessions";
constexpr const char* FirstSessionDateKey = "first_session_date";
constexpr const char* FirstAppVersionKey = "first_app_version";
constexpr const char* UserAgeKey = "user_age";

// What this installation has reported. Both are set only when their properties have left the manager's queue, which an
// early end of the run would lose.
Save::StaticSaved<UserBasePropertiesHandler, Save::SaveValueBool> SavedHasSetInitialUserProperties(
    "SetInitialUserProperties", CloudSave::ExcludeSaveValueFromCloudAttribute());
Save::StaticSaved<UserBasePropertiesHandler, Save::SaveValueInt> SavedDaysSinceFirstPlay(
    "PropertiesDaysSinceFirstPlay", CloudSave::ExcludeSaveValueFromCloudAttribute());

void OnUpdatedTotalSessions(int total) {
  kLog.Info("Setting user property custom_total_sessions to value: " + std::to_string(total));
  AnalyticsManager::SetUserProperties({{TotalSessionsKey, total}});
}

void SetInitialUserProperties() {
  const int firstDay = Timing::TimeHelper::ConvertToUnixTime(PlayerStatStartDate::DateStart().Date());
  const std::string& version = engine::Platform::Get<engine::AppFacts>().appVersion;
  AnalyticsManager::SetUserProperties({
      {.Key = FirstSessionDateKey, .Value = firstDay, .OnlySetOnce = true, .CouldImmediatelyChangeUserSegment = true},
      {.Key = FirstAppVersionKey, .Value = version, .OnlySetOnce = true, .CouldImmediatelyChangeUserSegment = true},
  });
  AnalyticsManager::EnsureInitialized([] { SavedHasSetInitialUserProperties->SetValue(true); });
}

void SetDaysPlayedProperty(bool isFirstTime) {
  const int days = static_cast<int>((engine::Time::UtcNow() - PlayerStatStartDate::DateStart()).TotalDays());
  // A save writes 0 for a value that was never set, so that alone doesn't tell that day 0 was sent.
  if (!isFirstTime && SavedDaysSinceFirstPlay->Value() == days) return;
  AnalyticsManager::SetUserProperties({{UserAgeKey, days}});
  AnalyticsManager::EnsureInitialized([days] { SavedDaysSinceFirstPlay->SetValue(days); });
}

void OnLoadedFirstValidScene() {
  const bool isFirstTime = !SavedHasSetInitialUserProperties->Value();
  if (isFirstTime) SetInitialUserProperties();
  SetDaysPlayedProperty(isFirstTime);
}

void Initialize() {
  PlayerStats::PlayerStatTotalSessions::UpdatedTotalSessionsAction() += &OnUpdatedTotalSessions;
  Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &OnLoadedFirstValidScene;
}
const engine::StartupHook hook(&Initialize);

}  // namespace
}  // namespace Zorv::Analytics
