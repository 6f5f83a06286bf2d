// Tells a scene whether there is something to collect, of one day or of all, whenever a task has changed.

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/events/starter/starter_event_manager.h"

namespace Game::StarterEvent {
namespace {

using Zorv::StarterEvent::StarterEventManager;

class StarterEventRewardReadyNotification : public engine::Component {
  using Self = StarterEventRewardReadyNotification;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("onClaimReady", &Self::onClaimReady)
        .Field("onNoClaimReady", &Self::onNoClaimReady)
        .Field("checkSpecificDay", &Self::checkSpecificDay)
        .Field("targetDay", &Self::targetDay);
  }

 private:
  void WhenStarted() override { StarterEventManager::OnAnyTaskStateUpdated() += {this, &Self::Refresh}; }
  // Works out the answer afresh and raises one of the two events at every update, also when the
  // answer is the same as last time. Listeners should set a look, not toggle it.
  void Refresh() {
    // Only one of the two questions is asked: with checkSpecificDay on and targetDay 2, a
    // claimable task of day 3 does not count.
    const bool isReady = checkSpecificDay ? StarterEventManager::DoesDayHaveClaimableTasks(targetDay)
                                          : StarterEventManager::HasAnyClaimableRewards();
    (isReady ? onClaimReady : onNoClaimReady).Raise();
  }

  engine::SceneEvent<> onClaimReady;
  engine::SceneEvent<> onNoClaimReady;
  bool checkSpecificDay = false;
  // Read only while checkSpecificDay is on; otherwise its value makes no difference.
  int targetDay = 0;
};
const engine::Registered<StarterEventRewardReadyNotification> rewardReadyNotification;

}  // namespace
}  // namespace Game::StarterEvent
