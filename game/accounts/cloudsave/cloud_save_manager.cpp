/*
 * Decides when the cloud save starts and what has to happen again later. The first valid scene
 * sets up the subscriptions; a login, and a condition if the settings ask for one, then lead to
 * ConcludeInitialize(), which checks the local save and starts the first download. A login after
 * that, a long absence or the end of a choice between accounts goes through CatchUp(), which
 * downloads again or lets waiting work go on. The functions share `state`, where
 * downloadedPlayerId tells whose save has been fetched.
 */
#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/auth/multiple_accounts_controller.h"
#include "game/accounts/cloudsave/cloud_save_manager_state.h"
#include "game/accounts/cloudsave/damage_news.h"
#include "game/accounts/cloudsave/pending_choice.h"
#include "game/accounts/log_categories.h"
#include "game/analytics/stats/player_stat_start_date.h"
#include "game/analytics/stats/player_stat_time_played.h"
#include "game/analytics/stats/player_stat_total_sessions.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/framework/types/assembly_helper.h"
#include "game/save/damaged_save.h"
#include "game/save/save_manager.h"
#include "game/save/save_settings.h"
#include "game/save/serialization/serializer.h"
#include "game/save/states/save_state_manager.h"

namespace Zorv::CloudSave {
namespace {

using Authentication::AuthenticationController;
using Conditions::ConditionManager;
using Serialization::Serializer;

constexpr Debugging::CategoryLog<Debugging::CloudSaveLogs> kLog;

// The wish is stored in the preferences under this text, so another text would lose one that an
// earlier run has left.
constexpr std::string_view OverwriteCloudSaveWithLocalSaveKey = "EditorDeleteCloudDataAtRuntimeSaveKey";
constexpr float RetryDownloadDuration = 5;
constexpr float kSecondsToWaitForTheCloudInSilence = 10;

const engine::StartupHook hook(&CloudSaveManager::Initialize);

// Without the setting there is nothing to wait for, and the condition isn't even looked up.
bool WaitsForCondition() {
  const CloudSaveSettings& settings = CloudSaveManager::CloudSaveSettings();
  return settings.waitForConditionUntilConcludeInitialize &&
         !ConditionManager::IsConditionEnabled(settings.initializeConcludeConditionId);
}

void CreateRetryTimer() {
  auto& timer = Timing::SetTimer::CreateTimerInScene("SaveCloudDownloadRetryTimer", true, true);
  timer.SetTimerDuration(RetryDownloadDuration);
  // The list is emptied before it is raised. A download that fails again can then put itself down
  // for the next round, not into the list that is just being worked through.
  timer.TimerCompleteAction() += [] { std::exchange(state->waitingForRetry, {}).RaiseGuarded(); };
  state->retryDownloadTimer = &timer;
}

// Called by both the login and the condition. Whichever comes first finds the other missing and
// returns, and the later one gets through.
void ConcludeInitialize() {
  // A later login may be another account's.
  if (state->isInitialized) return CatchUp();
  if (!AuthenticationController::IsAuthenticated() || WaitsForCondition()) return;

  kLog.Info("Concluding initialize");
  CreateRetryTimer();
  // Has to be known before the download starts, as it decides which kind of download that is.
  state->hasDetectedLocalSaveBroken = !CloudSaveManager::VerifyCurrentState();
  if (state->hasDetectedLocalSaveBroken)
    kLog.Info("Detected broken local save. Will try and overwrite with cloud save");
  // Set before the action is raised, so that listeners already find the manager initialized and
  // CatchUp() no longer turns them away.
  state->isInitialized = true;
  CloudSaveManager::InitializedAction().RaiseGuarded();

  // The download overwrites a save that is still broken when it arrives, and so not one that another has replaced.
  if (state->hasDetectedLocalSaveBroken) return CloudSaveManager::DownloadSaveState(true);
  kLog.Info("Authentication has completed. Will now attempt download and setup repeat uploads by interval");
  CloudSaveManager::DownloadSaveState();
}

void OnConditionChanged(bool isEnabled) {
  if (!isEnabled) return;
  // One change to enabled is enough; later ones would only call for a needless catching up.
  ConditionManager::UnsubscribeToConditionEnableStateChange(
      CloudSaveManager::CloudSaveSettings().initializeConcludeConditionId, &OnConditionChanged);
  ConcludeInitialize();
}

// A game may lie in the background for days, while the player goes on with another phone.
void OnPlayerLeftOrReturned(bool hasFocus) {
  const engine::DateTime now = engine::Time::TrustedUtcNow();
  // Notes the time on leaving, and on returning takes it out, so that a second return without a
  // departure finds nothing and changes nothing.
  const auto leftAt = std::exchange(state->leftAt, hasFocus ? std::nullopt : std::optional(now));
  // An absence up to the limit is ignored: another phone can't have got far enough ahead in it for
  // its save to win.
  if (!hasFocus || !leftAt || (now - *leftAt).TotalSeconds() <= kSecondsThatTheCloudMustBeAhead) return;
  // Makes HasDownloadedThisSession() false, so that CatchUp() fetches the save anew.
  state->downloadedPlayerId.reset();
  CatchUp();
}

void OnLateLoadedFirstValidScene() {
  AuthenticationController::PrimaryAuthenticationCompleteAction() += &ConcludeInitialize;
  using Choice = Authentication::MultipleAccountsController;
  Choice::ResolutionStartedAction() += [] { CloudSaveManager::SetMultipleAccountResolutionBlock(true); };
  Choice::ResolutionEndedAction() += [] { CloudSaveManager::SetMultipleAccountResolutionBlock(false); };
  Lifecycle::AppFocusMethodBroadcaster::OnUserRequestedAppFocusAction() += &OnPlayerLeftOrReturned;
  const CloudSaveSettings& settings = CloudSaveManager::CloudSaveSettings();
  if (settings.waitForConditionUntilConcludeInitialize) {
    ConditionManager::SubscribeToConditionEnableStateChange(settings.initializeConcludeConditionId,
                                                            &OnConditionChanged);
  }
  state->uploadTriggers = UploadTrigger::SetUpAll(settings, &CloudSaveManager::UploadSaveState);
  // The player hears of a damaged save only if it is still there after these seconds and no sync
  // is running; a quick answer from the cloud spares them the message.
  Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kSecondsToWaitForTheCloudInSilence, [] {
    if (Save::DamagedSave::Exists() && !state->isSyncing) TellPlayer(DamageNews::WaitsForCloud);
  });
}

}  // namespace

