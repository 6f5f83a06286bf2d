// What the crystal cavern's own store sells, for gems and for money, and what falls into the workshop.
#pragma once

#include <string>
#include <vector>

#include "game/data/remote_config/remote_json.h"
#include "game/data/remote_config/remote_values.h"
#include "game/data/store/data_asset.h"
#include "game/data/store/data_asset_single_data.h"
#include "game/economy/data/castle_reward.h"
#include "game/framework/ids/dropdown_variable.h"

namespace Data::Events::CrystalCavern {

using Gameplay::Castle::CastleReward;
using Gameplay::Castle::CastleRewardType;

struct DropdownCCStoreItemId : Zorv::Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

struct DataCCStoreItem {
  std::string id;
  int cost = 0;
  int amount = 0;

  static void Describe(engine::TypeOf<DataCCStoreItem>& type);
};

class DataAssetCCStoreItems : public Zorv::Data::DataAsset<DataCCStoreItem> {
  void CheckRow(const DataCCStoreItem& item) const override;
};

struct DataCCBundleItem {
  CastleReward Reward() const { return {rewardType, static_cast<float>(rewardAmount)}; }

  CastleRewardType rewardType{};
  int rewardAmount = 0;

  static void Describe(engine::TypeOf<DataCCBundleItem>& type);
};

struct DataCCBundleOffer {
  std::vector<CastleReward> Rewards() const;

  std::vector<DataCCBundleItem> rewards;

  static void Describe(engine::TypeOf<DataCCBundleOffer>& type);
};
using RemoteCCBundleOffer = Zorv::RemoteConfig::RemoteJson<DataCCBundleOffer>;

struct DataCCSupplyDropOption {
  CastleReward reward;
  float weight = 0;

  static void Describe(engine::TypeOf<DataCCSupplyDropOption>& type);
};

struct DataCCSupplyDrop {
  CastleReward SelectReward() const;

  float minDelay = 0;  // In seconds, from one offer to the next.
  // Multiplies cavern coins by the level of the grinder's size.
  Zorv::RemoteConfig::RemoteBool shouldScaleEscReward{"event_scale_esc_supply_drop", false};
  std::vector<DataCCSupplyDropOption> supplyDropOptions;

  static void Describe(engine::TypeOf<DataCCSupplyDrop>& type);
};

class DataAssetCCSupplyDrop : public Zorv::Data::DataAssetSingleData<DataCCSupplyDrop> {
  void CheckRow(const DataCCSupplyDrop& drop) const override;
};

}  // namespace Data::Events::CrystalCavern

namespace Events::CrystalCavern {

class CCStoreHelper {
 public:
  // Where two items have one id, the first.
  static const ::Data::Events::CrystalCavern::DataCCStoreItem* TryGetStoreItem(std::string_view id);
  // By the remote table, unless that names something which can't be granted.
  static std::vector<Gameplay::Castle::CastleReward> BundleOfferContents();
};

}  // namespace Events::CrystalCavern
