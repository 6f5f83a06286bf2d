#include "game/leveleditor/placeables/data_asset_placeable_info.h"

#include "engine/types/describe.h"

namespace LevelEditor {

void LevelEditorPlaceableInfoData::Describe(engine::TypeOf<LevelEditorPlaceableInfoData>& type) {
  type.Field("displayName", &LevelEditorPlaceableInfoData::displayName)
      .Field("editorObjectTemplate", &LevelEditorPlaceableInfoData::editorObjectTemplate)
      .Field("displaySprite", &LevelEditorPlaceableInfoData::displaySprite)
      .Field("worldTemplate", &LevelEditorPlaceableInfoData::worldTemplate)
      .Field("cursorTemplate", &LevelEditorPlaceableInfoData::cursorTemplate)
      .Field("rootObjectName", &LevelEditorPlaceableInfoData::rootObjectName);
}

static const engine::Registered<Data::DataAssetPlaceableInfo> registered;

}  // namespace LevelEditor
