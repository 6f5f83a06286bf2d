// Collects the player's consent: first through the consent platform, then to the terms of service.
#pragma once

#include "engine/base/event.h"
#include "game/device/privacy/consent_request.h"

namespace Zorv::Privacy::PrivacyConsent {

// For each type it asks the PrivacyConsentHandlers in turn, until one succeeds or none is left.
class PrivacyConsentManager {
 public:
  // Nobody is asked what they have answered before.
  static void RequestConsent(engine::Action<> onComplete = {});
  // Shows the platform's form again, but never the terms.
  static void RepeatRequestConsent(engine::Action<> onComplete = {});
  static bool CanRepeatConsentRequest();

  // False at every start, until a request is through, whatever its results.
  static bool HasObtainedAllRequiredConsent();
  // A request is through, and each type ended as Obtained or NotRequired.
  static bool HasEveryConsentSucceeded();
  // On the platform's form, in this run or an earlier one. No result tells it: a refusal is Obtained too.
  static bool HasRefusedDataCollection();
  // The latest of this run.
  static ConsentRequestResult GetConsentResult(ConsentType consentType);

  // For each handler that is asked.
  static inline engine::StaticEvent<ConsentRequestInfo> ConsentStartAction;
  // The consent platform gave no answer, and is asked again in a moment. Nothing goes on without it.
  static inline engine::StaticEvent<> PlatformUnreachableAction;
  // For each type that succeeds.
  static inline engine::StaticEvent<ConsentRequestCompleteInfo> IndividualConsentCompleteAction;
  // At a request's end: this one before its callback, the next one after it.
  static inline engine::StaticEvent<bool> ConsentStateChangeAction;
  static inline engine::StaticEvent<> AllConsentCompleteAction;

  static void RuntimeInitialize();
};

}  // namespace Zorv::Privacy::PrivacyConsent
