/*
 * Decides when the loading screen may go. The timer starts when the component is created, and its
 * end leads either straight to the closing event or into PreLoadCheck. That check waits for one
 * thing at a time, and each answer runs it again from the top until nothing holds it. A flag
 * shared by all instances lets later loading screens skip the timer, though not the check.
 */
#include "game/startup/loading_screen_helper.h"

#include "engine/base/static.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/device/privacy/privacy_consent_manager.h"
#include "game/device/privacy/privacy_manager.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/set_timer.h"
#include "game/sats/agecheck/age_check_handler.h"
#include "game/sats/agecheck/age_check_panel.h"
#include "game/sats/log_categories.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Zorv::Lifecycle {
namespace {

using AgeCheck::AgeCheckHandler;
using AgeCheck::AgeCheckLogs;
using Privacy::PrivacyManager;

constexpr Debugging::CategoryLog<AgeCheckLogs> kLog;

struct State {
  bool hasShownLoadingScreen = false;
};
constinit engine::Static<State> state;

}  // namespace

// Without a tutorial to ask, the player counts as new and so is asked for an age.
static bool IsNewPlayer() {
  const auto tutorial = Gameplay::Tutorial::TutorialManager::Instance();
  return !tutorial || !tutorial->IsStepComplete(AgeCheckHandler::TargetTutorialStep);
}

// Stricter than PreLoadCheck: a player who isn't new passes there without an age, while this stays
// false.
bool LoadingScreenHelper::CanLoadScene() {
  return PrivacyManager::HasCompletedAllPrivacyRequests() && AgeCheckHandler::HasAssignedAge();
}

void LoadingScreenHelper::DestroyLoadingScreen() { Owner().Destroy(); }

void LoadingScreenHelper::WhenCreated() {
  // Subscribed before the timer is started, so that its end can't be missed.
  loadingTimer->TimerCompleteAction() += {this, &LoadingScreenHelper::OnTimerComplete};
  loadingTimer->ActivateTimer(true);
  using Consent = Privacy::PrivacyConsent::PrivacyConsentManager;
  // True when the consent platform can't be reached, false once an individual consent is complete.
  Consent::PlatformUnreachableAction() += {this, [this] { waitForNetworkEvent.Raise(true); }};
  Consent::IndividualConsentCompleteAction() += {this, [this] { waitForNetworkEvent.Raise(false); }};
}

void LoadingScreenHelper::WhenStarted() {
  // The exchange sets the flag and gives back its old value, so the first screen reads false and
  // keeps its full time.
  if (std::exchange(state->hasShownLoadingScreen, true)) loadingTimer->SetTimeRemaining(0);
}

void LoadingScreenHelper::OnTimerComplete() { CanLoadScene() ? EndLoadingScreen() : PreLoadCheck(); }

void LoadingScreenHelper::PreLoadCheck() {
  if (!PrivacyManager::HasCompletedAllPrivacyRequests()) {
    // The check can come by here more than once, and subscribing anew keeps it to a single call
    // for each event.
    PrivacyManager::PrivacyRequestsCompleteAction().Resubscribe({this, &LoadingScreenHelper::PreLoadCheck});
    return;
  }
  if (!AgeCheckHandler::HasAssignedAge()) {
    if (IsNewPlayer()) {
      kLog.Info("Opening age assign as user is new.");
      // Subscribed before the panel is asked for, so that the answer finds its listener.
      AgeCheckHandler::Assigned().Resubscribe({this, &LoadingScreenHelper::PreLoadCheck});
      AgeCheck::AgeCheckPanel::RequestOpenPanel();
      return;
    }
    kLog.Info("Skipped age assign as user is not new.");
  }
  EndLoadingScreen();
}

void LoadingScreenHelper::Describe(engine::TypeOf<LoadingScreenHelper>& type) {
  type.Base<engine::Component>()
      .Field("loadingTimer", &LoadingScreenHelper::loadingTimer)
      .Field("endLoadingScreenEvent", &LoadingScreenHelper::endLoadingScreenEvent)
      .Field("waitForNetworkEvent", &LoadingScreenHelper::waitForNetworkEvent)
      .Operation("EndLoadingScreen", &LoadingScreenHelper::EndLoadingScreen)
      .Operation("DestroyLoadingScreen", &LoadingScreenHelper::DestroyLoadingScreen);
}
static const engine::Registered<LoadingScreenHelper> registered;

bool LoadingScreenHelper::HasShownLoadingScreen() { return state->hasShownLoadingScreen; }

}  // namespace Zorv::Lifecycle
