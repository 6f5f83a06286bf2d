/*
 * Chooses at startup the AppTrackingPlatform that matches the running system and answers every
 * question about tracking through it. A request for permission passes through the game's own
 * screen, if there is one, then the platform, then CompletedRequestAction, and last the caller's
 * callback. The advertising id takes a separate path, which checks authorisation and the consent
 * form anew on each call. Until Initialize has run, or where nothing matches, the platform pointer
 * is null and the queries answer from that alone.
 */
#include "game/device/privacy/app_tracking.h"

#include <utility>

#include "engine/loop/hooks.h"
#include "engine/storage/preferences.h"
#include "engine/text/format.h"
#include "game/analytics/analytics_manager.h"
#include "game/device/log_categories.h"
#include "game/device/privacy/app_tracking_platform.h"
#include "game/device/privacy/app_tracking_pre_request_permission_handler.h"
#include "game/device/privacy/privacy_consent_manager.h"
#include "game/device/privacy/privacy_events.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::Privacy::Tracking {
namespace {

namespace AssemblyHelper = Helper::AssemblyHelper;

constexpr Debugging::CategoryLog<Debugging::PrivacyLogs> kLog;

constexpr std::string_view ReportTrackingPermissionStateToAnalyticsSaveKey = "FirstTimeReceivingTrackingStateSaveKey";

struct State {
  std::shared_ptr<AppTrackingPlatform> currentTrackingPlatform;
  std::shared_ptr<AppTrackingPreRequestPermissionHandler> preRequestPermissionHandler;
  // Each of these three flags belongs to one outcome of TryGetAdvertisingId, which can be called
  // often, and keeps that outcome to a single line in the log.
  bool hasLoggedAdvertisingIdRequestSuccess = false;
  bool hasLoggedAppTrackingIdRequestButCameBackEmpty = false;
  bool hasLoggedAppTrackingIdRequestButTrackingRequestNotComplete = false;
};
constinit engine::Static<State> state;

AppTrackingPlatform* Platform() { return state->currentTrackingPlatform.get(); }

// The exchange sets the caller's flag and returns its old value in one step, so only the first
// call with a given flag writes its line.
void LogOnce(bool& hasLogged, std::string_view line) {
  if (!std::exchange(hasLogged, true)) kLog.Info(line);
}

// Listeners of the event hear of the end before the caller that made the request goes on.
void CompleteRequest(const engine::Action<>& onComplete) {
  AppTracking::CompletedRequestAction().RaiseGuarded();
  onComplete();
}

// Needs a platform: Platform() is used unchecked here, and RequestTrackingAuthorization gets this
// far only after PlatformHandlesAppTracking has returned true.
void AskPlatform(const engine::Action<>& onComplete) {
  Platform()->RequestPermission([onComplete] {
    kLog.Info("Has completed ATT permission request. Permission granted: {0}", AppTracking::HasGrantedPermission());
    CompleteRequest(onComplete);
  });
}

void AnalyticsTriggerAppTrackingGranted() {
  AppTracking::CompletedRequestAction() += [] {
    // CompletedRequestAction is also raised where no permission is needed, because
    // RequestTrackingAuthorization then completes at once. Those completions aren't reported.
    if (!AppTracking::PlatformHandlesAppTracking()) return;
    Analytics::AnalyticsManager::SendAnalyticEvent(AnalyticsEventAppTrackingGranted());
  };
}
const engine::StartupHook analyticsHook(&AnalyticsTriggerAppTrackingGranted);

}  // namespace

