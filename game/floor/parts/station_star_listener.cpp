// Tells a lesson that a station has earned so many of its rewards for levels.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/upgrade_manager.h"

namespace Gameplay::Tutorial {
namespace {

using namespace Economy;

class StationStarListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StationStarListener>& type) {
    type.Base<engine::Component>()
        .Field("itemId", &StationStarListener::itemId)
        .Field("targetStars", &StationStarListener::targetStars)
        .Field("onTargetStarsReached", &StationStarListener::onTargetStarsReached);
  }

 private:
  // Upgrades are heard only while this is enabled. One made before that counts at the next
  // upgrade, because Check reads the current level afresh.
  void WhenEnabled() override { UpgradeManager::ProductUpgraded() += {this, &StationStarListener::Check}; }
  void WhenDisabled() override { UpgradeManager::ProductUpgraded() -= {this, &StationStarListener::Check}; }

  // Runs after an upgrade of any product, yet looks only at its own itemId. With targetStars at 2,
  // a count of 1 does nothing and 2 raises the event. Later upgrades raise it again while the
  // count is still at least 2, so listeners must bear repeats.
  void Check() const {
    const int level = UpgradeManager::GetProductUpgradeLevel(itemId);
    const int stars = CurrentLevelPropertiesAccessor::GetUnlockedLevelRewardCount(itemId, level);
    if (stars >= targetStars) onTargetStarsReached.Raise();
  }

  int itemId = 0;
  int targetStars = 0;
  engine::SceneEvent<> onTargetStarsReached;
};
const engine::Registered<StationStarListener> stationStarListener;

}  // namespace
}  // namespace Gameplay::Tutorial
