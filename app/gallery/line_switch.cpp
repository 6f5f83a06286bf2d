// Makes its object's toggle the switch of the stand-ins' network.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/toggle.h"
#include "services/outside.h"

namespace app {

using namespace engine;

class LineSwitch : public Component {
 public:
  static void Describe(TypeOf<LineSwitch>& type) { type.Base<Component>(); }

 private:
  void WhenCreated() override { Owner().Require<Toggle>().OnChanged() += &services::Outside::SetOnline; }
  // Another page may have a switch too.
  void WhenEnabled() override { Owner().Require<Toggle>().SetIsOn(services::Outside::IsOnline()); }
};
static const Registered<LineSwitch> registered;

}  // namespace app
