// The tables of the bonus sats: the system's settings, the placements, and what each pays.
#pragma once

#include "game/data/store/data_asset.h"
#include "game/data/store/data_asset_single_data.h"
#include "game/economy/data/castle_reward.h"
#include "game/sats/bonus/bonus_satoshi_handler.h"
#include "game/sats/bonus/data_bonus_satoshi.h"

namespace Game::GoldenKPI::BonusSatoshi {

struct DataBonusSatoshiSettings {
  // Whether an answer is a failure when its server function asked nothing of the backend.
  bool ErrorOnZeroAPICalls() const { return errorOnZeroAPICalls && !handler.IsSandbox(); }
  IBonusSatoshiHandler& BonusSatoshiHandler() const { return handler.Handler(); }

  std::string systemEnabledConditionId;
  DropdownBonusSatoshiHandler handler;
  bool errorOnZeroAPICalls = true;
  float cacheRetryDelay = 5;

  static void Describe(engine::TypeOf<DataBonusSatoshiSettings>& type);
};

class DataAssetBonusSatoshiSettings : public Zorv::Data::DataAssetSingleData<DataBonusSatoshiSettings> {
  void CheckRow(const DataBonusSatoshiSettings& row) const override { row.BonusSatoshiHandler(); }
};

struct DataBonusSatoshiPlacement {
  std::string placement;

  static void Describe(engine::TypeOf<DataBonusSatoshiPlacement>& type);
};

// For tools: the game goes by BonusSatoshiPlacementsConstants.
class DataAssetBonusSatoshiPlacements : public Zorv::Data::DataAsset<DataBonusSatoshiPlacement> {
  void CheckRow(const DataBonusSatoshiPlacement& row) const override;
};

struct DataBonusSatoshiPlacementReward {
  DropdownBonusSatoshiPlacements placement;
  Gameplay::Castle::CastleReward reward;

  static void Describe(engine::TypeOf<DataBonusSatoshiPlacementReward>& type);
};

class DataAssetBonusSatoshiPlacementRewards : public Zorv::Data::DataAsset<DataBonusSatoshiPlacementReward> {
  void CheckRow(const DataBonusSatoshiPlacementReward& row) const override;
};

class DataAccessorBonusSatoshi {
 public:
  static DataAssetBonusSatoshiSettings& SettingsAsset();
  static const DataBonusSatoshiSettings& BonusSatoshiSettings() { return SettingsAsset().Data(); }
  // The reward in the placement's first row. None when that pays nothing: so a remote row ends a bonus.
  static const Gameplay::Castle::CastleReward* RewardOf(std::string_view placement);
  // Of a bonus that was promised: remote rows may have left it out since, or pay nothing.
  static const Gameplay::Castle::CastleReward* PromisedRewardOf(std::string_view placement);

  // From then on, new remote settings raise the event.
  static void SetupData();
  static inline engine::StaticEvent<> RemoteDataChangeDetectedAction;
};

}  // namespace Game::GoldenKPI::BonusSatoshi
