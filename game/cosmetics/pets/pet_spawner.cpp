/*
 * Keeps one pet in step with the item in its slot. A refresh, at the start or when CosmeticManager
 * reports this slot, lets go of the old pet, copies the new item's model and initialises the copy
 * with the item, this spawner and the worker.
 */
#include "game/cosmetics/pets/pet_spawner.h"

#include "engine/navigation/navigation.h"
#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/pets/pet_behaviour.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/floor/staff/general_staff_member.h"
#include "game/ui/scene/object_layers.h"

namespace Gameplay::Pets {

using Cosmetics::CosmeticManager;

constexpr float kReachOfFloor = 3;
constexpr engine::AreaMask kOrdinaryFloor = 1;

PetBehaviour* PetSpawner::CurrentActivePet() const { return currentActivePet.Get(); }

void PetSpawner::WhenCreated() {
  // Looked up at creation, so that it is there when the first refresh hands it to the pet.
  parentStaffMember = Owner().GetAbove<Staff::GeneralStaffMember>();
  CosmeticManager::OnSlotUpdated() += {this, &PetSpawner::OnSlotUpdated};
}

void PetSpawner::OnSlotUpdated(const std::string& updatedSlot) {
  if (slotId == updatedSlot) RefreshPet();
}

void PetSpawner::RefreshPet() {
  const Cosmetics::CosmeticRecord item = CosmeticManager::GetSlotItem(slotId);
  // A slot is also told to refresh when only its lock was looked at.
  if (currentActivePet && item && currentActivePet->PetCosmeticInstanceId() == item->instanceId) return;
  // A pet in the scene is only forgotten here, not destroyed, as it sees to its own leaving. The
  // reference is cleared in both cases, so an emptied slot or an item without a model leaves no
  // active pet.
  if (currentActivePet && !isPetSceneInstance) currentActivePet->Owner().Destroy();
  currentActivePet = {};
  const engine::Object* model = item ? Cosmetics::CosmeticsDataAccessor::GetCosmeticModel(item->itemId) : nullptr;
  if (!model) return;
  engine::Object& pet = CreatePet(*model);
  currentActivePet = pet.Require<PetBehaviour>();
  currentActivePet->Initialise(item, *this, parentStaffMember.Get());
  // Comes after Initialise, so that the copy is fully set up before it is made to stand still.
  if (!isPetSceneInstance) currentActivePet->Deactivate();
}

engine::Object& PetSpawner::CreatePet(const engine::Object& model) const {
  const engine::Vec3 place = Owner().Position();
  // Only a scene pet uses this point. With no ordinary floor within 3, it appears at the spawner's
  // own position.
  const auto onFloor = engine::Navigation::NearestFloorPoint(place, kReachOfFloor, kOrdinaryFloor);
  engine::Object& pet =
      isPetSceneInstance ? model.Copy(nullptr, onFloor.value_or(place), model.Rotation()) : model.Copy();
  // Only now, since it couldn't wake in a mirror that is switched off. There it is as large as its place says.
  if (!isPetSceneInstance) pet.SetParent(&Owner(), engine::Keep::LocalPlacement);
  Zorv::General::ChangeObjectLayer::ChangeLayer(pet, Owner().Layer());
  return pet;
}

void PetSpawner::Describe(engine::TypeOf<PetSpawner>& type) {
  type.Base<engine::Component>()
      .Field("slotId", &PetSpawner::slotId)
      .Field("isPetSceneInstance", &PetSpawner::isPetSceneInstance);
}
static const engine::Registered<PetSpawner> registered;

}  // namespace Gameplay::Pets
