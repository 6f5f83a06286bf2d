// Shakes an object about the place where it rests.
#pragma once

#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace Zorv::General {

// It is on exactly while it shakes.
class ShakeTransform : public engine::Component {
 public:
  // During a shake this only begins its time anew.
  void EnableShake(bool enable);
  void SetSpeed(float value) { speed = value; }

  static void Describe(engine::TypeOf<ShakeTransform>& type);

 private:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;

  float speed = 1;
  bool randomiseOffsetsOnAwake = true;
  engine::Vec3 coordinateTimeOffsets;
  engine::Vec3 coordinateShakeStrengths;
  bool shakeIndefinitely = false;
  float shakeTime = 0;  // 0 shakes until it is stopped.

  float shakeTimer = 0;
  engine::Vec3 startShakePosition;
  bool hasShookAtLeastOnce = false;
};

}  // namespace Zorv::General
