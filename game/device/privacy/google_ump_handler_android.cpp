// The consent platform's library on Android.
#include "engine/base/event.h"
#include "engine/platform/app_facts.h"
#include "engine/platform/consent_platform.h"
#include "engine/text/format.h"
#include "engine/types/enums.h"
#include "game/device/log_categories.h"
#include "game/device/privacy/google_ump_handler.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/thread_safe_callback_controller.h"

namespace Zorv::Privacy::PrivacyConsent {

using Timing::ThreadSafeCallbackController::CallbackOnThreadSafe;

constexpr Debugging::CategoryLog<Debugging::PrivacyLogs> kLog;

// The library answers through static functions that carry no caller, so each request leaves its
// listener in ReceivedResultAction and Report delivers to whoever waits there. The callbacks do
// their work inside CallbackOnThreadSafe.
class GoogleUmpHandlerAndroid : public GoogleUmpHandler {
 public:
  bool ValidOnCurrentPlatform() const override {
    return engine::Platform::Get<engine::AppFacts>().platform == engine::RuntimePlatform::Android;
  }
  bool CanHandleConsent() const override { return Library().IsPresent(); }

  void RequestConsent(bool isRepeat, engine::Action<GoogleUmpConsentResult> onResult) override {
    // Added before the library is called, so that even an immediate answer finds its listener.
    ReceivedResultAction() += onResult;
    // A repeat goes straight to the form. isUpdating is left alone, since no information update is
    // on its way.
    if (isRepeat) return Library().ShowPrivacyOptionsForm(&OnConsentFormDismissed);
    *isUpdating = true;
    Library().RequestConsentInfoUpdate(&OnConsentInfoUpdateSuccess, &OnConsentInfoUpdateFailure);
  }

  // True only while an update is unanswered. Once its answer has arrived and the form is being
  // loaded or shown, this returns false, so the caller's patience can't cut the player short.
  // Clearing the flag makes a late answer return early in the callbacks below.
  bool StopWaitingForPlatform() override { return std::exchange(*isUpdating, false); }
  void ResetConsent() override { Library().Reset(); }

  static void Describe(engine::TypeOf<GoogleUmpHandlerAndroid>& type) { type.Base<GoogleUmpHandler>(); }

 private:
  using FormError = engine::ConsentPlatform::FormError;

  static engine::ConsentPlatform& Library() { return engine::Platform::Get<engine::ConsentPlatform>(); }

  static void OnConsentInfoUpdateSuccess() {
    CallbackOnThreadSafe([] {
      if (!std::exchange(*isUpdating, false)) return;
      Library().LoadAndShowConsentFormIfRequired(&OnConsentFormDismissed);
    });
  }

  static void OnConsentInfoUpdateFailure(const FormError& error) {
    // The error is captured by value, because the reference may be gone by the time the callback
    // runs.
    CallbackOnThreadSafe([error] {
      if (!std::exchange(*isUpdating, false)) return;
      kLog.Error("Google ump consent error. Code: {0}. Message: {1}", error.code, error.message);
      // StillRequired is neither of the two conclusive results, so the consent handler falls back
      // on an earlier answer or asks again.
      Report({GoogleUmpConsentResultType::StillRequired, error.message});
    });
  }

  static void OnConsentFormDismissed(const std::optional<FormError>& error) {
    CallbackOnThreadSafe([error] {
      // The status comes from the library even when the form reports an error, so a player whose
      // consent is already known keeps it. The cast relies on equal numbering: 3 becomes
      // ObtainedConsent.
      const auto status = static_cast<GoogleUmpConsentResultType>(Library().ConsentStatus());
      kLog.Info("Got google cmp result: " + engine::EnumName(status));
      Report({status, error ? error->message : ""});
    });
  }

  // Each listener hears one result.
  static void Report(const GoogleUmpConsentResult& result) {
    // Copied and cleared before raising, so a listener that asks again from its callback joins the
    // next round and isn't wiped out. A request that was given up is still in the list and hears
    // this result too; its own isOver flag makes it ignore it.
    const engine::Event<GoogleUmpConsentResult> waiting = ReceivedResultAction();
    ReceivedResultAction().Clear();
    waiting.Raise(result);
  }

  static inline engine::StaticEvent<GoogleUmpConsentResult> ReceivedResultAction;
  static inline engine::Static<bool> isUpdating;  // Of several updates on their way, the first answer counts.
};
static const engine::Registered<GoogleUmpHandlerAndroid> registered;

}  // namespace Zorv::Privacy::PrivacyConsent
