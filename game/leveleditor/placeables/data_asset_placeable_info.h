// The catalogue of what the level editor can place.
#pragma once

#include <memory>
#include <string>

#include "engine/draw/sprite.h"
#include "game/data/store/data_asset.h"
#include "game/leveleditor/import/level_editor_base_import_helper.h"
#include "game/leveleditor/placeables/level_editor_placeable.h"
#include "game/leveleditor/validation/level_editor_cursor_preview.h"

namespace LevelEditor {

struct LevelEditorPlaceableInfoData {
  std::string displayName;                                 // The id of its text.
  engine::Ref<LevelEditorPlaceable> editorObjectTemplate;  // It gives the row its type.
  std::shared_ptr<engine::Sprite> displaySprite;
  engine::Ref<engine::Object> worldTemplate;  // What stands for it on a stage; may be none.
  engine::Ref<LevelEditorCursorPreview> cursorTemplate;
  engine::Ref<LevelEditorBaseImportHelper> loadImportHelper;  // The kind that fits it to the stage.
  std::string rootObjectName;                                 // The path in the stage's scene below which it is put.

  std::string_view ObjectTypeId() const { return editorObjectTemplate->ObjectTypeId(); }

  static void Describe(engine::TypeOf<LevelEditorPlaceableInfoData>& type);
};

}  // namespace LevelEditor

namespace Data {

// "leveleditor/Placeables". It stands apart from the game's other tables, whose start would otherwise load the editor's
// objects each time.
struct DataAssetPlaceableInfo : Zorv::Data::DataAsset<LevelEditor::LevelEditorPlaceableInfoData> {
  static const Rows& Catalogue();
};

}  // namespace Data
