// How the game asks for consent to its terms on a screen of its own.
#pragma once

#include <string>

#include "engine/base/action.h"

namespace Zorv::Privacy::PrivacyConsent {

// The program has one registered class derived from it, or none.
class CustomConsentHandler {
 public:
  virtual ~CustomConsentHandler() = default;

  virtual void HandleConsent(engine::Action<> onConsentGiven, engine::Action<> onRequestViewTerms,
                             engine::Action<std::string> onCannotHandleConsent) = 0;
};

}  // namespace Zorv::Privacy::PrivacyConsent
