// A table whose rows are found by the id of their item. It is declared like a DataAsset.
#pragma once

#include <map>

#include "engine/base/ordered_map.h"
#include "game/data/store/data_asset.h"
#include "game/data/store/data_game_entity.h"

namespace Zorv::Data {

// T derives from DataGameEntity. Every answer is about the rows in effect, and stays valid for the run.
template <class T>
class DataAssetGameEntity : public DataAsset<T> {
 public:
  // An item's rows, in the order of the table; never empty.
  using ItemRows = std::vector<const T*>;
  using Lookup = engine::OrderedMap<std::string, ItemRows>;

  // Both sorted by id.
  const std::vector<std::string>& ItemIds() const { return IndexInEffect().itemIds; }
  const Lookup& DataItemLookup() const { return IndexInEffect().lookup; }
  int TotalItems() const { return static_cast<int>(ItemIds().size()); }

  // An unknown id is an error.
  const ItemRows& GetDataForItem(std::string_view itemId) const { return DataItemLookup().at(itemId); }
  const T& GetFirstDataForItem(std::string_view itemId) const { return *GetDataForItem(itemId).front(); }

  const ItemRows* TryGetDataForItem(std::string_view itemId) const {
    const Lookup& lookup = DataItemLookup();
    const auto found = lookup.find(itemId);
    return found == lookup.end() ? nullptr : &found->second;
  }
  const T* GetFirstDataForItemOrNull(std::string_view itemId) const {
    const ItemRows* rows = TryGetDataForItem(itemId);
    return rows ? rows->front() : nullptr;
  }

  // Indexes the rows in effect now; otherwise the first look-up does.
  void RefreshDataItemLookup() const { IndexInEffect(); }
  void OnPostDataDownloadedAndProcessed() override { RefreshDataItemLookup(); }

 private:
  struct Index {
    std::vector<std::string> itemIds;
    Lookup lookup;
  };

  const Index& IndexInEffect() const {
    const std::vector<T>& rows = this->Data();
    const auto known = indexes.find(&rows);
    return known != indexes.end() ? known->second : indexes[&rows] = ProcessRefreshDataItemLookup(rows);
  }

  static Index ProcessRefreshDataItemLookup(const std::vector<T>& rows) {
    Lookup unsorted;
    for (const T& row : rows) unsorted[row.GetItemId()].push_back(&row);
    Index index;
    for (const auto& item : unsorted) index.itemIds.push_back(item.first);
    std::ranges::stable_sort(index.itemIds, &ItemIdPrecedes);
    for (const std::string& id : index.itemIds) index.lookup[id] = std::move(unsorted.at(id));
    return index;
  }

  // One for each set of rows that has been in effect.
  mutable std::map<const std::vector<T>*, Index> indexes;
};

}  // namespace Zorv::Data
