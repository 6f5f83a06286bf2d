// What was found, on its way to its counter on the screen.
#pragma once

#include "engine/base/action.h"
#include "engine/math/curve.h"
#include "engine/math/vector.h"
#include "game/framework/objects/object_pool.h"

namespace Events::CrystalCavern {

class CCCollectedObject : public engine::Component, public Zorv::Helper::IPoolObject {
 public:
  // Sets off at once. The target may move meanwhile.
  void Setup(engine::Vec3 startPosition, engine::Ref<engine::Object> target, engine::Action<> onReachTarget = {});
  // Only announces the end of the flight; the object is switched off in OnReturnToPool.
  void ReturnObject() { LifespanEndAction().Raise(this); }
  void OnReturnToPool() override { Owner().SetActive(false); }

  static void Describe(engine::TypeOf<CCCollectedObject>& type);

 private:
  engine::Routine MoveToTarget(engine::Ref<engine::Object> target);

  engine::Ref<engine::Object> modelHolder;
  // Read from 0 at the start to just under 1 at the end. Its value scales the sideways offset as
  // well as the height.
  engine::Curve yOffsetCurve;
  float apexY = 1;
  // The greatest offset to either side on each axis: 0.5 gives anything from -0.5 to 0.5, drawn
  // anew for each flight.
  engine::Vec3 apexOffsetVariance;
  float animationDuration = 0.6f;
  // Replaced by each Setup, so a reused object doesn't call the action of an earlier flight.
  engine::Action<> reachedTargetAction;
};

class CCCollectedObjectPool : public Zorv::Helper::ExpandingObjectPoolGeneric<CCCollectedObject> {
 public:
  static void Describe(engine::TypeOf<CCCollectedObjectPool>& type);

 private:
  CCCollectedObject& ObjectOriginal() const override { return *templateObject; }

  engine::Ref<CCCollectedObject> templateObject;
};

}  // namespace Events::CrystalCavern
