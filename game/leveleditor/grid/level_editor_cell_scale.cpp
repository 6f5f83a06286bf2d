// Makes what is drawn one unit wide as wide as a cell of the editor's grid.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"

namespace LevelEditor {

class LevelEditorCellScale : public engine::Component {
 public:
  static void Describe(engine::TypeOf<LevelEditorCellScale>& type) { type.Base<engine::Component>(); }

 private:
  void WhenCreated() override {
    Owner().SetLocalScale(engine::Vec3::One() * LevelEditorGridManager::Instance().GridSize());
  }
};
static const engine::Registered<LevelEditorCellScale> registered;

}  // namespace LevelEditor
