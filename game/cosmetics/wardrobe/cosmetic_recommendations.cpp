// The part of CosmeticManager that tells how to get stronger. It looks at the profit for everybody alone.
#include <algorithm>
#include <array>

#include "ids/data_ids_cosmetic_buff_id.h"
#include "ids/data_ids_cosmetic_category.h"

#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/framework/conditions/condition_manager.h"

namespace Gameplay::Cosmetics {

using Categories = ::Data::DataIdsCosmeticCategory;

namespace {

// What an item must add to be worth a change.
constexpr double kLeastGain = 0.01;

// The best item found so far for one place of an outfit, with the profit that it adds there.
struct Choice {
  std::string itemId;
  double value = 0;
};

bool IsUnlocked(std::string_view slotId) { return CosmeticManager::GetSlotUnlockedState(slotId); }

// Everything that is neither for the head nor the torso ends up in the right hand, so pets and
// mounts must be left out before this is asked. GetOptimalCosmeticIds does so.
std::string_view FirstSlotFor(std::string_view category) {
  if (category == Categories::CategoryHead) return CosmeticSlotId::Head;
  if (category == Categories::CategoryTorso) return CosmeticSlotId::Body;
  return CosmeticSlotId::RightHand;
}

::Data::DataPowerFeedbackCosmetic Advise(std::string_view slotId, const CosmeticInstanceData& item) {
  // The casts keep the fraction: 3 of 4 points give 0.75, where whole numbers would give 0. At the
  // highest level the quotient isn't used, and the bar reads full.
  const float progress = static_cast<float>(item.exp) / static_cast<float>(item.NextLevelExp());
  return {std::string(slotId), item.itemId, item.level, !item.IsMaxLevel() && progress >= 1,
          item.IsMaxLevel() ? 1 : std::min(progress, 1.0f)};
}

// The slots as they would be with all advice followed.
class Fitting {
 public:
  // A slot that wears nothing gets no entry, which is how Beats knows that it is empty. The
  // current total is taken here, before any advice changes the values.
  Fitting() {
    for (const auto& [slotId, slot] : CosmeticManager::GetSlots()) {
      const CosmeticRecord worn = CosmeticManager::GetSlotItem(slotId);
      if (worn) valueOfSlot[slotId] = CosmeticManager::GetEquippedAllProfitBuff(worn->itemId, worn->level);
    }
    result.current = Total();
  }

  // An item that is worn stays in its hand, since it can't be in both. One that has to make room may move to the other.
  void Try(const CosmeticInstanceData& item) {
    if (StaysWorn(item)) return;
    const double value = CosmeticManager::GetEquippedAllProfitBuff(item.itemId, item.level);
    const std::string_view slot = FirstSlotFor(item.CosmeticType());
    const bool hasOtherHand = slot == CosmeticSlotId::RightHand && IsUnlocked(CosmeticSlotId::LeftHand);
    // The right hand comes first, unless earlier advice has taken it and the left one is open. Say
    // B (0.20) is worn right and C (0.10) left, and A (0.30) is the best. A beats B and gets the
    // right hand. B then no longer stays there, finds that hand advised, beats C and moves left:
    // the total goes from 0.30 to 0.50.
    if (!(hasOtherHand && IsAdvised(slot)) && Beats(slot, value)) return Recommend(slot, item, value);
    if (hasOtherHand && Beats(CosmeticSlotId::LeftHand, value)) Recommend(CosmeticSlotId::LeftHand, item, value);
  }

  CosmeticManager::Recommendations Result() {
    result.total = Total();
    // The member has to be moved by hand, and the list is gone from here afterwards, so this is
    // asked once and last.
    return std::move(result);
  }

 private:
  bool StaysWorn(const CosmeticInstanceData& item) const {
    for (const auto& [slotId, slot] : CosmeticManager::GetSlots()) {
      // Advice for its slot means that something else will push the item out, so it may be tried
      // elsewhere.
      if (slot.EquippedInstanceId() == item.instanceId) return !IsAdvised(slotId);
    }
    return false;
  }

  bool IsAdvised(std::string_view slotId) const {
    return std::ranges::count(result.items, slotId, &::Data::DataPowerFeedbackCosmetic::cosmeticSlot) > 0;
  }

  // An empty slot takes anything.
  bool Beats(std::string_view slotId, double value) const {
    const auto worn = valueOfSlot.find(slotId);
    // The margin keeps tiny gains from causing a change: against 0.30, an item of 0.305 is turned
    // down and one of 0.32 is taken.
    return worn == valueOfSlot.end() || value > worn->second + kLeastGain;
  }

  void Recommend(std::string_view slotId, const CosmeticInstanceData& item, double value) {
    result.items.push_back(Advise(slotId, item));
    // Later items must beat the advised one, and Total must count it in place of what was worn.
    valueOfSlot[slotId] = value;
  }

  double Total() const {
    double total = 0;
    for (const auto& entry : valueOfSlot) total += entry.second;
    return total;
  }

