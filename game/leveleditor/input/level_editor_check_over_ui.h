// Tells clicks on the editor's interface from those on the grid.
#pragma once

#include "game/ui/camera/ui_event_extensions.h"

namespace LevelEditor::LevelEditorCheckOverUi {

inline bool IsPointerOverUIElement() {
  return UiEventExtensions::IsPointerOverObjectInLayers(engine::LayerMask::Of(engine::Object::kUiLayer));
}

}  // namespace LevelEditor::LevelEditorCheckOverUi
