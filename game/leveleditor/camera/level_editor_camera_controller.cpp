/*
 * Collects the camera behaviours below its object once, at creation, and from then on passes each
 * switch of mode or of interaction to all of them. A behaviour is on just while its own mode
 * equals the one asked for, so the calls have no effect before WhenCreated has filled the list.
 */
#include "game/leveleditor/camera/level_editor_camera_controller.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace LevelEditor {

using namespace engine;

void LevelEditorCameraBehaviour::Describe(TypeOf<LevelEditorCameraBehaviour>& type) {
  type.Base<Component>().Field("cameraMode", &LevelEditorCameraBehaviour::cameraMode);
}

void LevelEditorCameraController::WhenCreated() {
  for (LevelEditorCameraBehaviour* behaviour : Owner().AllBelow<LevelEditorCameraBehaviour>()) {
    cameraBehaviours.emplace_back(behaviour);
  }
  EnableCameraMode(startCameraMode);
}

void LevelEditorCameraController::EnableCameraMode(LevelEditorCameraMode mode) {
  // Each one is told, also when nothing changes for it. Asking for None turns on those whose mode
  // was left at its default.
  for (const auto& behaviour : cameraBehaviours) behaviour->EnableCameraBehaviour(behaviour->CameraMode() == mode);
}

void LevelEditorCameraController::SetInteractionEnabled(bool enable) {
  for (const auto& behaviour : cameraBehaviours) behaviour->SetInteractionEnabled(enable);
}

void LevelEditorCameraController::Describe(TypeOf<LevelEditorCameraController>& type) {
  type.Base<Component>()
      .Field("startCameraMode", &LevelEditorCameraController::startCameraMode)
      .Operation("SetInteractionEnabled", &LevelEditorCameraController::SetInteractionEnabled);
}
static const Registered<LevelEditorCameraController> registered;

}  // namespace LevelEditor
