/*
 * Answers what a buff is worth, from the source that was set or, without one, with the value that
 * changes nothing.
 */
#include "game/economy/worn_buffs.h"

#include <algorithm>

#include "ids/data_ids_cosmetic_buff_id.h"

namespace Gameplay::Cosmetics {

using Buffs = ::Data::DataIdsCosmeticBuffID;

// These are neutral at 1, because they multiply; any other id is neutral at 0. A factor left out
// would wipe out its product.
constexpr std::string_view kFactors[] = {
    Buffs::BuffAllProfit,        Buffs::BuffOrderSpeed,          Buffs::BuffProductSpeed,      Buffs::BuffWalkSpeed,
    Buffs::BuffPetOrderDelivery, Buffs::BuffPetOrderDeliveryAll, Buffs::BuffPetOrderSporeBonus};

static constinit engine::Static<WornBuffs::Source> source;

double WornBuffs::Value(std::string_view buffId, CosmeticSourceType sourceType) {
  return *source ? (*source)(buffId, sourceType) : NeutralValue(buffId);
}

double WornBuffs::NeutralValue(std::string_view buffId) { return std::ranges::count(kFactors, buffId) > 0 ? 1 : 0; }

void WornBuffs::SetSource(Source newSource) { *source = newSource; }

}  // namespace Gameplay::Cosmetics
