#include "game/framework/web/addresses/open_web_address.h"

#include "engine/platform/system_links.h"
#include "engine/types/describe.h"

namespace Zorv::Web {

void OpenWebAddress::Open() { engine::Platform::Get<engine::SystemLinks>().OpenAddress(webAddress); }

void OpenWebAddress::Describe(engine::TypeOf<OpenWebAddress>& type) {
  type.Base<engine::Component>()
      .Field("webAddress", &OpenWebAddress::webAddress)
      .Operation("Open", &OpenWebAddress::Open);
}
static const engine::Registered<OpenWebAddress> registered;

}  // namespace Zorv::Web
