// Shows a screen among what follows the payment of a run's rewards.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/cavern/rewards/cc_reward_processor.h"

namespace Events::CrystalCavern {

// A step of the chain that shows a screen, if there is anything for it to show.
class CCRewardPostProcessDisplayListener : public engine::Component {
 public:
  void SetShouldDisplay(bool value) { shouldDisplay = value; }
  // The screen is done.
  void NotifyCompleted() { onComplete(); }

  static void Describe(engine::TypeOf<CCRewardPostProcessDisplayListener>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void AddStep(CCRewardProcessor::PostCompleteActions& actions);
  void Display(const engine::Action<>& goOn);

  int priority = 0;
  engine::SceneEvent<> onDisplay;
  bool shouldDisplay = false;
  engine::Action<> onComplete;
};

}  // namespace Events::CrystalCavern
