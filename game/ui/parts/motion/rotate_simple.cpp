/*
 * Turns its object in each frame by `baseSpeed` about `axis`, or points it at a target when there
 * is one. The start draws the random values and settles the speed, then may switch the component
 * off until RotateForSeconds enables it. In a timed run `t` counts the time spent spinning, and
 * the component is disabled once `t` passes `rotateTime`.
 */
#include "game/ui/parts/motion/rotate_simple.h"

#include "engine/random/noise.h"
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

using namespace engine;

static Vec3 DrawWithin(Vec3 most) {
  return {Random::Range(-most.x, most.x), Random::Range(-most.y, most.y), Random::Range(-most.z, most.z)};
}

void RotateSimple::SetRotation(float speed, Vec3 newAxis) {
  axis = newAxis;
  SetSpeed(speed);
}

void RotateSimple::RotateForSeconds(float time) {
  SetEnabled(true);
  rotateForSeconds = true;
  rotateTime += time;
}

// A part that is zero stays zero: (0, 5, 0) becomes (0, 1, 0) or (0, -1, 0). The result replaces
// the limits, so a second call draws within the first one's axis.
void RotateSimple::RandomizeAxis() { axis = Normalized(DrawWithin(axis)); }

void RotateSimple::RandomizeStartRotation() {
  const Vec3 angles = DrawWithin(startRotation);
  localRotation ? Owner().SetLocalEuler(angles) : Owner().SetEuler(angles);
}

void RotateSimple::WhenStarted() {
  if (randomizeAxisOnStart) RandomizeAxis();
  if (randomizeRotationOnStart) RandomizeStartRotation();
  SetSpeed(randomizeSpeedOnStart ? Random::Range(minSpeed, maxSpeed) : minSpeed);
  if (DisableAfterSetting) SetEnabled(false);
}

void RotateSimple::EachFrame() {
  // `t` moves on in Spin alone, so a target holds up a timed run until it is gone.
  if (target) {
    Owner().LookAt(target->Position());
  } else if (!rotateForSeconds || rotateTime > 0) {
    Spin();
  }
  if (!rotateForSeconds || t <= rotateTime) return;
  SetEnabled(false);
  t = 0;
  // The next RotateForSeconds adds to this remainder: 2 seconds make 2.01.
  rotateTime = 0.01f;
}

void RotateSimple::Spin() {
  float speed = baseSpeed;
  // Noise from 0 to 1 becomes a factor from -1 to 1: 0.25 gives -0.5, half speed the other way.
  if (useNoise) speed *= PerlinNoise(Time::Now() * 0.25, Time::Now() * 0.25) * 2 - 1;
  // After 1 of 4 seconds the speed is a quarter; adding time in mid-run lowers it again.
  if (lerpToSpeed && rotateForSeconds) speed *= Clamp01(t / rotateTime);
  Owner().Turn(Normalized(axis) * speed * (ignoreTimescale ? Time::UnscaledDelta() : Time::Delta()));
  if (rotateForSeconds) t += Time::Delta();
}

void RotateSimple::Describe(engine::TypeOf<RotateSimple>& type) {
  type.Base<engine::Component>()
      .Field("randomizeAxisOnStart", &RotateSimple::randomizeAxisOnStart)
      .Field("randomizeRotationOnStart", &RotateSimple::randomizeRotationOnStart)
      .Field("localRotation", &RotateSimple::localRotation)
      .Field("randomizeSpeedOnStart", &RotateSimple::randomizeSpeedOnStart)
      .Field("axis", &RotateSimple::axis)
      .Field("startRotation", &RotateSimple::startRotation)
      .Field("maxSpeed", &RotateSimple::maxSpeed)
      .Field("minSpeed", &RotateSimple::minSpeed)
      .Field("DisableAfterSetting", &RotateSimple::DisableAfterSetting)
      .Field("rotateForSeconds", &RotateSimple::rotateForSeconds)
      .Field("useNoise", &RotateSimple::useNoise)
      .Field("lerpToSpeed", &RotateSimple::lerpToSpeed)
      .Field("ignoreTimescale", &RotateSimple::ignoreTimescale)
      .Field("target", &RotateSimple::target)
      .Field("rotateTime", &RotateSimple::rotateTime)
      .Operation("SetSpeed", &RotateSimple::SetSpeed)
      .Operation("SetTarget", &RotateSimple::SetTarget)
      .Operation("RotateForSeconds", &RotateSimple::RotateForSeconds)
      .Operation("RandomizeAxis", &RotateSimple::RandomizeAxis)
      .Operation("RandomizeStartRotation", &RotateSimple::RandomizeStartRotation);
}
static const engine::Registered<RotateSimple> rotateSimple;
