/*
 * Derives a miner's look from the unlock that brings them, as a number that picks a material in
 * the group "look". Nothing is stored: the same unlock gives the same number for its picture, for
 * the hired miners and for the faces withheld from the stage's own.
 */
#include "game/floor/looks/miner_looks.h"

#include <numeric>

#include "engine/draw/material.h"
#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/localization_global_unlocks_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/floor/looks/runtime_character_model_lookup.h"
#include "game/floor/looks/visual_randomiser.h"
#include "ids/data_ids_global_upgrade_id.h"

namespace Gameplay::Cosmetics {
namespace {

using Stage = Economy::CurrentLevelPropertiesAccessor;
using Economy::UnlockManager;
using Names = Economy::LocalizationGlobalUnlocksManager;

constexpr std::string_view kGroup = "look";

bool BringsMiners(int unlockIndex) {
  return Stage::GetUnlockGlobalId(unlockIndex) == ::Data::DataIdsGlobalUpgradeID::StaffAdd;
}

const VisualRandomiser& Wardrobe() {
  return *RuntimeCharacterModelLookup::Load().staffTemplates.front()->GetBelow<VisualRandomiser>();
}

// The wardrobe is loaded when this runs, not when the hook passes the function on. Null means an
// unlock that brings no miners.
std::shared_ptr<engine::Sprite> PictureFor(int unlockIndex) {
  if (!BringsMiners(unlockIndex)) return nullptr;
  return Wardrobe().MaterialAt(kGroup, MinerLooks::OfUnlock(unlockIndex))->MainSprite();
}
const engine::StartupHook hook([] { UnlockManager::SetWorkerPictures(&PictureFor); });

}  // namespace

int MinerLooks::OfOwnMiner(int index) {
  std::vector<int> looks(Names::WorkerFaces);
  std::iota(looks.begin(), looks.end(), 0);
  const std::vector<int> all = looks;
  for (int unlock = 0; unlock < Stage::GetUnlockCount(); ++unlock) {
    if (BringsMiners(unlock)) std::erase(looks, OfUnlock(unlock));
  }
  // Without this the remainder below would divide by zero. With 6 faces, of which unlocks take 1
  // and 4, the rest is 0, 2, 3, 5, and index 5 gives 5 % 4 = 1, the look 2.
  if (looks.empty()) looks = all;
  return looks[index % looks.size()];
}

int MinerLooks::OfUnlock(int unlockIndex) { return Names::GetNameIndex(unlockIndex) % Names::WorkerFaces; }

std::vector<int> MinerLooks::OfHired() {
  std::vector<int> looks;
  for (const int unlock : UnlockManager::AllCollectedUnlocks()) {
    // The unlock's value is the number of miners: value 2 with look 3 adds 3 twice.
    if (BringsMiners(unlock))
      looks.insert(looks.end(), static_cast<int>(Stage::GetUnlockValue(unlock)), OfUnlock(unlock));
  }
  return looks;
}

void MinerLooks::Dress(engine::Object& worker, int look) {
  auto* randomiser = worker.GetBelow<VisualRandomiser>(engine::Include::Inactive);
  // The group is checked first because SetMaterialValue ends the random picking even where the
  // group is missing.
  if (randomiser && randomiser->MaterialGroupExists(kGroup)) randomiser->SetMaterialValue(kGroup, look);
}

}  // namespace Gameplay::Cosmetics
