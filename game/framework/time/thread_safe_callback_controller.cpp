#include "game/framework/time/thread_safe_callback_controller.h"

#include <atomic>
#include <mutex>

#include "engine/loop/hooks.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"

namespace Zorv::Timing::ThreadSafeCallbackController {
namespace {

struct State {
  std::mutex lock;
  std::vector<engine::Action<>> queue;
  std::atomic<bool> hasQueued = false;  // Spares an idle frame the lock.
};
constinit engine::Static<State> state;

std::vector<engine::Action<>> TakeQueued() {
  const std::scoped_lock locked(state->lock);
  state->hasQueued = false;
  return std::exchange(state->queue, {});
}

void Drain() {
  if (!state->hasQueued) return;
  engine::Event<> handedOver;
  for (const engine::Action<>& action : TakeQueued()) handedOver += action;
  handedOver.RaiseGuarded();
}

void Initialize() {
  *state;  // Made here, on the main thread.
  Lifecycle::LifecycleEventBroadcaster::UpdateAction() += &Drain;
}
// Ahead of the other handlers of UpdateAction, so that what they hand over waits for the next frame.
const engine::StartupHook hook(&Initialize, engine::HookPhase::CodeLoaded);

}  // namespace

void CallbackOnThreadSafe(engine::Action<> onThreadSafe) {
  const std::scoped_lock locked(state->lock);
  state->queue.push_back(std::move(onThreadSafe));
  state->hasQueued = true;
}

}  // namespace Zorv::Timing::ThreadSafeCallbackController
