// The list of the game's tables.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/data/store/base_data_asset.h"

namespace Zorv::Data {

struct DataStore : engine::Asset {
  static void Describe(engine::TypeOf<DataStore>& type);

  // In the order of indexing and initialisation: those that the file lists, then those of its folders by path. An
  // entry may be empty.
  std::vector<std::shared_ptr<BaseDataAsset>> dataAssets;
  std::vector<std::string> folders;

 private:
  void AddTablesOfFolders();
};

}  // namespace Zorv::Data
