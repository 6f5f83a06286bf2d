// Opens the link that is tapped in its object's label. A link's id is its address.
#include "engine/platform/system_links.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "engine/ui/pointer_handlers.h"

namespace app {

using namespace engine;

class LinkOpener : public Component, public ClickHandler {
 public:
  static void Describe(TypeOf<LinkOpener>& type) { type.Base<Component>(); }

 private:
  void WhenClicked(const PointerEvent& event) override {
    const std::optional<std::string> address = Owner().Require<Label>().LinkAt(event.position);
    if (address) Platform::Get<SystemLinks>().OpenAddress(*address);
  }
};
static const Registered<LinkOpener> registered;

}  // namespace app
