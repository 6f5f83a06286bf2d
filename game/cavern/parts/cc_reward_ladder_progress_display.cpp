// The share of the way from the reached tier of the crystal cavern's ladder to the next, for a bar without figures.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/cavern/cc_reward_ladder_controller.h"

namespace Events::CrystalCavern {

class CCRewardLadderProgressDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCRewardLadderProgressDisplay>& type) {
    type.Base<engine::Component>().Field("onSetProgress", &CCRewardLadderProgressDisplay::onSetProgress);
  }

 private:
  void WhenStarted() override {
    Tell(CCRewardLadderController::GetProgressBetweenTiers());
    CCRewardLadderController::OnSetProgressBetweenTiers() += {this, &CCRewardLadderProgressDisplay::Tell};
  }
  void Tell(float progress) { onSetProgress.Raise(progress); }

  engine::SceneEvent<float> onSetProgress;
};
static const engine::Registered<CCRewardLadderProgressDisplay> registered;

}  // namespace Events::CrystalCavern
