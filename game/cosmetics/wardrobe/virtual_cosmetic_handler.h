// An item that the game puts on without the player owning it.
#pragma once

#include "engine/scene/component.h"
#include "game/cosmetics/wardrobe/cosmetic_instance_data.h"
#include "ids/data_ids_cosmetic_id.h"

namespace Gameplay::Cosmetics {

// The item is there as long as this component, and is never saved.
class VirtualCosmeticHandler : public engine::Component {
 public:
  void EquipVirtualCosmetic();
  void UnequipVirtualCosmetic();
  // Tells nobody.
  void SetLevel(int level);
  const CosmeticRecord& CosmeticInstance() const { return cosmeticInstance; }

  static void Describe(engine::TypeOf<VirtualCosmeticHandler>& type);

 private:
  void WhenCreated() override;
  void WhenDestroyed() override;

  ::Data::DataIdsCosmeticID cosmeticID;
  bool automaticallyUnequipWhenDestroyed = true;
  bool allowExceedMaxLevel = false;
  CosmeticRecord cosmeticInstance;
  bool equipped = false;
};

}  // namespace Gameplay::Cosmetics
