// Keeps the record in the logged-in player's user data at the backend.
#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/storage/digest.h"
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

// The backend compares, since a game that is being left doesn't hear what is there.
void ReplaceSeen(const std::string& text, const std::vector<std::string>& digests, const Action<>& onResult,
                 const Action<>& onRefused, const Backend::OnError& onError) {
  const engine::Json parameter = engine::Json::Object{{"key", std::string(CloudSaveConstants::PrimarySaveKey)},
                                                      {"text", text},
                                                      {"seen", engine::Json::List(digests.begin(), digests.end())}};
  const Action<Backend::FunctionAnswer> onAnswer = [=](const Backend::FunctionAnswer& answer) {
    const engine::Json* isReplaced = answer.FunctionResult ? answer.FunctionResult->Find("isReplaced") : nullptr;
    isReplaced && *isReplaced == engine::Json(true) ? onResult() : onRefused();
  };
  const auto send = [&](Backend& backend, const auto&... callbacks) {
    return backend.ExecuteFunction({"replaceSeenUserData", parameter.Print(engine::Json::Style::Standard)},
                                   callbacks...);
  };
  Send(send, onAnswer, onError);
}

// Digests of the texts that may be in the cloud, as far as this phone knows: the one that it saw last, and those that
// it has sent since, whose answers may be lost.
constinit engine::Static<std::vector<std::string>> seen;

// The empty text deletes.
void Write(const std::string& text, bool isOnlyForSeen, const Action<>& onComplete, const Action<UploadError>& onFail) {
  const bool isDelete = text.empty();
  const std::string digest = engine::Md5Hex(text);
  const Action<> onResult = [=] {
    kLog.Info(isDelete ? "Delete complete" : "Upload complete");
    *seen = {digest};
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
  const std::vector<std::string> seenBefore = *seen;
  seen->push_back(digest);
  if (isOnlyForSeen) {
    return ReplaceSeen(text, seenBefore, onResult, [onFail] { onFail({.errorType = "CloudIsAhead"}); }, onError);
  }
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
      *seen = {engine::Md5Hex(PlayFabHelper::TryGetSerializedCloudStateFromPlayFabUserData(data).value_or(""))};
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
    Write(serializedRecord, /*isOnlyForSeen=*/false, onComplete, onFail);
  }
  void ReplaceSeenSaveState(const std::string& serializedRecord, Action<> onComplete,
                            Action<UploadError> onFail) override {
    Write(serializedRecord, /*isOnlyForSeen=*/true, onComplete, onFail);
  }
  void DeleteSaveState(Action<> onComplete, Action<UploadError> onFail) override {
    Write("", /*isOnlyForSeen=*/false, onComplete, onFail);
  }

  // Before and after the answer to a download is handled.
  static inline engine::StaticEvent<> CloudReadStartAction;
  static inline engine::StaticEvent<> CloudReadCompleteAction;

  static void Describe(engine::TypeOf<SaveToCloudHandlerPlayFab>& type) { type.Base<SaveToCloudHandler>(); }
};
static const engine::Registered<SaveToCloudHandlerPlayFab> registered;

}  // namespace Zorv::CloudSave