void AppTracking::Initialize() {
  const auto candidates = AssemblyHelper::CreateInstancesOf<AppTrackingPlatform>();
  // Having no implementation at all stops with an error, whereas having none for this platform
  // only logs a warning and leaves the pointer null.
  if (candidates.empty()) throw engine::Error("No implementations of AppTrackingPlatform found");
  const auto running = engine::Platform::Get<engine::AppFacts>().platform;
  const auto found = std::ranges::find(candidates, running, &AppTrackingPlatform::RuntimePlatform);
  if (found == candidates.end()) {
    return kLog.Warning("No implementation of AppTrackingPlatform found that is intended for this platform");
  }
  // Stored before the platform's own Initialize runs, so Platform() already finds it during that
  // call.
  state->currentTrackingPlatform = *found;
  AppTrackingPlatform& platform = **found;
  kLog.Info("ATT Platform instance created: " + engine::SimpleName(typeid(platform)));
  platform.Initialize();
  // Where no permission is required, RequestTrackingAuthorization returns before it looks at the
  // handler, so none is created.
  if (!platform.RequiresPermission()) return;
  state->preRequestPermissionHandler =
      AssemblyHelper::TryCreateFirstInstanceOf<AppTrackingPreRequestPermissionHandler>();
}
static const engine::StartupHook hook(&AppTracking::Initialize);

bool AppTracking::PlatformHandlesAppTracking() { return Platform() && Platform()->RequiresPermission(); }

// With nothing to ask, the request counts as completed, so code that waits for it isn't held up.
bool AppTracking::HasCompletedTrackingRequest() {
  return !PlatformHandlesAppTracking() || Platform()->HasRequestedPermission();
}

// On Android RequiresPermission is false, so this is true although HasGrantedPermission is false
// there. Without a platform it is false, while HasCompletedTrackingRequest is true.
bool AppTracking::HasAppTrackingAuthorization() {
  return Platform() && (!PlatformHandlesAppTracking() || HasGrantedPermission());
}

bool AppTracking::HasGrantedPermission() { return Platform() && Platform()->HasGrantedPermission(); }

void AppTracking::RequestTrackingAuthorization(engine::Action<> onComplete) {
  if (!PlatformHandlesAppTracking()) return CompleteRequest(onComplete);
  if (!state->preRequestPermissionHandler) return AskPlatform(onComplete);
  // The system is asked only when the handler calls its callback; until then neither the event nor
  // onComplete follows.
  state->preRequestPermissionHandler->DisplayPreRequest(
      [onComplete = std::move(onComplete)] { AskPlatform(onComplete); });
}

void AppTracking::ResetState() {
  if (Platform() && Platform()->TryResetState()) return kLog.Info("Successfully reset AppTrackingPlatform state");
  kLog.Warning("AppTrackingPlatform could not reset state");
}

std::optional<std::string> AppTracking::TryGetAdvertisingId() {
  // The authorisation check comes first and also proves that Platform() isn't null for the call
  // below. Both conditions are read on each call, so a changed answer counts from the next one.
  if (!HasAppTrackingAuthorization() || PrivacyConsent::PrivacyConsentManager::HasRefusedDataCollection()) {
    LogOnce(state->hasLoggedAppTrackingIdRequestButTrackingRequestNotComplete,
            "The advertising id was requested without the authorisation to track");
    return std::nullopt;
  }
  // A missing id and an empty one are treated alike from here on.
  const std::string id = Platform()->AdvertisingId().value_or("");
  if (id.empty()) {
    LogOnce(state->hasLoggedAppTrackingIdRequestButCameBackEmpty,
            "On requesting advertising id, it came back as null / empty");
    return std::nullopt;
  }
  LogOnce(state->hasLoggedAdvertisingIdRequestSuccess, "Got advertising id: " + id);
  return id;
}

// The stored number is inverted: 0 means report, 1 means don't. The setter below writes it the
// same way round.
bool AppTracking::ReportTrackingPermissionStateToAnalytics() {
  return engine::Preferences::GetInt(ReportTrackingPermissionStateToAnalyticsSaveKey) == 0;
}

void AppTracking::SetReportTrackingPermissionStateToAnalytics(bool report) {
  engine::Preferences::SetInt(ReportTrackingPermissionStateToAnalyticsSaveKey, report ? 0 : 1);
}

}  // namespace Zorv::Privacy::Tracking
