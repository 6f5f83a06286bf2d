/*
 * Steers the machine by the stick, frame by frame. EachFrame updates the resistance and then
 * either stops or drives; while the run isn't active it only rests. Resistance lies between 0 and
 * 1 and carries over from frame to frame: grinding raises it, driving freely lowers it, and a stop
 * fills it. Drive turns the machine, works out the speed from heading, stick and resistance, hands
 * the next position to the agent and reports the speed to its listeners.
 */
#include "game/cavern/digger/cc_digger_movement_handler.h"

#include "engine/navigation/walker.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/stick.h"
#include "game/cavern/digger/cc_digger_grinder_handler.h"

namespace Events::CrystalCavern {

using namespace engine;

namespace {

// Within some 41 degrees of the stick the machine has its full speed.
constexpr float kAlignmentBonus = 0.25f;

}  // namespace

void CCDiggerMovementHandler::EachFrame() {
  // Rest leaves the resistance alone, so a pause costs no speed afterwards, unlike letting go of
  // the stick.
  if (!IsGameplayActive()) return Rest();
  UpdateResistance();
  const Vec2 direction = joystick->Direction();
  if (direction == Vec2{}) return Stop();
  Drive(direction);
}

void CCDiggerMovementHandler::UpdateResistance() {
  if (!grinder->IsGrinding()) return;
  // The growth itself rises with the time spent grinding. Hardness 0.5 after 1 second with a
  // modifier of 2 adds 1 a second, so 0.02 in a frame of 0.02 seconds. The first frame of a fresh
  // contact adds nothing, as grindingTime is still 0.
  const float growth = grinder->ResistanceValue() * grindingTime * resistanceModifier;
  resistance = Min(1, resistance + growth * Time::Delta());
  grindingTime += Time::Delta();
}

void CCDiggerMovementHandler::Stop() {
  Rest();
  resistance = 1;
}

void CCDiggerMovementHandler::Rest() {
  LookAhead(0);
  // The speed is zeroed in the same step as it is tested, so resting on for many frames raises the
  // event once.
  if (std::exchange(currentSpeed, 0) > 0) movementEndedEvent.Raise();
}

void CCDiggerMovementHandler::Drive(Vec2 direction) {
  if (currentSpeed <= 0) movementStartedEvent.Raise();
  if (!grinder->IsGrinding()) {
    grindingTime = 0;
    // From full resistance, a rate of 1 takes a second of free driving to clear it.
    resistance = Max(0, resistance - accelerationRate * Time::Delta());
  }

  const Vec3 way = Normalized(Vec3{direction.x, 0, direction.y});
  // Taken before the turn, so it judges the heading that the frame began with. At 60 degrees off,
  // 0.5 + 0.25 gives 0.75.
  const float alignment = Clamp(Dot(Owner().Forward(), way) + kAlignmentBonus, -1.0f, 1.0f);
  TurnTowards(way);

  const float ease = Clamp(1 - resistance, minResistanceSpeedMultiplier, 1.0f);
  // At a top speed of 3, a full stick and resistance 0.2, this is 3 * 1 * 0.8 = 2.4, and an
  // alignment of 0.75 then makes it 1.8. Below the threshold the machine turns on the spot.
  const float speed = alignment < forwardDotThreshold ? 0 : maxSpeed * Length(direction) * ease;
  currentSpeed = alignment * speed;
  LookAhead(currentSpeed * cameraTrackingOffset);
  agent->SetNextPosition(Owner().Position() + Owner().Forward() * (currentSpeed * Time::Delta()));
  currentSpeedUpdatedEvent.Raise(currentSpeed);
}

void CCDiggerMovementHandler::TurnTowards(Vec3 way) {
  if (way == Vec3{}) return;
  const Quat wanted = Quat::LookRotation(way);
  const float angle = Angle(Owner().Rotation(), wanted);
  const float turn = rotationSpeed * Time::Delta();
  // Snaps when less than minimumSnapAngle would remain. At 360 degrees a second and 0.02 seconds
  // the turn is 7.2: from 90 degrees it goes 0.08 of the way, from 12 it snaps, as 4.8 is under 5.
  // An angle of 0 snaps too while that limit is positive, which keeps it out of the division
  // below.
  const bool isThere = angle - turn < minimumSnapAngle;
  Owner().SetRotation(isThere ? wanted : Slerp(Owner().Rotation(), wanted, turn / angle));
  if (directionIndicator) directionIndicator->Owner().SetLocalEuler({0, 0, -Owner().Euler().y});
}

void CCDiggerMovementHandler::LookAhead(float distance) {
  if (cameraTrackingAnchor) cameraTrackingAnchor->SetLocalPosition({0, 0, distance});
}

void CCDiggerMovementHandler::Describe(TypeOf<CCDiggerMovementHandler>& type) {
  type.Base<CCGameplayHandler>()
      .Field("agent", &CCDiggerMovementHandler::agent)
      .Field("joystick", &CCDiggerMovementHandler::joystick)
      .Field("directionIndicator", &CCDiggerMovementHandler::directionIndicator)
      .Field("cameraTrackingAnchor", &CCDiggerMovementHandler::cameraTrackingAnchor)
      .Field("cameraTrackingOffset", &CCDiggerMovementHandler::cameraTrackingOffset)
      .Field("maxSpeed", &CCDiggerMovementHandler::maxSpeed)
      .Field("accelerationRate", &CCDiggerMovementHandler::accelerationRate)
      .Field("minimumSnapAngle", &CCDiggerMovementHandler::minimumSnapAngle)
      .Field("forwardDotThreshold", &CCDiggerMovementHandler::forwardDotThreshold)
      .Field("rotationSpeed", &CCDiggerMovementHandler::rotationSpeed)
      .Field("grinder", &CCDiggerMovementHandler::grinder)
      .Field("resistanceModifier", &CCDiggerMovementHandler::resistanceModifier)
      .Field("minResistanceSpeedMultiplier", &CCDiggerMovementHandler::minResistanceSpeedMultiplier);
}
static const Registered<CCDiggerMovementHandler> registered;

}  // namespace Events::CrystalCavern
