// The tables of cosmetic items, in assets/data/cosmetics/.
#pragma once

#include "engine/assets/asset.h"
#include "game/cosmetics/data/cosmetic_rows.h"
#include "game/data/store/data_asset_game_entity.h"
#include "game/data/store/data_asset_single_data.h"

namespace Gameplay::Cosmetics {

// There may be several, told apart by their variant, and they are read as one list.
class DataAssetCosmeticControls : public Zorv::Data::DataAssetGameEntity<DataCosmeticControl> {
 public:
  std::string Variant() const override { return variantId; }

  static void Describe(engine::TypeOf<DataAssetCosmeticControls>& type);

 private:
  void CheckRow(const DataCosmeticControl& row) const override;

  // Filled through Describe and read through Variant.
  std::string variantId;
};

// Holds the levels of all rarities, keyed by rarityID, so one key has many rows. Its rule concerns
// neighbouring levels, which is why it checks the whole table and not single rows.
class DataAssetCosmeticLevels : public Zorv::Data::DataAssetGameEntity<DataCosmeticLevel> {
  void CheckTable() const override;
};
// One record and not a list of rows, so there is no item id to look up.
struct DataAssetCosmeticLevelScaling : Zorv::Data::DataAssetSingleData<DataCosmeticLevelScaling> {};
// Keyed by the item's id. The accessor takes the first row of an item, so a second one has no
// effect there.
class DataAssetCosmeticVisuals : public Zorv::Data::DataAssetGameEntity<DataCosmeticVisual> {
  void CheckRow(const DataCosmeticVisual& row) const override;
};
struct DataAssetCosmeticRemoveHat : Zorv::Data::DataAssetSingleData<DataCosmeticRemoveHat> {};

// Each category's icon: the asset "CosmeticTypeIconData".
class CosmeticTypeIconData : public engine::Asset {
 public:
  // The result is null when no entry matches and no default is set, or when the matching entry has
  // no icon.
  std::shared_ptr<engine::Sprite> GetCosmeticTypeIcon(std::string_view category) const;

  static void Describe(engine::TypeOf<CosmeticTypeIconData>& type);

 private:
  struct CosmeticTypeIcon {
    std::string CosmeticType;
    std::shared_ptr<engine::Sprite> Icon;

    static void Describe(engine::TypeOf<CosmeticTypeIcon>& type);
  };

  // Searched from the front, so the first of two entries for one category counts.
  std::vector<CosmeticTypeIcon> typeIcons;
  std::shared_ptr<engine::Sprite> defaultIcon;
};

}  // namespace Gameplay::Cosmetics
