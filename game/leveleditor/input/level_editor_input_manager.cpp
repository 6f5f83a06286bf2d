/*
 * Hands mouse and keys to the module of the current mode. The manager gathers the modules below it
 * when it is created, and a change of mode asks each of them whether it is meant, which switches
 * the old one off and the new one on in the same pass. In each frame the current module handles
 * presses first and the cursor after that. The static helpers give modules the floor position
 * under the pointer as a cell or a snapped point.
 */
#include "game/leveleditor/input/level_editor_input_manager.h"

#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/input/level_editor_check_over_ui.h"
#include "game/leveleditor/menus/level_editor_ui_manager.h"
#include "game/leveleditor/one_in_scene.h"
#include "game/ui/camera/camera_extensions.h"

namespace LevelEditor {

using namespace engine;

// Has no value when the pointer doesn't meet the floor; both callers then fall back to a default.
static std::optional<Vec3> FloorUnderCursor() {
  return CameraExtensions::TryGetTouchIntersectionPoint(*Ref<Camera>(Camera::Main()), Input::PointerPosition(),
                                                        Plane{});
}

LevelEditorCoordinate LevelEditorBaseInputModule::GetCoordinateUnderCursor() {
  const std::optional<Vec3> place = FloorUnderCursor();
  return place ? LevelEditorGridManager::Instance().GetNearestCoordinate(*place) : LevelEditorCoordinate{};
}

Vec3 LevelEditorBaseInputModule::GetGridPosUnderCursor() {
  const std::optional<Vec3> place = FloorUnderCursor();
  return place ? LevelEditorGridManager::Instance().SnapPositionToCoordinate(*place) : Vec3{};
}

bool LevelEditorBaseInputModule::IsCursorOverUi() { return LevelEditorCheckOverUi::IsPointerOverUIElement(); }

bool LevelEditorBaseInputModule::AnyScreensOpen() { return LevelEditorUIManager::Instance().AnyScreensOpen(); }

bool LevelEditorBaseInputModule::SetModuleActive(LevelEditorInputMode targetMode) {
  const bool isMeant = targetMode == InputMode();
  // SetActive is called only on a real change, so setting the current mode again doesn't reset its
  // module.
  if (moduleActive != isMeant) {
    moduleActive = isMeant;
    SetActive(isMeant);
    // Runs at once, so the module knows the pointer's place without waiting for the next frame.
    if (isMeant) HandleCursor();
  }
  return isMeant;
}

void LevelEditorBaseInputModule::Describe(TypeOf<LevelEditorBaseInputModule>& type) { type.Base<Component>(); }

LevelEditorInputManager& LevelEditorInputManager::Instance() { return OneInScene<LevelEditorInputManager>(); }

// The list is filled only here: a module that is added below later isn't served.
void LevelEditorInputManager::WhenCreated() {
  for (LevelEditorBaseInputModule* module : Owner().AllBelow<LevelEditorBaseInputModule>()) {
    inputModules.emplace_back(module);
  }
}

void LevelEditorInputManager::WhenStarted() { SetModuleActive(LevelEditorInputMode::Standard); }

LevelEditorBaseInputModule* LevelEditorInputManager::SetModuleActive(LevelEditorInputMode mode) {
  currentMode = mode;
  // Cleared first, so that a mode without a module leaves none current instead of the former one.
  currentModule = nullptr;
  for (const auto& module : inputModules) {
    // The loop doesn't stop at a match, because the modules after it may still have to be switched
    // off.
    if (module->SetModuleActive(mode)) currentModule = module;
  }
  // Raised last, so listeners already find the new mode and module in place.
  onSetMode.Raise(mode);
  return currentModule.Get();
}

LevelEditorBaseInputModule* LevelEditorInputManager::GetModule(LevelEditorInputMode mode) const {
  for (const auto& module : inputModules) {
    if (module->InputMode() == mode) return module.Get();
  }
  return nullptr;
}

void LevelEditorInputManager::EachFrame() {
  // Releases don't count here; a module that needs them looks for them in HandleCursor.
  const bool isPressed = !Input::Keystrokes().empty() || Input::PointerWentDown() || Input::RightButtonWentDown();
  if (currentModule && isPressed) currentModule->HandleInput();
  // Checked anew, because HandleInput may have changed the mode: the cursor then goes to the new
  // module, or to none.
  if (currentModule) currentModule->HandleCursor();
}

void LevelEditorInputManager::Describe(TypeOf<LevelEditorInputManager>& type) { type.Base<Component>(); }
static const Registered<LevelEditorInputManager> registered;

}  // namespace LevelEditor
