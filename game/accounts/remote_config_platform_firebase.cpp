// The build's one remote-configuration platform.
#include "engine/platform/remote_config_service.h"
#include "game/analytics/firebase_initializer.h"
#include "game/data/log_categories.h"
#include "game/data/remote_config/remote_config_platform.h"
#include "game/data/remote_config/remote_values.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/thread_safe_callback_controller.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::RemoteConfig {
namespace {

using Timing::TimeCallbackHandler;
using Timing::ThreadSafeCallbackController::CallbackOnThreadSafe;

constexpr Debugging::CategoryLog<Debugging::RemoteConfigLogs> kLog;

constexpr float kTimeOutSeconds = 10;

engine::RemoteConfigService& Service() { return engine::Platform::Get<engine::RemoteConfigService>(); }
std::string TextOf(bool truth) { return truth ? "True" : "False"; }

// One fetch. Ending it drops its callbacks, so an answer after the time-out finds nobody to tell.
struct FetchProcess {
  // onFail has to run before End, which empties it. When a fetch that has timed out comes back
  // with an error as well, the second Fail calls an empty action and tells nobody.
  void Fail() {
    onFail();
    End();
  }

  void End() {
    kLog.Info("End Firebase fetch process. Nullify callbacks");
    // Without this, the timer of a fetch that ended in time would still fire and log a time-out.
    TimeCallbackHandler::CancelCallback(timeOutTimer);
    onComplete = {};
    onFail = {};
  }

  engine::Action<RemoteFetchInfo> onComplete;
  engine::Action<> onFail;
  bool fetchTimedOut = false;
  engine::Guid timeOutTimer;
};

}  // namespace

class RemoteConfigPlatformFirebase : public RemoteConfigPlatform {
 public:
  static constexpr char VariantKey[] = "ab_variant";

  // The RemoteString is made at the first call. The method is const, so its field has to be
  // mutable.
  std::string ABVariant() const override {
    if (!remoteVariantString) remoteVariantString.emplace(VariantKey, kUnassignedVariant);
    return remoteVariantString->Value();
  }

  static void Describe(engine::TypeOf<RemoteConfigPlatformFirebase>& type) { type.Base<RemoteConfigPlatform>(); }

 private:
  using Process = std::shared_ptr<FetchProcess>;

  void ProcessInitialize(engine::Action<> onComplete, engine::Action<> onFetchComplete) override {
    signalFetchComplete = std::move(onFetchComplete);
    FirebaseInitializer::EnsureInitialized([this, onComplete] {
      lastFetchedValueLookup = Service().AllValues();
      onComplete();
    });
  }

  // The timer and the fetch share the process, and whichever ends it first decides what the caller
  // hears. If the answer takes 12 seconds, onFail has run at 10: the values are still activated
  // and signalFetchComplete is still called, but onComplete is empty by then.
  void ProcessFetchValues(engine::Action<RemoteFetchInfo> onComplete, engine::Action<> onFail) override {
    const auto process = std::make_shared<FetchProcess>(FetchProcess{std::move(onComplete), std::move(onFail)});
    // Set only after the process is made, because the callback has to hold it.
    process->timeOutTimer = TimeCallbackHandler::CallbackAfterUnscaledTime(kTimeOutSeconds, [process] {
      kLog.Info("Firebase RemoteConfig fetch timed out");
      process->fetchTimedOut = true;
      process->Fail();
    });
    kLog.Info("Start fetch process");
    Service().Fetch([this, process](const std::optional<std::string>& error) {
      // Read beside the answer it belongs to and carried along by value: asked for later, it could
      // speak of another fetch. The error is copied too, so it doesn't depend on the reference
      // given to this callback.
      const bool lastFetchSucceeded = Service().LastFetchSucceeded();
      CallbackOnThreadSafe([=, this] { OnFetchEnded(process, error, lastFetchSucceeded); });
    });
  }

  void OnFetchEnded(const Process& process, const std::optional<std::string>& error, bool lastFetchSucceeded) {
    if (process->fetchTimedOut) kLog.Info("Fetch completed but had already timed out. Will still update values");
    kLog.Info("Fetch task complete. Success: " + TextOf(!error) +
              ". Last fetch success: " + TextOf(lastFetchSucceeded));
    // Both signs must be good: a fetch without an error still fails if the service doesn't count
    // it as a success.
    if (error || !lastFetchSucceeded) {
      kLog.Error(error ? "Fetch failed. Error: " + *error : "Fetch failed");
      return process->Fail();
    }
    Service().Activate([this, process] { CallbackOnThreadSafe([this, process] { OnActivated(*process); }); });
  }

  // The lookup is refreshed first, since onComplete gets it. End comes last, because it would
  // empty onComplete.
  void OnActivated(FetchProcess& process) {
    lastFetchedValueLookup = Service().AllValues();
    kLog.Info("Calling fetch onComplete");
    process.onComplete(RemoteFetchInfo{lastFetchedValueLookup});
    signalFetchComplete();
    process.End();
  }

  // Called after an activated fetch, even if its caller was already told of a failure. A failed
  // fetch doesn't call it.
  engine::Action<> signalFetchComplete;
  mutable std::optional<RemoteString> remoteVariantString;
  engine::RemoteConfigService::Values lastFetchedValueLookup;
};
static const engine::Registered<RemoteConfigPlatformFirebase> registered;

}  // namespace Zorv::RemoteConfig
