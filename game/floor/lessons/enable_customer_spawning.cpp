// Opens the doors to customers, when a scene or a step of the tutorial says so.
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/floor/customers/customer_manager.h"

namespace Gameplay::Tutorial {

class EnableCustomerSpawning : public engine::Component {
 public:
  void EnableSpawning() { Customers::CustomerManager::SetSpawningEnabled(true); }

  static void Describe(engine::TypeOf<EnableCustomerSpawning>& type) {
    type.Base<engine::Component>().Operation("EnableSpawning", &EnableCustomerSpawning::EnableSpawning);
  }
};
static const engine::Registered<EnableCustomerSpawning> registered;

}  // namespace Gameplay::Tutorial
