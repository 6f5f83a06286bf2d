#include "game/stages/map/castle_section_buff_manager.h"

#include "engine/base/ordered_map.h"
#include "engine/loop/hooks.h"
#include "game/data/store/rows_of.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/saved.h"
#include "game/stages/map/mine_progression_map_data_accessor.h"

namespace Gameplay::Castle {

using Economy::GlobalBuffManager;

// Nothing reads or writes these two: they only keep their keys taken.
using SavedBuffs = Zorv::Save::SaveValueOf<std::vector<CastleSectionBuff>>;
static Zorv::Save::StaticSaved<CastleSectionBuffManager, SavedBuffs> castleBuffs("Castle Buffs");
static Zorv::Save::StaticSaved<CastleSectionBuffManager, SavedBuffs> additionalBuffs("Additional Buffs");

constexpr std::string_view kSource = "mineProgression";

// A reset or another save may have fewer finished mines than the one before.
static void HandleLoad() {
  for (const auto& row : Zorv::Data::RowsOf<::Data::DataAssetMapFinalReward>()) {
    if (GlobalBuffManager::GetBuffFromSource(row.BuffId(), kSource) != 0)
      GlobalBuffManager::RemoveBuff(row.BuffId(), kSource);
  }
  CastleSectionBuffManager::RefreshBuffs();
}

void CastleSectionBuffManager::Initialise() {
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction().Resubscribe(&HandleLoad);
  // The map hands it over with a flourish, but the way may lead from there to a challenge first.
  Stages::StageManager::OnMineComplete().Resubscribe(&RefreshBuffs);
}
static const engine::StartupHook hook(&CastleSectionBuffManager::Initialise);

void CastleSectionBuffManager::RefreshBuffs() {
  engine::OrderedMap<std::string, double> sums;
  for (int mine = 0; mine < Stages::StageManager::CurrentMine(); ++mine) {
    const CastleSectionBuff* buff = Economy::MineProgressionMapDataAccessor::GetBuffForMine(mine);
    if (buff) sums[buff->BuffId()] += buff->Magnitude();
  }
  for (const auto& [buffId, sum] : sums) {
    const bool isFactor = GlobalBuffManager::GetBuffStackingType(buffId) == Economy::BuffStackingType::Multiplicative;
    GlobalBuffManager::ApplyBuff(buffId, kSource, isFactor ? 1 + sum : sum);
  }
}

}  // namespace Gameplay::Castle
