/*
 * Switches one marker between its reward and its tick. Setup can be called again at any time to
 * redraw it quietly, while SetCollected is for the moment of the grant and adds the particles.
 */
#include "game/stages/stars/stage_milestone_visual.h"

#include "engine/animation/particles.h"
#include "engine/types/describe.h"
#include "game/stages/reward_slots.h"

namespace Gameplay::Stages {

void StageMilestoneVisual::Setup(const std::optional<Castle::CastleReward>& reward, bool hasCollected) {
  // Without a reward the && stops before the optional is read.
  Owner().SetActive(reward && TryShow(*reward, *rewardDisplay));
  // Has to follow TryShow, which switches the slot on: a collected marker would otherwise show its
  // reward beside the tick.
  ShowCollected(hasCollected);
}

void StageMilestoneVisual::SetCollected() {
  ShowCollected(true);
  collectedParticles->Play();
}

void StageMilestoneVisual::ShowCollected(bool hasCollected) {
  rewardDisplay->SetActive(!hasCollected);
  completeIcon->SetActive(hasCollected);
}

void StageMilestoneVisual::Describe(engine::TypeOf<StageMilestoneVisual>& type) {
  type.Base<engine::Component>()
      .Field("rewardDisplay", &StageMilestoneVisual::rewardDisplay)
      .Field("completeIcon", &StageMilestoneVisual::completeIcon)
      .Field("collectedParticles", &StageMilestoneVisual::collectedParticles);
}
static const engine::Registered<StageMilestoneVisual> registered;

}  // namespace Gameplay::Stages
