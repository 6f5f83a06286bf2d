// The two ways of asking for the terms of service: on the game's own screen, and failing that in the system's dialog.
#include "game/device/log_categories.h"
#include "game/device/privacy/custom_consent_handler.h"
#include "game/device/privacy/privacy_consent_handler.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/platform/dialog.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::Privacy::PrivacyConsent {

using enum ConsentResultType;
using NativeDialog::Dialog;

constexpr Debugging::CategoryLog<Debugging::PrivacyLogs> kLog;

class PrivacyConsentHandlerCustom : public PrivacyConsentHandler {
 public:
  // Looks up the game's own handler once, at construction. Two of them would leave it open which
  // one asks, so that is an error, while none is allowed and leaves the pointer null.
  PrivacyConsentHandlerCustom() {
    const auto handlers = Helper::AssemblyHelper::CreateInstancesOf<CustomConsentHandler>();
    if (handlers.size() > 1) {
      throw engine::Error(
          "TermsOfService system error. There are more than 1 custom consent handlers implemented in the assembly. "
          "Please only implement one");
    }
    if (!handlers.empty()) customHandler = handlers.front();
  }

  PrivacyConsent::ConsentType ConsentType() const override { return ConsentType::ZorvTermsAndConditions; }

 private:
  void ProcessRequestConsent(const OnResult& onResult, const engine::Action<>& onViewTerms, bool) override {
    // Reports a result instead of staying silent, so that the dialog below gets its turn.
    if (!customHandler) return onResult({CannotHandle, "no_custom_handler"});
    // Accepting gives Obtained and an error gives Failed with its message. The callback is
    // captured by copy, since the player may answer long after this method has returned.
    customHandler->HandleConsent([onResult] { onResult({Obtained}); }, onViewTerms,
                                 [onResult](const std::string& message) { onResult({Failed, message}); });
  }
  void ProcessResetConsent() override {}

  std::shared_ptr<CustomConsentHandler> customHandler;
};
static const engine::Registered<PrivacyConsentHandlerCustom> custom;

class PrivacyConsentHandlerNativeDialog : public PrivacyConsentHandler {
 public:
  // Puts the dialog behind the game's own screen, so it comes up only when that one has not
  // succeeded.
  int Priority() const override { return 1; }
  PrivacyConsent::ConsentType ConsentType() const override { return ConsentType::ZorvTermsAndConditions; }

 private:
  void ProcessRequestConsent(const OnResult& onResult, const engine::Action<>& onViewTerms, bool) override {
    OpenDialog(onResult, onViewTerms);
  }
  void ProcessResetConsent() override {}

  // Opens the dialog and reports Obtained only on acceptance. Both callbacks are copied into the
  // buttons' actions, which run after this method has returned.
  static void OpenDialog(const OnResult& onResult, const engine::Action<>& onViewTerms) {
    const auto accept = [onResult] {
      kLog.Info("User has accepted terms");
      onResult({Obtained});
    };
    const auto viewTerms = [onResult, onViewTerms] {
      kLog.Info("User requested to view GDPR terms");
      engine::Guarded("Viewing the terms", onViewTerms);
      // Viewing the terms is no answer, so the same question is put again with the same callbacks,
      // as often as the player goes to look.
      OpenDialog(onResult, onViewTerms);
    };
    Dialog::OpenDialog("Welcome", "Before starting please accept our terms of service", "Accept", accept, "View Terms",
                       viewTerms);
    // Else the loading screen would wait for an answer that can't come. The next start asks again.
    if (!Dialog::IsDisplaying()) onResult({CannotHandle, "no_native_dialog"});
  }
};
static const engine::Registered<PrivacyConsentHandlerNativeDialog> nativeDialog;

}  // namespace Zorv::Privacy::PrivacyConsent
