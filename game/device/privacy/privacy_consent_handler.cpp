/*
 * Puts the rules common to all consent handlers around each one's own way of asking. A request is
 * either answered here, from the saved acceptance of the terms, or passed to
 * ProcessRequestConsent. Both routes answer through the same wrapper, which lets one result
 * through and saves accepted terms.
 */
#include "game/device/privacy/privacy_consent_handler.h"

#include <utility>

#include "game/device/log_categories.h"
#include "game/framework/logging/category_log.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::Privacy::PrivacyConsent {
namespace {

using namespace Zorv::Save;

constexpr Debugging::CategoryLog<Debugging::PrivacyLogs> kLog;

// The owner in the registry, where the game's own PrivacyConsentHandler has that name.
struct TermsOfService {};
StaticSaved<TermsOfService, SaveValueBool> savedHasObtainedZorvConsent("GDPRHasGivenConsentSaveKey", SaveOnChange(),
                                                                       CloudSave::ExcludeSaveValueFromCloudAttribute());

}  // namespace

void PrivacyConsentHandler::RequestConsent(OnResult onResult, const engine::Action<>& onViewTerms, bool isRepeat) {
  const OnResult answer = [onResult = std::move(onResult), isForTerms = IsForTerms(),
                           isAnswered = std::make_shared<bool>()](const ConsentRequestResult& result) {
    // The flag is shared by all copies of the action. Without it, a handler that answered twice
    // would move the manager's sequence on twice.
    if (std::exchange(*isAnswered, true)) return;
    // Saved before the result is passed on, so whatever onResult starts already finds the terms
    // accepted.
    if (isForTerms && result.resultType == ConsentResultType::Obtained) savedHasObtainedZorvConsent->SetValue(true);
    onResult(result);
  };
  if (IsForTerms() && savedHasObtainedZorvConsent->Value()) {
    kLog.Info("RequestConsent called but zorv t&cs are saved as complete. Will return complete");
    return answer({ConsentResultType::Obtained});
  }
  if (IsForTerms() && isRepeat) {
    kLog.Info("Cannot repeat consent for zorv t&cs. Will return complete");
    return answer({ConsentResultType::Obtained});
  }
  ProcessRequestConsent(answer, onViewTerms, isRepeat);
}

// Only the terms have their flag here; what other types remember is cleared by their own
// ProcessResetConsent.
void PrivacyConsentHandler::ResetConsent() {
  if (IsForTerms()) savedHasObtainedZorvConsent->ResetValue();
  ProcessResetConsent();
}

}  // namespace Zorv::Privacy::PrivacyConsent
