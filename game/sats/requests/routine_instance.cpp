/*
 * Makes a RoutineInstance component at the first call of Instance(), lets it persist across
 * scenes, and hands out a reference to that same one from then on.
 */
#include "game/sats/requests/routine_instance.h"

#include "engine/types/describe.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/objects/instantiate_helper.h"
#include "game/sats/log_categories.h"

namespace Zorv::Security {
namespace {

constexpr Debugging::CategoryLog<Debugging::ServerSatsLog> kLog;

// Holds a component, and complains when it is asked for after its object has gone.
template <class T>
class Instance {
 public:
  Instance(T& value, bool keepAcrossScenes) : value(&value) {
    // It is the owning object that persists, not the component by itself.
    if (keepAcrossScenes) value.Owner().Persist();
  }

  engine::Ref<T> Value() const {
    if (!value) kLog.Error("Instance is null. Please ensure the instance is initialised and all.");
    return value;
  }

 private:
  engine::Ref<T> value;
};

constinit engine::Static<std::optional<Instance<RoutineInstance>>> held;

}  // namespace

engine::Ref<RoutineInstance> RoutineInstance::Instance() {
  // The optional stays filled after the first call, so no second component is made, even when the
  // first has gone.
  if (!*held) held->emplace(Helper::InstantiateHelper::InstantiateComponent<RoutineInstance>(false), true);
  return (*held)->Value();
}

void RoutineInstance::Describe(engine::TypeOf<RoutineInstance>& type) { type.Base<engine::Component>(); }
static const engine::Registered<RoutineInstance> registered;

}  // namespace Zorv::Security
