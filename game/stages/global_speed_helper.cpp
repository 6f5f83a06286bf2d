// Lets a scene's events change the pace of the floor.
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/economy/boosts/global_speed_modifier_controller.h"

namespace Gameplay::Stages {

using Economy::GlobalSpeedModifierController;

// It sets the pace back to 1 when it is made; a boost that still runs then adds its share again.
class GlobalSpeedHelper : public engine::Component {
 public:
  void SetGlobalStaffSpeedModifier(float value) { GlobalSpeedModifierController::SetGlobalSpeedModifier(value); }
  void IncrementMultiplier(float amount) { GlobalSpeedModifierController::ModifyGlobalSpeedModifier(amount); }
  void DecrementMultiplier(float amount) { GlobalSpeedModifierController::ModifyGlobalSpeedModifier(-amount); }

  static void Describe(engine::TypeOf<GlobalSpeedHelper>& type) {
    type.Base<engine::Component>()
        .Operation("SetGlobalStaffSpeedModifier", &GlobalSpeedHelper::SetGlobalStaffSpeedModifier)
        .Operation("IncrementMultiplier", &GlobalSpeedHelper::IncrementMultiplier)
        .Operation("DecrementMultiplier", &GlobalSpeedHelper::DecrementMultiplier);
  }

 private:
  void WhenCreated() override { SetGlobalStaffSpeedModifier(1); }
};
static const engine::Registered<GlobalSpeedHelper> registered;

}  // namespace Gameplay::Stages
