// Gets a pet about: it keeps near whoever it follows, and walks where its skill sends it.
#pragma once

#include "engine/scene/object.h"
#include "game/floor/movement/movement_controller.h"

namespace Gameplay::Pets {

class PetMovementHandler : public engine::Component {
 public:
  enum class IdlePattern { Stationary, Follow, Wander, ProximityFollow };

  // What it does of itself. A walk that somebody asks for ends it, until RestartIdle.
  void RestartIdle();
  void PauseIdle();
  void StopMovement();

  engine::RoutineHandle MoveToTarget(const engine::Object& target, engine::Action<> onArrival = {},
                                     engine::Action<float> onProgress = {});
  engine::RoutineHandle MoveToPosition(engine::Vec3 position, engine::Action<> onArrival = {},
                                       engine::Action<float> onProgress = {});
  engine::RoutineHandle RotateToFaceTarget(const engine::Object& target, float seconds);

  void SetSpeedModifier(double multiplier) { movementController->SetSpeedMultiplier(multiplier); }
  void SetFollowTarget(engine::Object& target) { followTarget = target; }
  float CurrentSpeed() const { return movementController->GetCurrentSpeed(); }
  // For good: the pet then stands where others put it.
  void Deactivate();

  static void Describe(engine::TypeOf<PetMovementHandler>& type);

 private:
  void WhenCreated() override { movementController->SetDefaultSpeed(defaultSpeed); }
  void WhenStarted() override { RestartIdle(); }

  engine::Routine Follow();
  engine::Routine Wander();
  engine::Routine ProximityFollow();
  engine::RoutineHandle WalkUpTo(engine::Vec3 place);
  float DistanceTo(engine::Vec3 place) const;

  engine::Ref<MovementController> movementController;
  IdlePattern movementPattern = IdlePattern::Stationary;
  float defaultSpeed = 0;
  bool allowPathRefresh = false;  // These two for Follow: to aim anew before it has come all the way.
  float followRefreshProximity = 0;
  float proximityFollowRefreshThreshold = 1;  // Nearer than that it stays put.
  float pathingRefreshRate = 0;               // For Wander, the seconds between two aims.

  engine::Ref<engine::Object> followTarget;
  bool idleEnabled = false;
  engine::RoutineHandle activeRoutine;
};

}  // namespace Gameplay::Pets
