// Base of what stands on a placed object, or below it, and hears what happens to it.
#pragma once

#include "engine/scene/component.h"
#include "game/leveleditor/grid/level_editor_coordinate.h"

namespace LevelEditor {

class LevelEditorPlaceable;

class LevelEditorPlaceableBehaviour : public engine::Component {
 public:
  // The object was placed or loaded, and stands where it belongs.
  virtual void OnInitialise(LevelEditorPlaceable& /*placeable*/) {}
  virtual void OnMove(LevelEditorCoordinate /*cell*/) {}
  virtual void OnRotate() {}
  virtual void OnSelect() {}
  virtual void OnDeselect() {}
  virtual void OnBeginDrag() {}
  virtual void OnEndDrag() {}
  // The last that it hears.
  virtual void OnDelete() {}
};

}  // namespace LevelEditor