// Compares with the account now in use, so a login to another one counts as not downloaded. While
// downloadedPlayerId is empty the answer is false, whatever the id.
bool HasDownloadedThisSession() { return state->downloadedPlayerId == AuthenticationController::PlayerId(); }

// Safe to call at any time, as it does nothing while a download isn't possible. The download comes
// first: uploads and waiting actions get their turn only when this account's save has been
// fetched.
void CatchUp() {
  if (!state->isInitialized || !CloudSaveManager::CanDownload()) return;
  if (!HasDownloadedThisSession()) return CloudSaveManager::DownloadSaveState();
  // The flag is cleared before the upload, so an upload that has to be put off again can set it
  // anew without losing it.
  if (std::exchange(state->isForcedUploadWaiting, false)) CloudSaveManager::UploadSaveState(true);
  std::exchange(state->waitingForSync, {}).RaiseGuarded();
}

// The mark has to go before the check, because VerifyCurrentState() fails as long as a damaged
// save exists.
void AcceptLocalSave() {
  if (!Save::DamagedSave::Exists()) return;
  Save::DamagedSave::Forget();
  state->hasDetectedLocalSaveBroken = !CloudSaveManager::VerifyCurrentState();
}

void CloudSaveManager::Initialize() {
  state->saveToCloudHandler = Helper::AssemblyHelper::TryCreateFirstInstanceOf<SaveToCloudHandler>();
  state->saveVerifiers = Helper::AssemblyHelper::CreateInstancesOf<ICloudSaveVerification>();
  Lifecycle::SceneLoader::LateLoadedFirstValidSceneAction() += &OnLateLoadedFirstValidScene;
}

