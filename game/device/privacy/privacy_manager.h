// The privacy flow of every start. Whatever talks to outside parties about the player waits for its end.
#pragma once

#include "engine/base/event.h"

namespace Zorv::Privacy {

// It starts with the first scene.
// TODO(device): consent is its only stage, since Android asks for no tracking permission.
class PrivacyManager {
 public:
  static bool HasCompletedAllPrivacyRequests();
  static bool HasCompletedPrivacyConsentRequest();
  static bool AppTrackingPermissionEnabled() { return true; }
  // Runs the action once: now, or when the flow ends.
  static void EnsureRequestsComplete(const engine::Action<>& action);
  // When the consent or the tracking permission has changed.
  static inline engine::StaticEvent<> PrivacyStateUpdatedAction;
  // Once a run: whoever may come later asks HasCompletedAllPrivacyRequests first.
  static inline engine::StaticEvent<> PrivacyRequestsCompleteAction;

  static void StartPrivacyFlow();
  static void GoToZorvPrivacyWebpage();

  static void Initialize();
};

}  // namespace Zorv::Privacy
