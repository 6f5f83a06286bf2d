/*
 * Completes the store once its file is read: tables that the file lists keep their place, and
 * those of its folders follow.
 */
#include "game/data/store/data_store.h"

#include <algorithm>

#include "engine/assets/resources.h"
#include "engine/types/describe.h"

namespace Zorv::Data {

void DataStore::AddTablesOfFolders() {
  for (const std::string& folder : folders) {
    for (const auto& table : engine::Resources::LoadAll<BaseDataAsset>(folder)) {
      // A table may be listed and lie in a folder too, but is added once. Exclusion doesn't affect
      // listed ones.
      const bool isListed = std::ranges::find(dataAssets, table) != dataAssets.end();
      if (!isListed && !table->ExcludeDataFromDataStore()) dataAssets.push_back(table);
    }
  }
}

void DataStore::Describe(engine::TypeOf<DataStore>& type) {
  type.Base<engine::Asset>()
      .Field("dataAssets", &DataStore::dataAssets)
      .Field("folders", &DataStore::folders)
      .AfterRead(&DataStore::AddTablesOfFolders);
}
static const engine::Registered<DataStore> registered;

}  // namespace Zorv::Data
