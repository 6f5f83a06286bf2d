// How one platform reaches the consent platform.
#pragma once

#include <string>

#include "engine/base/action.h"
#include "engine/types/type_of.h"
#include "game/save/values/save_value_of.h"

namespace Zorv::Privacy::PrivacyConsent {

// The numbers are the consent platform's.
enum class GoogleUmpConsentResultType { Unknown = 0, NotRequired = 1, StillRequired = 2, ObtainedConsent = 3 };

struct GoogleUmpConsentResult {
  GoogleUmpConsentResultType consentResultType = GoogleUmpConsentResultType::Unknown;
  std::string error;

  static void Describe(engine::TypeOf<GoogleUmpConsentResult>& type);
};
using SaveValueGoogleUmpResult = Save::SaveValueOf<GoogleUmpConsentResult>;

// A family: the first member that is valid on the running platform is used.
class GoogleUmpHandler {
 public:
  virtual ~GoogleUmpHandler() = default;

  virtual bool ValidOnCurrentPlatform() const = 0;
  virtual bool CanHandleConsent() const = 0;
  // Answers once, on the main thread. A repeat shows the form also to a player who has answered it.
  virtual void RequestConsent(bool isRepeat, engine::Action<GoogleUmpConsentResult> onResult) = 0;
  // Whether the platform hadn't even said if there is a question. What it says of it after this is ignored.
  virtual bool StopWaitingForPlatform() = 0;
  virtual void ResetConsent() = 0;
};

}  // namespace Zorv::Privacy::PrivacyConsent
