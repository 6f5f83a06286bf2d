/*
 * Asks for each type of consent in a fixed order, trying the handlers of a type by priority until
 * one succeeds. Ask and OnResult call each other: Ask starts one handler, and OnResult stores its
 * result and moves a copy of the Request to the next handler or type. Past the last type, Complete
 * sets the shared state and tells the listeners. RuntimeInitialize must have filled the handler
 * lookup before the first request.
 */
#include "game/device/privacy/privacy_consent_manager.h"

#include <algorithm>
#include <array>
#include <map>

#include "engine/loop/hooks.h"
#include "engine/platform/consent_platform.h"
#include "engine/time/time.h"
#include "game/analytics/analytics_manager.h"
#include "game/device/log_categories.h"
#include "game/device/privacy/privacy_consent_handler.h"
#include "game/device/privacy/privacy_events.h"
#include "game/device/privacy/privacy_manager.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::Privacy::PrivacyConsent {
namespace {

using Manager = PrivacyConsentManager;
using Handlers = std::vector<std::shared_ptr<PrivacyConsentHandler>>;

constexpr Debugging::CategoryLog<Debugging::PrivacyLogs> kLog;

// This array sets the order of asking; the numbers in the enum play no part in it.
constexpr std::array kTypeOrder{ConsentType::GoogleUmp, ConsentType::ZorvTermsAndConditions};

struct State {
  std::map<ConsentType, Handlers> consentHandlersByConsentTypeLookup;
  // Holds the latest result of each type in this run, and isn't saved.
  std::map<ConsentType, ConsentRequestResult> consentResultsByConsentTypeLookup;
  engine::DateTime consentStartTime;
  bool hasObtainedAllRequiredConsent = false;
};
constinit engine::Static<State> state;

// How far one request has come.
struct Request {
  bool isRepeat = false;
  engine::Action<> onComplete;
  std::size_t typeIndex = 0;
  // Counts within the handlers of the current type, so AtNextType starts it at 0 again.
  std::size_t handlerIndex = 0;

  ConsentType Type() const { return kTypeOrder.at(typeIndex); }
  Request AtNextType() const { return {isRepeat, onComplete, typeIndex + 1, 0}; }
  Request AtNextHandler() const { return {isRepeat, onComplete, typeIndex, handlerIndex + 1}; }
};

// Also reached when every handler of a type has failed, so the flag tells that the sequence has
// reached its end; HasEveryConsentSucceeded tells how it went. The caller's onComplete runs
// between the two events.
void Complete(const Request& request) {
  state->hasObtainedAllRequiredConsent = true;
  kLog.Info("Every type of consent has been requested");
  Manager::ConsentStateChangeAction().RaiseGuarded(true);
  request.onComplete();
  Manager::AllConsentCompleteAction().RaiseGuarded();
}

void Ask(const Request& request);

void OnResult(const Request& request, const std::string& handlerName, const ConsentRequestResult& result) {
  // Overwrites the result of the handler before: if the first fails and the second obtains
  // consent, Obtained is what remains.
  state->consentResultsByConsentTypeLookup[request.Type()] = result;
  // CannotHandle counts as a failure too. With a single handler, handlerIndex goes from 0 to 1,
  // equals the size, and Ask moves on to the next type.
  if (!result.IsSuccess()) {
    kLog.Info("Failed to get consent from consent handler " + handlerName + ". Will try next handler");
    Analytics::AnalyticsManager::SendAnalyticEvent(AnalyticsEventRequestConsentFail(handlerName, result.error));
    return Ask(request.AtNextHandler());
  }
  // Measured from the start of this handler alone, since Ask resets the time for each one; time
  // spent on earlier failures isn't included.
  const double seconds = (engine::Time::UtcNow() - state->consentStartTime).TotalSeconds();
  Manager::IndividualConsentCompleteAction().RaiseGuarded({{request.Type(), request.isRepeat}, seconds});
  Ask(request.AtNextType());
}

void Ask(const Request& request) {
  if (request.typeIndex == kTypeOrder.size()) return Complete(request);
  // at() throws for a type that has no entry, so each type in kTypeOrder needs at least one
  // registered handler.
  const Handlers& handlers = state->consentHandlersByConsentTypeLookup.at(request.Type());
  if (request.handlerIndex == handlers.size()) return Ask(request.AtNextType());

  PrivacyConsentHandler& handler = *handlers[request.handlerIndex];
  state->consentStartTime = engine::Time::UtcNow();
  Manager::ConsentStartAction().RaiseGuarded({request.Type(), request.isRepeat});
  // The answer may come much later, so the request and the name are captured by value. A handler
  // that answers at once re-enters Ask before this call returns.
  handler.RequestConsent([request, name = engine::SimpleName(typeid(handler))](
                             const ConsentRequestResult& result) { OnResult(request, name, result); },
                         &PrivacyManager::GoToZorvPrivacyWebpage, request.isRepeat);
}

}  // namespace

void PrivacyConsentManager::RuntimeInitialize() {
  Handlers allPrivacyConsentHandlers = Helper::AssemblyHelper::CreateInstancesOf<PrivacyConsentHandler>();
  // Handlers of equal priority keep the order in which they were created, and sharing them out by
  // type preserves the sorted order.
  std::ranges::stable_sort(allPrivacyConsentHandlers, {}, &PrivacyConsentHandler::Priority);
  for (const auto& handler : allPrivacyConsentHandlers) {
    state->consentHandlersByConsentTypeLookup[handler->ConsentType()].push_back(handler);
  }
}
static const engine::StartupHook hook(&PrivacyConsentManager::RuntimeInitialize);

void PrivacyConsentManager::RequestConsent(engine::Action<> onComplete) {
  Ask({.isRepeat = false, .onComplete = std::move(onComplete)});
}

// Runs through all types again, but handlers of the terms answer Obtained at once, so only the
// consent platform can put its question anew.
void PrivacyConsentManager::RepeatRequestConsent(engine::Action<> onComplete) {
  Ask({.isRepeat = true, .onComplete = std::move(onComplete)});
}

// False until the platform's handler has answered in this run, and also when consent wasn't
// required.
bool PrivacyConsentManager::CanRepeatConsentRequest() {
  return GetConsentResult(ConsentType::GoogleUmp).resultType == ConsentResultType::Obtained;
}

bool PrivacyConsentManager::HasObtainedAllRequiredConsent() { return state->hasObtainedAllRequiredConsent; }

bool PrivacyConsentManager::HasEveryConsentSucceeded() {
  return std::ranges::all_of(kTypeOrder, [](ConsentType type) { return GetConsentResult(type).IsSuccess(); });
}

// Where the consent library isn't present, nobody counts as having refused.
bool PrivacyConsentManager::HasRefusedDataCollection() {
  const auto& platform = engine::Platform::Get<engine::ConsentPlatform>();
  return platform.IsPresent() && platform.HasPlayerRefused();
}

ConsentRequestResult PrivacyConsentManager::GetConsentResult(ConsentType consentType) {
  // A type that hasn't been asked yet gets a default entry here, whose Unknown result doesn't
  // count as success.
  return state->consentResultsByConsentTypeLookup[consentType];
}

}  // namespace Zorv::Privacy::PrivacyConsent
