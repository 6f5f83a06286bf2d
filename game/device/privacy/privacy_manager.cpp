/*
 * Runs the stages of the privacy flow one after the other and tells the game when they are
 * through. Initialize subscribes to the first valid scene, where the settings decide whether the
 * flow starts at once, after a delay or by a manual call. Each stage gets OnStageComplete as its
 * callback, which moves the shared index on and, after the last stage, raises
 * PrivacyRequestsCompleteAction. Changes of consent and tracking arrive as events and are passed
 * on.
 */
#include "game/device/privacy/privacy_manager.h"

#include <array>
#include <utility>

#include "engine/loop/hooks.h"
#include "game/device/log_categories.h"
#include "game/device/privacy/app_tracking.h"
#include "game/device/privacy/privacy_consent_manager.h"
#include "game/device/privacy/privacy_link_manager.h"
#include "game/device/privacy/privacy_settings.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Privacy {
namespace {

using PrivacyConsent::PrivacyConsentManager;
using Tracking::AppTracking;

constexpr Debugging::CategoryLog<Debugging::PrivacyLogs> kLog;

struct State {
  bool isRunningPrivacyFlow = false;
  std::size_t currentPrivacyStageIndex = 0;
};
constinit engine::Static<State> state;

void MakePrivacyConsentRequest(const engine::Action<>& onComplete) {
  // Once a request is through in this run, a flow that is started again passes straight to the
  // next stage.
  if (PrivacyConsentManager::HasObtainedAllRequiredConsent()) return onComplete();
  PrivacyConsentManager::RequestConsent(onComplete);
}

void MakeTrackingRequest(const engine::Action<>& onComplete) {
  if (AppTracking::HasCompletedTrackingRequest() || !AppTracking::PlatformHandlesAppTracking()) return onComplete();
  AppTracking::RequestTrackingAuthorization(onComplete);
}

// The order matters: the flow runs the stages from front to back, so tracking is asked for only
// after the consent.
constexpr std::array PrivacyStageActions{&MakePrivacyConsentRequest, &MakeTrackingRequest};

void OnStageComplete() {
  // With two stages, index 0 gives 1 < 2 and starts the second. Index 1 gives 2 < 2, which is
  // false, and the flow ends.
  if (state->currentPrivacyStageIndex + 1 < PrivacyStageActions.size()) {
    return PrivacyStageActions[++state->currentPrivacyStageIndex](&OnStageComplete);
  }
  // Cleared before the event, so that its listeners already see the flow as ended.
  state->isRunningPrivacyFlow = false;
  PrivacyManager::PrivacyRequestsCompleteAction().RaiseGuarded();
}

void OnFirstScene() {
  if (PrivacyManager::HasCompletedAllPrivacyRequests()) {
    // Listeners wait for this event, so it is raised even when there is nothing left to ask.
    PrivacyManager::PrivacyRequestsCompleteAction().RaiseGuarded();
    return;
  }
  const auto settings = PrivacySettings::Settings();
  if (!settings) {
    kLog.Info("Privacy settings asset not found. Running privacy requests");
    PrivacyManager::StartPrivacyFlow();
  } else if (settings->manuallyCallPrivacyRequests) {
    kLog.Info("Privacy requests wait for a manual start");
  } else if (settings->delayPrivacyRequests && settings->delay > 0) {
    Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(settings->delay, &PrivacyManager::StartPrivacyFlow);
  } else {
    PrivacyManager::StartPrivacyFlow();
  }
}

}  // namespace

void PrivacyManager::Initialize() {
  AppTracking::CompletedRequestAction() += [] {
    AppTrackingPermissionStateUpdatedAction().RaiseGuarded();
    PrivacyStateUpdatedAction().RaiseGuarded();
  };
  PrivacyConsentManager::ConsentStateChangeAction() += [](bool) { PrivacyStateUpdatedAction().RaiseGuarded(); };
  Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &OnFirstScene;
}
static const engine::StartupHook hook(&PrivacyManager::Initialize);

bool PrivacyManager::HasCompletedAllPrivacyRequests() {
  return HasCompletedPrivacyConsentRequest() && HasCompletedAppTrackingPermissionRequest();
}

bool PrivacyManager::HasCompletedPrivacyConsentRequest() {
  return PrivacyConsentManager::HasObtainedAllRequiredConsent();
}

bool PrivacyManager::HasCompletedAppTrackingPermissionRequest() { return AppTracking::HasCompletedTrackingRequest(); }

bool PrivacyManager::AppTrackingPermissionEnabled() { return AppTracking::HasAppTrackingAuthorization(); }

bool PrivacyManager::IsRunningPrivacyFlow() { return state->isRunningPrivacyFlow; }

void PrivacyManager::EnsureRequestsComplete(const engine::Action<>& action) {
  if (HasCompletedAllPrivacyRequests()) return action();
  // The handler stays subscribed after the flow. The action is therefore taken out of its holder
  // as it runs, and a second flow in the same run can't repeat it. Copies of the handler share
  // that one holder.
  PrivacyRequestsCompleteAction() +=
      [waiting = std::make_shared<engine::Action<>>(action)] { std::exchange(*waiting, {})(); };
}

void PrivacyManager::StartPrivacyFlow() {
  *state = {.isRunningPrivacyFlow = true, .currentPrivacyStageIndex = 0};
  PrivacyRequestsStartAction().RaiseGuarded();
  PrivacyStageActions.front()(&OnStageComplete);
}

void PrivacyManager::GoToZorvPrivacyWebpage() { PrivacyLinkManager::OpenPrivacyLink(PrivacyLinkType::ZorvPrivacy); }

}  // namespace Zorv::Privacy
