#include "game/analytics/firebase_initializer.h"

#include <utility>

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/platform/app_services.h"
#include "game/framework/time/thread_safe_callback_controller.h"

namespace {

struct State {
  bool firebaseAppIsInitialized = false;
};
constinit engine::Static<State> state;

void CreateApp() {
  engine::Platform::Get<engine::AppServices>().CreateDefaultApp();
  state->firebaseAppIsInitialized = true;
  std::exchange(FirebaseInitializer::InitializedAction(), {}).RaiseGuarded();
}

void RuntimeInitialize() {
  engine::Platform::Get<engine::AppServices>().CheckAndFixDependencies([](int status) {
    if (status != engine::AppServices::kAvailable) return;
    Zorv::Timing::ThreadSafeCallbackController::CallbackOnThreadSafe(&CreateApp);
  });
}
const engine::StartupHook hook(&RuntimeInitialize, engine::HookPhase::AfterFirstScene);

}  // namespace

bool FirebaseInitializer::FirebaseAppIsInitialized() { return state->firebaseAppIsInitialized; }

void FirebaseInitializer::EnsureInitialized(const engine::Action<>& action) {
  if (FirebaseAppIsInitialized()) return action();
  InitializedAction() += action;
}
