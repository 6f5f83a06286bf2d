#include "game/floor/movement/navmesh_movement_controller.h"

#include "engine/navigation/walker.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

using namespace engine;

namespace {
constexpr double kSecondsBetweenChecks = 0.1;
constexpr int kMostChecks = 300;
}  // namespace

void NavmeshMovementController::WhenCreated() {
  agent = Owner().Require<Walker>();
  if (!isDefaultSpeedSet) defaultSpeed = agent->Speed();
}

RoutineHandle NavmeshMovementController::MoveToPosition(Vec3 targetPosition, float tolerance,
                                                        Action<> arrivedAtDestinationCallback, Action<float>) {
  agent->SetStopped(false);
  agent->ClearPath();
  agent->SetDestination(targetPosition);
  arrivalCheck.Stop();
  RoutineHandle check = StartRoutine(CheckArrival(targetPosition, tolerance, std::move(arrivedAtDestinationCallback)));
  // One that is over already may have begun the next move in its callback.
  if (check.IsRunning()) arrivalCheck = check;
  return check;
}

Routine NavmeshMovementController::CheckArrival(Vec3 target, float tolerance, Action<> onArrival) {
  for (int checks = 0; agent->RemainingDistance() > tolerance && checks < kMostChecks; ++checks) {
    if (agent->IsOnLink()) {
      SetPosition(agent->LinkEnd());
      agent->SetDestination(target);
    }
    co_await Seconds{kSecondsBetweenChecks};
  }
  agent->SetNextPosition(target);
  agent->SetStopped(true);
  onArrival();
}

void NavmeshMovementController::StopMovement() { agent->SetStopped(true); }

void NavmeshMovementController::SetPosition(Vec3 worldPosition) {
  const bool wasEnabled = agent->IsEnabled();
  agent->SetEnabled(false);
  Owner().SetPosition(worldPosition);
  agent->SetEnabled(wasEnabled);
}

void NavmeshMovementController::SetDefaultSpeed(float speed) {
  defaultSpeed = speed;
  isDefaultSpeedSet = true;
}

void NavmeshMovementController::SetSpeedMultiplier(double speedMod) {
  if (agent) agent->SetSpeed(static_cast<float>(defaultSpeed * speedMod));
}

double NavmeshMovementController::GetMaxSpeed() const { return agent->Speed(); }

float NavmeshMovementController::GetCurrentSpeed() const { return Length(agent->Velocity()); }

void NavmeshMovementController::SetEnabled(bool value) { agent->SetEnabled(value); }

void NavmeshMovementController::Describe(TypeOf<NavmeshMovementController>& type) { type.Base<MovementController>(); }
static const Registered<NavmeshMovementController> registered;
