/*
 * While the aura is active, a collider tagged Staff that enters it passes the aura's multiplier to
 * the worker above that collider, and a clock check each frame switches the aura off once its
 * lifetime is over.
 */
#include "game/floor/staff/boost_aura.h"

#include "engine/colliders/collider.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/floor/staff/base_staff_member.h"

namespace Gameplay::Economy {

void BoostAura::WhenCreated() { Owner().Require<engine::Collider>().Entered() += {this, &BoostAura::OnEntered}; }

// Switching the object on again takes a new start time, so a spent aura gets a full lifetime once
// more.
void BoostAura::WhenEnabled() { spawnTime = engine::Clock::GameSeconds(); }

void BoostAura::EachFrame() {
  if (spawnTime + lifetime < engine::Clock::GameSeconds()) Owner().SetActive(false);
}

void BoostAura::OnEntered(engine::Collider& other) const {
  if (other.Owner().Tag() != "Staff") return;
  if (auto* worker = other.Owner().GetAbove<Staff::BaseStaffMember>()) worker->ActivateTurbatio(multiplier);
}

void BoostAura::Describe(engine::TypeOf<BoostAura>& type) {
  type.Base<engine::Component>()
      .Field("lifetime", &BoostAura::lifetime)
      .Field("multiplier", &BoostAura::multiplier)
      .Operation("SetLifetime", &BoostAura::SetLifetime)
      .Operation("SetMultiplier", &BoostAura::SetMultiplier);
}
static const engine::Registered<BoostAura> registered;

}  // namespace Gameplay::Economy
