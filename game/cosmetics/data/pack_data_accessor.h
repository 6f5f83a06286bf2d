// Reads the tables of packs and rarities.
#pragma once

#include "game/cosmetics/data/pack_tables.h"

namespace Gameplay::Cosmetics {

// What is asked by an id expects one that the tables hold; an unknown one is an error. The tries answer with none.
class PackDataAccessor {
 public:
  static const DataAssetRarityDefinitions& RarityDefinitionsDataAsset();
  static const DataAssetPackVisuals& PackVisualsDataAsset();
  // Counts, chances, costs and contents.
  static const DataAssetIAPPacks& Packs(IAPPackType type);

  static const DataIAPPack* TryGetPack(std::string_view packId, IAPPackType type);
  // These three know eggs, too.
  static std::shared_ptr<engine::Sprite> GetPackIcon(std::string_view packId);
  static std::shared_ptr<engine::Sprite> GetPackFullSize(std::string_view packId);
  static std::string GetPackName(std::string_view packId);

  static const RarityDefinition* TryGetRarityDefinition(std::string_view rarity);
  static const RarityDefinition& GetRarityDefinition(std::string_view rarity);
};

}  // namespace Gameplay::Cosmetics
