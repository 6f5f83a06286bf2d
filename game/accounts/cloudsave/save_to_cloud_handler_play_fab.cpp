// Keeps the record in the logged-in player's user data at the backend.
#include "engine/base/event.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/backend_time_out.h"
#include "game/accounts/cloudsave/play_fab_helper.h"
#include "game/accounts/cloudsave/save_to_cloud_handler.h"
#include "game/accounts/log_categories.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::CloudSave {
namespace {

using Authentication::AuthenticationController;
using engine::Action;
using engine::Backend;
using engine::BackendError;

constexpr Debugging::CategoryLog<Debugging::CloudSaveLogs> kLog;

constexpr float kTimeOutSeconds = 10;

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
    kLog.Info(isDelete ? "Delete complete" : "Upload complete");
    onComplete();
  };
  const Backend::OnError onError = [onFail](const BackendError& error) {
    kLog.Warning(error.ErrorMessage);
    onFail({.isNetworkError = engine::Contains(error.Name(), "Connection"), .errorType = error.Name()});
  };

  kLog.Info(isDelete ? "Deleting cloud save" : "Uploading cloud save\n" + std::to_string(text.size()) + " characters");
  // A write names no player, and during a choice the session is the other account's.
  if (!AuthenticationController::IsAuthenticated() || !AuthenticationController::PrimaryAccountIsActive()) {
    kLog.Warning(isDelete ? "Is not authenticated. Cannot delete save data"
                          : "Is not authenticated. Cannot upload save data");
    return onError({});
  }
  kLog.Info(isDelete ? "Is authenticated. Begin delete save data" : "Is authenticated. Begin upload save data");
  const auto send = [&](Backend& backend, const auto&... callbacks) {
    return backend.UpdateUserData({{CloudSaveConstants::PrimarySaveKey, text}}, callbacks...);
  };
  Send(send, onResult, onError);
}

}  // namespace

// A request that has no answer after ten seconds is given up, and fails as if the connection had.
class SaveToCloudHandlerPlayFab : public SaveToCloudHandler {
 public:
  void DownloadSaveState(Action<CloudSaveState> onRecord, Action<> onNoDataYet, Action<DownloadError> onFail) override {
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
      kLog.Info("Failed to download save state. Error code: " + error.Name() + ". Message: " + error.ErrorMessage);
      onFail(DownloadError::RequestFailed);
    };

    if (!AuthenticationController::IsAuthenticated()) {
      kLog.Info("Is not authenticated. Cannot download save state");
      return onError({});
    }
    kLog.Info("Is authenticated. Begin download save data");
    const auto send = [](Backend& backend, const auto&... callbacks) {
      return backend.GetUserData(AuthenticationController::PlayerId(), callbacks...);
    };
    Send(send, onResult, onError);
  }
  void UploadSaveState(const CloudSaveState& /*record*/, const std::string& serializedRecord, Action<> onComplete,
                       Action<UploadError> onFail) override {
    Write(serializedRecord, onComplete, onFail);
  }
  void DeleteSaveState(Action<> onComplete, Action<UploadError> onFail) override { Write("", onComplete, onFail); }

  // Before and after the answer to a download is handled.
  static inline engine::StaticEvent<> CloudReadStartAction;
  static inline engine::StaticEvent<> CloudReadCompleteAction;

  static void Describe(engine::TypeOf<SaveToCloudHandlerPlayFab>& type) { type.Base<SaveToCloudHandler>(); }
};
static const engine::Registered<SaveToCloudHandlerPlayFab> registered;

}  // namespace Zorv::CloudSave
