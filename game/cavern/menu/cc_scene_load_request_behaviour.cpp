// Lets buttons lead into the event, the cave and back to the mine.
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/cavern/cc_event_manager.h"

namespace Events::CrystalCavern {

class CCSceneLoadRequestBehaviour : public engine::Component {
 public:
  void LoadMainGame() { CCEventManager::ReturnToMainGameScene(); }
  void LoadMenu() { CCEventManager::OpenEventMenuScene(); }
  void LoadMiniGame() { CCEventManager::LoadMiniGame(); }

  static void Describe(engine::TypeOf<CCSceneLoadRequestBehaviour>& type);
};

void CCSceneLoadRequestBehaviour::Describe(engine::TypeOf<CCSceneLoadRequestBehaviour>& type) {
  type.Base<engine::Component>()
      .Operation("LoadMainGame", &CCSceneLoadRequestBehaviour::LoadMainGame)
      .Operation("LoadMenu", &CCSceneLoadRequestBehaviour::LoadMenu)
      .Operation("LoadMiniGame", &CCSceneLoadRequestBehaviour::LoadMiniGame);
}
static const engine::Registered<CCSceneLoadRequestBehaviour> registered;

}  // namespace Events::CrystalCavern
