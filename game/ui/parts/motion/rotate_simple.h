// Spins its object, for good or for a time, or keeps it facing a target.
#pragma once

#include "engine/math/vector.h"
#include "engine/scene/component.h"

class RotateSimple : public engine::Component {
 public:
  // Degrees a second.
  void SetSpeed(float speed) { baseSpeed = speed; }
  void SetRotation(float speed, engine::Vec3 newAxis);
  void SetTarget(engine::Ref<engine::Object> newTarget) { target = std::move(newTarget); }
  // Adds to the time that is left; when that is spent it switches itself off.
  void RotateForSeconds(float time);

  // Each part of `axis` or `startRotation` is the most that is drawn, either way.
  void RandomizeAxis();
  void RandomizeStartRotation();

  static void Describe(engine::TypeOf<RotateSimple>& type);

 private:
  void WhenStarted() override;
  void EachFrame() override;
  void Spin();

  bool randomizeAxisOnStart = false;
  bool randomizeRotationOnStart = false;
  bool localRotation = true;
  bool randomizeSpeedOnStart = false;
  engine::Vec3 axis;
  engine::Vec3 startRotation;
  float maxSpeed = 100;
  float minSpeed = 5;  // Also the speed, unless that is drawn.
  bool DisableAfterSetting = false;
  bool rotateForSeconds = false;
  bool useNoise = false;     // The speed wanders between its two directions.
  bool lerpToSpeed = false;  // The speed grows over the time given.
  bool ignoreTimescale = false;
  engine::Ref<engine::Object> target;
  float rotateTime = 0;

  float t = 0;
  float baseSpeed = 0;
};