bool CloudSaveManager::IsInitialized() { return state->isInitialized; }

const CloudSaveSettings& CloudSaveManager::CloudSaveSettings() {
  // Static, since a reference to it is returned. It holds the defaults for a game without the
  // settings asset.
  static const CloudSave::CloudSaveSettings kWithoutAsset;
  const Save::SaveSettings* settings = Save::SaveManager::Settings();
  return settings ? settings->CloudSaveSettings() : kWithoutAsset;
}

bool CloudSaveManager::IsSynced() { return HasDownloadedThisSession() && !state->isSyncing; }

// Runs the action at once, within this call, if the save is in sync. Otherwise the action is kept
// until a later raise of waitingForSync, so a caller can't count on either order.
void CloudSaveManager::EnsureSynced(const engine::Action<>& action) {
  if (IsSynced()) return action();
  state->waitingForSync += action;
}

bool CloudSaveManager::OverwriteCloudSaveWithLocal() {
  return engine::Preferences::GetInt(OverwriteCloudSaveWithLocalSaveKey) == 1;
}

void CloudSaveManager::SetOverwriteCloudSaveWithLocal(bool overwrite) {
  engine::Preferences::SetInt(OverwriteCloudSaveWithLocalSaveKey, overwrite ? 1 : 0);
  // Written out at once, so that the wish outlasts a kill right after it.
  engine::Preferences::Flush();
}

void CloudSaveManager::SetMultipleAccountResolutionBlock(bool block) {
  state->multipleAccountResolutionBlock = block;
  // Picks up what the block held back, such as a download whose answer wasn't used.
  CatchUp();
}

void CloudSaveManager::RememberChoice(const std::string& playerId, const CloudSaveState& record, Progress chosen,
                                      bool leavesAccountInUse) {
  PendingChoice::Remember(playerId, chosen, DecideAgainst(SaveClaim::Of(record, playerId)), record.overwriteLocal,
                          leavesAccountInUse);
}

void CloudSaveManager::ForgetChoice() { PendingChoice::Forget(); }

double CloudSaveManager::LocalTimePlayed() { return PlayerStats::PlayerStatTimePlayed::TotalSecondsPlayed(); }

int CloudSaveManager::TotalPlaySesssions() { return PlayerStats::PlayerStatTotalSessions::TotalSessions(); }

CloudSaveState CloudSaveManager::ConvertLocalSaveToCloudSave(engine::TimeSpan timePlayed, bool overwriteLocal) {
  return {Save::SaveStateManager::GetCurrentSaveState(), timePlayed.TotalSeconds(),
          PlayerStats::PlayerStatStartDate::DateStart(), TotalPlaySesssions(), overwriteLocal};
}

std::string CloudSaveManager::ConvertLocalSaveToSerialziedCloudSave(engine::TimeSpan timePlayed, bool overwriteLocal) {
  return Serializer::Serialize(ConvertLocalSaveToCloudSave(timePlayed, overwriteLocal));
}

// Stops at the first verifier that objects. With no verifiers every text passes.
bool CloudSaveManager::VerifyCloudSaveState(std::string_view serializedState) {
  return std::ranges::all_of(state->saveVerifiers,
                             [&](const auto& verifier) { return verifier->VerifyState(serializedState); });
}

// The verifiers judge text, so the record is serialized for them first.
bool CloudSaveManager::VerifyCloudSaveState(const CloudSaveState& record) {
  return VerifyCloudSaveState(Serializer::Serialize(record));
}

// A damaged save fails before anything is serialized. The zero play time and the flag carry no
// meaning, as the record is made for the check and then dropped.
bool CloudSaveManager::VerifyCurrentState() {
  return !Save::DamagedSave::Exists() && VerifyCloudSaveState(ConvertLocalSaveToCloudSave({}, true));
}

}  // namespace Zorv::CloudSave
