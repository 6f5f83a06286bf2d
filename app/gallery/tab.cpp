// One of the gallery's tabs: choosing it shows its page, and hides those of its siblings.
#include "engine/base/static.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace app {

using namespace engine;

class Tab : public Component {
 public:
  void Choose() {
    *lastChosen = Owner().Name();
    for (Tab* tab : Bar()) {
      tab->page->SetActive(tab == this);
      tab->marker->SetActive(tab == this);
    }
  }

  static void Describe(TypeOf<Tab>& type) {
    type.Base<Component>().Field("page", &Tab::page).Field("marker", &Tab::marker).Operation("Choose", &Tab::Choose);
  }

 private:
  void WhenStarted() override {
    if (lastChosen->empty() ? Bar().front() == this : *lastChosen == Owner().Name()) Choose();
  }

  std::vector<Tab*> Bar() const { return Owner().Parent()->AllBelow<Tab>(); }

  Ref<Object> page;
  Ref<Object> marker;

  // It outlasts the scene, so that a reset comes back to the page that asked for it.
  static inline constinit Static<std::string> lastChosen;
};
static const Registered<Tab> registered;

}  // namespace app
