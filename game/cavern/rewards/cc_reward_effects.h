// The flying effects of the crystal cavern's screens, each kind with counters of its own.
#pragma once

#include "game/rewards/effects/flying_effects.h"

namespace Events::CrystalCavern {

// Tells the effects apart wherever they are counted or aimed: the ladder's progress helper, for
// one, asks the holder how many EXP effects are active.
enum class CCRewardEffectType { ESC, EXP, Sats, HardCurrency, Fuel };

// Passes itself to the base template, which makes that base a class of its own for the cavern.
class CCEffectRequestBehaviour
    : public Gameplay::Castle::EffectRequestBehaviour<CCEffectRequestBehaviour, CCRewardEffectType> {};
class CCEffectHolder : public Gameplay::Castle::EffectHolder<CCEffectHolder, CCRewardEffectType> {};
// The base is no template, so this one takes no effect type and names its base itself.
class CCEffectHandler : public Gameplay::Castle::EffectHandler {
 public:
  static void Describe(engine::TypeOf<CCEffectHandler>& type) { type.Base<EffectHandler>(); }
};
class CCEffectEndNotify : public Gameplay::Castle::EffectEndNotify<CCEffectEndNotify, CCRewardEffectType> {};
class CCEffectEndListener : public Gameplay::Castle::EffectEndListener<CCEffectEndListener, CCRewardEffectType> {};
class CCAnchorTarget : public Gameplay::Castle::EffectAnchorTarget<CCAnchorTarget, CCRewardEffectType> {};
class CCFindAnchorTarget : public Gameplay::Castle::EffectFindAnchorTarget<CCFindAnchorTarget, CCRewardEffectType> {};

}  // namespace Events::CrystalCavern
