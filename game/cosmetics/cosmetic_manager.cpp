#include "game/cosmetics/cosmetic_manager.h"

#include <algorithm>

#include "ids/data_ids_cosmetic_buff_id.h"

#include "game/framework/conditions/condition_manager.h"

namespace Gameplay::Cosmetics {

using Buffs = ::Data::DataIdsCosmeticBuffID;

// These are factors; all others are amounts that start at 0.
constexpr std::string_view BaseOneBuffs[] = {
    Buffs::BuffAllProfit,        Buffs::BuffOrderSpeed,          Buffs::BuffProductSpeed,      Buffs::BuffWalkSpeed,
    Buffs::BuffPetOrderDelivery, Buffs::BuffPetOrderDeliveryAll, Buffs::BuffPetOrderSporeBonus};

bool CosmeticManager::CosmeticsEnabled() {
  return Zorv::Conditions::ConditionManager::IsConditionEnabled("CosmeticsEnabled");
}

double CosmeticManager::GetBuffValue(std::string_view buffId, CosmeticSourceType /*sourceType*/) {
  return std::ranges::count(BaseOneBuffs, buffId) > 0 ? 1 : 0;
}

}  // namespace Gameplay::Cosmetics
