// Drives the digging machine where the thumb points.
#pragma once

#include "engine/math/quaternion.h"
#include "game/cavern/run/cc_gameplay_handler.h"

namespace engine {
class Stick;
class UiRect;
class Walker;
}  // namespace engine

namespace Events::CrystalCavern {

class CCDiggerGrinderHandler;

// It turns towards the stick, and drives once it faces roughly that way. Resistance slows it down: it grows with the
// time spent grinding and with the hardness of the rock, and fades as the machine drives freely. After a stop it is
// full.
class CCDiggerMovementHandler : public CCGameplayHandler {
 public:
  // In units a second.
  float CurrentSpeed() const { return currentSpeed; }
  float MaxSpeed() const { return maxSpeed; }
  void SetMaxSpeed(double value) { maxSpeed = static_cast<float>(value); }
  void SetResistanceModifier(float value) { resistanceModifier = value; }
  // It has to gather speed anew.
  void Stall() { resistance = 1; }
  // The share of the top speed that no resistance takes away.
  void SetMinResistanceSpeedMultiplier(float value) { minResistanceSpeedMultiplier = value; }

  engine::Event<>& MovementStartedEvent() { return movementStartedEvent; }
  engine::Event<>& MovementEndedEvent() { return movementEndedEvent; }
  // In each frame in which the stick is held.
  engine::Event<float> currentSpeedUpdatedEvent;

  static void Describe(engine::TypeOf<CCDiggerMovementHandler>& type);

 private:
  void EachFrame() override;

  void Drive(engine::Vec2 direction);
  void Stop();
  // Also while the run is paused: then its wheels and its dust rest too, though the stick is held.
  void Rest();
  void UpdateResistance();
  void TurnTowards(engine::Vec3 way);
  // Ahead of the machine, where the camera looks.
  void LookAhead(float distance);

  engine::Ref<engine::Walker> agent;
  engine::Ref<engine::Stick> joystick;
  engine::Ref<engine::UiRect> directionIndicator;
  engine::Ref<engine::Object> cameraTrackingAnchor;
  float cameraTrackingOffset = 0;
  float maxSpeed = 3;
  float accelerationRate = 1;
  float minimumSnapAngle = 5;
  float forwardDotThreshold = 0.5f;
  float rotationSpeed = 360;
  engine::Ref<CCDiggerGrinderHandler> grinder;
  float resistanceModifier = 2;
  float minResistanceSpeedMultiplier = 0.5f;
  float currentSpeed = 0;
  float resistance = 0;
  float grindingTime = 0;
  engine::Event<> movementStartedEvent;
  engine::Event<> movementEndedEvent;
};

}  // namespace Events::CrystalCavern
