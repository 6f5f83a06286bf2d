// A place in the editor where customers or staff appear.
#pragma once

#include "game/leveleditor/placeables/level_editor_placeable.h"

namespace LevelEditor {

class LevelEditorSpawner : public LevelEditorPlaceable {
 public:
  std::string_view ObjectTypeId() const override { return objectId; }
  int ObjectIndex() const override;

  static void Describe(engine::TypeOf<LevelEditorSpawner>& type);

 private:
  std::string objectId{ObjectTypes::kStaffSpawn};  // Or that of customers, or of staff bought in the store.
};

}  // namespace LevelEditor
