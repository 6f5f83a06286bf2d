// What the files of the CloudSaveManager share.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/static.h"
#include "engine/storage/guid.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/accounts/cloudsave/cloud_save_verification.h"
#include "game/accounts/cloudsave/save_claim.h"
#include "game/accounts/cloudsave/save_to_cloud_handler.h"
#include "game/accounts/cloudsave/upload_trigger.h"
#include "game/framework/time/set_timer.h"

namespace Zorv::CloudSave {

inline constexpr double kSecondsThatTheCloudMustBeAhead = 5;

struct CloudSaveManagerState {
  std::shared_ptr<SaveToCloudHandler> saveToCloudHandler;
  std::vector<std::shared_ptr<ICloudSaveVerification>> saveVerifiers;
  std::vector<std::shared_ptr<UploadTrigger>> uploadTriggers;
  engine::Ref<Timing::SetTimer> retryDownloadTimer;

  // The account whose record this run has weighed, and to which alone it may upload.
  std::optional<std::string> downloadedPlayerId;
  // As it was downloaded: it stands in for values that this phone can't read.
  Save::SaveState cloudSnapshot;
  // Of the record that this run has beaten or loaded, and when the cloud was last seen.
  std::optional<SaveClaim> weighedClaim;
  engine::DateTime lookedAt;
  // Of what another phone has put there since. Only a save that it doesn't beat may replace it.
  SaveClaim rivalClaim;
  engine::Event<> waitingForSync;
  engine::Event<> waitingForRetry;
  engine::Guid forcedDownloadDelay;
  std::optional<engine::DateTime> leftAt;  // While the player is away.

  bool isInitialized = false;
  bool isDownloading = false;
  bool isSyncing = false;
  bool isLoadingRecord = false;
  // While the record's data takes their place.
  std::optional<Save::SaveState> formerSave;
  std::vector<std::pair<std::string, engine::Any>> keptOnDevice;
  bool hasDownloadedState = false;
  bool hasResolvedDownloadStateThisSession = false;
  bool hasResolvedInitialCloudSync = false;
  bool hasDetectedLocalSaveBroken = false;
  bool multipleAccountResolutionBlock = false;
  bool blockUploads = false;
  bool isForcedUploadWaiting = false;
};
inline constinit engine::Static<CloudSaveManagerState> state;

bool HasDownloadedThisSession();
// Does what had to wait for a download, a sync or a choice, as far as those have ended.
void CatchUp();
// From now on the phone's save is the one, with whatever it has lost.
void AcceptLocalSave();
// The other save stays, and may first take over what is owed for this one.
inline void GiveWay(const Save::SaveState& save) { CloudSaveManager::SaveGivesWayAction().RaiseGuarded(save); }
// Without the checks, the start event and the time stamp of a request.
void ProcessUploadSaveState(Save::SaveState snapshot, double playTime, const engine::Action<>& onComplete,
                            const engine::Action<>& onFail = {});

}  // namespace Zorv::CloudSave
