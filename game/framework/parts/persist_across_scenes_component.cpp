// Lets its object outlive the scene that it stands in.
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Zorv::Lifecycle {

class PersistAcrossScenesComponent : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PersistAcrossScenesComponent>& type) { type.Base<engine::Component>(); }

 private:
  void WhenCreated() override { Owner().Persist(); }
};
static const engine::Registered<PersistAcrossScenesComponent> registered;

}  // namespace Zorv::Lifecycle
