// A field that names an item and finds its rows when they are first read.
#pragma once

#include "game/data/store/data_accessor.h"
#include "game/data/store/data_asset_game_entity.h"
#include "game/framework/ids/dropdown_variable.h"

namespace Zorv::Data {

namespace DataGameEntitiesHelper {

// The first table in the store with rows of exactly that class, or none.
template <class T>
DataAssetGameEntity<T>* TryGetGameEntityDataAsset() {
  const auto tables = DataAccessor::GetAllDataAssets<DataAssetGameEntity<T>>();
  return tables.empty() ? nullptr : tables.front();
}

}  // namespace DataGameEntitiesHelper

// The id of an item whose rows are of class T.
template <class T>
struct DropdownGameEntityIdentifier : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;

  // The ids to choose from.
  static std::vector<std::string> ItemIds() {
    const auto* table = DataGameEntitiesHelper::TryGetGameEntityDataAsset<T>();
    return table ? table->ItemIds() : std::vector<std::string>();
  }
};

// A file writes it as the item's id. It keeps the rows that it found, whatever a later fetch brings.
template <class T>
class DataGameEntityWrapper {
 public:
  DataGameEntityWrapper() = default;
  explicit DataGameEntityWrapper(std::string gameEntityId) : ManuallyPassedInId(std::move(gameEntityId)) {}

  const std::vector<const T*>& Data() const {
    if (!cachedData) Initialize();
    return *cachedData;
  }

  void Initialize() const {
    const std::string& id = ManuallyPassedInId.empty() ? gameEntityId.Value() : ManuallyPassedInId;
    const auto* table = DataGameEntitiesHelper::TryGetGameEntityDataAsset<T>();
    if (!table) {
      throw engine::Error("Could not find a Data Asset for Game Entity data type of: " + engine::SimpleName(typeid(T)));
    }
    cachedData = table->TryGetDataForItem(id);
    if (!cachedData) {
      throw engine::Error("Could not find Game Entity Data for item: '" + id + "' in data asset: " + table->Name());
    }
  }

  static void Describe(engine::TypeOf<DataGameEntityWrapper>& type) {
    type.Field("gameEntityId", &DataGameEntityWrapper::gameEntityId);
  }

 private:
  DropdownGameEntityIdentifier<T> gameEntityId;
  std::string ManuallyPassedInId;
  mutable const std::vector<const T*>* cachedData = nullptr;
};

}  // namespace Zorv::Data
