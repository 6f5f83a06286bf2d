#include "game/leveleditor/placeables/level_editor_behaviour_event.h"

#include "engine/types/describe.h"

namespace LevelEditor {

void LevelEditorBehaviourEvent::Describe(engine::TypeOf<LevelEditorBehaviourEvent>& type) {
  type.Base<engine::Component>()
      .Field("onSetSelected", &LevelEditorBehaviourEvent::onSetSelected)
      .Field("onMove", &LevelEditorBehaviourEvent::onMove)
      .Field("onRotate", &LevelEditorBehaviourEvent::onRotate)
      .Field("onDelete", &LevelEditorBehaviourEvent::onDelete)
      .Field("onInitialise", &LevelEditorBehaviourEvent::onInitialise);
}
static const engine::Registered<LevelEditorBehaviourEvent> registered;

}  // namespace LevelEditor
