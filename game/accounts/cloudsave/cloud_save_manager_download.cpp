// How the CloudSaveManager fetches the account's record, and decides which save stays.
#include "engine/loop/hooks.h"
#include "engine/time/time.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/cloudsave/cloud_save_manager_state.h"
#include "game/accounts/cloudsave/damage_news.h"
#include "game/accounts/cloudsave/pending_choice.h"
#include "game/accounts/log_categories.h"
#include "game/device/privacy/privacy_manager.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/localisation/localization_manager.h"
#include "game/save/damaged_save.h"
#include "game/save/save_manager.h"
#include "game/save/states/save_state_manager.h"
#include "loc_ids/vivu_vovaze.h"

namespace Zorv::CloudSave {
namespace {

using Authentication::AuthenticationController;
using Timing::TimeCallbackHandler;
using enum CloudSaveManager::Progress;
using enum DownloadStateResult;

constexpr Debugging::CategoryLog<Debugging::CloudSaveLogs> kLog;

constexpr float kSyncLoadingSeconds = 3;
constexpr float kSecondsToForcedDownload = 3;

struct Download {
  bool isForced = false;
  bool overwritesLocal = false;
  // Those that a broken save adds aren't: they don't retry, and don't allow uploads.
  bool isRequested = true;
  std::string playerId;
};

void ProcessDownloadSaveState(Download download);

void RunDownloadStep(const Download& download) {
  if (download.isForced || CloudSaveManager::CanDownload()) return ProcessDownloadSaveState(download);
  state->isDownloading = false;
}

void RetryLater(const Download& download) {
  if (!download.isRequested) return;
  state->waitingForRetry += [download] { RunDownloadStep(download); };
  state->retryDownloadTimer->ActivateTimer(true);
}

void NoteDownloaded(const Download& download) {
  if (!download.isRequested) return;
  state->downloadedPlayerId = download.playerId;
  state->lookedAt = engine::Time::TrustedUtcNow();
  state->rivalClaim = {};
  state->isDownloading = false;
}

void ReportResolved(DownloadStateResult result) {
  state->hasResolvedInitialCloudSync = true;
  CloudSaveManager::ResolvedInitialCloudSyncAction().RaiseGuarded();
  CloudSaveManager::DownloadStateResultAction().RaiseGuarded(result);
}

void ReportRecordResolved(const Download& download, DownloadStateResult result) {
  ReportResolved(result);
  state->hasResolvedDownloadStateThisSession = true;
  NoteDownloaded(download);
}

void ReportIfBothAreBroken() {
  if (!state->hasDetectedLocalSaveBroken) return;
  kLog.Info("Has detected that both local and cloud states are broken");
  CloudSaveManager::DetectedBrokenSaveStateThatCannotBeFixedAction().RaiseGuarded();
}

bool IsMeantToOverwrite(const Download& download, const CloudSaveState& record) {
  const bool isRestored = record.overwriteLocal && !PendingChoice::IsAgainstRestored(download.playerId);
  return download.overwritesLocal || isRestored || PendingChoice::Of(download.playerId) == Cloud;
}

bool CloudWins(const Download& download, const CloudSaveState& record) {
  const bool overwrites = IsMeantToOverwrite(download, record) || state->hasDetectedLocalSaveBroken;
  kLog.Info("Cloud save data is set to overwrite local save: " + engine::ToText(overwrites));
  return overwrites || SaveClaim::Of(record).BeatsLocalSave();
}

void OnSyncComplete() {
  kLog.Info("Load and reset is complete. IsSyncing set to false");
  state->isSyncing = false;
  CloudSaveManager::SyncCloudToLocalCompleteAction().RaiseGuarded();
  CatchUp();
}

void Load(const CloudSaveState& record, const engine::Action<>& onComplete) {
  state->weighedClaim = SaveClaim::Of(record);
  state->isLoadingRecord = true;
  const std::string text =
      Localization::LocalizationManager::GetText(LocIdsVivuVovaze::VivuvovazeLoadingResettingSaveSync);
  Save::SaveStateManager::LoadSaveState(record.saveState.value(), {kSyncLoadingSeconds, text}, [onComplete] {
    state->hasDetectedLocalSaveBroken = false;
    Save::DamagedSave::Forget();
    if (PendingChoice::Of(AuthenticationController::PlayerId())) PendingChoice::Forget();
    onComplete();
  });
}

// Support's decision first gets its date, in place of the flag: taken with the flag, the record would come again, and
// cost what was played of it since.
void DateRestored(const Download& download, CloudSaveState record) {
  kLog.Info(
      "The cloud save state has overwrite local set to true. We'll overwrite local and now send this state up with "
      "the flag set to false");
  NoteDecisionIn(record, DecideAgainst(std::max(SaveClaim::Of(record), SaveClaim::OfLocalSave())));
  ProcessUploadSaveState(
      *record.saveState, record.playTime, [download] { RunDownloadStep(download); },
      [download] { RetryLater(download); });
}

void SyncCloudToLocal(const Download& download, CloudSaveState record) {
  // A damage costs only what the cloud doesn't have either. Another phone may have been played for longer, though.
  const bool wasDamaged = Save::DamagedSave::Exists();
  if (wasDamaged && !IsMeantToOverwrite(download, record) && !SaveClaim::Of(record).BeatsLocalSave()) {
    record.saveState = Save::DamagedSave::CompletedFrom(std::move(*record.saveState));
  }

  state->isSyncing = true;
  kLog.Info("Calling SaveStateManager.LoadSaveState and will reset game");
  state->hasDetectedLocalSaveBroken = false;
  ReportRecordResolved(download, CompletedWithSyncRequired);
  // The snapshot stays as it was downloaded: a completed save also holds what the cloud hasn't got yet.
  Load(record, [wasDamaged] {
    OnSyncComplete();
    if (wasDamaged) TellPlayer(DamageNews::IsRepaired);
  });
  CloudSaveManager::StartSyncCloudToLocalAction().RaiseGuarded();
}

// It doesn't count as a download, so that no upload replaces the better save.
void LeaveBothAlone(const Download& download) {
  kLog.Info("Calling SaveStateManager.LoadSaveState but will not reset game");
  if (download.isRequested) state->isDownloading = false;
  ReportResolved(CompletedWithNoSyncRequired);
  state->hasResolvedDownloadStateThisSession = true;
}

// From now on the choice counts by its time: somebody may have decided again since.
void SettleChoiceOfLocal(const Download& download, bool isRecordRestored = false) {
  if (PendingChoice::Of(download.playerId) != Local) return;
  NoteDecisionInLocalSave(PendingChoice::DecidedAt());
  // One against what support put back is known until the upload has replaced that.
  if (!isRecordRestored || !PendingChoice::IsAgainstRestored(download.playerId)) PendingChoice::Forget();
}

void ResolveDownloadedState(const Download& download, const CloudSaveState& record) {
  kLog.Info("Begin Resolve download cloud save data");
  SettleChoiceOfLocal(download, record.overwriteLocal);
  const SaveClaim cloud = SaveClaim::Of(record);
  const SaveClaim local = SaveClaim::OfLocalSave();
  kLog.Info("Cloud save play time: " + cloud.ToString() + ". Local save play time: " + local.ToString() +
            ". Sync save with cloud: " + engine::ToText(cloud.BeatsLocalSave()));
  const bool isDecidedHere = cloud.decided < local.decided;
  if (CloudSaveManager::OverwriteCloudSaveWithLocal() || (isDecidedHere && !IsMeantToOverwrite(download, record))) {
    kLog.Info(
        "OverwriteCloudSaveWithLocal is set to true. Upload the local state to the server, overwriting the save on "
        "there");
    // Whoever wipes the game and its cloud save starts from nothing.
    CloudSaveManager::OverwriteCloudSaveWithLocal() ? NoteDecisionInLocalSave(DecideAgainst(cloud))
                                                    : GiveWay(*record.saveState);
    state->isForcedUploadWaiting = true;
    AcceptLocalSave();
    ReportRecordResolved(download, CompletedWithNoSyncRequired);
    return CatchUp();
  }

  const bool cloudWins = CloudWins(download, record);
  kLog.Info("Checked cloud save state. Overwrite local data: " + engine::ToText(cloudWins));
  if (cloudWins && CloudSaveManager::CloudSaveSettings().blockAutoResetOnSync) return LeaveBothAlone(download);
  if (cloudWins) return record.overwriteLocal ? DateRestored(download, record) : SyncCloudToLocal(download, record);
  GiveWay(*record.saveState);
  ReportRecordResolved(download, CompletedWithNoSyncRequired);
  kLog.Info("Preserve local save state");
  CatchUp();
}

// While the answer was on its way, a choice or a sync began, or the device moved to another account.
bool IsOvertaken(const Download& download) {
  return !CloudSaveManager::CanDownload() || download.playerId != AuthenticationController::PlayerId();
}

void OnRecord(const Download& download, CloudSaveState record) {
  if (IsOvertaken(download)) return RetryLater(download);
  kLog.Info("Download cloud save state successful");
  state->hasDownloadedState = true;
  record.RemoveCloudExcludedSaveValues();
  // No game writes a record without entries, and loading one would wipe the phone.
  if (record.saveState->saveStateEntries.empty() || !CloudSaveManager::VerifyCloudSaveState(record)) {
    kLog.Error("Could not verify cloud save data. Cannot resolve save using cloud state");
    RetryLater(download);
    return ReportIfBothAreBroken();
  }
  state->cloudSnapshot = *record.saveState;
  state->weighedClaim = SaveClaim::Of(record);
  ResolveDownloadedState(download, record);
  CloudSaveManager::RecordSeenAction().RaiseGuarded(*record.saveState);
}

void OnNoData(const Download& download) {
  if (IsOvertaken(download)) return RetryLater(download);
  kLog.Info("No save data found on server from download");
  NoteDownloaded(download);
  SettleChoiceOfLocal(download);  // Another phone may still have what was there.
  if (PendingChoice::Of(download.playerId)) PendingChoice::Forget();
  if (state->hasDetectedLocalSaveBroken) {
    kLog.Error("No save on server and local save is broken");
    CloudSaveManager::DetectedBrokenSaveStateThatCannotBeFixedAction().RaiseGuarded();
    if (Save::DamagedSave::Exists()) TellPlayer(DamageNews::IsBeyondRepair);
    AcceptLocalSave();
  }
  ReportResolved(CompletedWithNoSyncRequired);
  CatchUp();
}

// One at a time: each failure would otherwise start a chain of its own.
void ForceDownloadSoon() {
  TimeCallbackHandler::CancelCallback(state->forcedDownloadDelay);
  state->forcedDownloadDelay = TimeCallbackHandler::CallbackAfterTime(kSecondsToForcedDownload, [] {
    if (state->hasDetectedLocalSaveBroken) ProcessDownloadSaveState({.isForced = true, .isRequested = false});
  });
}

void OnFailure(const Download& download, DownloadError error) {
  kLog.Info("Failed to download cloud save from server");
  RetryLater(download);
  if (error == DownloadError::UnreadableRecord) {
    ReportIfBothAreBroken();
  } else if (state->hasDetectedLocalSaveBroken) {
    ForceDownloadSoon();
  }
  CloudSaveManager::DownloadStateResultAction().RaiseGuarded(Failed);
}

void ProcessDownloadSaveState(Download download) {
  download.playerId = AuthenticationController::PlayerId();
  CloudSaveManager::DownloadStateStartAction().RaiseGuarded();
  kLog.Info("Calling SaveToCloudHandler.DownloadSaveState");
  state->saveToCloudHandler->DownloadSaveState([download](const CloudSaveState& record) { OnRecord(download, record); },
                                               [download] { OnNoData(download); },
                                               [download](DownloadError error) { OnFailure(download, error); });
}

// The save that is here until the end: the game goes on for some seconds after a load is asked for.
void TakeFormerSave() {
  if (!state->isLoadingRecord) return;
  state->formerSave = Save::SaveStateManager::GetCurrentSaveState();
  for (const auto& [key, value] : Save::SaveManager::ManagedSaveValueInstanceLookup()) {
    const bool staysHere = value->IsDeclaredWith<ExcludeSaveValueFromCloudAttribute>();
    if (!staysHere || !value->RunPopulatedCheck() || value->KeepsUnreadableText()) continue;
    if (engine::Any copy = value->TryGetValueAsObject()) state->keptOnDevice.emplace_back(key, std::move(copy));
  }
}

// A load resets every value, and would take the player's consent, permissions and logins with it.
void ReturnValuesOfThisDevice() {
  for (const auto& [key, entry] : std::exchange(state->keptOnDevice, {})) {
    Save::SaveStateManager::LoadSaveValue(key, entry);
  }
}

void LetFormerSaveGiveWay() {
  state->isLoadingRecord = false;
  ReturnValuesOfThisDevice();
  const auto former = std::exchange(state->formerSave, std::nullopt);
  if (former && !PendingChoice::LeavesAccountInUse(AuthenticationController::PlayerId())) GiveWay(*former);
  // The game has gone on since the download, and may have handed over what this record has too.
  CloudSaveManager::RecordSeenAction().RaiseGuarded(state->cloudSnapshot);
}

const engine::StartupHook hook([] {
  Save::SaveStateManager::LoadingSaveStateAction() += &TakeFormerSave;
  Save::SaveStateManager::LoadedSaveStateAction() += &LetFormerSaveGiveWay;
});

}  // namespace

void CloudSaveManager::DownloadSaveState(bool forceDownload, bool forceOverwriteLocal) {
  if (!state->isInitialized) return kLog.Info("DownloadSaveState blocked as system not yet initialized");
  if (!forceDownload && (!CanDownload() || state->isDownloading)) {
    return kLog.Info("Download Save State blocked. CanDownload:" + engine::ToText(CanDownload()) +
                     ". IsDownloading: " + engine::ToText(state->isDownloading));
  }
  state->isDownloading = true;
  Privacy::PrivacyManager::EnsureRequestsComplete(
      [=] { RunDownloadStep({.isForced = forceDownload, .overwritesLocal = forceOverwriteLocal}); });
}

void CloudSaveManager::LoadIntoGame(const CloudSaveState& record, const engine::Action<>& onComplete) {
  state->cloudSnapshot = record.saveState.value();
  Load(record, onComplete);
}

bool CloudSaveManager::IsLoadingRecord() { return state->isLoadingRecord; }

bool CloudSaveManager::CanDownload() { return !state->multipleAccountResolutionBlock && !state->isSyncing; }

bool CloudSaveManager::IsDownloading() { return state->isDownloading; }

bool CloudSaveManager::HasDownloadedState() { return state->hasDownloadedState; }

bool CloudSaveManager::HasResolvedDownloadStateThisSession() { return state->hasResolvedDownloadStateThisSession; }

bool CloudSaveManager::HasResolvedInitialCloudSync() { return state->hasResolvedInitialCloudSync; }

}  // namespace Zorv::CloudSave
