// The way from the workshop into the cave. A run that the week's end would cut short pays nothing, so that is told
// before, and whoever finds the event switched off is back in the mine, with his fuel.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/cc_fuel_handler.h"

namespace Events::CrystalCavern {

class CCDigRequest : public engine::Component {
 public:
  void RequestDig() {
    if (!CCEventManager::IsEventActive()) return CCEventManager::ReturnToMainGameScene();
    if (!HasFuel()) return onNoFuel.Raise();
    const bool hasTime = CCEventManager::TimeLeft() > engine::TimeSpan::FromSeconds(secondsForARun);
    (hasTime ? onDig : onClosingSoon).Raise();
  }
  // By whoever was told.
  void DigAnyway() {
    if (!CCEventManager::IsEventActive()) return CCEventManager::ReturnToMainGameScene();
    onDig.Raise();
  }

  static void Describe(engine::TypeOf<CCDigRequest>& type) {
    type.Base<engine::Component>()
        .Field("secondsForARun", &CCDigRequest::secondsForARun)
        .Field("onSetHasFuel", &CCDigRequest::onSetHasFuel)
        .Field("onSetMustWait", &CCDigRequest::onSetMustWait)
        .Field("onNoFuel", &CCDigRequest::onNoFuel)
        .Field("onDig", &CCDigRequest::onDig)
        .Field("onClosingSoon", &CCDigRequest::onClosingSoon)
        .Operation("RequestDig", &CCDigRequest::RequestDig)
        .Operation("DigAnyway", &CCDigRequest::DigAnyway);
  }

 private:
  static bool HasFuel() { return CCFuelHandler::CurrentFuel() > 0; }
  void WhenStarted() override {
    CCFuelHandler::OnSetCurrentFuel() += {this, &CCDigRequest::Tell};
    Tell();
  }
  void Tell() {
    onSetHasFuel.Raise(HasFuel());
    onSetMustWait.Raise(!HasFuel());
  }

  engine::SceneEvent<bool> onSetHasFuel;
  engine::SceneEvent<bool> onSetMustWait;
  engine::SceneEvent<> onNoFuel;
  float secondsForARun = 150;
  engine::SceneEvent<> onDig;
  engine::SceneEvent<> onClosingSoon;
};
static const engine::Registered<CCDigRequest> registered;

}  // namespace Events::CrystalCavern
