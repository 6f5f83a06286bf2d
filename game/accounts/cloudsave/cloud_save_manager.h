// Keeps the local save and its copy in the cloud in step.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "engine/time/time_span.h"
#include "game/save/cloud_save_settings.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::CloudSave {

enum class DownloadStateResult { Failed = 0, CompletedWithNoSyncRequired = 1, CompletedWithSyncRequired = 2 };

// Once the player is logged in it downloads the account's record, and either that or the local save stays (SaveClaim).
// Nothing is uploaded to an account whose record hasn't been weighed in this way.
class CloudSaveManager {
 public:
  enum class Progress { Local, Cloud };

  static void Initialize();
  static bool IsInitialized();
  static inline engine::StaticEvent<> InitializedAction;
  static const CloudSave::CloudSaveSettings& CloudSaveSettings();

  // It waits for the privacy flow, and tries until it succeeds.
  static void DownloadSaveState(bool forceDownload = false, bool forceOverwriteLocal = false);
  static bool CanDownload();
  static bool IsDownloading();
  static bool HasDownloadedState();
  static bool HasResolvedDownloadStateThisSession();
  static bool HasResolvedInitialCloudSync();
  static inline engine::StaticEvent<> DownloadStateStartAction;
  static inline engine::StaticEvent<DownloadStateResult> DownloadStateResultAction;
  static inline engine::StaticEvent<> ResolvedInitialCloudSyncAction;
  static inline engine::StaticEvent<> StartSyncCloudToLocalAction;
  static inline engine::StaticEvent<> SyncCloudToLocalCompleteAction;
  static inline engine::StaticEvent<> DetectedBrokenSaveStateThatCannotBeFixedAction;
  // The account's record has been weighed and, if it won, the game has restarted.
  static bool IsSynced();
  // Runs the action once: now, or then.
  static void EnsureSynced(const engine::Action<>& action);

  // It looks first, and fails rather than replace a save that another phone has uploaded meanwhile and that would win.
  // A forced upload passes BlockUploads, and waits for an open choice or a running sync where another is refused.
  static void UploadSaveState(bool forceUpload = false);
  static bool CanUpload();
  static bool BlockUploads();
  static void SetBlockUploads(bool block);
  // When the last upload started.
  static engine::DateTime CloudSaveLastUploadTime();
  static void SetCloudSaveLastUploadTime(engine::DateTime time);
  static inline engine::StaticEvent<> UploadStateStartAction;
  static inline engine::StaticEvent<> UploadStateCompleteAction;
  static inline engine::StaticEvent<> UploadStateFailAction;

  static void DeleteCloudSaveData(const engine::Action<>& onComplete, const engine::Action<>& onFail);
  // The next sync uploads the local save over the cloud's. It lasts from run to run.
  static bool OverwriteCloudSaveWithLocal();
  static void SetOverwriteCloudSaveWithLocal(bool overwrite);

  // While a choice between two accounts is open, nothing is downloaded or uploaded.
  static void SetMultipleAccountResolutionBlock(bool block);
  // Comes before the device moves to that account, whose record this is. The choice then outlasts a kill, and the next
  // download carries it out. Who chooses the cloud's may leave an account that another phone goes on with: what was
  // paid for there stays there. A record that support put back is, once loaded, the local one that is chosen.
  static void RememberChoice(const std::string& playerId, const CloudSaveState& record, Progress chosen,
                             bool leavesAccountInUse = false);
  // The device has stayed where it was.
  static void ForgetChoice();
  // Restarts the game from the record behind the loading screen. What never leaves this device stays as it is, and the
  // save that was here gives way.
  static void LoadIntoGame(const CloudSaveState& record, const engine::Action<>& onComplete);
  // Until the record's values are there.
  static bool IsLoadingRecord();

  // Of two saves of this player one goes, and here it is: the time to note down what the other one owes for it. In a
  // load this comes after the new data and before the reset, so nothing can be granted yet.
  static inline engine::StaticEvent<Save::SaveState> SaveGivesWayAction;
  // What an account has in the cloud, whenever that is known: after a download, a load, a look or an upload. For a
  // record that gives way this comes second.
  static inline engine::StaticEvent<Save::SaveState> RecordSeenAction;

  static double LocalTimePlayed();
  static int TotalPlaySesssions();
  static CloudSaveState ConvertLocalSaveToCloudSave(engine::TimeSpan timePlayed, bool overwriteLocal);
  static std::string ConvertLocalSaveToSerialziedCloudSave(engine::TimeSpan timePlayed, bool overwriteLocal);

  static bool VerifyCloudSaveState(std::string_view serializedState);
  static bool VerifyCloudSaveState(const CloudSaveState& record);
  static bool VerifyCurrentState();
};

}  // namespace Zorv::CloudSave
