/*
 * Starts the mediation service once and tells each caller when it is ready. The first caller hooks
 * the service's own callback, callers that come while it is starting queue on InitializedAction,
 * and later ones are answered at once.
 */
#include "game/adverts/platforms/app_lovin_initializer.h"

#include <utility>

#include "engine/platform/ad_mediation.h"
#include "game/adverts/log_categories.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::Adverts {
namespace {

constexpr Debugging::CategoryLog<Debugging::AdvertLogs> kLog(typeid(AppLovinInitializer));

struct State {
  bool hasCalledInitialize = false;
  bool isInitialized = false;
};
constinit engine::Static<State> state;

}  // namespace

void AppLovinInitializer::Initialize(const engine::Action<>& onComplete) {
  kLog.Info("AppLovin Initialize called");
  if (IsInitialized()) {
    kLog.Info("AppLovin already initialized. Calling complete");
    return onComplete();
  }
  const auto onReady = [onComplete] {
    kLog.Info("Received AppLovin initialized callback. Calling complete");
    // Set before onComplete, so a caller that asks again from inside its own callback is answered
    // at once and does not queue.
    state->isInitialized = true;
    onComplete();
  };
  if (std::exchange(state->hasCalledInitialize, true)) {
    kLog.Info("Has already called AppLovin Initialize, so will just subscribe to initialized action");
    InitializedAction() += onReady;
    return;
  }

  auto& service = engine::Platform::Get<engine::AdMediation>();
  service.initialized += [onReady] {
    kLog.Info("The mediation service's initialize callback arrived");
    // The first caller is told directly and so comes before the queued ones, which are told once
    // and then dropped.
    onReady();
    InitializedAction().RaiseGuarded();
    InitializedAction().Clear();
  };
  kLog.Info("Calling initialize on the mediation service");
  service.DeliverEventsOnMainThread(true);
  service.Initialize();
}

bool AppLovinInitializer::IsInitialized() { return state->isInitialized; }

}  // namespace Zorv::Adverts
