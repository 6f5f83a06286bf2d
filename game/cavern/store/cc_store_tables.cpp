/*
 * Checks the rows of the store's tables, finds items in them, and works out what a supply drop or
 * the paid bundle holds. Rows are described to the type system by the Describe methods, and each
 * CheckRow states what the rest of the code may then rely on. The bundle comes from a remote table
 * when every item in it can be granted, and from a built-in offer otherwise. A supply drop is
 * picked by weight, and its coins may grow with the grinder's level.
 */
#include "game/cavern/store/cc_store_tables.h"

#include <algorithm>

#include "engine/base/static.h"
#include "engine/types/describe.h"
#include "game/cavern/upgrades/cc_upgrade_manager.h"
#include "game/data/store/data_rules.h"
#include "game/data/store/rows_of.h"
#include "game/framework/sequences/weighted_list.h"
#include "game/rewards/castle_reward_info.h"

namespace Data::Events::CrystalCavern {

using Zorv::Data::Require;

std::vector<CastleReward> DataCCBundleOffer::Rewards() const {
  std::vector<CastleReward> all;
  for (const DataCCBundleItem& item : rewards) all.push_back(item.Reward());
  return all;
}

// Draws anew on each call, so a caller who needs a lasting answer has to keep it, as
// CCSupplyDropHandler does. With weights of 1 and 3, the second option comes up three times in
// four.
CastleReward DataCCSupplyDrop::SelectReward() const {
  Zorv::Helper::WeightedList<CastleReward> options;
  for (const DataCCSupplyDropOption& option : supplyDropOptions) options.Add(option.reward, option.weight);
  const CastleReward reward = options.PickRandom();
  // Only reward_esc is scaled, and only while the remote switch is on. Everything else goes out as
  // the table has it.
  if (reward.RewardType() != CastleRewardType::reward_esc || !shouldScaleEscReward.Value()) return reward;
  // By the level that the player reads, which begins at one.
  const int level = ::Events::CrystalCavern::CCUpgradeManager::GetCurrentUpgradeLevel("grinderSize") + 1;
  // An upgrade level of 2 counts as 3 here, so 100 coins become 300. At level 0 the factor is 1
  // and the amount stays.
  return reward.CreateReward(reward.RewardMagnitude() * static_cast<float>(level));
}

void DataCCStoreItem::Describe(engine::TypeOf<DataCCStoreItem>& type) {
  type.Field("id", &DataCCStoreItem::id)
      .Field("cost", &DataCCStoreItem::cost)
      .Field("amount", &DataCCStoreItem::amount);
}

// Ids are not compared with each other here; TryGetStoreItem settles duplicates.
void DataAssetCCStoreItems::CheckRow(const DataCCStoreItem& item) const {
  Require(!item.id.empty() && item.cost >= 1 && item.amount >= 1, "an item has an id, a price and an amount");
}
static const engine::Registered<DataAssetCCStoreItems> registeredItems;

void DataCCBundleItem::Describe(engine::TypeOf<DataCCBundleItem>& type) {
  type.Field("rewardType", &DataCCBundleItem::rewardType).Field("rewardAmount", &DataCCBundleItem::rewardAmount);
}

void DataCCBundleOffer::Describe(engine::TypeOf<DataCCBundleOffer>& type) {
  type.Field("rewards", &DataCCBundleOffer::rewards);
}

void DataCCSupplyDropOption::Describe(engine::TypeOf<DataCCSupplyDropOption>& type) {
  type.Field("reward", &DataCCSupplyDropOption::reward).Field("weight", &DataCCSupplyDropOption::weight);
}

void DataCCSupplyDrop::Describe(engine::TypeOf<DataCCSupplyDrop>& type) {
  type.Field("minDelay", &DataCCSupplyDrop::minDelay)
      .Field("shouldScaleEscReward", &DataCCSupplyDrop::shouldScaleEscReward)
      .Field("supplyDropOptions", &DataCCSupplyDrop::supplyDropOptions);
}

void DataAssetCCSupplyDrop::CheckRow(const DataCCSupplyDrop& drop) const {
  Require(drop.minDelay > 0 && !drop.supplyDropOptions.empty(), "a drop takes its time, and holds something");
  // Every option is checked, not just the sum of the weights, so each one listed can really come
  // up.
  for (const DataCCSupplyDropOption& option : drop.supplyDropOptions) {
    Require(option.weight > 0 && option.reward.RewardMagnitude() > 0,
            "what may be in a drop has a weight and an amount");
  }
}
static const engine::Registered<DataAssetCCSupplyDrop> registeredDrop;

}  // namespace Data::Events::CrystalCavern

namespace Events::CrystalCavern {

using namespace ::Data::Events::CrystalCavern;

namespace {

// The offer that holds when the remote one can't be used: 50 of reward_fuel and 3000 of reward_hc.
const DataCCBundleOffer& OurBundle() {
  static const DataCCBundleOffer offer{{{CastleRewardType::reward_fuel, 50}, {CastleRewardType::reward_hc, 3000}}};
  return offer;
}

struct State {
  RemoteCCBundleOffer remoteBundleContents{"event_bundle_offer", OurBundle()};
};
constinit engine::Static<State> state;

// The type must have an entry in CastleRewardInfo, since a remote table can name a type that this
// build does not have.
bool CanBeGranted(const DataCCBundleItem& item) {
  return item.rewardAmount > 0 && Gameplay::Castle::CastleRewardInfo::Find(item.rewardType);
}

}  // namespace

// Gives null for an unknown id, so callers must check before they read the item.
const DataCCStoreItem* CCStoreHelper::TryGetStoreItem(std::string_view id) {
  const auto items = Zorv::Data::RowsOf<DataAssetCCStoreItems>();
  const auto item = std::ranges::find(items, id, &DataCCStoreItem::id);
  return item == items.end() ? nullptr : &*item;
}

std::vector<CastleReward> CCStoreHelper::BundleOfferContents() {
  const auto remote = state->remoteBundleContents.Value();
  // All or nothing: one bad item among three drops the whole remote offer, so that no player pays
  // for a part of it. The check for an empty list is needed because all_of is true for one.
  const bool isSound = remote && !remote->rewards.empty() && std::ranges::all_of(remote->rewards, &CanBeGranted);
  return isSound ? remote->Rewards() : OurBundle().Rewards();
}

}  // namespace Events::CrystalCavern
