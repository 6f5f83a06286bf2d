// A short-lived patch of floor that turbo-charges the workers who walk into it.
#pragma once

#include "engine/scene/component.h"

namespace engine {
class Collider;
}

namespace Gameplay::Economy {

// Its object has a collider. Switching it on starts its life, and at the end it switches itself off.
class BoostAura : public engine::Component {
 public:
  void SetLifetime(float seconds) { lifetime = seconds; }
  void SetMultiplier(float value) { multiplier = value; }

  static void Describe(engine::TypeOf<BoostAura>& type);

 private:
  void WhenCreated() override;
  void WhenEnabled() override;
  void EachFrame() override;
  void OnEntered(engine::Collider& other) const;

  float lifetime = 0;
  float multiplier = 1;
  double spawnTime = 0;
};

}  // namespace Gameplay::Economy
