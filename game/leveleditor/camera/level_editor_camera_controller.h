// Switches the editor's view between being dragged and being pushed from the edges of the screen.
#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace LevelEditor {

enum class LevelEditorCameraMode { None, TouchToMove, ScreenEdgePush };

// One way to move the camera, on a child of the controller.
class LevelEditorCameraBehaviour : public engine::Component {
 public:
  LevelEditorCameraMode CameraMode() const { return cameraMode; }
  void EnableCameraBehaviour(bool enable) { OnEnableCameraBehaviour(enable); }
  void SetInteractionEnabled(bool enable) { OnSetInteractionEnabled(enable); }

  static void Describe(engine::TypeOf<LevelEditorCameraBehaviour>& type);

 private:
  virtual void OnEnableCameraBehaviour(bool enable) = 0;
  virtual void OnSetInteractionEnabled(bool enable) = 0;

  LevelEditorCameraMode cameraMode = LevelEditorCameraMode::None;
};

class LevelEditorCameraController : public engine::Component {
 public:
  void EnableCameraMode(LevelEditorCameraMode mode);
  void SetInteractionEnabled(bool enable);

  static void Describe(engine::TypeOf<LevelEditorCameraController>& type);

 private:
  void WhenCreated() override;

  LevelEditorCameraMode startCameraMode = LevelEditorCameraMode::TouchToMove;

  std::vector<engine::Ref<LevelEditorCameraBehaviour>> cameraBehaviours;
};

}  // namespace LevelEditor
