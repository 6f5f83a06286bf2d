/*
 * Runs authored calls in order, skipping those without a target and preferring a call's constant
 * to the argument.
 */
#include "engine/scene/scene_event.h"

#include "engine/types/type.h"

namespace engine {

void SceneCalls::Call(const void* argument) const {
  for (const SceneCall& call : calls) {
    if (call.target) call.operation->call(*call.target, call.constant ? call.constant.Address() : argument);
  }
}

}  // namespace engine
