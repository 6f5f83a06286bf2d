// Lets a scene say what happens when its placed object is moved, turned, selected or deleted.
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/leveleditor/placeables/level_editor_placeable_behaviour.h"

namespace LevelEditor {

// Passes a placeable's news on as scene events. The cell and the placeable given as arguments are
// dropped, so a listener learns that something happened but not where or to what.
class LevelEditorBehaviourEvent : public LevelEditorPlaceableBehaviour {
 public:
  void OnInitialise(LevelEditorPlaceable&) override { onInitialise.Raise(); }
  // Comes once a move is complete, with the object already at its new cell; the steps of a drag
  // don't raise it.
  void OnMove(LevelEditorCoordinate) override { onMove.Raise(); }
  void OnRotate() override { onRotate.Raise(); }
  // Selecting and deselecting share one event, so a listener can bind its state directly to the
  // value.
  void OnSelect() override { onSetSelected.Raise(true); }
  void OnDeselect() override { onSetSelected.Raise(false); }
  // Raised while the object is still active and registered; LevelEditorPlaceable switches it off
  // afterwards.
  void OnDelete() override { onDelete.Raise(); }

  static void Describe(engine::TypeOf<LevelEditorBehaviourEvent>& type) {
    type.Base<engine::Component>()
        .Field("onSetSelected", &LevelEditorBehaviourEvent::onSetSelected)
        .Field("onMove", &LevelEditorBehaviourEvent::onMove)
        .Field("onRotate", &LevelEditorBehaviourEvent::onRotate)
        .Field("onDelete", &LevelEditorBehaviourEvent::onDelete)
        .Field("onInitialise", &LevelEditorBehaviourEvent::onInitialise);
  }

 private:
  engine::SceneEvent<bool> onSetSelected;
  engine::SceneEvent<> onMove;
  engine::SceneEvent<> onRotate;
  engine::SceneEvent<> onDelete;
  engine::SceneEvent<> onInitialise;
};
static const engine::Registered<LevelEditorBehaviourEvent> registered;

}  // namespace LevelEditor
