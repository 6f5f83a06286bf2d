#include "game/accounts/cloudsave/save_to_cloud_handler_play_fab.h"

#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/backend_time_out.h"
#include "game/accounts/cloudsave/cloud_save_log.h"
#include "game/accounts/cloudsave/play_fab_helper.h"

namespace Zorv::CloudSave {
namespace {

using Authentication::AuthenticationController;
using engine::Action;
using engine::Backend;
using engine::BackendError;

constexpr float kTimeOutSeconds = 10;

const engine::Registered<SaveToCloudHandlerPlayFab> registered;

// A time-out counts as a lost connection.
template <class... Result>
void Send(const auto& send, const Action<Result...>& onResult, const Backend::OnError& onError) {
  SendWithTimeOut(kTimeOutSeconds, send, onResult, onError,
                  [onError] { onError({engine::BackendErrorCode::ConnectionError, "Timed out"}); });
}

// The empty text deletes.
void Write(const std::string& text, const Action<>& onComplete, const Action<UploadError>& onFail) {
  const bool isDelete = text.empty();
  const Action<> onResult = [=] {
    Log(isDelete ? "Delete complete" : "Upload complete");
    onComplete();
  };
  const Backend::OnError onError = [onFail](const BackendError& error) {
    LogWarning(error.ErrorMessage);
    onFail({.isNetworkError = engine::Contains(error.Name(), "Connection"), .errorType = error.Name()});
  };

  Log(isDelete ? "Deleting cloud save" : "Uploading cloud save\n" + std::to_string(text.size()) + " characters");
  // A write names no player, and during a choice the session is the other account's.
  if (!AuthenticationController::IsAuthenticated() || !AuthenticationController::PrimaryAccountIsActive()) {
    LogWarning(isDelete ? "Is not authenticated. Cannot delete save data"
                        : "Is not authenticated. Cannot upload save data");
    return onError({});
  }
  Log(isDelete ? "Is authenticated. Begin delete save data" : "Is authenticated. Begin upload save data");
  const auto send = [&](Backend& backend, const auto&... callbacks) {
    return backend.UpdateUserData({{CloudSaveConstants::PrimarySaveKey, text}}, callbacks...);
  };
  Send(send, onResult, onError);
}

}  // namespace

void SaveToCloudHandlerPlayFab::DownloadSaveState(Action<CloudSaveState> onRecord, Action<> onNoDataYet,
                                                  Action<DownloadError> onFail) {
  const Action<Backend::UserDataMap> onResult = [=](const Backend::UserDataMap& data) {
    CloudReadStartAction().RaiseGuarded();
    if (const auto record = PlayFabHelper::TryGetCloudStateFromPlayFabUserData(data)) {
      onRecord(*record);
    } else if (PlayFabHelper::HoldsCloudState(data)) {
      onFail(DownloadError::UnreadableRecord);
    } else {
      onNoDataYet();
    }
    CloudReadCompleteAction().RaiseGuarded();
  };
  const Backend::OnError onError = [onFail](const BackendError& error) {
    Log("Failed to download save state. Error code: " + error.Name() + ". Message: " + error.ErrorMessage);
    onFail(DownloadError::RequestFailed);
  };

  if (!AuthenticationController::IsAuthenticated()) {
    Log("Is not authenticated. Cannot download save state");
    return onError({});
  }
  Log("Is authenticated. Begin download save data");
  const auto send = [](Backend& backend, const auto&... callbacks) {
    return backend.GetUserData(AuthenticationController::PlayerId(), callbacks...);
  };
  Send(send, onResult, onError);
}

void SaveToCloudHandlerPlayFab::UploadSaveState(const CloudSaveState& /*record*/, const std::string& serializedRecord,
                                                Action<> onComplete, Action<UploadError> onFail) {
  Write(serializedRecord, onComplete, onFail);
}

void SaveToCloudHandlerPlayFab::DeleteSaveState(Action<> onComplete, Action<UploadError> onFail) {
  Write("", onComplete, onFail);
}

void SaveToCloudHandlerPlayFab::Describe(engine::TypeOf<SaveToCloudHandlerPlayFab>& type) {
  type.Base<SaveToCloudHandler>();
}

}  // namespace Zorv::CloudSave
