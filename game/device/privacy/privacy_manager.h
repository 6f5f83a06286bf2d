// The privacy flow of every start. Whatever talks to outside parties about the player waits for its end.
#pragma once

#include "engine/base/event.h"

namespace Zorv::Privacy {

// Its stages are the consent, then the permission to track. The PrivacySettings say when it starts.
class PrivacyManager {
 public:
  static bool HasCompletedAllPrivacyRequests();
  // Whatever the results were.
  static bool HasCompletedPrivacyConsentRequest();
  static bool HasCompletedAppTrackingPermissionRequest();
  static bool AppTrackingPermissionEnabled();
  static bool IsRunningPrivacyFlow();
  // Runs the action once: now, or when the flow ends.
  static void EnsureRequestsComplete(const engine::Action<>& action);

  static inline engine::StaticEvent<> PrivacyRequestsStartAction;
  // Once a run: whoever may come later asks HasCompletedAllPrivacyRequests first.
  static inline engine::StaticEvent<> PrivacyRequestsCompleteAction;
  // When the consent or the tracking permission has changed.
  static inline engine::StaticEvent<> PrivacyStateUpdatedAction;
  static inline engine::StaticEvent<> AppTrackingPermissionStateUpdatedAction;

  static void StartPrivacyFlow();
  static void GoToZorvPrivacyWebpage();

  static void Initialize();
};

}  // namespace Zorv::Privacy
