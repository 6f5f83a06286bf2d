/*
 * Starts the Facebook kit once the first valid scene has loaded, and again tries or activates it
 * whenever the game regains focus. Both routes end in FacebookInitAndActivate, which ignores the
 * call while a start is pending, activates a kit that is already up, or else begins a start with a
 * time limit. Success leads through OnInitComplete to Activate, which sets privacy first. The
 * shared state tells a pending start from a finished one, and a change of privacy in between
 * reaches the kit through RefreshPrivacy.
 */
#include "game/attribution/facebook_manager.h"

#include "engine/loop/hooks.h"
#include "engine/platform/app_events.h"
#include "game/attribution/log_categories.h"
#include "game/device/privacy/privacy_consent_manager.h"
#include "game/device/privacy/privacy_manager.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Facebook {
namespace {

using Privacy::PrivacyManager;
using Privacy::PrivacyConsent::PrivacyConsentManager;

constexpr float kSecondsToInitialize = 1;

struct State {
  bool isInitializing = false;
  bool isInitialized = false;
};
constinit engine::Static<State> state;

engine::AppEvents& Sdk() { return engine::Platform::Get<engine::AppEvents>(); }

constexpr Debugging::CategoryLog<Debugging::FacebookLogs> kLog(typeid(FacebookManager));

void RefreshPrivacy() {
  // A privacy change may come before the kit is up. Nothing is lost by leaving then, because
  // Activate calls this again.
  if (!Sdk().IsInitialized()) return;
  kLog.Info("RefreshPrivacy called");
  // A refusal outranks the tracking permission, which isn't even read in that case.
  if (PrivacyConsentManager::HasRefusedDataCollection()) return Sdk().SetPrivacy({});
  const bool hasConsent = PrivacyConsentManager::HasEveryConsentSucceeded();
  Sdk().SetPrivacy({.collectsAdvertiserId = hasConsent,
                    .tracksAdvertiser = PrivacyManager::AppTrackingPermissionEnabled(),
                    .logsEventsAutomatically = hasConsent});
}

void Activate() {
  kLog.Info("Call Facebook activate app");
  RefreshPrivacy();
  FacebookManager::PreActivateFacebookAction().Raise();
  Sdk().ActivateApp();
}

void OnInitComplete() {
  kLog.Info("FB.Init complete!");
  *state = {.isInitializing = false, .isInitialized = true};
  Activate();
  FacebookManager::InitCompleteAction().RaiseGuarded();
}

// The next return to the game tries again.
void GiveUpUnlessInitialized() {
  if (state->isInitialized) return;
  kLog.Error("Facebook failed to initialize, possibly because a scene changed while it was initializing");
  state->isInitializing = false;
}

void FacebookInitAndActivate() {
  kLog.Info("FacebookInitAndActivate called");
  if (state->isInitializing) return kLog.Info("Initialize process is already active. Exiting");
  if (Sdk().IsInitialized()) {
    kLog.Info("Facebook already initialized");
    return Activate();
  }
  state->isInitializing = true;
  kLog.Info("Calling FB.Init");
  Sdk().Init(&OnInitComplete);
  // The timer isn't cancelled by success; GiveUpUnlessInitialized then finds isInitialized set and
  // leaves.
  Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kSecondsToInitialize, &GiveUpUnlessInitialized);
}

void Initialize() {
  PrivacyManager::PrivacyStateUpdatedAction() += &RefreshPrivacy;
  Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &FacebookInitAndActivate;
  Lifecycle::LifecycleEventBroadcaster::ApplicationFocusAction() += [](bool hasFocus) {
    if (hasFocus) FacebookInitAndActivate();
  };
}
const engine::StartupHook hook(&Initialize);

}  // namespace

bool FacebookManager::IsInitialized() { return state->isInitialized; }

std::string FacebookManager::AppId() { return Sdk().AppId(); }

}  // namespace Zorv::Facebook
