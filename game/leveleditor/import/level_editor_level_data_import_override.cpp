/*
 * Hands the products, rewards and unlocks of a drawn stage to the economy when the component is
 * created, with the rows as they are then, so Setup has to come first.
 */
#include "game/leveleditor/import/level_editor_level_data_import_override.h"

#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"

namespace LevelEditor {

void LevelEditorLevelDataImportOverride::WhenCreated() {
  Gameplay::Economy::CurrentLevelPropertiesAccessor::OverrideData(rows.products, rows.rewards, rows.unlocks);
}

void LevelEditorLevelDataImportOverride::Describe(engine::TypeOf<LevelEditorLevelDataImportOverride>& type) {
  type.Base<engine::Component>();
}
static const engine::Registered<LevelEditorLevelDataImportOverride> registered;

}  // namespace LevelEditor
