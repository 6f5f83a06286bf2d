/*
 * Keeps the player's cosmetics and the slots they are worn in, and tells the rest of the game when
 * either changes. The inventory holds the records and the saved slots hold instance ids; a
 * record's equipped flag only mirrors the slots and is rebuilt from them on load. Initialise hooks
 * the manager up at startup, but slots and records are ready only after InitializeInventory, which
 * runs once the first valid scene has loaded and again after a reset. Wearing an item passes
 * through PutWhere and Put. Changes that affect buffs refresh them before listeners are told.
 */
#include "game/cosmetics/wardrobe/cosmetic_manager.h"

#include <algorithm>
#include <set>

#include "ids/data_ids_cosmetic_category.h"

#include "engine/json/json.h"
#include "engine/loop/hooks.h"
#include "engine/platform/run_figures.h"
#include "game/analytics/analytics_manager.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/log_categories.h"
#include "game/cosmetics/wardrobe/cosmetic_inventory.h"
#include "game/cosmetics/wardrobe/helper_outfit.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/rewards/castle_reward_info.h"
#include "game/save/saved.h"

namespace Gameplay::Cosmetics {

using Categories = ::Data::DataIdsCosmeticCategory;
using Zorv::Conditions::ConditionManager;

namespace {

using namespace Zorv::Save;
using SaveValueCosmeticSlotLookup = SaveValueDictionary<std::string, CosmeticSlot>;
using SaveValueSerializedCosmeticSlotLookup = SaveValueOf<CosmeticManager::Slots>;

constexpr Zorv::Debugging::CategoryLog<Zorv::Debugging::CosmeticLogs> kLog;

// The slots of older versions, which are read once.
StaticSaved<CosmeticManager, SaveValueCosmeticSlotLookup> savedCosmeticSlots("CosmeticSlots");
// The slots in use. Slots() hands out this very value, so a change to a slot is made in the saved
// data and not in a copy.
StaticSaved<CosmeticManager, SaveValueSerializedCosmeticSlotLookup> savedSerializedCosmeticSlots(
    "UpdatedCosmeticSlots");

// The slots that must exist, with the category each accepts. Both hands share one category and so
// do the three pet slots, so an item may fit several slots.
constexpr std::pair<std::string_view, std::string_view> kCategoryOfSlot[] = {
    {CosmeticSlotId::Head, "category_head"},      {CosmeticSlotId::Body, "category_torso"},
    {CosmeticSlotId::RightHand, "category_hand"}, {CosmeticSlotId::LeftHand, "category_hand"},
    {CosmeticSlotId::Pet01, "category_pet"},      {CosmeticSlotId::Pet02, "category_pet"},
    {CosmeticSlotId::PetPremium, "category_pet"}};

struct State {
  CosmeticInventory inventory;
  // Set at the end of InitializeInventory. Before that, a change of the pet condition must not
  // refresh the buffs.
  bool inventoryInitialised = false;
  bool petsEnabled = false;
  // Holds instance ids, in spite of its name, of items levelled up but not yet looked at. It isn't
  // saved, so it starts empty with each run.
  std::vector<std::string> sessionUpgradedItemIds;
};
constinit engine::Static<State> state;

CosmeticManager::Slots& Slots() { return savedSerializedCosmeticSlots->Value(); }

CosmeticSlot* SlotWith(std::string_view instanceId) {
  // Empty slots hold an empty id, so without this check an empty id would find the first empty
  // slot.
  if (instanceId.empty()) return nullptr;
  for (const auto& [id, slot] : Slots()) {
    if (slot.EquippedInstanceId() == instanceId) return &slot;
  }
  return nullptr;
}

// For a slot to call when the record leaves it.
engine::Action<> MarkUnworn(const CosmeticRecord& record) {
  // The action copies the handle and not the record, so the flag changes on the record that the
  // inventory and the tiles share.
  return [record] { record->equipped = false; };
}

// Slots that don't exist yet are passed over, which is why InitializeInventory adds the missing
// ones first.
void UnlockDefaultSlots() {
  for (const std::string_view id : {CosmeticSlotId::Head, CosmeticSlotId::Body, CosmeticSlotId::RightHand}) {
    if (CosmeticSlot* slot = Slots().TryGetValue(std::string(id))) slot->Unlock();
  }
}

// Whatever the save says is worn must be there, and in one slot only.
void CheckWornItems() {
  std::set<std::string> worn;
  // The flags are cleared first and set again from the slots, so that an item in no slot can't
  // stay marked as worn.
  for (const CosmeticRecord& record : state->inventory.GetCosmetics()) record->equipped = false;
  for (const auto& [id, slot] : Slots()) {
    const CosmeticRecord record = state->inventory.GetCosmeticFromInstanceId(slot.EquippedInstanceId());
    // If Pet01 and Pet02 both name the same instance, the first one reached keeps it; for the
    // second the insert fails and the slot is emptied.
    if (!record || !worn.insert(record->instanceId).second) {
      // The empty action comes before the clearing, so that emptying a duplicate slot doesn't
      // unmark the record, which another slot still wears.
      slot.OnLoad({});
      slot.ClearSlot();
      continue;
    }
    slot.OnLoad(MarkUnworn(record));
    record->equipped = true;
  }
}

void Put(const CosmeticRecord& record, CosmeticSlot& target) {
  // An item moves rather than being worn twice: its former slot is emptied first. Putting it where
  // it already is skips this step.
  if (CosmeticSlot* former = SlotWith(record->instanceId); former && former != &target) {
    former->ClearSlot();
    CosmeticManager::OnSlotUpdated().Raise(former->SlotId());
  }
  target.SetEquippedItem(record->instanceId, MarkUnworn(record));
  // Comes after the slot changes, because clearing the former slot unmarks this same record.
  record->equipped = true;
  // Runs before the events below, so that their listeners read the new buffs.
  CosmeticManager::RefreshBuffValues();
  Zorv::Analytics::AnalyticsManager::SendAnalyticEvent("item_select", {{"id", record->AnalyticsId()}});
  CosmeticManager::OnSlotUpdated().Raise(target.SlotId());
  CosmeticManager::OnEquippedItemsChanged().Raise();
}

// The first empty slot that fits, or else the first that does.
void PutWhere(const CosmeticRecord& record, auto fits) {
  CosmeticSlot* target = nullptr;
  for (const auto& [id, slot] : Slots()) {
    if (!slot.Unlocked() || !fits(slot)) continue;
    // Remembers the first slot that fits as a fallback. With Pet01 full and Pet02 empty and
    // unlocked, a pet goes to Pet02; with both full and no other pet slot open, it replaces the
    // first one reached.
    if (!target) target = &slot;
    if (!slot.EquippedInstanceId().empty()) continue;
    target = &slot;
    break;
  }
  if (target) return Put(record, *target);
  UnlockDefaultSlots();
}

// The first copy adds to the profit by being owned.
void TakeIn(std::string_view itemId) {
  const CosmeticRecord record = state->inventory.GetCosmeticFromItemId(itemId);
  // Read before AddItem, which may unlock this same record and so hide that the copy was the
  // first. Further copies leave the buffs alone here.
  const bool wasOwned = record && record->unlocked;
  state->inventory.AddItem(itemId);
  if (!wasOwned) CosmeticManager::RefreshBuffValues();
}

void OnPetsEnabledChanged(bool isEnabled) {
  state->petsEnabled = isEnabled;
  // The condition may report before the inventory is set up. The value is kept then, and
  // InitializeInventory refreshes the buffs itself.
  if (state->inventoryInitialised) CosmeticManager::RefreshBuffValues();
}

void FollowConditions() {
  ConditionManager::SubscribeToConditionEnableStateChange(
      Zorv::Conditions::ConditionIdConstants::CosmeticsEnabled,
      [](bool isEnabled) { CosmeticManager::OnCosmeticsEnabledValueChanged().Raise(isEnabled); }, true);
  ConditionManager::SubscribeToConditionEnableStateChange("PetSystemEnabled", &OnPetsEnabledChanged, true);
}

void AddFigures(engine::Json& figures) {
  const auto pets =
      std::ranges::count_if(CosmeticManager::GetItemsOfType(Categories::CategoryPet), &CosmeticInstanceData::unlocked);
  figures.Set("cosmetics", CosmeticManager::CosmeticCount() - static_cast<int>(pets));
  figures.Set("worn", static_cast<int>(
                          std::ranges::count_if(CosmeticManager::GetCosmetics(), &CosmeticInstanceData::equipped)));
  figures.Set("pets", static_cast<int>(pets));
  // The buff value is a multiplier, so a total of 1.25 is reported as a gain of 0.25.
  figures.Set("outfitProfit", CosmeticManager::GetPlayerTotalProfitBuffValue() - 1);
}

void OnLoadedFirstValidSceneOrResetGameComplete() {
  HelperOutfit::OnHelperUpdated().Resubscribe(&CosmeticManager::RefreshBuffValues);
  // The slots and records must be in place before the new-items event, since its listeners ask the
  // inventory at once.
  CosmeticManager::InitializeInventory();
  CosmeticManager::OnNewItemsChanged().Raise();
}

}  // namespace

// Runs from the startup hook and only registers callbacks. The conditions are followed once their
// manager is ready, and the inventory waits for the scene.
void CosmeticManager::Initialise() {
  engine::RunFigures::Collecting() += &AddFigures;
  WornBuffs::SetSource(&CosmeticManager::GetBuffValue);
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() +=
      &OnLoadedFirstValidSceneOrResetGameComplete;
  ConditionManager::WhenReady(&FollowConditions);
}
static const engine::StartupHook hook(&CosmeticManager::Initialise);

// The order matters: old slots are moved over, worn items are checked, missing slots are added,
// the default ones are unlocked, and only then are buffs computed and listeners told.
void CosmeticManager::InitializeInventory() {
  state->inventory.Setup();
  // Runs only while the new save value is unpopulated. The old slots are emptied afterwards, so
  // the slots have a single source from then on.
  if (!savedSerializedCosmeticSlots->IsPopulated()) {
    savedSerializedCosmeticSlots->SetValue(Slots::FromDictionary(savedCosmeticSlots->Value()));
    savedCosmeticSlots->SetValue({});
  }
  CheckWornItems();
  for (const auto& [id, category] : kCategoryOfSlot) {
    // Saved slots are kept as they are and only absent ones are added. The full qualification is
    // needed because a plain Slots means the class's type in here.
    if (!::Gameplay::Cosmetics::Slots().ContainsKey(std::string(id)))
      ::Gameplay::Cosmetics::Slots().Add(std::string(id), CosmeticSlot(id, category));
  }
  UnlockDefaultSlots();
  RefreshBuffValues();
  OnEquippedItemsChanged().Raise();
  state->inventoryInitialised = true;
}

bool CosmeticManager::CosmeticsEnabled() {
  return ConditionManager::IsConditionEnabled(Zorv::Conditions::ConditionIdConstants::CosmeticsEnabled);
}
bool CosmeticManager::PetsEnabled() { return state->petsEnabled; }

int CosmeticManager::CosmeticCount() { return state->inventory.Count(); }
const CosmeticManager::Records& CosmeticManager::GetCosmetics() { return state->inventory.GetCosmetics(); }
CosmeticManager::Records CosmeticManager::GetItemsOfType(std::string_view category) {
  return state->inventory.GetCosmeticsForCategory(category);
}
// Sorts upwards, and false comes before true, so the negated flags put worn items first and then
// unlocked ones. The negated rarity puts the rarest ahead, and the item id settles ties so that
// the order is stable between calls.
CosmeticManager::Records CosmeticManager::InOrderOfWorth(Records items) {
  std::ranges::sort(items, {}, [](const CosmeticRecord& item) {
    return std::tuple(!item->equipped, !item->unlocked, -CosmeticsDataAccessor::GetRarityOrderValue(item->Rarity()),
                      item->itemId);
  });
  return items;
}
CosmeticRecord CosmeticManager::GetCosmeticFromInstanceId(std::string_view instanceId) {
  return state->inventory.GetCosmeticFromInstanceId(instanceId);
}
CosmeticRecord CosmeticManager::GetCosmeticFromItemId(std::string_view itemId) {
  return state->inventory.GetCosmeticFromItemId(itemId);
}

void CosmeticManager::AddItem(std::string_view itemId) {
  // Ids come from remote tables too, and what is in the inventory stays there.
  if (!CosmeticsDataAccessor::TryGetControl(itemId)) return kLog.Error("There is no cosmetic '{0}' to add.", itemId);
  const CosmeticRecord record = GetCosmeticFromItemId(itemId);
  // An item at its top level has no use for another copy, so the copy is paid out in coins and the
  // inventory is left alone.
  if (record && record->IsMaxLevel()) {
    Economy::CurrencyWallet::Coins().AddCurrency(GetSoftCurrencyConversionForDuplicateCosmetic(itemId),
                                                 {"cosmetic_refund"});
  } else {
    TakeIn(itemId);
  }
  if (!HasSeenItem(itemId)) OnNewItemsChanged().Raise();
  OnInventoryUpdated().Raise();
}

// An unknown id is logged and skipped without stopping the rest. The inventory event is raised
// once for the whole batch, even if nothing was added.
void CosmeticManager::AddItems(const std::vector<std::string>& itemIds) {
  for (const std::string& itemId : itemIds) {
    if (!CosmeticsDataAccessor::TryGetControl(itemId)) {
      kLog.Error("There is no cosmetic '{0}' to add.", itemId);
      continue;
    }
    TakeIn(itemId);
    if (!HasSeenItem(itemId)) OnNewItemsChanged().Raise();
  }
  OnInventoryUpdated().Raise();
}

void CosmeticManager::RemoveItem(std::string_view instanceId) { state->inventory.RemoveItem(instanceId); }

void CosmeticManager::RemoveItems(const std::vector<std::string>& instanceIds) {
  state->inventory.RemoveItems(instanceIds);
  OnInventoryUpdated().Raise();
}

// The worth of one copy grows with the player's income: at 50 coins a second and a rarity rate of
// 120, it is 6000.
double CosmeticManager::GetSoftCurrencyConversionForDuplicateCosmetic(std::string_view itemId) {
  return Castle::CastleRewardInfo::IncomePerSecond() *
         CosmeticsDataAccessor::GetRaritySoftCurrencyConversion(CosmeticsDataAccessor::GetCosmeticRarity(itemId));
}

const CosmeticManager::Slots& CosmeticManager::GetSlots() { return ::Gameplay::Cosmetics::Slots(); }

// Gives none for an unknown slot as well as for an empty one.
CosmeticRecord CosmeticManager::GetSlotItem(std::string_view slotId) {
  const CosmeticSlot* slot = GetSlots().TryGetValue(std::string(slotId));
  return slot && !slot->EquippedInstanceId().empty() ? GetCosmeticFromInstanceId(slot->EquippedInstanceId()) : nullptr;
}

bool CosmeticManager::GetSlotUnlockedState(std::string_view slotId) {
  const CosmeticSlot* slot = GetSlots().TryGetValue(std::string(slotId));
  return slot && slot->Unlocked();
}

// True only for an unlocked, empty slot for which the player owns an unworn item of the right
// category.
bool CosmeticManager::CanFillSlot(std::string_view slotId) {
  if (!GetSlotUnlockedState(slotId) || GetSlotItem(slotId)) return false;
  // The unlocked check above has already shown that the slot exists, so the lookup can be
  // dereferenced.
  return std::ranges::any_of(GetItemsOfType(GetSlots().TryGetValue(std::string(slotId))->ValidType()),
                             [](const CosmeticRecord& item) { return item->unlocked && !item->equipped; });
}

bool CosmeticManager::IsItemEquipped(std::string_view itemId) {
  const CosmeticRecord record = GetCosmeticFromItemId(itemId);
  return record && IsItemInstanceEquipped(record->instanceId);
}
// Goes by the slots and not by the record's flag, so an empty id is never equipped.
bool CosmeticManager::IsItemInstanceEquipped(std::string_view instanceId) { return SlotWith(instanceId) != nullptr; }

bool CosmeticManager::HasItemEquipped() {
  for (const auto& [id, slot] : GetSlots()) {
    if (!slot.EquippedInstanceId().empty()) return true;
  }
  return false;
}

// An unknown slot id is ignored and raises no event. LockSlot does the same.
void CosmeticManager::UnlockSlot(std::string_view slotId) {
  CosmeticSlot* slot = ::Gameplay::Cosmetics::Slots().TryGetValue(std::string(slotId));
  if (!slot) return;
  slot->Unlock();
  OnSlotUpdated().Raise(slot->SlotId());
}

void CosmeticManager::LockSlot(std::string_view slotId) {
  CosmeticSlot* slot = ::Gameplay::Cosmetics::Slots().TryGetValue(std::string(slotId));
  if (!slot) return;
  slot->Lock();
  OnSlotUpdated().Raise(slot->SlotId());
}

// Any unlocked slot of the item's category will do, with an empty one preferred; PutWhere makes
// the choice. An unknown instance is ignored.
void CosmeticManager::EquipItem(std::string_view instanceId) {
  const CosmeticRecord record = GetCosmeticFromInstanceId(instanceId);
  if (!record) return;
  const std::string category = record->CosmeticType();
  PutWhere(record, [&](const CosmeticSlot& slot) { return slot.ValidType() == category; });
}

void CosmeticManager::EquipItem(std::string_view instanceId, std::string_view slotId) {
  if (const CosmeticRecord record = GetCosmeticFromInstanceId(instanceId))
    PutWhere(record, [&](const CosmeticSlot& slot) { return slot.SlotId() == slotId; });
}

void CosmeticManager::UnequipItem(std::string_view instanceId) {
  CosmeticSlot* slot = SlotWith(instanceId);
  if (!slot) return;
  // Clearing empties the slot but keeps it in the lookup, so the pointer is still good for the
  // event below.
  slot->ClearSlot();
  RefreshBuffValues();
  OnSlotUpdated().Raise(slot->SlotId());
  OnEquippedItemsChanged().Raise();
}

void CosmeticManager::SendItemLevelUp(std::string_view instanceId, int levelDelta) {
  const std::string id(instanceId);
  // Noted before the events, because a tile redraws itself on OnItemLevelUp and asks
  // HasNotViewedUpgrade for its mark. An item levelled twice before being viewed is listed once.
  if (!HasNotViewedUpgrade(id)) state->sessionUpgradedItemIds.push_back(id);
  RefreshBuffValues();
  OnItemLevelUp().Raise(id, levelDelta);
  if (const CosmeticRecord record = GetCosmeticFromInstanceId(id))
    OnItemRarityLevelUp().Raise(record->Rarity(), levelDelta);
}

bool CosmeticManager::IsItemMaxLevel(std::string_view itemId) {
  const CosmeticRecord record = GetCosmeticFromItemId(itemId);
  return record && record->IsMaxLevel();
}
// An item without a record gives 0, the same as one with no exp yet.
int CosmeticManager::GetExpForItemId(std::string_view itemId) {
  const CosmeticRecord record = GetCosmeticFromItemId(itemId);
  return record ? record->exp : 0;
}
int CosmeticManager::GetRequiredExpForNextLevel(std::string_view itemId) {
  const CosmeticRecord record = GetCosmeticFromItemId(itemId);
  return record ? record->NextLevelExp() : 0;
}

// An empty category asks about items of every type.
bool CosmeticManager::IsAnyItemUpgradeable(std::string_view category) {
  return std::ranges::any_of(GetCosmetics(), [&](const CosmeticRecord& record) {
    return record->LevelUpReady() && (category.empty() || record->CosmeticType() == category);
  });
}

// The list is new but its records are shared, so changes to an item show in both.
CosmeticManager::Records CosmeticManager::GetUpgradeableItems() {
  Records ready;
  std::ranges::copy_if(GetCosmetics(), std::back_inserter(ready), &CosmeticInstanceData::LevelUpReady);
  return ready;
}

bool CosmeticManager::HasNewItems(std::string_view category) { return state->inventory.HasNewItems(category); }
bool CosmeticManager::HasSeenItem(std::string_view itemId) { return state->inventory.HasSeenItem(itemId); }

void CosmeticManager::SetItemSeen(std::string_view itemId) {
  state->inventory.SetItemSeen(itemId);
  OnNewItemsChanged().Raise();
}
void CosmeticManager::SetItemsOfTypeSeen(std::string_view category) {
  state->inventory.SetItemsOfCategorySeen(category);
  OnNewItemsChanged().Raise();
}

// Takes an instance id, unlike HasSeenItem, which takes an item id.
bool CosmeticManager::HasNotViewedUpgrade(std::string_view instanceId) {
  return std::ranges::count(state->sessionUpgradedItemIds, instanceId) > 0;
}

void CosmeticManager::ClearUpgradedIds(std::string_view category) {
  std::erase_if(state->sessionUpgradedItemIds, [&](const std::string& id) {
    const CosmeticRecord record = GetCosmeticFromInstanceId(id);
    // An empty category drops the whole list. Ids whose record is gone are dropped under any
    // category, since they can no longer be matched to one.
    return category.empty() || !record || record->CosmeticType() == category;
  });
  OnInventoryUpdated().Raise();
}

void CosmeticManager::OnOpenedInstance(std::string_view instanceId) {
  // Must happen before OnItemInspected is raised, because the tiles then ask HasNotViewedUpgrade
  // again to hide their marks.
  std::erase(state->sessionUpgradedItemIds, instanceId);
  const CosmeticRecord record = GetCosmeticFromInstanceId(instanceId);
  // Looking at a locked item doesn't count as seeing it, so it can still be marked as new once it
  // is unlocked.
  if (record && record->unlocked) SetItemSeen(record->itemId);
  OnItemInspected().Raise(std::string(instanceId));
}

}  // namespace Gameplay::Cosmetics
