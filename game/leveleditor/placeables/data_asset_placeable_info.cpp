/*
 * Describes the fields of a catalogue row to the engine and loads the table that holds the rows.
 * The field names given here are the ones by which the data is matched, so renaming one means
 * changing the stored table too.
 */
#include "game/leveleditor/placeables/data_asset_placeable_info.h"

#include "engine/assets/resources.h"
#include "engine/types/describe.h"
#include "game/localisation/localization_ids.h"

namespace LevelEditor {

void LevelEditorPlaceableInfoData::Describe(engine::TypeOf<LevelEditorPlaceableInfoData>& type) {
  type.Field("displayName", &LevelEditorPlaceableInfoData::displayName, Zorv::Localization::SearchLocalizationLocId())
      .Field("editorObjectTemplate", &LevelEditorPlaceableInfoData::editorObjectTemplate)
      .Field("displaySprite", &LevelEditorPlaceableInfoData::displaySprite)
      .Field("worldTemplate", &LevelEditorPlaceableInfoData::worldTemplate)
      .Field("cursorTemplate", &LevelEditorPlaceableInfoData::cursorTemplate)
      .Field("loadImportHelper", &LevelEditorPlaceableInfoData::loadImportHelper)
      .Field("rootObjectName", &LevelEditorPlaceableInfoData::rootObjectName);
}

static const engine::Registered<Data::DataAssetPlaceableInfo> registered;

}  // namespace LevelEditor

const Data::DataAssetPlaceableInfo::Rows& Data::DataAssetPlaceableInfo::Catalogue() {
  const auto table = engine::Resources::Load<DataAssetPlaceableInfo>("leveleditor/Placeables");
  // A missing table is an error and not an empty catalogue, so callers need no check of their own
  // for that case.
  if (!table) throw engine::Error("The level editor has no catalogue.");
  return table->Data();
}
