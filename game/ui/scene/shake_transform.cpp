/*
 * Offsets the object from its resting local position by noise, for as long as the component is
 * enabled. Enabling notes the resting place and disabling restores it, so EnableShake needs only
 * to fill the timer and switch the component. EachFrame counts the timer down and ends a timed
 * shake by the same call.
 */
#include "game/ui/scene/shake_transform.h"

#include "engine/random/noise.h"
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace Zorv::General {

using namespace engine;

void ShakeTransform::WhenCreated() {
  EnableShake(shakeIndefinitely);
  if (!randomiseOffsetsOnAwake) return;
  // The offsets shift where each axis reads the noise. Axes with equal offsets would read the same
  // value and swing together.
  coordinateTimeOffsets = {Random::Range(0.f, 10.f), Random::Range(0.f, 10.f), Random::Range(0.f, 10.f)};
}

void ShakeTransform::EnableShake(bool enable) {
  if (enable) shakeTimer = shakeTime;
  SetEnabled(enable);
}

// Here rather than in EnableShake, so that a shake that runs from its creation has its place too.
void ShakeTransform::WhenEnabled() {
  startShakePosition = Owner().LocalPosition();
  hasShookAtLeastOnce = true;
}

void ShakeTransform::WhenDisabled() {
  // Before the first enabling no resting place is known, and the object would jump to the field's
  // default.
  if (hasShookAtLeastOnce) Owner().SetLocalPosition(startShakePosition);
}

void ShakeTransform::EachFrame() {
  const double time = Clock::GameSeconds() * speed;
  // Taking off a half lets the swing go both ways: a noise of 0.75 gives 0.25, which at a strength
  // of 8 moves the object by 2.
  const auto swing = [time](float offset) { return PerlinNoise(time + offset, time + offset) - 0.5f; };
  const Vec3 swings{swing(coordinateTimeOffsets.x), swing(coordinateTimeOffsets.y), swing(coordinateTimeOffsets.z)};
  Owner().SetLocalPosition(startShakePosition + Scaled(swings, coordinateShakeStrengths));

  // Endless shakes leave here, before the timer, which would end one with a time of 0 in its first
  // frame.
  if (shakeIndefinitely || Approximately(shakeTime, 0)) return;
  shakeTimer -= Time::Delta();
  if (shakeTimer <= 0) EnableShake(false);
}

void ShakeTransform::Describe(TypeOf<ShakeTransform>& type) {
  type.Base<Component>()
      .Field("speed", &ShakeTransform::speed)
      .Field("randomiseOffsetsOnAwake", &ShakeTransform::randomiseOffsetsOnAwake)
      .Field("coordinateTimeOffsets", &ShakeTransform::coordinateTimeOffsets)
      .Field("coordinateShakeStrengths", &ShakeTransform::coordinateShakeStrengths)
      .Field("shakeIndefinitely", &ShakeTransform::shakeIndefinitely)
      .Field("shakeTime", &ShakeTransform::shakeTime)
      .Operation("EnableShake", &ShakeTransform::EnableShake)
      .Operation("SetSpeed", &ShakeTransform::SetSpeed);
}
static const Registered<ShakeTransform> registered;

}  // namespace Zorv::General
