/*
 * Plays one effect: its parts aim first, then it moves into place and raises onPlayEffect, and
 * HandleComplete reports the end.
 */
#include "game/rewards/effects/flying_effects.h"

#include "game/framework/time/set_timer.h"

namespace Gameplay::Castle {

void EffectHandler::HandleEffectRequest(engine::Vec3 position, int count, engine::Action<> onComplete) {
  for (auto* part : Owner().AllBelow<::Events::CrystalCavern::ICCEffectConfigureOnActivate>()) part->Configure();
  // Stored before onPlayEffect is raised, so a listener that completes at once still finds it.
  completeAction = std::move(onComplete);
  Owner().SetPosition(position);
  onPlayEffect.Raise(count);
  if (autoExpire) Zorv::Timing::SetTimer::StartTimer(expireTime, {this, &EffectHandler::HandleComplete});
}

void EffectHandler::HandleComplete() {
  // Emptied before it runs, so a repeated HandleComplete does nothing.
  if (const engine::Action<> action = std::exchange(completeAction, {})) action();
}

void EffectHandler::Describe(engine::TypeOf<EffectHandler>& type) {
  type.Base<engine::Component>()
      .Abstract()
      .Field("onPlayEffect", &EffectHandler::onPlayEffect)
      .Field("autoExpire", &EffectHandler::autoExpire)
      .Field("expireTime", &EffectHandler::expireTime)
      .Operation("HandleComplete", &EffectHandler::HandleComplete);
}

}  // namespace Gameplay::Castle
