/*
 * Gives every kind of movement the same turn towards a point, run as a routine over several
 * frames. The target's position is read once, at the call, so a target that moves on isn't
 * followed, and the routine keeps no reference to it.
 */
#include "game/floor/movement/movement_controller.h"

#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

using namespace engine;

RoutineHandle MovementController::RotateToFaceTarget(const Object& target, float time) {
  return StartRoutine(TurnTowards(target.Position(), time));
}

Routine MovementController::TurnTowards(Vec3 point, float time) {
  const Vec3 way = point - Owner().Position();
  const Vec3 angles = Owner().Euler();
  // The heading comes from x and z alone: a way of (3, 7, 0) gives atan2(3, 0), which is 90
  // degrees, whatever the height.
  const Quat facing = Quat::FromEuler({angles.x, std::atan2(way.x, way.z) * kRadiansToDegrees, angles.z});
  // A time of zero skips the loop, and with it the division by `time`.
  for (float turned = 0; time > turned;) {
    // The share is taken of what is left to turn, not of the whole. With steps of a fifth of the
    // time the shares are 0, 0.2, 0.4, 0.6 and 0.8, which leave about 4% of the angle.
    Owner().SetRotation(Lerp(Owner().Rotation(), facing, turned / time));
    turned += Time::Delta();
    co_await NextFrame{};
  }
}

void MovementController::Describe(TypeOf<MovementController>& type) {
  type.Base<Component>()
      .Operation("StopMovement", &MovementController::StopMovement)
      .Operation("SetDefaultSpeed", &MovementController::SetDefaultSpeed)
      .Operation("SetSpeedMultiplier", &MovementController::SetSpeedMultiplier)
      .Operation("SetEnabled", &MovementController::SetEnabled);
}
static const Registered<MovementController> registered;
