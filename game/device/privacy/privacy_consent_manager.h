// Collects the player's consent to the terms of service, and remembers it.
#pragma once

#include "engine/base/action.h"

namespace Zorv::Privacy::PrivacyConsent {

// So a request that the handler can't serve stays open until the handler reports consent after all.
// TODO(device): the CustomConsentHandler is its only handler: there is no consent platform, and no system dialog to
// fall back on.
class PrivacyConsentManager {
 public:
  // False at every start, until a request is through.
  static bool HasObtainedAllRequiredConsent();
  // Completes at once for a player who has accepted before.
  static void RequestConsent(engine::Action<> onComplete = {});
};

}  // namespace Zorv::Privacy::PrivacyConsent