  engine::OrderedMap<std::string, double> valueOfSlot;
  CosmeticManager::Recommendations result;
};

}  // namespace

double CosmeticManager::GetEquippedAllProfitBuff(std::string_view itemId, int level) {
  for (const CosmeticBuff& buff : CosmeticsDataAccessor::GetCosmeticBuffs(itemId, level)) {
    if (buff.AffectAllStaff && buff.BuffId == ::Data::DataIdsCosmeticBuffID::BuffAllProfit) return buff.BuffValue;
  }
  return 0;
}

CosmeticManager::Outfit CosmeticManager::GetOptimalCosmeticIds(const engine::OrderedMap<std::string, int>& levels) {
  const bool hasLeftHand =
      Zorv::Conditions::ConditionManager::IsConditionEnabled("LeftHandEnabled") && IsUnlocked(CosmeticSlotId::LeftHand);
  // By category, and one more for the other hand: it gets the best of those that didn't beat the first.
  engine::OrderedMap<std::string, Choice> best;
  // Tells whether the item got the place. On a tie the one that came first keeps it.
  const auto takes = [&best](const std::string& place, const std::string& itemId, double value) {
    const auto present = best.find(place);
    if (present != best.end() && value <= present->second.value) return false;
    best.insert_or_assign(place, {itemId, value});
    return true;
  };
  for (const CosmeticRecord& item : GetCosmetics()) {
    const std::string category = item->CosmeticType();
    if (!item->unlocked || category == Categories::CategoryPet || category == Categories::CategoryMount) continue;
    const auto given = levels.find(item->itemId);
    // An item that isn't among the given levels counts at its own.
    const double value = GetEquippedAllProfitBuff(item->itemId, given == levels.end() ? item->level : given->second);
    // An item that got its place goes no further, so it can't fill both hands.
    if (takes(category, item->itemId, value)) continue;
    if (category == Categories::CategoryHand && hasLeftHand) takes(category + "_left", item->itemId, value);
  }
  Outfit outfit;
  for (const auto& [place, choice] : best) {
    outfit.itemIds.push_back(choice.itemId);
    outfit.total += choice.value;
  }
  return outfit;
}

CosmeticManager::Recommendations CosmeticManager::GenerateRecommendations() {
  Fitting fitting;
  // The ids come from owned records, so the look-up finds each of them.
  for (const std::string& itemId : GetOptimalCosmeticIds().itemIds) fitting.Try(*GetCosmeticFromItemId(itemId));
  return fitting.Result();
}

void CosmeticManager::RequestEquipOptimalCosmetics() {
  // The advice is complete before the first item is put on, so the changes made here don't affect
  // it.
  for (const auto& advice : GenerateRecommendations().items)
    EquipItem(GetCosmeticFromItemId(advice.cosmeticId)->instanceId, advice.cosmeticSlot);
}

constexpr std::array kPetSlots{CosmeticSlotId::Pet01, CosmeticSlotId::Pet02, CosmeticSlotId::PetPremium};

bool CosmeticManager::AnyPetSlotToFill() { return std::ranges::any_of(kPetSlots, &CosmeticManager::CanFillSlot); }

void CosmeticManager::FillPetSlots() {
  for (const std::string_view slotId : kPetSlots) {
    if (!CanFillSlot(slotId)) continue;
    // The pets are read anew for each slot, so that one put on a moment ago drops out. With pets
    // of 0.1, 0.3 and 0.2 and two slots to fill, the first gets 0.3 and the second 0.2.
    Records pets = GetItemsOfType(Categories::CategoryPet);
    std::erase_if(pets, [](const CosmeticRecord& pet) { return !pet->unlocked || IsItemEquipped(pet->itemId); });
    const auto profit = [](const CosmeticRecord& pet) { return GetEquippedAllProfitBuff(pet->itemId, pet->level); };
    if (!pets.empty()) EquipItem((*std::ranges::max_element(pets, {}, profit))->instanceId, slotId);
  }
}

CosmeticManager::Recommendations CosmeticManager::GetAllNotUpgraded() {
  Recommendations result;
  for (const CosmeticRecord& item : GetCosmetics()) {
    const int reachable = item->ReachableLevel();
    result.current += GetOwnedProfitBoost(item->itemId, item->level);
    result.total += GetOwnedProfitBoost(item->itemId, reachable);
    // This advice is about a level and not a place, hence no slot.
    if (reachable > item->level) result.items.push_back({"none", item->itemId, item->level, true, 1});
    // A worn item counts twice, for being owned and for being worn. If levelling takes the first
    // from 0.02 to 0.04 and the second from 0.10 to 0.20, it adds 0.12 to the current profit and
    // 0.24 to the total.
    if (!item->equipped) continue;
    result.current += GetEquippedAllProfitBuff(item->itemId, item->level);
    result.total += GetEquippedAllProfitBuff(item->itemId, reachable);
  }
  return result;
}

double CosmeticManager::GetMaxPossibleAllProfitMult() {
  engine::OrderedMap<std::string, int> reachable;
  double owned = 0;
  for (const CosmeticRecord& item : GetCosmetics()) {
    if (!item->unlocked || item->CosmeticType() == Categories::CategoryMount) continue;
    const int level = item->ReachableLevel();
    reachable.try_emplace(item->itemId, level);
    owned += GetOwnedProfitBoost(item->itemId, level);
  }
  // The outfit is chosen at the reachable levels, since an item that is behind now may win there:
  // one that can rise to 0.30 beats one that stops at 0.20. Pets count here only for being owned,
  // as the outfit has none.
  return owned + GetOptimalCosmeticIds(reachable).total;
}

}  // namespace Gameplay::Cosmetics
