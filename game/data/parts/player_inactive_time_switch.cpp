// Lets a scene say when a condition waits for the player to go idle.
#include "engine/scene/component.h"
#include "game/data/conditions/criterion_player_inactive_time.h"
#include "game/framework/conditions/condition.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/conditions/dropdown_condition_id.h"

namespace Zorv::Conditions {

// The condition's CriterionPlayerInactiveTime listens while this component is enabled.
class PlayerInactiveTimeSwitch : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PlayerInactiveTimeSwitch>& type) {
    type.Base<engine::Component>().Field("conditionId", &PlayerInactiveTimeSwitch::conditionId);
  }

 private:
  // In the first scene, components are enabled before there are any conditions.
  void WhenStarted() override {
    criterion = ConditionManager::TryGetCriterionFromCondition<CriterionPlayerInactiveTime>(conditionId);
    if (!criterion) throw engine::Error("No condition '" + conditionId.Value() + "' waits for an idle player.");
    Listen(true);
  }
  void WhenEnabled() override { Listen(true); }
  void WhenDisabled() override { Listen(false); }

  void Listen(bool isOn) {
    if (criterion) criterion->SetInactiveListeningActive(isOn);
  }

  DropdownConditionId conditionId;
  engine::Ref<CriterionPlayerInactiveTime> criterion;
};
static const engine::Registered<PlayerInactiveTimeSwitch> registered;

}  // namespace Zorv::Conditions
