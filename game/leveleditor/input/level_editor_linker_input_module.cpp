/*
 * Runs the step in which an object that was just placed gets its partner. SetLinking chooses the
 * origin's own type as the next object to place and remembers the origin, HandleCursor draws the
 * line from it to the cell under the pointer, and a placement reaches OnObjectPlaced through
 * onPlacedObject. A placement, Escape and a vanished origin each ask the input manager for Create
 * mode, and SetActive(false) clears the line and the origin.
 */
#include "game/leveleditor/input/level_editor_linker_input_module.h"

#include "engine/input/input.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/placeables/i_level_editor_linkable.h"

namespace LevelEditor {

void LevelEditorLinkerInputModule::SetLinking(LevelEditorPlaceable& origin) {
  SelectObject(origin.ObjectTypeId());
  originObject = &origin;
}

void LevelEditorLinkerInputModule::OnObjectPlaced(LevelEditorPlaceable& placed) {
  auto* const partner = dynamic_cast<ILevelEditorLinkable*>(&placed);
  auto* const origin = dynamic_cast<ILevelEditorLinkable*>(originObject.Get());
  if (partner && origin) {
    // The link is stored on both sides, so each portal names the other by its unique id.
    partner->Link(origin->UniqueId());
    origin->Link(partner->UniqueId());
  }
  LevelEditorInputManager::Instance().SetModuleActive(LevelEditorInputMode::Create);
}

void LevelEditorLinkerInputModule::HandleInput() {
  // A copy is held because the base call may place the partner and end the mode, which clears
  // originObject.
  const engine::Ref<LevelEditorPlaceable> origin = originObject;
  LevelEditorCreateInputModule::HandleInput();
  if (!engine::Input::KeyWentDown(engine::Key::Escape)) return;
  if (origin) origin->Delete();
  LevelEditorInputManager::Instance().SetModuleActive(LevelEditorInputMode::Create);
}

void LevelEditorLinkerInputModule::HandleCursor() {
  LevelEditorCreateInputModule::HandleCursor();
  // The base call can also end the mode, and there may be no cell under the pointer to draw the
  // line to.
  if (!ModuleActive() || !currentCoordinate) return;
  // It went with the rest of the level.
  if (!originObject) {
    LevelEditorInputManager::Instance().SetModuleActive(LevelEditorInputMode::Create);
    return;
  }
  linkPreview->ShowLink(originObject->Owner().Position(),
                        LevelEditorGridManager::Instance().GetPositionForCoordinate(*currentCoordinate));
}

void LevelEditorLinkerInputModule::SetActive(bool active) {
  LevelEditorCreateInputModule::SetActive(active);
  if (active) return;
  linkPreview->HideLink();
  originObject = nullptr;
}

void LevelEditorLinkerInputModule::Describe(engine::TypeOf<LevelEditorLinkerInputModule>& type) {
  type.Base<LevelEditorCreateInputModule>().Field("linkPreview", &LevelEditorLinkerInputModule::linkPreview);
}
static const engine::Registered<LevelEditorLinkerInputModule> registered;

}  // namespace LevelEditor
