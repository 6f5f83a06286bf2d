/*
 * Registers the placeable table and describes its row by a single field, the display name.
 */
#include "game/economy/looks/data_asset_placeable_info.h"

#include "engine/types/describe.h"

namespace Data {

void LevelEditorPlaceableInfoData::Describe(engine::TypeOf<LevelEditorPlaceableInfoData>& type) {
  type.Field("displayName", &LevelEditorPlaceableInfoData::displayName);
}

static const engine::Registered<DataAssetPlaceableInfo> registered;

}  // namespace Data
