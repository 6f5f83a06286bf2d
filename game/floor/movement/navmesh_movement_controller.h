// Walks over the floor, round things and people.
#pragma once

#include "game/floor/movement/movement_controller.h"

namespace engine {
class Walker;
}

// Stands beside a Walker. A new move takes the place of the last, whose callback then never comes.
class NavmeshMovementController : public MovementController {
 public:
  // One who hasn't got there after half a minute counts as arrived. It reports no progress.
  engine::RoutineHandle MoveToPosition(engine::Vec3 targetPosition, float tolerance,
                                       engine::Action<> arrivedAtDestinationCallback = {},
                                       engine::Action<float> progressCallback = {}) override;
  void StopMovement() override;
  void SetPosition(engine::Vec3 worldPosition) override;

  // Holds from the next SetSpeedMultiplier on.
  void SetDefaultSpeed(float speed) override;
  void SetSpeedMultiplier(double speedMod) override;
  double GetMaxSpeed() const override;
  float GetCurrentSpeed() const override;
  void SetEnabled(bool value) override;

  static void Describe(engine::TypeOf<NavmeshMovementController>& type);

 private:
  void WhenCreated() override;
  engine::Routine CheckArrival(engine::Vec3 target, float tolerance, engine::Action<> onArrival);

  engine::Ref<engine::Walker> agent;
  engine::RoutineHandle arrivalCheck;
  float defaultSpeed = 0;
  bool isDefaultSpeedSet = false;
};
