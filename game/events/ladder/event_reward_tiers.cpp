/*
 * Turns the rows of a ladder's table into rewards, checks the table and lays replacements over
 * single tiers. A row keeps each reward only as an alias and an amount. The TryGet methods build a
 * reward from such a pair, and CheckTable and CreateTierVariant call them to learn whether an
 * alias can be granted at all. The Describe methods tie the fields to the names they are read by.
 */
#include "game/events/ladder/event_reward_tiers.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/rewards/castle_data_accessor.h"

namespace Data {

using Gameplay::Castle::CastleDataAccessor;
using Gameplay::Castle::CastleReward;

std::optional<CastleReward> DataEventCustomRewardTier::TryGetReward() const {
  return CastleDataAccessor::TryGenerateCastleReward(reward, rewardValue);
}

std::optional<CastleReward> DataEventRewardTier::TryGetFreeReward() const {
  return CastleDataAccessor::TryGenerateCastleReward(rewardFree, rewardFreeValue);
}

std::optional<CastleReward> DataEventRewardTier::TryGetPremiumReward() const {
  return CastleDataAccessor::TryGenerateCastleReward(rewardPremium, rewardPremiumValue);
}

// Works on a copy, so the table's own row stays as it was. Only the track is compared here, not
// the level, so the list must already be narrowed to this tier's entries.
DataEventRewardTier DataEventRewardTier::CreateTierVariant(
    const std::vector<DataEventCustomRewardTier>& customRewards) const {
  DataEventRewardTier variant = *this;
  for (const bool premium : {false, true}) {
    const auto last = std::find_if(customRewards.rbegin(), customRewards.rend(),
                                   [&](const auto& custom) { return custom.premium == premium; });
    // An entry that cannot be granted does not give way to an earlier one: after 9 of a known
    // reward, a last entry with an unknown alias leaves the tier's own reward.
    if (last == customRewards.rend() || !last->TryGetReward()) continue;
    (premium ? variant.rewardPremium : variant.rewardFree) = last->reward;
    (premium ? variant.rewardPremiumValue : variant.rewardFreeValue) = last->rewardValue;
  }
  return variant;
}

// CreateLadders looks a table up by this same enum name, so the two must agree.
std::string DataAssetEventRewardTiers::Variant() const { return engine::EnumName(eventType); }

void DataAssetEventRewardTiers::CheckTable() const {
  // Equal totals pass, falling ones do not: 10, 20, 20 is in order, 10, 30, 20 is not.
  Zorv::Data::Require(std::ranges::is_sorted(OriginalData(), {}, &DataEventRewardTier::taskPointTotal),
                      "each tier asks for as much as the one before it, or more");
  for (const DataEventRewardTier& tier : OriginalData()) {
    // An empty alias is allowed and means that the track has nothing at this tier.
    Zorv::Data::Require(tier.rewardFree.empty() || tier.TryGetFreeReward(), "a reward is called " + tier.rewardFree);
    Zorv::Data::Require(tier.rewardPremium.empty() || tier.TryGetPremiumReward(),
                        "a reward is called " + tier.rewardPremium);
  }
}

// These names are also the keys of the remote JSON, so renaming one breaks the rewards delivered
// under it.
void DataEventCustomRewardTier::Describe(engine::TypeOf<DataEventCustomRewardTier>& type) {
  type.Field("level", &DataEventCustomRewardTier::level)
      .Field("premium", &DataEventCustomRewardTier::premium)
      .Field("reward", &DataEventCustomRewardTier::reward)
      .Field("rewardValue", &DataEventCustomRewardTier::rewardValue);
}

void DataEventRewardTier::Describe(engine::TypeOf<DataEventRewardTier>& type) {
  type.Field("level", &DataEventRewardTier::level)
      .Field("defaultBuilt", &DataEventRewardTier::defaultBuilt)
      .Field("isActive", &DataEventRewardTier::isActive)
      .Field("taskPointTotal", &DataEventRewardTier::taskPointTotal)
      .Field("rewardFree", &DataEventRewardTier::rewardFree)
      .Field("rewardFreeValue", &DataEventRewardTier::rewardFreeValue)
      .Field("rewardPremium", &DataEventRewardTier::rewardPremium)
      .Field("rewardPremiumValue", &DataEventRewardTier::rewardPremiumValue);
}

void DataAssetEventRewardTiers::Describe(engine::TypeOf<DataAssetEventRewardTiers>& type) {
  DataAsset::Describe(type);
  type.Field("eventType", &DataAssetEventRewardTiers::eventType);
}
static const engine::Registered<DataAssetEventRewardTiers> registered;

}  // namespace Data
