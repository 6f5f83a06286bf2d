/*
 * Moves a pet through its MovementController, either by an idle pattern or by a walk that somebody
 * asks for. RestartIdle starts a single routine for the pattern, which sends the controller
 * towards followTarget time after time. A requested walk first clears idleEnabled and stops that
 * routine, so that the two don't steer against each other.
 */
#include "game/cosmetics/pets/pet_movement_handler.h"

#include "engine/navigation/navigation.h"
#include "engine/types/describe.h"

namespace Gameplay::Pets {

using engine::NextFrame;
using engine::Routine;
using engine::RoutineHandle;
using engine::Vec3;

constexpr float kToleranceWhileFollowing = 0.05f;
constexpr float kReachOfFloor = 3;
constexpr engine::AreaMask kOrdinaryFloor = 1;

// Takes the nearest ordinary floor within 3 of the place, or the place itself if there is none.
static Vec3 OnFloor(Vec3 place) {
  return engine::Navigation::NearestFloorPoint(place, kReachOfFloor, kOrdinaryFloor).value_or(place);
}

// Stationary matches no line below, so it only ends the old routine. Follow and ProximityFollow
// end at once without a target, so SetFollowTarget has to come first. The flag must be set before
// the start, since their loops test it.
void PetMovementHandler::RestartIdle() {
  activeRoutine.Stop();
  idleEnabled = true;
  if (movementPattern == IdlePattern::Follow) activeRoutine = StartRoutine(Follow());
  if (movementPattern == IdlePattern::Wander) activeRoutine = StartRoutine(Wander());
  if (movementPattern == IdlePattern::ProximityFollow) activeRoutine = StartRoutine(ProximityFollow());
}

void PetMovementHandler::PauseIdle() {
  idleEnabled = false;
  StopMovement();
}

// Leaves idleEnabled as it is, yet the pattern doesn't resume by itself, because its routine is
// gone.
void PetMovementHandler::StopMovement() {
  movementController->StopMovement();
  activeRoutine.Stop();
  movementController->StopAllRoutines();
}

// Each round waits for a frame, since one who is there already arrives at once.
Routine PetMovementHandler::Follow() {
  while (idleEnabled && followTarget) {
    const Vec3 place = OnFloor(followTarget->Position());
    const RoutineHandle walk = WalkUpTo(place);
    // The aim stays fixed for a round. With refresh and a proximity of 2, a pet 10 away walks
    // about 8, then drops the walk and aims at where the target is now.
    if (!allowPathRefresh) {
      co_await walk;
    } else {
      while (DistanceTo(place) > followRefreshProximity) co_await NextFrame{};
      walk.Stop();
    }
    co_await NextFrame{};
  }
}

Routine PetMovementHandler::Wander() {
  // Unlike the other two patterns, this one keeps running without a target and picks up one that
  // is set later.
  while (idleEnabled) {
    const RoutineHandle walk = followTarget ? WalkUpTo(OnFloor(followTarget->Position())) : RoutineHandle();
    // The wait is by time, not arrival: a walk unfinished by then is cut off and aimed anew.
    co_await engine::Seconds{pathingRefreshRate};
    walk.Stop();
  }
}

Routine PetMovementHandler::ProximityFollow() {
  while (idleEnabled && followTarget) {
    const Vec3 place = followTarget->Position();
    // With a threshold of 1, a target 0.8 away is ignored. At 1 or more the pet walks right up to
    // the place it noted, even if the target has moved on.
    if (DistanceTo(place) >= proximityFollowRefreshThreshold) co_await WalkUpTo(place);
    co_await NextFrame{};
  }
}

RoutineHandle PetMovementHandler::WalkUpTo(Vec3 place) {
  return movementController->MoveToPosition(place, kToleranceWhileFollowing);
}

float PetMovementHandler::DistanceTo(Vec3 place) const { return Distance(Owner().Position(), place); }

RoutineHandle PetMovementHandler::MoveToTarget(const engine::Object& target, engine::Action<> onArrival,
                                               engine::Action<float> onProgress) {
  return MoveToPosition(target.Position(), std::move(onArrival), std::move(onProgress));
}

RoutineHandle PetMovementHandler::MoveToPosition(Vec3 position, engine::Action<> onArrival,
                                                 engine::Action<float> onProgress) {
  idleEnabled = false;
  activeRoutine.Stop();
  return movementController->MoveToPosition(position, MovementController::kUsualTolerance, std::move(onArrival),
                                            std::move(onProgress));
}

// Leaves the idle pattern running, unlike the two walks above.
RoutineHandle PetMovementHandler::RotateToFaceTarget(const engine::Object& target, float seconds) {
  return movementController->RotateToFaceTarget(target, seconds);
}

void PetMovementHandler::Deactivate() {
  SetEnabled(false);
  movementController->SetEnabled(false);
  activeRoutine.Stop();
}

void PetMovementHandler::Describe(engine::TypeOf<PetMovementHandler>& type) {
  using Self = PetMovementHandler;
  type.Base<engine::Component>()
      .Field("movementController", &Self::movementController)
      .Field("movementPattern", &Self::movementPattern)
      .Field("defaultSpeed", &Self::defaultSpeed)
      .Field("allowPathRefresh", &Self::allowPathRefresh)
      .Field("followRefreshProximity", &Self::followRefreshProximity)
      .Field("proximityFollowRefreshThreshold", &Self::proximityFollowRefreshThreshold)
      .Field("pathingRefreshRate", &Self::pathingRefreshRate);
}
static const engine::Registered<PetMovementHandler> registered;

}  // namespace Gameplay::Pets
