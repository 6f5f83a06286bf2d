// One-purpose components that join a screen's buttons to the phone.
#include <string>

#include "engine/platform/system_links.h"
#include "engine/scene/component.h"
#include "engine/types/describe.h"

namespace Game::UI {

// Opens an address through the system's links. The address is a described field, so it comes from
// the object's data, and Open is an operation, so a button's click can call it by name.
class OpenTermsOfService : public engine::Component {
 public:
  void Open() { engine::Platform::Get<engine::SystemLinks>().OpenAddress(address); }

  static void Describe(engine::TypeOf<OpenTermsOfService>& type) {
    type.Base<engine::Component>()
        .Field("address", &OpenTermsOfService::address)
        .Operation("Open", &OpenTermsOfService::Open);
  }

 private:
  std::string address;
};
static const engine::Registered<OpenTermsOfService> openTermsOfService;

}  // namespace Game::UI
