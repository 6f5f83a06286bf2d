// Hops in a straight line, over whatever is in the way.
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/floor/movement/movement_controller.h"

namespace Gameplay {

using namespace engine;

// A hop that has begun runs to its end, and lands exactly.
class TweenMovementController : public MovementController {
 public:
  // The turn and the hop run side by side, and the handle returned is the hop's alone. For someone
  // already at the target the hop has no length, so its callback runs before this returns.
  RoutineHandle MoveToPosition(Vec3 targetPosition, float /*tolerance*/, Action<> arrivedAtDestinationCallback = {},
                               Action<float> progressCallback = {}) override {
    constexpr float kTurnSeconds = 0.15f;
    StartRoutine(TurnTowards(targetPosition, kTurnSeconds));
    return StartRoutine(Hop(targetPosition, std::move(arrivedAtDestinationCallback), std::move(progressCallback)));
  }
  void StopMovement() override {}
  void SetPosition(Vec3 worldPosition) override { Owner().SetPosition(worldPosition); }

  void SetDefaultSpeed(float speed) override { defaultSpeed = speed; }
  void SetSpeedMultiplier(double speedMod) override { speedMultiplier = speedMod; }
  double GetMaxSpeed() const override { return speedMultiplier * defaultSpeed; }
  float GetCurrentSpeed() const override { return currentSpeed; }
  void SetEnabled(bool value) override { Component::SetEnabled(value); }

  static void Describe(TypeOf<TweenMovementController>& type) {
    type.Base<MovementController>()
        .Field("heightOffsetPerUnit", &TweenMovementController::heightOffsetPerUnit)
        .Field("defaultSpeed", &TweenMovementController::defaultSpeed)
        .Field("speedMultiplier", &TweenMovementController::speedMultiplier);
  }

 private:
  // Start, speed and height are fixed when the hop begins; a speed changed in mid-air counts from
  // the next hop.
  Routine Hop(Vec3 target, Action<> onArrival, Action<float> onProgress) {
    const Vec3 start = Owner().Position();
    const float distance = Distance(start, target);
    const float duration = distance / static_cast<float>(GetMaxSpeed());
    const float apex = distance * heightOffsetPerUnit;
    Vec3 previous = start;
    for (float flown = 0; duration > flown;) {
      const float share = flown / duration;
      // The height rises and falls in straight lines: with an apex of 2 it is 1 at a quarter of
      // the way, 2 at half, 1 at three quarters and 0 at the end.
      const Vec3 place = Lerp(start, target, share) + Vec3::Up() * (apex * (1 - std::abs(2 * share - 1)));
      Owner().SetPosition(place);
      flown += Time::Delta();
      // Covers the climb as well as the way along the ground. A frame in which no time passes
      // counts as standing still, which also avoids a division by zero.
      currentSpeed = Time::Delta() > 0 ? Distance(previous, place) / Time::Delta() : 0;
      previous = place;
      onProgress(share);
      co_await NextFrame{};
    }
    // Speed and place are settled before the callback, which may begin the next hop at once: that
    // one has to start from the target, and nothing here may overwrite what it sets.
    currentSpeed = 0;
    Owner().SetPosition(target);
    onArrival();
  }

  // The peak for each unit of distance, so longer hops go higher. At 0 it slides flat.
  float heightOffsetPerUnit = 0;
  float defaultSpeed = 1;
  double speedMultiplier = 1;
  float currentSpeed = 0;
};
static const Registered<TweenMovementController> registered;

}  // namespace Gameplay
