// The tables of hired helpers, in assets/data/social/: times and prices, and how each candidate is dressed.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/cosmetics/data/cosmetic_ids.h"
#include "game/cosmetics/data/cosmetic_pack_set.h"
#include "game/data/store/data_asset.h"
#include "game/data/store/data_asset_single_data.h"
#include "game/social/helpers/data_social_helper_player.h"

namespace Game::Social {

// Times are in seconds, prices in gems.
struct DataSocialHelperConfig {
  float helperBaseActiveTime = 300;
  float helperAdExtendTime = 300;
  float helperAdMaxTime = 600;  // An advert is offered while it keeps the stay below this.
  float helperPurchaseExtendTime = 3600;
  float helperPurchaseMaxTime = 14400;
  float helperPurchaseExtendCost = 50;
  float helperCooldownTime = 1800;
  float helperCooldownSkipCost = 10;

  static void Describe(engine::TypeOf<DataSocialHelperConfig>& type);
};

// The players who hired the player's own miner while he was away.
struct DataSocialHelperReturnHiredConfig {
  int gemsPerHire = 15;
  int maxPerPeriod = 3;
  float periodMaxHours = 24;

  static void Describe(engine::TypeOf<DataSocialHelperReturnHiredConfig>& type);
};

struct DataSocialHelperTemplateRarityChance {
  const std::string& Rarity() const { return rarity; }

  Gameplay::Cosmetics::DropdownRarity rarity;
  float chance = 0;  // A weight.

  static void Describe(engine::TypeOf<DataSocialHelperTemplateRarityChance>& type);
};

struct DataSocialHelperTemplateSlotConfig {
  std::string SelectRarity() const;

  std::string slot;
  std::vector<DataSocialHelperTemplateRarityChance> rarityChances;

  static void Describe(engine::TypeOf<DataSocialHelperTemplateSlotConfig>& type);
};

// How the candidates of one tier are dressed.
struct DataSocialHelperPlayerTemplate {
  // Empty for a slot that this tier leaves bare, and when there is nothing for it.
  std::string GetCosmeticForSlot(std::string_view slotId, const std::vector<std::string>& selectedIds,
                                 Gameplay::Cosmetics::CosmeticPackSet set) const;
  // The levels of the items, which share what `itemScoreLevel` leaves.
  std::vector<int> GenerateLevels() const { return GenerateLevels(static_cast<int>(slotConfigs.size())); }
  std::vector<int> GenerateLevels(int slotCount) const;
  // Leans towards the lower levels.
  static int SelectRandomIndex(const std::vector<int>& levels);

  SocialHelperPlayerTier playerTier{};
  int itemScoreLevel = 0;
  std::vector<DataSocialHelperTemplateSlotConfig> slotConfigs;

  static void Describe(engine::TypeOf<DataSocialHelperPlayerTemplate>& type);
};

struct DataAssetSocialHelperConfig : Zorv::Data::DataAssetSingleData<DataSocialHelperConfig> {};
struct DataAssetSocialHelperReturnHiredConfig : Zorv::Data::DataAssetSingleData<DataSocialHelperReturnHiredConfig> {};
// The sets whose items candidates may wear, besides the season's.
struct DataAssetSocialHelperSelectableSets : Zorv::Data::DataAsset<Gameplay::Cosmetics::CosmeticPackSet> {};
class DataAssetSocialHelperPlayerTemplates : public Zorv::Data::DataAsset<DataSocialHelperPlayerTemplate> {
  void CheckRow(const DataSocialHelperPlayerTemplate& row) const override;
};

// A set that a candidate or a rival may wear something of, the season's among them.
Gameplay::Cosmetics::CosmeticPackSet RandomSelectableSet();
// An item for that slot. Where the set has none of the rarity, the next lower one serves; empty without any.
std::string RandomItemOrLower(std::string rarity, std::string_view slotId, Gameplay::Cosmetics::CosmeticPackSet set);

}  // namespace Game::Social
