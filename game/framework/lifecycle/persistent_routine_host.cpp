#include "game/framework/lifecycle/persistent_routine_host.h"

#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/framework/objects/instantiate_helper.h"

namespace Zorv::Lifecycle {

static constinit engine::Static<engine::Ref<PersistentRoutineHost>> instance;

engine::Ref<PersistentRoutineHost> PersistentRoutineHost::Instance() {
  Initialize();
  return *instance;
}

void PersistentRoutineHost::Initialize() {
  if (!*instance) *instance = Helper::InstantiateHelper::InstantiateComponent<PersistentRoutineHost>(true);
}
static const engine::StartupHook hook(&PersistentRoutineHost::Initialize);

void PersistentRoutineHost::Describe(engine::TypeOf<PersistentRoutineHost>& type) { type.Base<engine::Component>(); }
static const engine::Registered<PersistentRoutineHost> registered;

}  // namespace Zorv::Lifecycle
