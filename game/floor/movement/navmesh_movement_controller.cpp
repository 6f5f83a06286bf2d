// Walks over the floor, round things and people.
#include "engine/navigation/walker.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/floor/movement/movement_controller.h"

using namespace engine;

namespace {
constexpr double kSecondsBetweenChecks = 0.1;
constexpr int kMostChecks = 300;
}  // namespace

// Stands beside a Walker. A new move takes the place of the last, whose callback then never comes.
class NavmeshMovementController : public MovementController {
 public:
  // One who hasn't got there after half a minute counts as arrived. It reports no progress.
  RoutineHandle MoveToPosition(Vec3 targetPosition, float tolerance, Action<> arrivedAtDestinationCallback = {},
                               Action<float> = {}) override {
    agent->SetStopped(false);
    agent->ClearPath();
    agent->SetDestination(targetPosition);
    arrivalCheck.Stop();
    RoutineHandle check =
        StartRoutine(CheckArrival(targetPosition, tolerance, std::move(arrivedAtDestinationCallback)));
    // One that is over already may have begun the next move in its callback.
    if (check.IsRunning()) arrivalCheck = check;
    return check;
  }
  void StopMovement() override { agent->SetStopped(true); }
  void SetPosition(Vec3 worldPosition) override {
    const bool wasEnabled = agent->IsEnabled();
    agent->SetEnabled(false);
    Owner().SetPosition(worldPosition);
    agent->SetEnabled(wasEnabled);
  }

  // Holds from the next SetSpeedMultiplier on.
  void SetDefaultSpeed(float speed) override {
    defaultSpeed = speed;
    isDefaultSpeedSet = true;
  }
  void SetSpeedMultiplier(double speedMod) override {
    if (agent) agent->SetSpeed(static_cast<float>(defaultSpeed * speedMod));
  }
  double GetMaxSpeed() const override { return agent->Speed(); }
  float GetCurrentSpeed() const override { return Length(agent->Velocity()); }
  void SetEnabled(bool value) override { agent->SetEnabled(value); }

  static void Describe(TypeOf<NavmeshMovementController>& type) { type.Base<MovementController>(); }

 private:
  void WhenCreated() override {
    agent = Owner().Require<Walker>();
    if (!isDefaultSpeedSet) defaultSpeed = agent->Speed();
  }
  Routine CheckArrival(Vec3 target, float tolerance, Action<> onArrival) {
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

  Ref<Walker> agent;
  RoutineHandle arrivalCheck;
  float defaultSpeed = 0;
  bool isDefaultSpeedSet = false;
};
static const Registered<NavmeshMovementController> registered;
