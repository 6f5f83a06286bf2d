/*
 * Carries a pooled object from where it was found to a target, then calls back and gives the
 * object up. Setup must set the position before it starts the routine, because MoveToTarget takes
 * its start from there.
 */
#include "game/cavern/finds/cc_collected_object.h"

#include "engine/random/random.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace Events::CrystalCavern {

using namespace engine;

void CCCollectedObject::Setup(Vec3 startPosition, Ref<Object> target, Action<> onReachTarget) {
  Owner().SetPosition(startPosition);
  reachedTargetAction = std::move(onReachTarget);
  StartRoutine(MoveToTarget(std::move(target)));
}

Routine CCCollectedObject::MoveToTarget(Ref<Object> target) {
  const Vec3 start = Owner().Position();
  const Vec3 most = apexOffsetVariance;
  const Vec3 offset{Random::Range(-most.x, most.x), Random::Range(-most.y, most.y), Random::Range(-most.z, most.z)};
  // A target that goes away ends the flight early, yet the callback and the return below still
  // run. A duration of zero skips the loop, so nothing is divided by it.
  for (float time = 0; time < animationDuration && target; time += Time::Delta()) {
    const float share = time / animationDuration;
    Owner().SetPosition(Lerp(start, target->Position(), share));
    // The owner goes straight while the model swings out beside it. With apexY 1, a random y of
    // 0.1 and a curve value of 0.5, the model sits 0.55 up.
    modelHolder->SetLocalPosition(Vec3{offset.x, apexY + offset.y, offset.z} * yOffsetCurve.Evaluate(share));
    co_await NextFrame{};
  }
  reachedTargetAction();
  ReturnObject();
}

void CCCollectedObject::Describe(TypeOf<CCCollectedObject>& type) {
  type.Base<Component>()
      .Field("modelHolder", &CCCollectedObject::modelHolder)
      .Field("yOffsetCurve", &CCCollectedObject::yOffsetCurve)
      .Field("apexY", &CCCollectedObject::apexY)
      .Field("apexOffsetVariance", &CCCollectedObject::apexOffsetVariance)
      .Field("animationDuration", &CCCollectedObject::animationDuration);
}
static const Registered<CCCollectedObject> registered;

void CCCollectedObjectPool::Describe(TypeOf<CCCollectedObjectPool>& type) {
  type.Base<ExpandingObjectPoolGeneric>().Field("templateObject", &CCCollectedObjectPool::templateObject);
}
static const Registered<CCCollectedObjectPool> registeredPool;

}  // namespace Events::CrystalCavern
