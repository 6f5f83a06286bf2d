// Fits an object that the import has made to what was drawn.
#pragma once

#include <map>
#include <string>

#include "engine/scene/object.h"
#include "game/leveleditor/import/level_editor_post_import_marker.h"
#include "game/leveleditor/level/level_editor_level_data.h"

namespace LevelEditor {

// It lies on its object while the import runs. Each type of placed object names the kind of helper that it takes.
class LevelEditorBaseImportHelper : public engine::Component {
 public:
  // By the unique ids of their records.
  using MadeObjects = std::map<std::string, engine::Ref<engine::Object>>;

  virtual void Setup(engine::Vec3 position, const LevelEditorPlaceableData& record);
  virtual void HandleMetaData(const LevelEditorPlaceableData& /*record*/) {}
  // Once all objects are there.
  virtual void PostLoad(const LevelEditorPlaceableData& /*record*/, const MadeObjects& /*madeObjects*/) {}
  // The object stays.
  virtual void CleanUp() { DestroyComponent(); }
  virtual void CompileMarkers(LevelEditorPostImportMarkers& /*markers*/, float /*cellSize*/) const {}

  static void Describe(engine::TypeOf<LevelEditorBaseImportHelper>& type);

 protected:
  // An object that isn't turned looks to the south, as all pictures do.
  engine::Vec3 Facing() const { return -Owner().Forward(); }
};

}  // namespace LevelEditor
