// The factor on the pace of everybody on the floor: walking, taking orders and working.
#pragma once

#include "engine/base/event.h"

namespace Gameplay::Economy {

class GlobalSpeedModifierController {
 public:
  // 1 at the start; it isn't saved.
  static float GlobalSpeedModifier();
  static void SetGlobalSpeedModifier(float value);
  // Adds to it.
  static void ModifyGlobalSpeedModifier(float amount) { SetGlobalSpeedModifier(GlobalSpeedModifier() + amount); }

  static inline engine::StaticEvent<> OnGlobalSpeedUpdated;
};

}  // namespace Gameplay::Economy
