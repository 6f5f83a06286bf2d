// Switches its own object on while a condition holds, and off while it doesn't.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/conditions/dropdown_condition_id.h"

namespace Zorv::Conditions {

// { name: "StoreEntry", OnWhile: "StoreOpen", ... }   A ConditionListener is for all that does more.
class OnWhile : public engine::Component {
 public:
  static void Describe(engine::TypeOf<OnWhile>& type) {
    type.Base<engine::Component>().Field("conditionId", &OnWhile::conditionId);
  }

 private:
  void WhenStarted() override {
    ConditionManager::SubscribeToConditionEnableStateChange(conditionId, {this, &OnWhile::SetOn}, true);
  }
  void SetOn(bool holds) { Owner().SetActive(holds); }

  DropdownConditionId conditionId;
};
static const engine::Registered<OnWhile> registered;

}  // namespace Zorv::Conditions
