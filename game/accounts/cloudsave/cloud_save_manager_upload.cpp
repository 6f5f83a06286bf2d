// How the CloudSaveManager sends the local save to the cloud, and deletes it there.
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/cloudsave/cloud_save_manager_state.h"
#include "game/accounts/cloudsave/pending_choice.h"
#include "game/accounts/log_categories.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/stats/player_stat_start_date.h"
#include "game/framework/logging/category_log.h"
#include "game/save/save_manager.h"
#include "game/save/saved.h"
#include "game/save/serialization/serializer.h"
#include "game/save/states/save_state_manager.h"

namespace Zorv::CloudSave {

// An upload request passes the refusal checks, then a fresh look at the account's record if the
// last one is too old, then a weighing of claims that can stop it. What goes on is a snapshot,
// serialized, verified and handed to the cloud handler, whose answer settles pending overwrites
// before listeners hear of it. The look time, the rival claim and the cloud snapshot used here are
// shared with the download side, which must have weighed the account's record first.
class AnalyticsEventCloudSaveUploadError : public Analytics::AnalyticsEventCustom {
 public:
  explicit AnalyticsEventCloudSaveUploadError(const std::string& error)
      : AnalyticsEventCustom("cloud_save_upload_error", {{"error", error}}) {}
};

namespace {

using Authentication::AuthenticationController;

constexpr Debugging::CategoryLog<Debugging::CloudSaveLogs> kLog;

constexpr double kSecondsThatALookHolds = 2;
// Of a record that no upload may replace.
const SaveClaim kUnbeatable{.decided = engine::DateTime::MaxValue()};

// The attribute lets this stamp survive the load of a record, so it tells of this device's uploads
// and not of another phone's.
Save::StaticSaved<CloudSaveManager, Save::SaveValueDateTime> savedCloudSaveLastUploadTime(
    "CloudSaveLastUploadTime", Save::SaveCategoryAttribute{"CloudSave"}, ExcludeSaveValueFromCloudAttribute());

void ReportError(const std::string& error) {
  Analytics::AnalyticsManager::SendAnalyticEvent(AnalyticsEventCloudSaveUploadError(error));
}

// The first match is the one reported. BlockUploads isn't among them: it stops an unforced upload
// too, but without an error event.
std::optional<std::string> ReasonToRefuse() {
  if (state->multipleAccountResolutionBlock) return "MultipleAccountResolutionBlock";
  if (!AuthenticationController::IsAuthenticated()) return "NotAuthenticated";
  if (state->isSyncing) return "AlreadySyncing";
  if (state->hasDetectedLocalSaveBroken) return "LocalStateBroken";
  return std::nullopt;
}

Save::SaveState TakeSnapshot() {
  // As for a commit, what lives outside its value gets in. And one follows, so that the cloud isn't ahead of the phone.
  engine::Preferences::Flushing().RaiseGuarded();
  engine::Preferences::Flush();

  Save::SaveState snapshot = Save::SaveStateManager::GetCurrentSaveState();
  const auto& inCloud = state->cloudSnapshot.saveStateEntries;
  for (const auto& [key, value] : Save::SaveManager::ManagedSaveValueInstanceLookup()) {
    // An unreadable value would otherwise replace the cloud's copy, so the entry last downloaded
    // goes back up in its place.
    if (value->KeepsUnreadableText() && inCloud.contains(key)) snapshot.saveStateEntries[key] = inCloud.at(key);
  }
  return snapshot;
}

// What was to replace the cloud's save has done so, once an upload that starts now is confirmed.
engine::Action<> SettleOverwrites() {
  // Read now and not on the answer, so that an overwrite first asked for while this upload is
  // under way isn't cleared by it. If the upload fails, the flag and the choice stay for the next
  // one.
  const bool isOverwrite = CloudSaveManager::OverwriteCloudSaveWithLocal();
  return [isOverwrite, playerId = AuthenticationController::PlayerId()] {
    if (isOverwrite) CloudSaveManager::SetOverwriteCloudSaveWithLocal(false);
    if (PendingChoice::IsAgainstRestored(playerId)) PendingChoice::Forget();
  };
}

void OnUploadFailed(const UploadError& error) {
  if (!error.isNetworkError) ReportError(error.errorType);
  CloudSaveManager::UploadStateFailAction().RaiseGuarded();
}

// The other save isn't loaded here, in the middle of play, but at the next start or return.
void UploadUnlessBehind(const Save::SaveState* replaced = nullptr) {
  if (state->rivalClaim.BeatsLocalSave() && !CloudSaveManager::OverwriteCloudSaveWithLocal()) {
    kLog.Info("The cloud holds a save that this one may not replace: " + state->rivalClaim.ToString() +
              ". Exiting process");
    return OnUploadFailed({.errorType = "CloudIsAhead"});
  }
  // Comes before the snapshot, so that what listeners note down for the replaced save can go up
  // with it.
  if (replaced) GiveWay(*replaced);
  ProcessUploadSaveState(TakeSnapshot(), CloudSaveManager::LocalTimePlayed(), SettleOverwrites());
}

// A game that is being left has no frame in which to hear the answer, and leaves the look to the backend.
bool MustLookFirst() {
  // An upload 1.5 seconds after a download relies on the claim known from it, and one 10 seconds
  // after looks again. An overwrite needs no look, as it replaces whatever is there.
  const double sinceLook = (engine::Time::TrustedUtcNow() - state->lookedAt).TotalSeconds();
  return !state->leftAt && sinceLook > kSecondsThatALookHolds && !CloudSaveManager::OverwriteCloudSaveWithLocal();
}

SaveClaim RivalClaimOf(const CloudSaveState& record) {
  if (record.overwriteLocal) return kUnbeatable;
  const SaveClaim claim = SaveClaim::Of(record);
  // An equal claim means the cloud still holds what this run has beaten or loaded. If that had 600
  // seconds of play, finding it again gives an empty claim, while a record with 900 is a rival to
  // weigh.
  return claim == state->weighedClaim ? SaveClaim() : claim;
}

// The same account may be played on another phone at this moment.
void LookAndUpload(bool isForced) {
  const auto onSeen = [isForced, playerId = AuthenticationController::PlayerId()](const CloudSaveState* record,
                                                                                  const SaveClaim& rival = {}) {
    const bool isOvertaken = !CloudSaveManager::CanDownload() || state->downloadedPlayerId != playerId;
    // What was checked before the look may have changed while it ran. A forced request stays noted
    // as waiting, and another just fails.
    if (isOvertaken || (state->blockUploads && !isForced)) {
      state->isForcedUploadWaiting |= isForced;
      return CloudSaveManager::UploadStateFailAction().RaiseGuarded();
    }
    state->lookedAt = engine::Time::TrustedUtcNow();
    state->rivalClaim = record ? RivalClaimOf(*record) : rival;
    UploadUnlessBehind(record ? &*record->saveState : nullptr);
    if (record) CloudSaveManager::RecordSeenAction().RaiseGuarded(*record->saveState);
  };
  const auto onFail = [onSeen](DownloadError error) {
    // A record is there but can't be compared, so it counts as unbeatable. Other failures tell
    // nothing about the cloud, and nothing is uploaded.
    if (error == DownloadError::UnreadableRecord) return onSeen(nullptr, kUnbeatable);
    CloudSaveManager::UploadStateFailAction().RaiseGuarded();
  };
  state->saveToCloudHandler->DownloadSaveState([onSeen](const CloudSaveState& record) { onSeen(&record); },
                                               [onSeen] { onSeen(nullptr); }, onFail);
}

}  // namespace

void ProcessUploadSaveState(Save::SaveState snapshot, double playTime, const engine::Action<>& onComplete,
                            const engine::Action<>& onFail) {
  kLog.Info("Will now try and upload save state to cloud");
  // The last argument is the overwriteLocal flag. Sent as true, it would make the next download
  // load this record over the local save.
  const CloudSaveState record(std::move(snapshot), playTime, PlayerStats::PlayerStatStartDate::DateStart(),
                              CloudSaveManager::TotalPlaySesssions(), false);
  const std::string text = Serialization::Serializer::Serialize(record);
  if (!CloudSaveManager::VerifyCloudSaveState(text))
    return kLog.Info("Could not verify cloud save state. Cannot upload");

  // The record is gone by the time the answer comes, so its save is copied. onComplete runs first,
  // so that listeners find the overwrites already settled.
  const auto onConfirmed = [onComplete, uploaded = *record.saveState] {
    onComplete();
    CloudSaveManager::RecordSeenAction().RaiseGuarded(uploaded);
    CloudSaveManager::UploadStateCompleteAction().RaiseGuarded();
  };
  const auto onFailed = [onFail](const UploadError& error) {
    onFail();
    OnUploadFailed(error);
  };
  // No look was made while the player is away, so this call leaves the comparison to the backend.
  // An overwrite takes the plain upload even then.
  if (state->leftAt && !CloudSaveManager::OverwriteCloudSaveWithLocal()) {
    return state->saveToCloudHandler->ReplaceSeenSaveState(text, onConfirmed, onFailed);
  }
  state->saveToCloudHandler->UploadSaveState(record, text, onConfirmed, onFailed);
}

void CloudSaveManager::UploadSaveState(bool forceUpload) {
  if (!state->isInitialized) return kLog.Info("UploadSaveState called but blocked as system not initialized yet");
  if (!forceUpload && !CanUpload()) {
    if (const auto reason = ReasonToRefuse()) ReportError(*reason);
    return kLog.Info("UploadSaveState() called but CanUpload is false. Exiting process");
  }
  // Only a forced request gets here with a choice open or a sync running, since ReasonToRefuse
  // stops the others.
  if (!CanDownload()) {
    state->isForcedUploadWaiting = true;
    return kLog.Info("UploadSaveState() waits for the choice of an account or the sync to end");
  }
  // Forcing doesn't help here: an upload could replace a better save that nobody has weighed.
  if (!HasDownloadedThisSession()) {
    ReportError("NotDownloadedYet");
    return kLog.Info("UploadSaveState() called but has not downloaded yet this session. Exiting process");
  }

  // Stamped before the look, so an attempt that is then refused counts too.
  SetCloudSaveLastUploadTime(engine::Time::UtcNow());
  UploadStateStartAction().RaiseGuarded();
  MustLookFirst() ? LookAndUpload(forceUpload) : UploadUnlessBehind();
}

bool CloudSaveManager::CanUpload() { return !ReasonToRefuse() && !state->blockUploads; }

bool CloudSaveManager::BlockUploads() { return state->blockUploads; }

void CloudSaveManager::SetBlockUploads(bool block) { state->blockUploads = block; }

engine::DateTime CloudSaveManager::CloudSaveLastUploadTime() { return savedCloudSaveLastUploadTime->DateTime(); }

void CloudSaveManager::SetCloudSaveLastUploadTime(engine::DateTime time) {
  savedCloudSaveLastUploadTime->SetValue(Serialization::SerializableDateTime(time));
}

// The local save and the shared state aren't touched here, and neither outcome raises the upload
// events.
void CloudSaveManager::DeleteCloudSaveData(const engine::Action<>& onComplete, const engine::Action<>& onFail) {
  kLog.Info("Begin delete cloud save data");
  state->saveToCloudHandler->DeleteSaveState(
      [onComplete] {
        kLog.Info("Cloud save data deleted successfully");
        onComplete();
      },
      [onFail](const UploadError& error) {
        kLog.Error("Failed to delete cloud save. Error type: " + error.errorType);
        onFail();
      });
}

}  // namespace Zorv::CloudSave
