// What the digger can grind. It has hit points, and tells everybody when it is gone.
#pragma once

#include <string_view>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace engine {
class Collider;
class NavigationObstacle;
}  // namespace engine

namespace Events::CrystalCavern {

// Its object is tagged "Destructable", and has the collider that the grinder and explosions meet.
class CCDestructable : public engine::Component {
 public:
  static constexpr std::string_view DestructableTag = "Destructable";
  static constexpr std::string_view PlayerTag = "Player";

  static inline engine::StaticEvent<CCDestructable&> OnObjectDestroyed;

  // How much it slows the machine that grinds it.
  virtual float GrinderResistance() const { return grinderResistance; }
  virtual void SetGrinderResistance(float value) { grinderResistance = value; }

  // Tells whether this was its end.
  virtual bool TakeDamage(double amount);
  double Health() const { return health; }
  void SetHealth(double value) { health = value; }
  // Back to life, with the health that it has.
  void ResetObject();
  // While it is on, nobody passes.
  void EnableNavMeshObstacle();

  // Whether a collider is a part of the digger.
  static bool BelongsToPlayer(const engine::Collider& collider);

  static void Describe(engine::TypeOf<CCDestructable>& type);

 protected:
  virtual void OnDeath();
  bool IsDead() const { return deathTriggered; }
  // From here on nothing kills it.
  void MarkDead() { deathTriggered = true; }

 private:
  engine::Ref<engine::NavigationObstacle> navMeshObstacle;
  float grinderResistance = 0;
  double health = 1;
  bool deathTriggered = false;
};

class CCDestructableFuel : public CCDestructable {
 public:
  static double TimeValue();
  static void Describe(engine::TypeOf<CCDestructableFuel>& type);
};

class CCDestructableGeode : public CCDestructable {
 public:
  static void Describe(engine::TypeOf<CCDestructableGeode>& type);
};

class CCDestructableHardCurrency : public CCDestructable {
 public:
  static void Describe(engine::TypeOf<CCDestructableHardCurrency>& type);
};

class CCDestructableSat : public CCDestructable {
 public:
  static void Describe(engine::TypeOf<CCDestructableSat>& type);
};

}  // namespace Events::CrystalCavern
