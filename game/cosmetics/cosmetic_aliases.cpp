// Lets tables name a cosmetic as a reward.
#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/rewards/reward_aliases.h"

namespace Gameplay::Castle {

using Cosmetics::CosmeticsDataAccessor;

// Every cosmetic's id is an alias.
class CosmeticCastleRewardAliasGenerator : public BaseCastleRewardAliasGenerator {
 public:
  // Builds the list anew at each call, in the order of the accessor's ids. With no ids it is
  // empty.
  std::vector<DataCastleRewardAlias> GetAliases() const override {
    std::vector<DataCastleRewardAlias> aliases;
    for (const std::string& id : CosmeticsDataAccessor::GetItemIds()) {
      // The reward type is the same for all cosmetics, so these notes are what tells which one is
      // meant.
      const CastleReward::MetaData notes = {{"cosmeticId", id},
                                            {"rarity", CosmeticsDataAccessor::GetCosmeticRarity(id)},
                                            {"cosmeticType", CosmeticsDataAccessor::GetCosmeticType(id)}};
      // The id "cosmetic_pet_frog", for one, becomes an alias of that same name for 1
      // reward_single_cosmetic, with the id again under "cosmeticId".
      aliases.push_back({id, {CastleRewardType::reward_single_cosmetic, 1, notes}});
    }
    return aliases;
  }

  static void Describe(engine::TypeOf<CosmeticCastleRewardAliasGenerator>& type) {
    type.Base<BaseCastleRewardAliasGenerator>();
  }
};
static const engine::Registered<CosmeticCastleRewardAliasGenerator> cosmeticAliases;

}  // namespace Gameplay::Castle
