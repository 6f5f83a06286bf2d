// For writing a remote list of overrides in a scene's form.

#include "engine/types/describe.h"
#include "game/events/checklist/checklist_event_reward_ladder_controller.h"

namespace Gameplay::Events::ChecklistEvent {
namespace {

using enum ChecklistEventCurrencyType;

class ChecklistEventRewardOverrideHelper : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ChecklistEventRewardOverrideHelper>& type) {
    type.Base<engine::Component>().Field("customReward", &ChecklistEventRewardOverrideHelper::customReward);
  }

 private:
  Data::RemoteEventCustomReward customReward;
};
const engine::Registered<ChecklistEventRewardOverrideHelper> overrideHelper;

}  // namespace
}  // namespace Gameplay::Events::ChecklistEvent
