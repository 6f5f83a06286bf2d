/*
 * Answers questions about packs and rarities by fetching a table from DataAccessor at each call
 * and searching it by id; no table is kept here between calls. Packs have one table per
 * IAPPackType, found by the enum's name, while pictures and rarities are asked for without a type.
 * A caller unsure of an id takes the functions that return a pointer and checks for null, as a
 * reference can't say that there is none.
 */
#include "game/cosmetics/data/pack_data_accessor.h"

#include <algorithm>

#include "engine/draw/sprite.h"
#include "engine/types/enums.h"
#include "game/cosmetics/log_categories.h"
#include "game/data/store/data_accessor.h"
#include "game/framework/logging/category_log.h"
#include "game/localisation/localization_manager.h"

namespace Gameplay::Cosmetics {

using Zorv::Data::DataAccessor;

constexpr Zorv::Debugging::CategoryLog<Zorv::Debugging::CosmeticLogs> kLog;

const DataAssetRarityDefinitions& PackDataAccessor::RarityDefinitionsDataAsset() {
  return DataAccessor::GetData<DataAssetRarityDefinitions>("");
}
const DataAssetPackVisuals& PackDataAccessor::PackVisualsDataAsset() {
  return DataAccessor::GetData<DataAssetPackVisuals>("");
}
const DataAssetIAPPacks& PackDataAccessor::Packs(IAPPackType type) {
  return DataAccessor::GetData<DataAssetIAPPacks>(engine::EnumName(type));
}

const DataIAPPack* PackDataAccessor::TryGetPack(std::string_view packId, IAPPackType type) {
  // Null has two causes here, which the caller can't tell apart: no table for this type, or no row
  // for this id.
  const auto* packs = DataAccessor::TryGetData<DataAssetIAPPacks>(engine::EnumName(type));
  return packs ? packs->GetFirstDataForItemOrNull(packId) : nullptr;
}

// A pack without a picture is a flaw of the table, and no reason to keep its cards from the player.
static std::shared_ptr<engine::Sprite> PictureOf(std::string_view packId,
                                                 std::shared_ptr<engine::Sprite> DataPackVisual::* picture) {
  const auto* visuals = DataAccessor::GetData<DataAssetPackVisuals>();
  const DataPackVisual* row = visuals ? visuals->GetFirstDataForItemOrNull(packId) : nullptr;
  // The member pointer lets icon and full size share one search. The log entry below is for a
  // missing table or row; a row with an unset picture gives null without it.
  if (row) return row->*picture;
  kLog.Error("The pack {0} has no picture.", packId);
  return nullptr;
}

std::shared_ptr<engine::Sprite> PackDataAccessor::GetPackIcon(std::string_view packId) {
  return PictureOf(packId, &DataPackVisual::packIcon);
}
std::shared_ptr<engine::Sprite> PackDataAccessor::GetPackFullSize(std::string_view packId) {
  return PictureOf(packId, &DataPackVisual::packFullSize);
}
std::string PackDataAccessor::GetPackName(std::string_view packId) {
  // The id becomes part of the text key: "gold" asks for name_pack_gold. The tables of packs
  // aren't consulted.
  return Zorv::Localization::LocalizationManager::GetText("name_pack_" + std::string(packId));
}

const RarityDefinition* PackDataAccessor::TryGetRarityDefinition(std::string_view rarity) {
  const auto* rarities = DataAccessor::GetData<DataAssetRarityDefinitions>();
  return rarities ? rarities->GetFirstDataForItemOrNull(rarity) : nullptr;
}
const RarityDefinition& PackDataAccessor::GetRarityDefinition(std::string_view rarity) {
  return RarityDefinitionsDataAsset().GetFirstDataForItem(rarity);
}

}  // namespace Gameplay::Cosmetics
