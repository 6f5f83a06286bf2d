// The list of the game's tables.
#pragma once

#include <memory>
#include <vector>

#include "game/data/store/base_data_asset.h"

namespace Zorv::Data {

struct DataStore : engine::Asset {
  static void Describe(engine::TypeOf<DataStore>& type);

  // In the order of indexing and initialisation. An entry may be empty.
  std::vector<std::shared_ptr<BaseDataAsset>> dataAssets;
};

}  // namespace Zorv::Data
