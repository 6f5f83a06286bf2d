/*
 * Describes and checks the tables of settings, placements and rewards, and looks up what a
 * placement pays. Rows are checked against the placements that the game knows. A lookup first uses
 * the current rows, which remote data may have replaced; for a bonus that was already promised it
 * can fall back to the original ones.
 */
#include "game/sats/bonus/bonus_satoshi_tables.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"

namespace Game::GoldenKPI::BonusSatoshi {

using Zorv::Data::DataAccessor;
using Zorv::Data::Require;

static void RequirePlacement(std::string_view placement) {
  Require(std::ranges::count(BonusSatoshiPlacementsConstants::AllValues, placement) > 0,
          "the game knows the placement");
}

void DataBonusSatoshiSettings::Describe(engine::TypeOf<DataBonusSatoshiSettings>& type) {
  type.Field("systemEnabledConditionId", &DataBonusSatoshiSettings::systemEnabledConditionId)
      .Field("handler", &DataBonusSatoshiSettings::handler)
      .Field("errorOnZeroAPICalls", &DataBonusSatoshiSettings::errorOnZeroAPICalls)
      .Field("cacheRetryDelay", &DataBonusSatoshiSettings::cacheRetryDelay);
}
static const engine::Registered<DataAssetBonusSatoshiSettings> settings;

void DataBonusSatoshiPlacement::Describe(engine::TypeOf<DataBonusSatoshiPlacement>& type) {
  type.Field("placement", &DataBonusSatoshiPlacement::placement);
}

void DataAssetBonusSatoshiPlacements::CheckRow(const DataBonusSatoshiPlacement& row) const {
  RequirePlacement(row.placement);
}
static const engine::Registered<DataAssetBonusSatoshiPlacements> placements;

void DataBonusSatoshiPlacementReward::Describe(engine::TypeOf<DataBonusSatoshiPlacementReward>& type) {
  type.Field("placement", &DataBonusSatoshiPlacementReward::placement)
      .Field("reward", &DataBonusSatoshiPlacementReward::reward);
}

void DataAssetBonusSatoshiPlacementRewards::CheckRow(const DataBonusSatoshiPlacementReward& row) const {
  RequirePlacement(row.placement.Value());
  // RewardOf tests the same limit again, because a remote row can turn up without a reward.
  Require(row.reward.RewardMagnitude() >= 1, "a bonus is at least 1");
}
static const engine::Registered<DataAssetBonusSatoshiPlacementRewards> rewards;

DataAssetBonusSatoshiSettings& DataAccessorBonusSatoshi::SettingsAsset() {
  return DataAccessor::GetData<DataAssetBonusSatoshiSettings>("");
}

static const auto& RewardTable() { return DataAccessor::GetData<DataAssetBonusSatoshiPlacementRewards>(""); }

// The first matching row wins. The result points into the table, so a caller that wants to keep or
// change the reward has to copy it.
static const Gameplay::Castle::CastleReward* Find(std::string_view placement,
                                                  const DataAssetBonusSatoshiPlacementRewards::Rows& rows) {
  const auto row = std::ranges::find(rows, placement, &DataBonusSatoshiPlacementReward::placement);
  return row == rows.end() ? nullptr : &row->reward;
}

const Gameplay::Castle::CastleReward* DataAccessorBonusSatoshi::RewardOf(std::string_view placement) {
  const auto* reward = Find(placement, RewardTable().Data());
  // A magnitude of 1 still pays; 0 gives none. A later row for the same placement isn't tried.
  return reward && reward->RewardMagnitude() >= 1 ? reward : nullptr;
}

const Gameplay::Castle::CastleReward* DataAccessorBonusSatoshi::PromisedRewardOf(std::string_view placement) {
  const auto* reward = RewardOf(placement);
  // If the current rows leave out SignUp, its original row is returned. The result is still null
  // when the original rows don't have the placement either.
  return reward ? reward : Find(placement, RewardTable().OriginalData());
}

static void RaiseChangeDetected() { DataAccessorBonusSatoshi::RemoteDataChangeDetectedAction().Raise(); }

// Passes the settings asset's own event on, so listeners can subscribe here without holding the
// asset. The manager calls it once, while it starts.
void DataAccessorBonusSatoshi::SetupData() {
  SettingsAsset().DetectedRemoteDataChangeAction.Resubscribe(&RaiseChangeDetected);
}

}  // namespace Game::GoldenKPI::BonusSatoshi
