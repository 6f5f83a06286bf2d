// Puts the pet of one slot beside the worker who wears it.
#pragma once

#include "engine/scene/object.h"
#include "game/cosmetics/data/cosmetic_ids.h"

namespace Gameplay::Staff {
class GeneralStaffMember;
}

namespace Gameplay::Pets {

class PetBehaviour;

class PetSpawner : public engine::Component {
 public:
  PetBehaviour* CurrentActivePet() const;

  static void Describe(engine::TypeOf<PetSpawner>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override { RefreshPet(); }

  void OnSlotUpdated(const std::string& updatedSlot);
  void RefreshPet();
  engine::Object& CreatePet(const engine::Object& model) const;

  Cosmetics::CosmeticSlotId slotId;
  // One that lives in the scene walks and works, and leaves by itself. Otherwise it is a copy that stands still.
  bool isPetSceneInstance = false;

  engine::Ref<Staff::GeneralStaffMember> parentStaffMember;  // None on a figure in a menu.
  engine::Ref<PetBehaviour> currentActivePet;
};

}  // namespace Gameplay::Pets
