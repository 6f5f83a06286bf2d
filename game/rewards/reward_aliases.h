// The names by which tables speak of rewards, and the families that make up more of them.
#pragma once

#include "game/economy/data/castle_reward.h"

namespace Gameplay::Castle {

struct DataCastleRewardAlias {
  const std::string& Alias() const { return rewardAlias; }
  CastleReward GenerateReward(float magnitude, const CastleReward::MetaData& metaData = {}) const {
    return baseReward.CreateReward(magnitude, metaData);
  }

  std::string rewardAlias;
  CastleReward baseReward;

  static void Describe(engine::TypeOf<DataCastleRewardAlias>& type);
};

// Adds aliases to the table when it loads.
class BaseCastleRewardAliasGenerator {
 public:
  virtual ~BaseCastleRewardAliasGenerator() = default;
  virtual std::vector<DataCastleRewardAlias> GetAliases() const = 0;
};

// Answers for aliases whose meaning changes with the week. The first in the family's order that answers wins.
class BaseCastleRewardDynamicAliasGenerator {
 public:
  virtual ~BaseCastleRewardDynamicAliasGenerator() = default;
  virtual std::optional<DataCastleRewardAlias> TryGetReward(const std::string& alias) const = 0;

 protected:
  // Lets `alias` stand for what another one means, if that is known.
  static std::optional<DataCastleRewardAlias> Redirect(const std::string& alias,
                                                       const std::optional<std::string>& other);
};

}  // namespace Gameplay::Castle
