// A stage whose layout comes from a drawn level: its scene holds the scenery and the managers.
#pragma once

#include "game/leveleditor/import/level_editor_scene_import_handler.h"

namespace LevelEditor {

// Put it first in the scene, before all that looks for stations, counters and people's places.
class DrawnStage : public engine::Component {
 public:
  const LevelEditorLevelData& Level() const { return levelData; }
  // The middle of the row of counters, or of the southernmost where they don't stand in one.
  engine::Vec3 MiddleOfCounters() const;
  bool HasOneRowOfCounters() const;

  static void Describe(engine::TypeOf<DrawnStage>& type);

 private:
  void WhenCreated() override;
  std::vector<engine::Vec3> PlacesOfCounters() const;

  std::string level;  // Left empty, it is the one that is tried out.
  // Built as for a row of counters along z = 0, and moved to where that was drawn.
  std::vector<engine::Ref<engine::Object>> surroundings;

  LevelEditorLevelData levelData;
};

}  // namespace LevelEditor
