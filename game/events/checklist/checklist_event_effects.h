// How a claim pays out before the player's eyes: what was earned flies to its counter. Tasks, spells, the friend and
// the league ask for these too.
//
//   ChecklistEventEffectRequestBehaviour::RequestEffect(ChecklistEventEffectType::Sats, 5, icon.Position());
#pragma once

#include "game/rewards/effects/flying_effects.h"

namespace Gameplay::Events::ChecklistEvent {

enum class ChecklistEventEffectType { TaskPoints, HardCurrency, Sats };

// "rewards/Dispatcher" has a holder of each kind. Gems and sats fly to the counters of the rewards' own effects.
class ChecklistEventEffectRequestBehaviour
    : public Castle::EffectRequestBehaviour<ChecklistEventEffectRequestBehaviour, ChecklistEventEffectType> {};
class ChecklistEventEffectHolder : public Castle::EffectHolder<ChecklistEventEffectHolder, ChecklistEventEffectType> {};
class ChecklistEventEffectHandler : public Castle::EffectHandler {
 public:
  static void Describe(engine::TypeOf<ChecklistEventEffectHandler>& type) { type.Base<EffectHandler>(); }
};
class ChecklistEventFindAnchorTarget
    : public Castle::EffectFindAnchorTarget<ChecklistEventFindAnchorTarget, ChecklistEventEffectType> {};
class ChecklistEventEffectEndNotify
    : public Castle::EffectEndNotify<ChecklistEventEffectEndNotify, ChecklistEventEffectType> {};
class ChecklistEventEffectEndListener
    : public Castle::EffectEndListener<ChecklistEventEffectEndListener, ChecklistEventEffectType> {};

// Of several in sight the latest counts, wherever it lies.
class ChecklistEffectAnchorTarget
    : public Castle::EffectAnchorTarget<ChecklistEffectAnchorTarget, ChecklistEventEffectType> {
  bool IsPreferredTo(const engine::Object&) const override { return true; }
};

}  // namespace Gameplay::Events::ChecklistEvent
