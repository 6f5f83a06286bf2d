// The one way from another thread back to the main one.
#pragma once

#include "engine/base/action.h"

namespace Zorv::Timing::ThreadSafeCallbackController {

// From any thread, once the start-up hooks have run. The action runs in the next UpdateAction, in the order handed
// over. One that is tied to a component must itself have been made on the main thread.
void CallbackOnThreadSafe(engine::Action<> onThreadSafe);

}  // namespace Zorv::Timing::ThreadSafeCallbackController
