// Lets buttons lead into the event, the cave and back to the mine.
#include "engine/base/static.h"
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/menu/cc_event_popups.h"

namespace Events::CrystalCavern {

static constinit engine::Static<bool> opensPrizes;

class CCSceneLoadRequestBehaviour : public engine::Component {
 public:
  void LoadMainGame() { CCEventManager::ReturnToMainGameScene(); }
  void LoadMenu() { CCEventManager::OpenEventMenuScene(); }
  // The workshop, with the week's prizes open.
  void LoadPrizes() {
    *opensPrizes = true;
    LoadMenu();
  }
  void LoadMiniGame() { CCEventManager::LoadMiniGame(); }

  static void Describe(engine::TypeOf<CCSceneLoadRequestBehaviour>& type);
};

void CCSceneLoadRequestBehaviour::Describe(engine::TypeOf<CCSceneLoadRequestBehaviour>& type) {
  type.Base<engine::Component>()
      .Operation("LoadMainGame", &CCSceneLoadRequestBehaviour::LoadMainGame)
      .Operation("LoadMenu", &CCSceneLoadRequestBehaviour::LoadMenu)
      .Operation("LoadPrizes", &CCSceneLoadRequestBehaviour::LoadPrizes)
      .Operation("LoadMiniGame", &CCSceneLoadRequestBehaviour::LoadMiniGame);
}
static const engine::Registered<CCSceneLoadRequestBehaviour> registered;

// Stands in the workshop, for whoever came for the prizes.
class CCPrizesOnArrival : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCPrizesOnArrival>& type) { type.Base<engine::Component>(); }

 private:
  void WhenStarted() override {
    if (std::exchange(*opensPrizes, false)) CCEventPopupRequestBehaviour::RequestOpen(CCEventPopupId::Rewards, "");
  }
};
static const engine::Registered<CCPrizesOnArrival> registeredArrival;

}  // namespace Events::CrystalCavern
