// Begins the run at the first touch of the stick.
#pragma once

#include "game/cavern/run/cc_gameplay_handler.h"

namespace engine {
class Stick;
}

namespace Events::CrystalCavern {

class CCGameplayHandlerStartTrigger : public CCGameplayHandler {
 public:
  static void Describe(engine::TypeOf<CCGameplayHandlerStartTrigger>& type);

 private:
  void EachFrame() override;

  engine::Ref<engine::Stick> joystick;
  engine::Ref<engine::Object> movementPrompt;
};

}  // namespace Events::CrystalCavern
