// A point on a placed object that blocks or reserves the cell under it, while its object rests.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/placeables/level_editor_placeable_behaviour.h"
#include "game/leveleditor/validation/level_editor_validation_manager.h"

namespace LevelEditor {

// Keeps its state registered on one cell and remembers which, so that the same registration can be
// taken back. Both changes flag the layout for another look.
class LevelEditorValidationNode : public LevelEditorPlaceableBehaviour {
 public:
  void OnInitialise(LevelEditorPlaceable&) override {
    currentCoordinate = LevelEditorGridManager::Instance().GetNearestCoordinate(Owner().Position());
    Register();
  }
  // The given cell is ignored: the node may sit away from the middle of its object, so it works
  // out its cell from its own position.
  void OnMove(LevelEditorCoordinate) override { OnRotate(); }
  // It may have swung round with its object.
  void OnRotate() override {
    // Must come before the new coordinate is stored, because Unregister clears the remembered
    // cell. The other way round, the old cell would keep its flag.
    Unregister();
    currentCoordinate = LevelEditorGridManager::Instance().GetNearestCoordinate(Owner().Position());
    Register();
  }
  void OnBeginDrag() override { Unregister(); }
  // Registers on the remembered cell without working it out again.
  void OnEndDrag() override { Register(); }
  void OnDelete() override { Unregister(); }

  static void Describe(engine::TypeOf<LevelEditorValidationNode>& type) {
    type.Base<engine::Component>().Field("nodeState", &LevelEditorValidationNode::nodeState);
  }

 private:
  void Register() {
    LevelEditorGridManager::Instance().RegisterStateFlag(currentCoordinate, nodeState);
    // Only a flag, so a move that unregisters and registers leads to one look, not two.
    LevelEditorValidationManager::Instance().FlagForRevalidate();
  }
  void Unregister() {
    LevelEditorGridManager::Instance().UnregisterStateFlag(currentCoordinate, nodeState);
    LevelEditorValidationManager::Instance().FlagForRevalidate();
  }

  // Must stay the same while registered, since Unregister takes back whatever value stands here
  // then.
  LevelEditorGridState nodeState = LevelEditorGridState::Blocked;
  LevelEditorCoordinate currentCoordinate;
};
static const engine::Registered<LevelEditorValidationNode> registered;

}  // namespace LevelEditor
