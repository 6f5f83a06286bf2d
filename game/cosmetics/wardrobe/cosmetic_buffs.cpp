// The part of CosmeticManager that sums up what all cosmetics do for the mine.
#include <algorithm>
#include <map>

#include "ids/data_ids_cosmetic_buff_id.h"
#include "ids/data_ids_cosmetic_category.h"

#include "engine/text/format.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/cosmetics/wardrobe/helper_outfit.h"
#include "game/localisation/localization_manager.h"

namespace Gameplay::Cosmetics {

using Buffs = ::Data::DataIdsCosmeticBuffID;
using Zorv::Localization::LocalizationManager;

namespace {

// The share of an item's profit that counts merely for owning it.
constexpr double ownedProfitMultiplier = 0.2;

using Table = std::map<std::string, double, std::less<>>;

// A missing buff is a gain of 0. Unlike the index operator, the lookup adds no entry, and the
// transparent comparison spares building a string from the view.
double In(const Table& table, std::string_view buffId) {
  const auto found = table.find(buffId);
  return found == table.end() ? 0 : found->second;
}

// Each holds what it got beyond the neutral value of a buff.
struct Boosts {
  Table player;        // What the player wears, for the player alone.
  Table playerGlobal;  // For everybody, by what the player wears and owns.
  // What the helper wears, for the helper alone.
  Table helper;
  // For everybody, by what the helper wears.
  Table helperGlobal;
};

// The boosts are derived and are replaced as a whole by RefreshBuffValues. The virtual items are
// kept between refreshes, as no slot holds them.
struct State {
  Boosts boosts;
  std::vector<CosmeticRecord> virtualItems;
};
constinit engine::Static<State> state;

// Gains of the same buff add up, starting from 0: two items with 0.1 and 0.05 give 0.15.
// AffectAllStaff alone decides which of the two tables gets a buff.
void AddBuffs(std::string_view itemId, int level, Table& own, Table& global) {
  for (const CosmeticBuff& buff : CosmeticsDataAccessor::GetCosmeticBuffs(itemId, level))
    (buff.AffectAllStaff ? global : own)[buff.BuffId] += buff.BuffValue;
}

// Goes by ownership, not by what is worn, and takes each unlocked record at its present level.
double OwnedProfit() {
  double total = 0;
  for (const CosmeticRecord& record : CosmeticManager::GetCosmetics()) {
    if (!record->unlocked) continue;
    for (const CosmeticBuff& buff : CosmeticsDataAccessor::GetCosmeticBuffs(record->itemId, record->level)) {
      if (buff.BuffId == Buffs::BuffAllProfit)
        total += CosmeticManager::GetOwnedProfitBoost(record->itemId, record->level);
    }
  }
  return total;
}

std::string ProfitText(double gain) {
  return LocalizationManager::GetText(Buffs::BuffAllProfit) + engine::Format(" +{0:0.#%}", gain);
}
std::string ProfitTextOrDash(double gain) { return gain > 0 ? ProfitText(gain) : "-"; }

// The texts follow the order of AllValues, not that of the items. One buff can give two lines, one
// for the wearer and one for everybody. The profit on all is left out, as it has its own methods
// below, and a buff without a gain gives no line.
std::vector<std::string> BuffTexts(const Table& own, const Table& global, bool withPets) {
  std::vector<std::string> texts;
  for (const std::string_view buffId : Buffs::AllValues) {
    if (buffId == Buffs::BuffAllProfit || (!withPets && buffId.starts_with("buffPet"))) continue;
    const std::string name = LocalizationManager::GetText(buffId);
    if (const double gain = In(own, buffId); gain > 0) texts.push_back(name + engine::Format(" +{0:0%}", gain));
    if (const double gain = In(global, buffId); gain > 0)
      texts.push_back(LocalizationManager::GetText("label_all") + " " + name + engine::Format(" +{0:0%}", gain));
  }
  return texts;
}

}  // namespace

// Has to run after each change of what is worn, owned or levelled, because the getters read the
// stored tables and don't look at the items again.
void CosmeticManager::RefreshBuffValues() {
  Boosts boosts;
  // Wearing comes on top of owning. An unlocked item with a profit of 0.5 gives 0.1 here, and when
  // it is worn and its buff affects all staff, the loop below adds the full 0.5, which makes 0.6.
  boosts.playerGlobal[std::string(Buffs::BuffAllProfit)] = OwnedProfit();
  for (const auto& [slotId, slot] : GetSlots()) {
    // The pet may stay in its slot while pets are off, but it adds nothing.
    if (slot.ValidType() == ::Data::DataIdsCosmeticCategory::CategoryPet && !PetsEnabled()) continue;
    if (const CosmeticRecord worn = GetSlotItem(slotId))
      AddBuffs(worn->itemId, worn->level, boosts.player, boosts.playerGlobal);
  }
  for (const std::string_view slotId : CosmeticSlotId::AllValues) {
    if (const auto worn = HelperOutfit::ItemIn(slotId))
      AddBuffs(worn->itemId, worn->level, boosts.helper, boosts.helperGlobal);
  }
  for (const CosmeticRecord& item : state->virtualItems)
    AddBuffs(item->itemId, item->level, boosts.player, boosts.playerGlobal);
  // The new tables must be in place before the event is raised, so that listeners who ask for a
  // value get the new one.
  state->boosts = std::move(boosts);
  WornBuffs::OnChanged().Raise();
}

// The record must not be null, as the refresh reads its item and level. Putting on the same record
// twice counts it twice.
void CosmeticManager::EquipVirtualItem(const CosmeticRecord& record) {
  state->virtualItems.push_back(record);
  RefreshBuffValues();
  OnEquippedItemsChanged().Raise();
}

// Looks for the very same record, not for another of the same item, and takes off one entry at
// most. The values are refreshed and the event is raised even if none was found.
void CosmeticManager::UnequipVirtualItem(const CosmeticRecord& record) {
  const auto first = std::ranges::find(state->virtualItems, record);
  if (first != state->virtualItems.end()) state->virtualItems.erase(first);
  RefreshBuffValues();
  OnEquippedItemsChanged().Raise();
}

// The two cases differ in kind. Without allStaff the result is the player's bare gain, 0 when
// there is none; with it, the neutral value is included. A neutral value of 1 with 0.3 from the
// player and 0.2 from the helper gives 1.5.
double CosmeticManager::GetBuffValue(std::string_view buffId, bool allStaff) {
  if (!allStaff) return In(state->boosts.player, buffId);
  return WornBuffs::NeutralValue(buffId) + In(state->boosts.playerGlobal, buffId) +
         In(state->boosts.helperGlobal, buffId);
}

// The value for everybody, with the neutral value in it, plus what the source wears for itself:
// 1.5 and an own gain of 0.1 give 1.6. Other sources get the part for everybody.
double CosmeticManager::GetBuffValue(std::string_view buffId, CosmeticSourceType sourceType) {
  const double global = GetBuffValue(buffId, true);
  if (sourceType == CosmeticSourceType::Player) return global + In(state->boosts.player, buffId);
  if (sourceType == CosmeticSourceType::Helper) return global + In(state->boosts.helper, buffId);
  return global;
}

// A bare gain of this one record at its level, whether it is worn or not. An unknown record and a
// buff that the item lacks both give 0.
double CosmeticManager::GetCosmeticInstanceBuffValue(std::string_view instanceId, std::string_view buffId) {
  const CosmeticRecord record = GetCosmeticFromInstanceId(instanceId);
  if (!record) return 0;
  const auto buffs = CosmeticsDataAccessor::GetCosmeticBuffs(record->itemId, record->level);
  const auto found = std::ranges::find(buffs, buffId, &CosmeticBuff::BuffId);
  return found == buffs.end() ? 0 : found->BuffValue;
}

// A profit of 0.5 at this level gives 0.5 * 0.2 = 0.1. Nothing here checks that the item is owned,
// so a caller can also ask about other levels and locked items.
double CosmeticManager::GetOwnedProfitBoost(std::string_view itemId, int level) {
  const auto buffs = CosmeticsDataAccessor::GetCosmeticBuffs(itemId, level);
  const auto profit = std::ranges::find(buffs, Buffs::BuffAllProfit, &CosmeticBuff::BuffId);
  return profit == buffs.end() ? 0 : profit->BuffValue * ownedProfitMultiplier;
}

// A factor rather than a gain: 0.25 in the table gives 1.25. The helper's part is not in it.
double CosmeticManager::GetPlayerTotalProfitBuffValue() {
  return 1 + In(state->boosts.playerGlobal, Buffs::BuffAllProfit);
}

std::string CosmeticManager::GetCurrentAllProfitBuff() {
  // The value for everybody includes the neutral value, which is taken off as 1 to leave the gain.
  return ProfitTextOrDash(GetBuffValue(Buffs::BuffAllProfit, true) - 1);
}
std::string CosmeticManager::GetAllPlayerProfitBuff() {
  return ProfitTextOrDash(In(state->boosts.playerGlobal, Buffs::BuffAllProfit));
}
std::string CosmeticManager::GetAllHelperProfitBuff() {
  return ProfitTextOrDash(In(state->boosts.helperGlobal, Buffs::BuffAllProfit));
}
// Counted afresh from the records, so it doesn't depend on the last refresh. Without a gain it
// shows a zero, where the other profit texts show a dash.
std::string CosmeticManager::GetCurrentOwnedAllProfitBuff() { return ProfitText(OwnedProfit()); }

std::vector<std::string> CosmeticManager::GetCurrentPlayerBuffStrings() {
  return BuffTexts(state->boosts.player, state->boosts.playerGlobal, false);
}
std::vector<std::string> CosmeticManager::GetCurrentHelperBuffStrings() {
  return BuffTexts(state->boosts.helper, state->boosts.helperGlobal, true);
}

}  // namespace Gameplay::Cosmetics
