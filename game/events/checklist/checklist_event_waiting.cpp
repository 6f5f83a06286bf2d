// Counts what the checklist has to collect, for the tab on the goal bar, and the tasks that were claimed.
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/events/checklist/checklist_event_task_manager.h"
#include "game/events/ladder/base_event_reward_ladder_controller.h"
#include "game/ui/hud/doors.h"

namespace Gameplay::Events::ChecklistEvent {

using Game::UI::Door;
using Game::UI::Doors;

// Beside the entry in the list of tasks, and on as long as that is.
class ChecklistEventWaiting : public engine::Component {
  using Self = ChecklistEventWaiting;

 public:
  static void Describe(engine::TypeOf<Self>& type) { type.Base<engine::Component>(); }

 private:
  void WhenCreated() override {
    ChecklistEventTaskManager::OnSetAnyTaskReady() += {this, &Self::Count};
    BaseEventRewardLadderController::OnSetAnyRewardsReady() += {this, &Self::Count};
  }
  void WhenEnabled() override { Count(); }
  void WhenDisabled() override { Doors::SetWaiting(Door::Tasks, "Checklist", 0); }

  void Count() const {
    if (!IsActiveAndEnabled()) return;
    const int rewards = BaseEventRewardLadderController::CountRewardsReady(Data::DataEventType::MiniEvent);
    Doors::SetWaiting(Door::Tasks, "Checklist", ChecklistEventTaskManager::CountTasksReady() + rewards);
  }
};
static const engine::Registered<ChecklistEventWaiting> registered;

}  // namespace Gameplay::Events::ChecklistEvent
