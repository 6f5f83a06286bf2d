// What counts for the tasks of cosmetics and pets. They name an item by its item id, where a level-up tells its
// instance id.
#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/data/pack_data_accessor.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/rewards/tasks/task_progress_listener.h"
#include "ids/task_type_id.h"

namespace Game::Tasks {

using namespace Gameplay::Cosmetics;
using Icon = std::shared_ptr<engine::Sprite>;
using Zorv::TaskSystem::TaskProgressListenerFor;

// An empty record is no pet, so the result of a failed lookup can be passed straight in.
static bool IsPet(const CosmeticRecord& item) { return item && item->CosmeticType() == "category_pet"; }

struct TaskProgressListenerOpenPack : TaskProgressListenerFor<TaskTypeId::open_pack> {
  void Initialise() override {
    // The callback holds this listener's address and isn't removed here, so the listener must live
    // as long as the event can be raised. The same holds for the listeners below.
    CosmeticPackHandler::OnPackOpened() += [this](const std::string& packId) { IncrementProgress(packId); };
  }
  Icon GetVariantIcon(const std::string& id) const override { return PackDataAccessor::GetPackIcon(id); }
};
static const engine::Registered<TaskProgressListenerOpenPack> openPack;

struct TaskProgressListenerOpenEgg : TaskProgressListenerFor<TaskTypeId::open_egg> {
  void Initialise() override {
    // Progress is counted for the egg that hatched; the event's second text is ignored.
    Gameplay::Pets::PetEggManager::OnEggHatched() +=
        [this](const std::string& eggId, const std::string&) { IncrementProgress(eggId); };
  }
  // Eggs take their icons from the same accessor as packs.
  Icon GetVariantIcon(const std::string& id) const override { return PackDataAccessor::GetPackIcon(id); }
};
static const engine::Registered<TaskProgressListenerOpenEgg> openEgg;

struct TaskProgressListenerUpgradeCosmetic : TaskProgressListenerFor<TaskTypeId::upgrade_cosmetic> {
  void Initialise() override {
    // One event may cover several levels, and each counts: a jump of 3 levels adds 3 to the
    // progress, not 1.
    CosmeticManager::OnItemLevelUp() += [this](const std::string& instanceId, int levels) {
      const CosmeticRecord item = CosmeticManager::GetCosmeticFromInstanceId(instanceId);
      // If the instance can't be found, its levels still count, under the instance id in place of
      // the item id.
      AddProgress(levels, item ? item->itemId : instanceId);
    };
  }
  Icon GetVariantIcon(const std::string& id) const override { return CosmeticsDataAccessor::GetCosmeticIcon(id); }
};
static const engine::Registered<TaskProgressListenerUpgradeCosmetic> upgradeCosmetic;

// Listens to the same event as the listener for all cosmetics, so a pet's level-up is reported to
// both kinds of task.
struct TaskProgressListenerUpgradePet : TaskProgressListenerFor<TaskTypeId::upgrade_pet> {
  void Initialise() override {
    CosmeticManager::OnItemLevelUp() += [this](const std::string& instanceId, int levels) {
      const CosmeticRecord item = CosmeticManager::GetCosmeticFromInstanceId(instanceId);
      // An instance that can't be found is dropped here, because without its record nobody can
      // tell whether it is a pet. The check also makes reading itemId valid.
      if (IsPet(item)) AddProgress(levels, item->itemId);
    };
  }
  Icon GetVariantIcon(const std::string& id) const override { return CosmeticsDataAccessor::GetCosmeticIcon(id); }
};
static const engine::Registered<TaskProgressListenerUpgradePet> upgradePet;

struct TaskProgressListenerEquipCosmetic : TaskProgressListenerFor<TaskTypeId::equip_cosmetic> {
  void Initialise() override {
    CosmeticManager::OnSlotUpdated() += [this](const std::string& slotId) {
      // The slot event is raised for emptied slots too, and only a filled one counts. An item that
      // moves between slots raises it for both but counts once, as its old slot is empty by then.
      if (CosmeticManager::GetSlotItem(slotId)) IncrementProgress();
    };
  }
  Icon GetVariantIcon(const std::string& id) const override { return CosmeticsDataAccessor::GetCosmeticIcon(id); }
};
static const engine::Registered<TaskProgressListenerEquipCosmetic> equipCosmetic;

struct TaskProgressListenerEquipPet : TaskProgressListenerFor<TaskTypeId::equip_pet> {
  void Initialise() override {
    CosmeticManager::OnSlotUpdated() += [this](const std::string& slotId) {
      const CosmeticRecord item = CosmeticManager::GetSlotItem(slotId);
      // Unlike the listener above, this one passes the item id along, so progress is tied to the
      // pet that now sits in the slot.
      if (IsPet(item)) IncrementProgress(item->itemId);
    };
  }
  Icon GetVariantIcon(const std::string& id) const override { return CosmeticsDataAccessor::GetCosmeticIcon(id); }
};
static const engine::Registered<TaskProgressListenerEquipPet> equipPet;

}  // namespace Game::Tasks
