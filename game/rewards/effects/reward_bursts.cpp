/*
 * Turns a request for a type and a number of icons into a burst of randomly chosen sprites.
 * Requests travel over a static event, so the asking component and the visual need no reference to
 * each other.
 */
#include "game/rewards/effects/reward_bursts.h"

#include "engine/draw/sprite.h"
#include "engine/random/random.h"
#include "engine/types/describe.h"

namespace Gameplay::Castle {

void CastleRewardCustomBurstVisual::WhenStarted() {
  CastleRewardCustomBurstRequestBehaviour::OnRequestBurst() += {this, &CastleRewardCustomBurstVisual::HandleRequest};
}

void CastleRewardCustomBurstVisual::HandleRequest(CastleRewardCustomBurstVisualType type, int count) {
  if (type != visualType) return;
  Sprites sprites;
  while (std::ssize(sprites) < count) sprites.push_back(spriteOptions.at(engine::Random::Index(spriteOptions.size())));
  StartRoutine(Burst(sprites, {}, {this, &CastleRewardCustomBurstVisual::HandleArrival}));
}

void CastleRewardCustomBurstRequestBehaviour::Describe(engine::TypeOf<CastleRewardCustomBurstRequestBehaviour>& type) {
  type.Base<engine::Component>()
      .Field("visualType", &CastleRewardCustomBurstRequestBehaviour::visualType)
      .Field("min", &CastleRewardCustomBurstRequestBehaviour::min)
      .Field("max", &CastleRewardCustomBurstRequestBehaviour::max)
      .Operation("RequestBurst", &CastleRewardCustomBurstRequestBehaviour::RequestBurst);
}
static const engine::Registered<CastleRewardCustomBurstRequestBehaviour> customBurstRequestBehaviour;

// With the generic visual as its base, the icon, target and delay settings are written on this
// same component.
void CastleRewardCustomBurstVisual::Describe(engine::TypeOf<CastleRewardCustomBurstVisual>& type) {
  type.Base<CastleRewardGenericCustomBurstVisual>()
      .Field("visualType", &CastleRewardCustomBurstVisual::visualType)
      .Field("spriteOptions", &CastleRewardCustomBurstVisual::spriteOptions)
      .Field("onComplete", &CastleRewardCustomBurstVisual::onComplete);
}
static const engine::Registered<CastleRewardCustomBurstVisual> customBurstVisual;

}  // namespace Gameplay::Castle
