#include "game/leveleditor/placeables/level_editor_spawner.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"

namespace LevelEditor {

int LevelEditorSpawner::ObjectIndex() const {
  const auto ofThisKind = LevelEditorPlaceableObjectManager::Instance().GetAllObjectsWithObjectId(objectId);
  return static_cast<int>(std::ranges::find(ofThisKind, this) - ofThisKind.begin());
}

void LevelEditorSpawner::Describe(engine::TypeOf<LevelEditorSpawner>& type) {
  type.Base<LevelEditorPlaceable>().Field("objectId", &LevelEditorSpawner::objectId);
}
static const engine::Registered<LevelEditorSpawner> registered;

}  // namespace LevelEditor
