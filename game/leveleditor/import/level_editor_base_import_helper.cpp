/*
 * Puts a made object where its record was drawn, and only then calls HandleMetaData, so that an
 * override of it finds the position and rotation already set.
 */
#include "game/leveleditor/import/level_editor_base_import_helper.h"

#include "engine/types/describe.h"

namespace LevelEditor {

void LevelEditorBaseImportHelper::Setup(engine::Vec3 position, const LevelEditorPlaceableData& record) {
  Owner().SetPosition(position);
  Owner().SetEuler(record.EulerAngles());
  HandleMetaData(record);
}

void LevelEditorBaseImportHelper::Describe(engine::TypeOf<LevelEditorBaseImportHelper>& type) {
  type.Base<engine::Component>();
}
static const engine::Registered<LevelEditorBaseImportHelper> registered;

}  // namespace LevelEditor
