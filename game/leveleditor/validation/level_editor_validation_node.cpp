#include "game/leveleditor/validation/level_editor_validation_node.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/leveleditor/validation/level_editor_validation_manager.h"

namespace LevelEditor {

void LevelEditorValidationNode::Register() {
  LevelEditorGridManager::Instance().RegisterStateFlag(currentCoordinate, nodeState);
  LevelEditorValidationManager::Instance().FlagForRevalidate();
}

void LevelEditorValidationNode::Unregister() {
  LevelEditorGridManager::Instance().UnregisterStateFlag(currentCoordinate, nodeState);
  LevelEditorValidationManager::Instance().FlagForRevalidate();
}

void LevelEditorValidationNode::OnInitialise(LevelEditorPlaceable&) {
  currentCoordinate = LevelEditorGridManager::Instance().GetNearestCoordinate(Owner().Position());
  Register();
}

// It may have swung round with its object.
void LevelEditorValidationNode::OnRotate() {
  Unregister();
  currentCoordinate = LevelEditorGridManager::Instance().GetNearestCoordinate(Owner().Position());
  Register();
}

void LevelEditorValidationNode::OnMove(LevelEditorCoordinate) { OnRotate(); }
void LevelEditorValidationNode::OnBeginDrag() { Unregister(); }
void LevelEditorValidationNode::OnEndDrag() { Register(); }
void LevelEditorValidationNode::OnDelete() { Unregister(); }

void LevelEditorValidationNode::Describe(engine::TypeOf<LevelEditorValidationNode>& type) {
  type.Base<engine::Component>().Field("nodeState", &LevelEditorValidationNode::nodeState);
}
static const engine::Registered<LevelEditorValidationNode> registered;

}  // namespace LevelEditor
