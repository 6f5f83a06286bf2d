#include "game/floor/looks/miner_looks.h"

#include "engine/draw/material.h"
#include "engine/scene/object.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/floor/looks/runtime_character_model_lookup.h"
#include "game/floor/looks/visual_randomiser.h"
#include "ids/data_ids_global_upgrade_id.h"

namespace Gameplay::Cosmetics {
namespace {

using Stage = Economy::CurrentLevelPropertiesAccessor;
using Economy::UnlockManager;

constexpr std::string_view kGroup = "look";

bool BringsMiners(int unlockIndex) {
  return Stage::GetUnlockGlobalId(unlockIndex) == ::Data::DataIdsGlobalUpgradeID::StaffAdd;
}

const VisualRandomiser& Wardrobe() {
  return *RuntimeCharacterModelLookup::Load().staffTemplates.front()->GetBelow<VisualRandomiser>();
}

// Other stages begin with others.
int Wrapped(int look) {
  const int count = Wardrobe().GetMaterialGroupCount(kGroup);
  return (look + Stages::StageManager::CurrentStage()) % count;
}

}  // namespace

int MinerLooks::OfOwnMiner(int index) {
  return Wrapped(Wardrobe().GetMaterialGroupCount(kGroup) - 1 - index % Wardrobe().GetMaterialGroupCount(kGroup));
}

int MinerLooks::OfUnlock(int unlockIndex) {
  int place = 0;
  for (int earlier = 0; earlier < unlockIndex; ++earlier) place += BringsMiners(earlier) ? 1 : 0;
  return Wrapped(place);
}

std::vector<int> MinerLooks::OfHired() {
  std::vector<int> looks;
  for (const int unlock : UnlockManager::AllCollectedUnlocks()) {
    if (BringsMiners(unlock))
      looks.insert(looks.end(), static_cast<int>(Stage::GetUnlockValue(unlock)), OfUnlock(unlock));
  }
  return looks;
}

std::shared_ptr<engine::Sprite> MinerLooks::PictureFor(int unlockIndex) {
  if (!BringsMiners(unlockIndex)) return nullptr;
  return Wardrobe().MaterialAt(kGroup, OfUnlock(unlockIndex))->MainSprite();
}

void MinerLooks::Dress(engine::Object& worker, int look) {
  auto* randomiser = worker.GetBelow<VisualRandomiser>(engine::Include::Inactive);
  if (randomiser && randomiser->MaterialGroupExists(kGroup)) randomiser->SetMaterialValue(kGroup, look);
}

}  // namespace Gameplay::Cosmetics
