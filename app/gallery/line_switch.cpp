// Makes its object's toggle the switch of the stand-ins' network.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/toggle.h"
#include "services/device/reachability_stand_in.h"
#include "services/web/local_server.h"

namespace app {

using namespace engine;

class LineSwitch : public Component {
 public:
  static void Describe(TypeOf<LineSwitch>& type) { type.Base<Component>(); }

 private:
  void WhenCreated() override { Owner().Require<Toggle>().OnChanged() += &SetConnected; }
  // Another page may have a switch too.
  void WhenEnabled() override {
    Owner().Require<Toggle>().SetIsOn(services::Get<services::ReachabilityStandIn>().connected);
  }

  static void SetConnected(bool connected) {
    services::Get<services::ReachabilityStandIn>().connected = connected;
    auto& server = services::Get<services::LocalServer>();
    connected ? server.MendTheLine() : server.CutTheLine();
  }
};
static const Registered<LineSwitch> registered;

}  // namespace app
