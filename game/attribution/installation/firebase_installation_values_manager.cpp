/*
 * Fetches the installation's id and token from Firebase and keeps each in memory for the rest of
 * the run. RefreshValue enters Try, which runs the shared call for that kind and, on failure,
 * comes back with a new call after a pause. A successful call doubles as the cache that
 * TryGetValue reads. Once all analytics platforms are initialised, both kinds are fetched without
 * being asked for.
 */
#include "game/attribution/installation/firebase_installation_values_manager.h"

#include <map>

#include "engine/loop/hooks.h"
#include "engine/platform/installations.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/firebase_initializer.h"
#include "game/framework/time/async_call.h"
#include "game/framework/time/thread_safe_callback_controller.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Analytics {
namespace {

using Manager = FirebaseInstallationValuesManager;
using ValueType = FirebaseInstallationValueType;

constexpr int kTries = 3;
constexpr float kSecondsBetweenTries = 1;

class AsyncCallBaseFirebaseValue : public Timing::AsyncCall<std::string> {
  virtual void Request(engine::Installations& service, const engine::Installations::Answer& onAnswer) = 0;

  void ProcessCall(engine::Action<std::string> onComplete, engine::Action<> onFail) final {
    const auto judge = [onComplete, onFail](const std::optional<std::string>& value) {
      // An empty answer fails just like a missing one, so a call that succeeded holds some text.
      if (value && !value->empty()) return onComplete(*value);
      onFail();
    };
    FirebaseInitializer::EnsureInitialized(
        {this, [this, judge] { Request(engine::Platform::Get<engine::Installations>(), judge); }});
  }
};

class AsyncCallFirebaseInstallationId : public AsyncCallBaseFirebaseValue {
  void Request(engine::Installations& service, const engine::Installations::Answer& onAnswer) override {
    // The id is captured by value, since the handed-over callback may run after this one has
    // returned.
    service.GetId([onAnswer](const std::optional<std::string>& id) {
      Timing::ThreadSafeCallbackController::CallbackOnThreadSafe([onAnswer, id] { onAnswer(id); });
    });
  }
};

class AsyncCallFirebaseInstallationToken : public AsyncCallBaseFirebaseValue {
  void Request(engine::Installations& service, const engine::Installations::Answer& onAnswer) override {
    service.GetToken(onAnswer);
  }
};

constinit engine::Static<std::map<ValueType, std::shared_ptr<AsyncCallBaseFirebaseValue>>> cachedCalls;

// A call that has failed never runs again, so a new one takes its place.
AsyncCallBaseFirebaseValue& GetAsyncCall(ValueType valueType) {
  // A kind asked for the first time gets a null entry here, which is filled before the function
  // returns, so TryGetValue can use what it finds without a null check.
  auto& call = (*cachedCalls)[valueType];
  if (call && !call->DidFail()) return *call;
  if (valueType == ValueType::Id) return *(call = std::make_shared<AsyncCallFirebaseInstallationId>());
  return *(call = std::make_shared<AsyncCallFirebaseInstallationToken>());
}

// The callback takes no result and asks TryGetValue how the call went. With three tries and one
// second between them, a lasting failure makes two pauses, and onFail runs once, after the third
// try.
void Try(ValueType valueType, int tryNumber, const engine::Action<std::string>& onComplete,
         const engine::Action<>& onFail) {
  GetAsyncCall(valueType).Call([=] {
    if (const std::optional<std::string> value = Manager::TryGetValue(valueType)) {
      // The caller hears of the value before the listeners of FetchedIdAction do.
      onComplete(*value);
      return Manager::FetchedIdAction().RaiseGuarded(valueType, *value);
    }
    if (tryNumber == kTries) return onFail();
    Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kSecondsBetweenTries,
                                                           [=] { Try(valueType, tryNumber + 1, onComplete, onFail); });
  });
}

void InitialGetValues() {
  for (const ValueType valueType : {ValueType::Id, ValueType::Token}) {
    // Leaves alone a kind that another caller is already fetching.
    if (!GetAsyncCall(valueType).IsInProgress()) Manager::RefreshValue(valueType);
  }
}

void Initialize() { AnalyticsManager::AllPlatformsInitializedAction() += &InitialGetValues; }
const engine::StartupHook hook(&Initialize);

}  // namespace

void Manager::RefreshValue(ValueType valueType, engine::Action<std::string> onComplete, engine::Action<> onFail) {
  Try(valueType, 1, onComplete, onFail);
}

// Gives nothing for a kind that was never requested, is still being fetched or has failed. It uses
// find, so that asking doesn't create an entry.
std::optional<std::string> Manager::TryGetValue(ValueType valueType) {
  const auto found = cachedCalls->find(valueType);
  if (found == cachedCalls->end() || !found->second->WasSuccess()) return std::nullopt;
  return found->second->Result();
}

}  // namespace Zorv::Analytics
