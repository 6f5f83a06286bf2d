/*
 * Holds what the pets have in common: their link to spawner and worker, their walking speed, their
 * rest between skills and the check whether they were replaced. Initialise supplies the links, and
 * from then on changes in global speed, unlocks or worn buffs lead to OnBuffsChanged, which
 * recomputes speed and rest and stores them. Derived classes read the stored rest in their frame
 * step and supply its value through ReadRest. The plain pet at the end adds no skill and only
 * leaves when its spawner has another pet.
 */
#include "game/cosmetics/pets/pet_behaviour.h"

#include <limits>

#include "engine/types/describe.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/economy/boosts/global_speed_modifier_controller.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/worn_buffs.h"
#include "ids/data_ids_cosmetic_buff_id.h"
#include "ids/data_ids_global_upgrade_id.h"

namespace Gameplay::Pets {

using Cosmetics::CosmeticManager;
using Economy::GlobalSpeedModifierController;
using Economy::UnlockManager;

constexpr engine::AnimatorId kSpeed("Speed");

// The worker may be null. The buffs are read last, because they depend on the owner that is set
// here.
void PetBehaviour::Initialise(const Cosmetics::CosmeticRecord& pet, PetSpawner& spawner,
                              Staff::GeneralStaffMember* worker) {
  instanceData = pet;
  mySpawner = spawner;
  owner = worker;
  movementHandler->SetFollowTarget(spawner.Owner());
  OnBuffsChanged();
}

void PetBehaviour::Deactivate() {
  movementHandler->Deactivate();
  SetEnabled(false);
}

void PetBehaviour::WhenStarted() {
  GlobalSpeedModifierController::OnGlobalSpeedUpdated() += {this, &PetBehaviour::OnBuffsChanged};
  // The handler drops the number that the event passes, as any unlock may have changed the staff's
  // speed.
  UnlockManager::UnlockAdded() += {this, [this](int) { OnBuffsChanged(); }};
  Cosmetics::WornBuffs::OnChanged() += {this, &PetBehaviour::OnBuffsChanged};
  OnBuffsChanged();
}

void PetBehaviour::EachFrame() {
  if (animator) animator->SetFloat(kSpeed, movementHandler->CurrentSpeed());
}

// Everything is multiplied up from the global speed. With a global speed of 2, a walk buff of 1.5,
// an upgrade of 0.2 and a staff buff of 1 the pet gets 2 * 1.5 * 1.2 * 1 = 3.6. Without
// usePlayerSpeedBuffs it gets 2.
void PetBehaviour::OnBuffsChanged() {
  rest = ReadRest();
  double multiplier = GlobalSpeedModifierController::GlobalSpeedModifier();
  if (usePlayerSpeedBuffs) {
    // A pet without an owner takes 1 here, so the global cosmetics don't change its walking speed.
    multiplier *= (owner ? OwnersBuff(::Data::DataIdsCosmeticBuffID::BuffWalkSpeed) : 1) *
                  (UnlockManager::GetUpgradeValue(::Data::DataIdsGlobalUpgradeID::StaffSpeed) + 1) *
                  Economy::GlobalBuffManager::GetBuff(Economy::BuffID::BuffStaffWalkSpeed, true);
  }
  movementHandler->SetSpeedModifier(multiplier);
}

// True when the spawner is gone or names another pet as its active one. It only answers; the
// caller picks the moment to leave.
bool PetBehaviour::ShouldDestroy() const { return !mySpawner || mySpawner->CurrentActivePet() != this; }

// After true the caller must begin nothing more in this frame, since the pet's object has been
// told to go.
bool PetBehaviour::LeaveIfReplaced() {
  if (!ShouldDestroy()) return false;
  Owner().Destroy();
  return true;
}

double PetBehaviour::OwnersBuff(std::string_view buffId) const {
  using Cosmetics::CosmeticSourceType;
  // Without an owner the value is taken from the global source.
  return CosmeticManager::GetBuffValue(buffId, owner ? owner->StaffCosmeticEffectType : CosmeticSourceType::Global);
}

double PetBehaviour::RestByOwnersBuff(std::string_view buffId) const {
  const double seconds = OwnersBuff(buffId);
  // Zero means that the buff is missing, not that there is no rest. Infinity keeps a timer from
  // ever passing it.
  return seconds > 0 ? seconds : std::numeric_limits<double>::infinity();
}

double PetBehaviour::OwnBuff(std::string_view buffId) const {
  return CosmeticManager::GetCosmeticInstanceBuffValue(PetCosmeticInstanceId(), buffId);
}

void PetBehaviour::Describe(engine::TypeOf<PetBehaviour>& type) {
  type.Base<engine::Component>()
      .Field("movementHandler", &PetBehaviour::movementHandler)
      .Field("usePlayerSpeedBuffs", &PetBehaviour::usePlayerSpeedBuffs)
      .Field("animator", &PetBehaviour::animator);
}
static const engine::Registered<PetBehaviour> registered;

namespace {

// Keeps company, and has no skill to use.
class BasicPetBehaviour : public PetBehaviour {
 public:
  static void Describe(engine::TypeOf<BasicPetBehaviour>& type) { type.Base<PetBehaviour>(); }

 private:
  void EachFrame() override {
    // Keeps the animator's speed up to date before the pet may leave.
    PetBehaviour::EachFrame();
    LeaveIfReplaced();
  }
};
const engine::Registered<BasicPetBehaviour> basicPetBehaviour;

}  // namespace

}  // namespace Gameplay::Pets
