// The catalogue of what the level editor can place.
#pragma once

#include "game/data/store/data_asset.h"

namespace Data {

// TODO(leveleditor): it has no templates or icon, and the table has no file.
struct LevelEditorPlaceableInfoData {
  std::string displayName;

  static void Describe(engine::TypeOf<LevelEditorPlaceableInfoData>& type);
};

struct DataAssetPlaceableInfo : Zorv::Data::DataAsset<LevelEditorPlaceableInfoData> {};

}  // namespace Data
