/*
 * Keeps the hit points of things that can be ground, and takes them through death and revival.
 * TakeDamage calls the virtual OnDeath when health runs out, and OnDeath tells the listeners
 * before it clears the way and switches the object off. ResetObject reverses this but leaves the
 * health alone.
 */
#include "game/cavern/finds/cc_destructable.h"

#include "engine/colliders/collider.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/cavern/data/cc_minigame_data_accessor.h"

namespace Events::CrystalCavern {

using namespace engine;

bool CCDestructable::TakeDamage(double amount) {
  health -= amount;
  // With health 3, a first damage of 2 leaves 1 and returns false, a second leaves -1 and returns
  // true, and a third returns false because the thing is already dead.
  if (health > 0 || deathTriggered) return false;
  OnDeath();
  return true;
}

// Dead first: an explosion that a listener sets off must not kill it again.
void CCDestructable::OnDeath() {
  MarkDead();
  // Listeners run while the object is still active and in its place, and they read its position.
  OnObjectDestroyed().Raise(*this);
  if (navMeshObstacle) navMeshObstacle->SetEnabled(false);
  Owner().SetActive(false);
}

// If health is still at zero or below, the next damage kills it again, so give it new health with
// SetHealth.
void CCDestructable::ResetObject() {
  deathTriggered = false;
  Owner().SetActive(true);
  EnableNavMeshObstacle();
}

void CCDestructable::EnableNavMeshObstacle() {
  if (navMeshObstacle) navMeshObstacle->SetEnabled(true);
}

// Climbs from the collider's object through its parents, so a collider deep inside the digger
// counts too. Running out of parents means no.
bool CCDestructable::BelongsToPlayer(const Collider& collider) {
  const Object* part = &collider.Owner();
  while (part && part->Tag() != PlayerTag) part = part->Parent();
  return part != nullptr;
}

void CCDestructable::Describe(TypeOf<CCDestructable>& type) {
  type.Base<Component>()
      .Field("navMeshObstacle", &CCDestructable::navMeshObstacle)
      .Field("grinderResistance", &CCDestructable::grinderResistance)
      .Field("health", &CCDestructable::health);
}
static const Registered<CCDestructable> registered;

double CCDestructableFuel::TimeValue() { return CCMinigameDataAccessor::GetPowerupFuelValue(); }
void CCDestructableFuel::Describe(TypeOf<CCDestructableFuel>& type) { type.Base<CCDestructable>(); }
static const Registered<CCDestructableFuel> registeredFuel;

void CCDestructableGeode::Describe(TypeOf<CCDestructableGeode>& type) { type.Base<CCDestructable>(); }
static const Registered<CCDestructableGeode> registeredGeode;

void CCDestructableHardCurrency::Describe(TypeOf<CCDestructableHardCurrency>& type) { type.Base<CCDestructable>(); }
static const Registered<CCDestructableHardCurrency> registeredHardCurrency;

void CCDestructableSat::Describe(TypeOf<CCDestructableSat>& type) { type.Base<CCDestructable>(); }
static const Registered<CCDestructableSat> registeredSat;

}  // namespace Events::CrystalCavern
