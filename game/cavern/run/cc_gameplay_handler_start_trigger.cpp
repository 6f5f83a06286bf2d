// Begins the run at the first touch of the stick.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/stick.h"
#include "game/analytics/analytics_manager.h"
#include "game/cavern/run/cc_gameplay_handler.h"

namespace Events::CrystalCavern {

using namespace engine;

class CCGameplayHandlerStartTrigger : public CCGameplayHandler {
 public:
  static void Describe(TypeOf<CCGameplayHandlerStartTrigger>& type) {
    type.Base<CCGameplayHandler>()
        .Field("joystick", &CCGameplayHandlerStartTrigger::joystick)
        .Field("movementPrompt", &CCGameplayHandlerStartTrigger::movementPrompt);
  }

 private:
  // Looks at the stick each frame while the run waits in PreGameplay. Once the request is granted
  // the stage has moved on, so later frames return at once and the start is reported once a run.
  void EachFrame() override {
    // A direction of exactly zero counts as a stick at rest; the smallest push starts the run.
    if (CurrentGameplayStage() != CCGameplayStage::PreGameplay || joystick->Direction() == Vec2{}) return;
    if (movementPrompt) movementPrompt->SetActive(false);
    requestEnterGameplay.Raise();
    Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(
        "progression", {{"progression", "crystal_caverns"}, {"progression1", "start"}});
  }

  Ref<Stick> joystick;
  // Optional: a scene without a prompt starts just the same.
  Ref<Object> movementPrompt;
};
static const Registered<CCGameplayHandlerStartTrigger> registered;

}  // namespace Events::CrystalCavern
