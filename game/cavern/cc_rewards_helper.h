// Picks the crystal cavern's cosmetic prizes: from the season's set while there is one, else from a list for each
// rarity, which the weeks take in turn.
#pragma once

#include <optional>
#include <string>

#include "game/data/store/data_asset.h"

namespace Data {

struct DataCosmeticRarityListItem {
  std::string listID;    // A cosmetic, or another alias of a reward.
  std::string rarityID;  // The list that it belongs to, such as "cosmetic_list_rare".

  static void Describe(engine::TypeOf<DataCosmeticRarityListItem>& type);
};

class DataAssetEventCosmeticRarityList : public Zorv::Data::DataAsset<DataCosmeticRarityListItem> {
  void CheckRow(const DataCosmeticRarityListItem& item) const override;
};

}  // namespace Data

namespace Events::CrystalCavern {

class CCRewardsHelper {
 public:
  static bool DoesAliasContainRarity(const std::string& alias);
  // A rarity without a list gives a prize of the next lower one. None for an alias that isn't a rarity's list.
  static std::optional<std::string> TryGetCosmeticListItem(const std::string& rarityListId, int offset);
};

}  // namespace Events::CrystalCavern
