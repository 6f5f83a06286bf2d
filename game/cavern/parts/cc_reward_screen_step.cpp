/*
 * Puts a screen into the chain of steps that follows a run's rewards. While enabled it answers the
 * processor's call for steps with one of its own, ranked by priority. At its turn the step either
 * passes on at once or raises onDisplay, and then the chain stands still until NotifyCompleted.
 */
#include "game/cavern/parts/cc_reward_screen_step.h"

#include "engine/types/describe.h"

namespace Events::CrystalCavern {

using namespace engine;

void CCRewardPostProcessDisplayListener::WhenEnabled() {
  CCRewardProcessor::OnRequestPostCompleteActions() += {this, &CCRewardPostProcessDisplayListener::AddStep};
}

void CCRewardPostProcessDisplayListener::WhenDisabled() {
  CCRewardProcessor::OnRequestPostCompleteActions() -= {this, &CCRewardPostProcessDisplayListener::AddStep};
}

void CCRewardPostProcessDisplayListener::AddStep(CCRewardProcessor::PostCompleteActions& actions) {
  // Should the listener be gone by its turn, the chain goes on.
  actions.emplace_back(priority, [self = Ref<CCRewardPostProcessDisplayListener>(this)](const Action<>& goOn) {
    self ? self->Display(goOn) : goOn();
  });
}

void CCRewardPostProcessDisplayListener::Display(const Action<>& goOn) {
  // Asked at the step's turn, not when it was added, so SetShouldDisplay still counts in between.
  if (!shouldDisplay) return goOn();
  // Kept before the event is raised, since a handler may call NotifyCompleted right away.
  onComplete = goOn;
  onDisplay.Raise();
}

void CCRewardPostProcessDisplayListener::Describe(TypeOf<CCRewardPostProcessDisplayListener>& type) {
  type.Base<Component>()
      .Field("priority", &CCRewardPostProcessDisplayListener::priority)
      .Field("onDisplay", &CCRewardPostProcessDisplayListener::onDisplay)
      .Field("shouldDisplay", &CCRewardPostProcessDisplayListener::shouldDisplay)
      .Operation("SetShouldDisplay", &CCRewardPostProcessDisplayListener::SetShouldDisplay)
      .Operation("NotifyCompleted", &CCRewardPostProcessDisplayListener::NotifyCompleted);
}
static const Registered<CCRewardPostProcessDisplayListener> registeredListener;

}  // namespace Events::CrystalCavern
