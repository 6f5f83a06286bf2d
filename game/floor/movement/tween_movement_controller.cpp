#include "game/floor/movement/tween_movement_controller.h"

#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace Gameplay {

using namespace engine;

RoutineHandle TweenMovementController::MoveToPosition(Vec3 targetPosition, float /*tolerance*/,
                                                      Action<> arrivedAtDestinationCallback,
                                                      Action<float> progressCallback) {
  constexpr float kTurnSeconds = 0.15f;
  StartRoutine(TurnTowards(targetPosition, kTurnSeconds));
  return StartRoutine(Hop(targetPosition, std::move(arrivedAtDestinationCallback), std::move(progressCallback)));
}

Routine TweenMovementController::Hop(Vec3 target, Action<> onArrival, Action<float> onProgress) {
  const Vec3 start = Owner().Position();
  const float distance = Distance(start, target);
  const float duration = distance / static_cast<float>(GetMaxSpeed());
  const float apex = distance * heightOffsetPerUnit;
  Vec3 previous = start;
  for (float flown = 0; duration > flown;) {
    const float share = flown / duration;
    const Vec3 place = Lerp(start, target, share) + Vec3::Up() * (apex * (1 - std::abs(2 * share - 1)));
    Owner().SetPosition(place);
    flown += Time::Delta();
    currentSpeed = Time::Delta() > 0 ? Distance(previous, place) / Time::Delta() : 0;
    previous = place;
    onProgress(share);
    co_await NextFrame{};
  }
  currentSpeed = 0;
  Owner().SetPosition(target);
  onArrival();
}

void TweenMovementController::SetPosition(Vec3 worldPosition) { Owner().SetPosition(worldPosition); }

void TweenMovementController::Describe(TypeOf<TweenMovementController>& type) {
  type.Base<MovementController>()
      .Field("heightOffsetPerUnit", &TweenMovementController::heightOffsetPerUnit)
      .Field("defaultSpeed", &TweenMovementController::defaultSpeed)
      .Field("speedMultiplier", &TweenMovementController::speedMultiplier);
}
static const Registered<TweenMovementController> registered;

}  // namespace Gameplay
