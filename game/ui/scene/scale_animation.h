// Pops its object in and out, and lets it breathe in between; in real time, so also while the game is paused.
#pragma once

#include "engine/math/curve.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"

class ScaleAnimation : public engine::Component {
 public:
  // During a pop-out it turns round where it is.
  void Activate();
  // Always from the full size.
  void Deactivate();
  void Initialise();

  static void Describe(engine::TypeOf<ScaleAnimation>& type);

 private:
  void WhenCreated() override { Initialise(); }
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;

  void PopIn();
  void ScaleBy(float factor) const;

  engine::Curve spawnAnim = engine::Curve::Constant(1);  // Backwards for the pop-out.
  engine::Curve idleAnim = engine::Curve::Constant(1);   // Over and over.
  bool skipSpawnAnimation = false;
  bool activateOnWake = false;
  bool allowRestartSpawn = true;
  bool deactivateImmediately = false;
  bool useSpawnSize = false;  // The full size is the one that it first had, rather than 1.
  bool setInactiveOnDeactivate = true;

  engine::Vec3 spawnSize;
  float spawnAnimationLength = 0;
  float spawnTime = 0;
  float idleTime = 0;
  bool spawning = false;
  bool despawning = false;
  bool initialised = false;
};
