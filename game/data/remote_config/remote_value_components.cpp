// The components that react to a remote truth value, number or text.
#include "game/data/remote_config/remote_value_component.h"
#include "game/data/remote_config/remote_values.h"

namespace Zorv::RemoteConfig {

// The value and its entries have the same type here, so each entry is compared with the value
// directly.
class RemoteBoolComponent : public RemoteValueComponent<RemoteBool, bool> {};
static const engine::Registered<RemoteBoolComponent> boolComponent;

class RemoteDoubleComponent : public RemoteValueComponent<RemoteDouble, double> {
 public:
  // Hides the inherited Describe to give the field another name. Scene text writes "remoteDouble"
  // for it, so the name can't change without changing the scenes.
  static void Describe(engine::TypeOf<RemoteDoubleComponent>& type) {
    RemoteValueComponent::Describe(type, "remoteDouble");
  }
};
static const engine::Registered<RemoteDoubleComponent> doubleComponent;

class RemoteFloatComponent : public RemoteValueComponent<RemoteFloat, float> {
 public:
  // As with the double, scenes must use this component's own field name, "remoteFloat".
  static void Describe(engine::TypeOf<RemoteFloatComponent>& type) {
    RemoteValueComponent::Describe(type, "remoteFloat");
  }
};
static const engine::Registered<RemoteFloatComponent> floatComponent;

// Keeps the inherited field name, "remoteValue", as do the truth value and the text.
class RemoteIntComponent : public RemoteValueComponent<RemoteInt, int> {};
static const engine::Registered<RemoteIntComponent> intComponent;

class RemoteStringComponent : public RemoteValueComponent<RemoteString, std::string> {};
static const engine::Registered<RemoteStringComponent> stringComponent;

}  // namespace Zorv::RemoteConfig
