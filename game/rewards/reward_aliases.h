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
};

// "cosmetic_ultimate": the season's ultimate item of the week, or else the event list's prize.
class CosmeticUltimateDynamicAliasGenerator : public BaseCastleRewardDynamicAliasGenerator {
 public:
  std::optional<DataCastleRewardAlias> TryGetReward(const std::string& alias) const override;
  // An item of the active set. The checklist's ladder remembers the pick.
  static std::optional<std::string> TryGetSetDependantId(const std::string& rarity, int offset);

  static void Describe(engine::TypeOf<CosmeticUltimateDynamicAliasGenerator>& type);
};

}  // namespace Gameplay::Castle
