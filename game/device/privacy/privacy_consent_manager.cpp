#include "game/device/privacy/privacy_consent_manager.h"

#include "engine/base/static.h"
#include "game/device/log_categories.h"
#include "game/device/privacy/custom_consent_handler.h"
#include "game/device/privacy/privacy_manager.h"
#include "game/framework/logging/debug_logger.h"
#include "game/framework/types/assembly_helper.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::Privacy::PrivacyConsent {
namespace {

using Debugging::DebugLogger;
using Debugging::PrivacyLogs;

using namespace Zorv::Save;

StaticSaved<PrivacyConsentManager, SaveValueBool> savedHasObtainedZorvConsent(
    "GDPRHasGivenConsentSaveKey", SaveOnChange(), CloudSave::ExcludeSaveValueFromCloudAttribute());

struct State {
  bool hasObtainedAllRequiredConsent = false;
  std::shared_ptr<CustomConsentHandler> customHandler;
};
constinit engine::Static<State> state;

std::shared_ptr<CustomConsentHandler> CreateCustomHandler() {
  const auto handlers = Helper::AssemblyHelper::CreateInstancesOf<CustomConsentHandler>();
  if (handlers.size() > 1) {
    throw engine::Error(
        "TermsOfService system error. There are more than 1 custom consent handlers implemented in the assembly. "
        "Please only implement one");
  }
  return handlers.empty() ? nullptr : handlers.front();
}

void LogWait(const std::string& reason) { DebugLogger::Log<PrivacyLogs>("Consent has to wait: " + reason); }

}  // namespace

bool PrivacyConsentManager::HasObtainedAllRequiredConsent() { return state->hasObtainedAllRequiredConsent; }

void PrivacyConsentManager::RequestConsent(engine::Action<> onComplete) {
  const auto onObtained = [onComplete = std::move(onComplete)] {
    savedHasObtainedZorvConsent->SetValue(true);
    state->hasObtainedAllRequiredConsent = true;
    onComplete();
  };
  if (savedHasObtainedZorvConsent->Value()) {
    DebugLogger::Log<PrivacyLogs>("RequestConsent called but zorv t&cs are saved as complete. Will return complete");
    return onObtained();
  }
  if (!state->customHandler) state->customHandler = CreateCustomHandler();
  if (!state->customHandler) return LogWait("no_custom_handler");
  state->customHandler->HandleConsent(onObtained, &PrivacyManager::GoToZorvPrivacyWebpage, &LogWait);
}

}  // namespace Zorv::Privacy::PrivacyConsent
