// The panel beside the grid that tells of the selected object and changes it.
#pragma once

#include "game/leveleditor/menus/level_editor_placeable_options.h"

namespace LevelEditor {

class LevelEditorOptionsDisplay : public engine::Component {
 public:
  void SelectObject(LevelEditorPlaceable& placeable);
  void SelectNone();
  void SetActive(bool active) { Owner().SetActive(active); }

  static void Describe(engine::TypeOf<LevelEditorOptionsDisplay>& type);
};

}  // namespace LevelEditor
