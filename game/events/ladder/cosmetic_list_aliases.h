// The aliases of cosmetic prizes that change with the week.
#pragma once

#include "engine/base/event.h"
#include "game/rewards/reward_aliases.h"

namespace Gameplay::Castle {

// "cosmetic_list" is the event list's prize of the week, and "cosmetic_list_offset_2" that of two weeks later.
class CosmeticListDynamicAliasGenerator : public BaseCastleRewardDynamicAliasGenerator {
 public:
  std::optional<DataCastleRewardAlias> TryGetReward(const std::string& alias) const override;

  // Asks whether an alias names the list of one rarity, which isn't this generator's to answer.
  static inline engine::StaticEvent<std::string, bool&> OnRequestNamesRarity;

  static void Describe(engine::TypeOf<CosmeticListDynamicAliasGenerator>& type);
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
