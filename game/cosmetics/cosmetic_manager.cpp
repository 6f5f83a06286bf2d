/*
 * Keeps the owned cosmetics in one list and, for each occupied slot, the instance id worn there;
 * what is worn is resolved by looking that id up in the list. Equipping and unequipping change the
 * map first and then raise the slot's event and the general one. A startup hook passes the general
 * one on to WornBuffs, which also gets its source of buff values here.
 */
#include "game/cosmetics/cosmetic_manager.h"

#include <algorithm>
#include <deque>
#include <map>

#include "engine/loop/hooks.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/ids/guid_helper.h"

namespace Gameplay::Cosmetics {

namespace {

struct State {
  // A deque, because push_back leaves pointers to its elements valid: the lookups hand such
  // pointers out, and a growing vector would break them.
  std::deque<CosmeticInstanceData> items;
  std::map<std::string, std::string> wornInstanceBySlot;
};
constinit engine::Static<State> state;

const CosmeticInstanceData* FindItem(std::string CosmeticInstanceData::* field, std::string_view id) {
  const auto found = std::ranges::find(state->items, id, field);
  return found == state->items.end() ? nullptr : &*found;
}

void AnnounceSlot(const std::string& slotId) {
  CosmeticManager::OnSlotUpdated().Raise(slotId);
  CosmeticManager::OnEquippedItemsChanged().Raise();
}

}  // namespace

static const engine::StartupHook hook([] {
  WornBuffs::SetSource(&CosmeticManager::GetBuffValue);
  CosmeticManager::OnEquippedItemsChanged() += [] { WornBuffs::OnChanged().Raise(); };
});

bool CosmeticManager::CosmeticsEnabled() {
  return Zorv::Conditions::ConditionManager::IsConditionEnabled("CosmeticsEnabled");
}

int CosmeticManager::CosmeticCount() { return static_cast<int>(state->items.size()); }

bool CosmeticManager::HasItemEquipped() { return !state->wornInstanceBySlot.empty(); }

const CosmeticInstanceData* CosmeticManager::GetSlotItem(const std::string& slotId) {
  const auto worn = state->wornInstanceBySlot.find(slotId);
  return worn == state->wornInstanceBySlot.end() ? nullptr : GetCosmeticFromInstanceId(worn->second);
}

const CosmeticInstanceData* CosmeticManager::GetCosmeticFromInstanceId(std::string_view instanceId) {
  return FindItem(&CosmeticInstanceData::instanceId, instanceId);
}

const CosmeticInstanceData* CosmeticManager::GetCosmeticFromItemId(std::string_view itemId) {
  return FindItem(&CosmeticInstanceData::itemId, itemId);
}

void CosmeticManager::AddItem(const std::string& itemId) {
  // An item id is owned at most once. Adding it again creates nothing, but the inventory event is
  // still raised.
  if (!GetCosmeticFromItemId(itemId)) {
    state->items.push_back(
        {.itemId = itemId, .unlocked = true, .instanceId = Zorv::Helper::GUIDHelper::CreateAlphanumericGUID(32)});
  }
  OnInventoryUpdated().Raise();
}

void CosmeticManager::EquipItem(const std::string& instanceId, const std::string& slotId) {
  if (!GetCosmeticFromInstanceId(instanceId)) return;
  // Leaving the old slot first keeps an instance in one slot at most. A move from Head to Body
  // announces Head, then Body.
  UnequipItem(instanceId);
  state->wornInstanceBySlot[slotId] = instanceId;
  AnnounceSlot(slotId);
}

void CosmeticManager::UnequipItem(const std::string& instanceId) {
  auto& worn = state->wornInstanceBySlot;
  const auto slot = std::ranges::find_if(worn, [&](const auto& entry) { return entry.second == instanceId; });
  // The entry is out of the map before the event, so listeners find the slot empty. The extracted
  // node keeps the key alive during the call.
  if (slot != worn.end()) AnnounceSlot(worn.extract(slot).key());
}

double CosmeticManager::GetBuffValue(std::string_view buffId, CosmeticSourceType /*sourceType*/) {
  return WornBuffs::NeutralValue(buffId);
}

}  // namespace Gameplay::Cosmetics
