/*
 * Keeps two lists of the same shared records: the saved one, and the one in items with what this
 * game knows. A change to a record is therefore in both, while adding or removing one has to be
 * done in each. Setup must run before the rest, as it brings over older saves, drops null records
 * and fills items. Which items were looked at is saved apart, by item id.
 */
#include "game/cosmetics/wardrobe/cosmetic_inventory.h"

#include <algorithm>
#include <unordered_set>

#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/save/saved.h"

namespace Gameplay::Cosmetics {

namespace {

using namespace Zorv::Save;
using SaveValueListCosmeticInstanceData = SaveValueOf<CosmeticInventory::Records>;

// The list of older versions, which held a record for each copy. It is read once.
StaticSaved<CosmeticInventory, SaveValueListCosmeticInstanceData> savedCurrentCosmetics("CurrentCosmetics");
StaticSaved<CosmeticInventory, SaveValueListCosmeticInstanceData> savedSimplifiedCurrentCosmetics(
    "SimplifiedCurrentCosmetics");
// What the player has looked at.
StaticSaved<CosmeticInventory, SaveValueListString> savedUniqueAcquiredItemIds("AcquiredIDs");

constexpr int kExpOfMigratedItem = 7;

// The game puts this one on by itself, so nobody owns it.
constexpr std::string_view kDavizede = "cosmetic_mount_davizede";

// These have also what the player owned of items that this version of the game lacks.
CosmeticInventory::Records& SavedRecords() { return savedSimplifiedCurrentCosmetics->Value(); }

// The best copy of each item stays, and takes up what the others are worth.
CosmeticInventory::Records MergeCopies(CosmeticInventory::Records copies) {
  // Empty entries must go first, since the sort and the search below read through each pointer.
  std::erase_if(copies, [](const CosmeticRecord& copy) { return !copy || copy->itemId == kDavizede; });
  // With the highest level first, the first copy met of an item is its best. Among equal levels
  // the stable sort keeps the one that came first in the save.
  std::ranges::stable_sort(copies, std::ranges::greater(), &CosmeticInstanceData::level);
  CosmeticInventory::Records items;
  for (const CosmeticRecord& copy : copies) {
    const auto best = std::ranges::find(items, copy->itemId, &CosmeticInstanceData::itemId);
    if (best != items.end()) {
      (*best)->AddExp(copy->MergeValue());
      continue;
    }
    // Replaces the old experience before the later copies add theirs. If two other copies are
    // worth 5 and 2, the item ends with 7 + 5 + 2 = 14.
    copy->exp = kExpOfMigratedItem;
    copy->unlocked = true;
    items.push_back(copy);
  }
  return items;
}

bool HasSeen(const CosmeticRecord& record) {
  return std::ranges::count(savedUniqueAcquiredItemIds->Value(), record->itemId) > 0;
}

bool IsOf(const CosmeticRecord& record, std::string_view category) {
  return category.empty() || record->CosmeticType() == category;
}

}  // namespace

void CosmeticInventory::Setup() {
  // Only a save without the new list takes up the old one, so copies aren't merged a second time.
  if (!savedSimplifiedCurrentCosmetics->IsPopulated()) {
    savedSimplifiedCurrentCosmetics->SetValue(
        savedCurrentCosmetics->IsPopulated() ? MergeCopies(savedCurrentCosmetics->Value()) : Records());
  }
  // Comes after the merge, which still needs the old list.
  savedCurrentCosmetics->SetValue({});
  if (!savedUniqueAcquiredItemIds->IsPopulated()) savedUniqueAcquiredItemIds->SetValue({});

  std::erase(SavedRecords(), nullptr);
  std::unordered_set<std::string> known;
  for (const CosmeticRecord& record : SavedRecords()) known.insert(record->itemId);
  for (const std::string& id : CosmeticsDataAccessor::GetAllActiveCosmetics()) {
    // The insertion succeeds only for an id that isn't known yet, so a saved item keeps its record
    // and an id listed twice gets just one.
    if (known.insert(id).second) SavedRecords().push_back(std::make_shared<CosmeticInstanceData>(id));
  }
  // Emptied first, so that another Setup doesn't double the records. Those without a control stay
  // in the save alone.
  items.clear();
  std::ranges::copy_if(SavedRecords(), std::back_inserter(items), [](const CosmeticRecord& record) {
    return CosmeticsDataAccessor::TryGetControl(record->itemId) != nullptr;
  });
}

// Setup makes locked records, so even the first copy usually finds one, adds the worth of a level
// 0 copy to it and unlocks it.
void CosmeticInventory::AddItem(std::string_view itemId) {
  CosmeticRecord record = GetCosmeticFromItemId(itemId);
  if (record) {
    record->AddExp(CosmeticsDataAccessor::GetCosmeticXPValue(itemId, 0, 0));
  } else {
    record = items.emplace_back(std::make_shared<CosmeticInstanceData>(itemId));
    // The same record goes into the save; a separate one would miss later changes.
    SavedRecords().push_back(record);
  }
  record->unlocked = true;
}

// Takes ids of records, not of items. A record left in the save would be back after the next
// Setup. That Setup makes a new, locked one for an item that is still active.
void CosmeticInventory::RemoveItems(const std::vector<std::string>& instanceIds) {
  const auto isOne = [&](const CosmeticRecord& record) {
    return std::ranges::count(instanceIds, record->instanceId) > 0;
  };
  std::erase_if(items, isOne);
  std::erase_if(SavedRecords(), isOne);
}

// The member pointer chooses which id is compared, so both lookups share one search. The result is
// the record itself, and changes to it are saved.
CosmeticRecord CosmeticInventory::Find(std::string CosmeticInstanceData::* field, std::string_view id) const {
  const auto found = std::ranges::find_if(items, [&](const CosmeticRecord& record) { return (*record).*field == id; });
  return found == items.end() ? nullptr : *found;
}

// The list is the caller's own, but its records are the shared ones, locked ones included.
CosmeticInventory::Records CosmeticInventory::GetCosmeticsForCategory(std::string_view category) const {
  Records records;
  std::ranges::copy_if(items, std::back_inserter(records),
                       [&](const CosmeticRecord& record) { return IsOf(record, category); });
  return records;
}

CosmeticRecord CosmeticInventory::GetCosmeticFromInstanceId(std::string_view instanceId) const {
  return Find(&CosmeticInstanceData::instanceId, instanceId);
}

CosmeticRecord CosmeticInventory::GetCosmeticFromItemId(std::string_view itemId) const {
  return Find(&CosmeticInstanceData::itemId, itemId);
}

int CosmeticInventory::Count() const {
  return static_cast<int>(std::ranges::count_if(items, &CosmeticInstanceData::unlocked));
}

void CosmeticInventory::SetItemSeen(std::string_view itemId) {
  std::vector<std::string>& seen = savedUniqueAcquiredItemIds->Value();
  // Each id is kept once, however often the item is looked at.
  if (std::ranges::find(seen, itemId) == seen.end()) seen.emplace_back(itemId);
}

void CosmeticInventory::SetItemsOfCategorySeen(std::string_view category) {
  for (const CosmeticRecord& record : items) {
    // A locked item is passed over, so that it still counts as new when the player gets it.
    if (record->unlocked && IsOf(record, category)) SetItemSeen(record->itemId);
  }
}

bool CosmeticInventory::HasSeenItem(std::string_view itemId) const {
  if (std::ranges::count(savedUniqueAcquiredItemIds->Value(), itemId) == 0) return false;
  const CosmeticRecord record = GetCosmeticFromItemId(itemId);
  // An item that was looked at but is locked counts as unseen. Without any record, the saved id
  // alone decides.
  return !record || record->unlocked;
}

bool CosmeticInventory::HasNewItems(std::string_view category) const {
  return std::ranges::any_of(items, [&](const CosmeticRecord& record) {
    return record->unlocked && IsOf(record, category) && !HasSeen(record);
  });
}

}  // namespace Gameplay::Cosmetics
