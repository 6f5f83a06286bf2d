// Lets tables name the week's cosmetic of one rarity: "cosmetic_list_epic", "cosmetic_list_epic_offset_2".
#include "engine/loop/hooks.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/cavern/cc_rewards_helper.h"
#include "game/events/ladder/cosmetic_list_aliases.h"

namespace Gameplay::Castle {

using ::Events::CrystalCavern::CCRewardsHelper;

// Splits an alias into a list's id and an offset, and leaves it to CCRewardsHelper whether the id
// is known; Redirect gets its answer, even an empty one.
class CosmeticRarityListDynamicAliasGenerator : public BaseCastleRewardDynamicAliasGenerator {
 public:
  std::optional<DataCastleRewardAlias> TryGetReward(const std::string& alias) const override {
    const std::size_t mark = alias.find("_offset_");
    // "cosmetic_list_epic_offset_2" gives 2, and a tail that is no number gives 0. Without the
    // mark the offset is 0 and the whole alias is the id.
    const int offset = mark == std::string::npos ? 0 : engine::ParseInt(alias.substr(alias.rfind('_') + 1)).value_or(0);
    return Redirect(alias, CCRewardsHelper::TryGetCosmeticListItem(alias.substr(0, mark), offset));
  }

  static void Describe(engine::TypeOf<CosmeticRarityListDynamicAliasGenerator>& type) {
    type.Base<BaseCastleRewardDynamicAliasGenerator>().Order(2);
  }
};
static const engine::Registered<CosmeticRarityListDynamicAliasGenerator> rarityListAliases;

static const engine::StartupHook claimAliases([] {
  CosmeticListDynamicAliasGenerator::OnRequestNamesRarity() += [](const std::string& alias, bool& namesRarity) {
    // Or-ing keeps a yes that another listener has already given.
    namesRarity |= CCRewardsHelper::DoesAliasContainRarity(alias);
  };
});

}  // namespace Gameplay::Castle
