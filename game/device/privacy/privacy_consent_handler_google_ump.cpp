// Asks the consent platform, at every start, until it has an answer or can do with that of an earlier run.
#include "engine/text/format.h"
#include "engine/types/enums.h"
#include "game/device/log_categories.h"
#include "game/device/privacy/google_ump_handler.h"
#include "game/device/privacy/privacy_consent_handler.h"
#include "game/device/privacy/privacy_consent_manager.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/platform/dialog.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/framework/types/assembly_helper.h"
#include "game/save/saved.h"
#include "game/save/serialization/serializer.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::Privacy::PrivacyConsent {

void GoogleUmpConsentResult::Describe(engine::TypeOf<GoogleUmpConsentResult>& type) {
  type.Field("consentResultType", &GoogleUmpConsentResult::consentResultType)
      .Field("error", &GoogleUmpConsentResult::error);
}

class PrivacyConsentHandlerGoogleUmp : public PrivacyConsentHandler {
 public:
  PrivacyConsentHandlerGoogleUmp();

  PrivacyConsent::ConsentType ConsentType() const override { return ConsentType::GoogleUmp; }

 private:
  static constexpr int FailRetryDelay = 3;
  static constexpr int kPatience = 3;

  void ProcessRequestConsent(const OnResult& onResult, const engine::Action<>& onViewTerms, bool isRepeat) override;
  void ProcessResetConsent() override;
  void AskPlatform(const OnResult& onResult, bool isRepeat);

  std::shared_ptr<GoogleUmpHandler> umpHandler;  // None on a platform that has none.
};
static const engine::Registered<PrivacyConsentHandlerGoogleUmp> registered;

namespace {

using namespace Zorv::Save;
using CloudSave::ExcludeSaveValueFromCloudAttribute;
using NativeDialog::Dialog;
using SavedFlag = StaticSaved<PrivacyConsentHandlerGoogleUmp, SaveValueBool>;

constexpr Debugging::CategoryLog<Debugging::PrivacyLogs> kLog;

SavedFlag hasCompletedGoogleUmp("GoogleUmpComplete", SaveOnChange(), ExcludeSaveValueFromCloudAttribute());
SavedFlag googleUmpNotRequired("GoogleUmpNotRequired", SaveOnChange(), ExcludeSaveValueFromCloudAttribute());

std::optional<ConsentResultType> EarlierAnswer() {
  if (hasCompletedGoogleUmp->Value()) return ConsentResultType::Obtained;
  if (googleUmpNotRequired->Value()) return ConsentResultType::NotRequired;
  return std::nullopt;
}

// None when the platform has to be asked again.
std::optional<ConsentResultType> Conclude(const GoogleUmpConsentResult& answer) {
  kLog.Info("Got google ump result: " + Serialization::Serializer::Serialize(answer));
  if (answer.consentResultType == GoogleUmpConsentResultType::ObtainedConsent) {
    hasCompletedGoogleUmp->SetValue(true);
    kLog.Info("Google ump flow completed");
    return ConsentResultType::Obtained;
  }
  if (answer.consentResultType == GoogleUmpConsentResultType::NotRequired) {
    googleUmpNotRequired->SetValue(true);
    kLog.Info("Google ump not required on this device");
    return ConsentResultType::NotRequired;
  }
  const std::string error =
      answer.error.empty() ? "consent_" + engine::EnumName(answer.consentResultType) : answer.error;
  kLog.Error("Failed to complete google ump flow. Error: " + error);
  return EarlierAnswer();
}

}  // namespace

PrivacyConsentHandlerGoogleUmp::PrivacyConsentHandlerGoogleUmp() {
  const auto candidates = Helper::AssemblyHelper::CreateInstancesOf<GoogleUmpHandler>();
  const auto valid = std::ranges::find_if(candidates, &GoogleUmpHandler::ValidOnCurrentPlatform);
  if (valid != candidates.end()) umpHandler = *valid;
}

void PrivacyConsentHandlerGoogleUmp::ProcessRequestConsent(const OnResult& onResult, const engine::Action<>&,
                                                           bool isRepeat) {
  if (!umpHandler || !umpHandler->CanHandleConsent()) return onResult({ConsentResultType::CannotHandle});
  AskPlatform(onResult, isRepeat);
}

void PrivacyConsentHandlerGoogleUmp::AskPlatform(const OnResult& onResult, bool isRepeat) {
  // The loading screen waits for this. When the line is weak, the answer of an earlier run will do; a newcomer learns
  // what the wait is for, and the platform is asked again.
  const auto isOver = std::make_shared<bool>(false);
  const auto losePatience = [=, this] {
    if (*isOver || !umpHandler->StopWaitingForPlatform()) return;
    *isOver = true;
    if (const auto earlier = EarlierAnswer()) return onResult({*earlier});
    PrivacyConsentManager::PlatformUnreachableAction().RaiseGuarded();
    AskPlatform(onResult, isRepeat);
  };
  if (!isRepeat) Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kPatience, losePatience);

  umpHandler->RequestConsent(isRepeat, [=, this](const GoogleUmpConsentResult& answer) {
    if (std::exchange(*isOver, true)) return;
    // Whoever has asked for the form must learn why none came.
    if (isRepeat && !answer.error.empty()) Dialog::DisplayGenericSomethingWentWrongCheckInternetDialog();
    if (const auto resultType = Conclude(answer)) return onResult({*resultType});
    kLog.Info("Will retry google ump flow again in {0} seconds", FailRetryDelay);
    PrivacyConsentManager::PlatformUnreachableAction().RaiseGuarded();
    // The loading screen waits for this, so it must come even if the player puts the phone's date right meanwhile.
    Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(
        FailRetryDelay, [=, this] { AskPlatform(onResult, isRepeat); }, /*ignoreSceneLoadIncreasedDeltaTime=*/false);
  });
}

void PrivacyConsentHandlerGoogleUmp::ProcessResetConsent() {
  hasCompletedGoogleUmp->ResetValue();
  googleUmpNotRequired->ResetValue();
  if (umpHandler) umpHandler->ResetConsent();
}

}  // namespace Zorv::Privacy::PrivacyConsent
