// Base of what a pet does on the floor, beside walking along.
#pragma once

#include <string>
#include <string_view>

#include "engine/animation/animator.h"
#include "game/cosmetics/pets/pet_movement_handler.h"
#include "game/cosmetics/pets/pet_spawner.h"
#include "game/cosmetics/wardrobe/cosmetic_instance_data.h"
#include "game/floor/staff/general_staff_member.h"

namespace Gameplay::Pets {

// A derived class runs the base's frame step first, and asks LeaveIfReplaced before it begins a skill: so a pet that
// was taken off finishes what it has begun, and no more.
class PetBehaviour : public engine::Component {
 public:
  void Initialise(const Cosmetics::CosmeticRecord& pet, PetSpawner& spawner, Staff::GeneralStaffMember* worker);
  // For a pet in a menu: it neither moves nor works.
  void Deactivate();

  std::string PetCosmeticInstanceId() const { return instanceData ? instanceData->instanceId : ""; }
  Staff::GeneralStaffMember* Worker() const { return owner.Get(); }

  static void Describe(engine::TypeOf<PetBehaviour>& type);

 protected:
  void EachFrame() override;
  void WhenStarted() override;

  // How long it rests between two uses of its skill. Buffs are too dear to be read in every frame.
  virtual double ReadRest() const { return 0; }
  double Rest() const { return rest; }

  bool ShouldDestroy() const;
  bool LeaveIfReplaced();
  // What a buff comes to over all that the pet's owner wears, and what this pet alone adds to it.
  double OwnersBuff(std::string_view buffId) const;
  // The rest that such a buff allows: endless without it, as while pets are switched off.
  double RestByOwnersBuff(std::string_view buffId) const;
  double OwnBuff(std::string_view buffId) const;
  PetMovementHandler& Movement() const { return *movementHandler; }

  engine::Ref<engine::Animator> animator;  // May be none.

 private:
  void OnBuffsChanged();

  engine::Ref<PetMovementHandler> movementHandler;
  bool usePlayerSpeedBuffs = false;
  double rest = 0;
  Cosmetics::CosmeticRecord instanceData;
  engine::Ref<Staff::GeneralStaffMember> owner;
  engine::Ref<PetSpawner> mySpawner;
};

}  // namespace Gameplay::Pets
