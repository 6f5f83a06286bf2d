#include "game/cavern/run/cc_gameplay_handler_start_trigger.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/stick.h"
#include "game/analytics/analytics_manager.h"

namespace Events::CrystalCavern {

using namespace engine;

void CCGameplayHandlerStartTrigger::EachFrame() {
  if (CurrentGameplayStage() != CCGameplayStage::PreGameplay || joystick->Direction() == Vec2{}) return;
  if (movementPrompt) movementPrompt->SetActive(false);
  requestEnterGameplay.Raise();
  Zorv::Analytics::AnalyticsManager::SendAnalyticEvent("progression",
                                                       {{"progression", "crystal_caverns"}, {"progression1", "start"}});
}

void CCGameplayHandlerStartTrigger::Describe(TypeOf<CCGameplayHandlerStartTrigger>& type) {
  type.Base<CCGameplayHandler>()
      .Field("joystick", &CCGameplayHandlerStartTrigger::joystick)
      .Field("movementPrompt", &CCGameplayHandlerStartTrigger::movementPrompt);
}
static const Registered<CCGameplayHandlerStartTrigger> registered;

}  // namespace Events::CrystalCavern
