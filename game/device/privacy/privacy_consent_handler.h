// One way of asking for one type of consent.
#pragma once

#include "engine/base/action.h"
#include "engine/types/type_of.h"
#include "game/device/privacy/consent_request.h"
#include "game/framework/ids/dropdown_variable.h"

namespace Zorv::Privacy::PrivacyConsent {

// A family, of which the PrivacyConsentManager makes one of each. A member needs no Describe of its own.
class PrivacyConsentHandler {
 public:
  using OnResult = engine::Action<ConsentRequestResult>;

  virtual ~PrivacyConsentHandler() = default;

  // The lower is asked first.
  virtual int Priority() const { return 0; }
  virtual PrivacyConsent::ConsentType ConsentType() const = 0;

  // Passes on the first result, and ignores any later one. Terms that were once accepted are Obtained at once.
  void RequestConsent(OnResult onResult, const engine::Action<>& onViewTerms, bool isRepeat);
  void ResetConsent();

  static void Describe(engine::TypeOf<PrivacyConsentHandler>&) {}
  template <class Member>
  static void Describe(engine::TypeOf<Member>& type) {
    type.template Base<PrivacyConsentHandler>();
  }

 private:
  virtual void ProcessRequestConsent(const OnResult& onResult, const engine::Action<>& onViewTerms, bool isRepeat) = 0;
  virtual void ProcessResetConsent() = 0;

  bool IsForTerms() const { return ConsentType() == PrivacyConsent::ConsentType::ZorvTermsAndConditions; }
};

// Its value is a handler's full class name.
struct DropdownPrivacyConsentHandlerType : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

}  // namespace Zorv::Privacy::PrivacyConsent
