// The tiers of the live events' ladders, and the remote rewards that may replace those of single tiers.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/data/remote_config/remote_json.h"
#include "game/data/store/data_asset.h"
#include "game/economy/data/castle_reward.h"
#include "game/events/data_event_type.h"

namespace Data {

struct DataEventCustomRewardTier {
  std::optional<Gameplay::Castle::CastleReward> TryGetReward() const;

  int level = 0;  // Of the tier that it is for.
  bool premium = false;
  std::string reward;  // An alias.
  int rewardValue = 0;

  static void Describe(engine::TypeOf<DataEventCustomRewardTier>& type);
};

using RemoteEventCustomReward = Zorv::RemoteConfig::RemoteJson<std::vector<DataEventCustomRewardTier>>;

struct DataEventRewardTier {
  // A new reward at each call; none when the alias names nothing.
  std::optional<Gameplay::Castle::CastleReward> TryGetFreeReward() const;
  std::optional<Gameplay::Castle::CastleReward> TryGetPremiumReward() const;

  // This tier with the custom rewards that name its level. The last of each track counts, and only if it can be
  // granted.
  DataEventRewardTier CreateTierVariant(const std::vector<DataEventCustomRewardTier>& customRewards) const;

  int level = 0;
  bool defaultBuilt = false;  // These two are for whoever edits the table.
  bool isActive = false;
  int taskPointTotal = 0;  // What reaches it.
  std::string rewardFree;
  int rewardFreeValue = 0;
  std::string rewardPremium;
  int rewardPremiumValue = 0;

  static void Describe(engine::TypeOf<DataEventRewardTier>& type);
};

// One for each kind of event, which is its variant.
class DataAssetEventRewardTiers : public Zorv::Data::DataAsset<DataEventRewardTier> {
 public:
  std::string Variant() const override;

  static void Describe(engine::TypeOf<DataAssetEventRewardTiers>& type);

 private:
  void CheckTable() const override;

  DataEventType eventType{};
};

}  // namespace Data
