// A place in the editor where customers or staff appear.
#include <algorithm>

#include "engine/types/describe.h"
#include "game/leveleditor/placeables/level_editor_placeable.h"
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"

namespace LevelEditor {

class LevelEditorSpawner : public LevelEditorPlaceable {
 public:
  std::string_view ObjectTypeId() const override { return objectId; }
  int ObjectIndex() const override {
    const auto ofThisKind = LevelEditorPlaceableObjectManager::Instance().GetAllObjectsWithObjectId(objectId);
    return static_cast<int>(std::ranges::find(ofThisKind, this) - ofThisKind.begin());
  }

  static void Describe(engine::TypeOf<LevelEditorSpawner>& type) {
    type.Base<LevelEditorPlaceable>().Field("objectId", &LevelEditorSpawner::objectId);
  }

 private:
  std::string objectId{ObjectTypes::kStaffSpawn};  // Or that of customers, or of staff bought in the store.
};
static const engine::Registered<LevelEditorSpawner> registered;

}  // namespace LevelEditor
