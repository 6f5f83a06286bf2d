// The editor's camera, which the designer drags over the floor and zooms with the wheel.
#pragma once

#include <vector>

#include "engine/draw/mesh_renderer.h"
#include "game/ui/camera/camera_touch_to_move.h"

namespace LevelEditor {

// The game's own, with floors as its bounds, and with word of its zoom.
class LevelEditorCameraTouchToMove : public Zorv::General::CameraTouchToMove {
 public:
  LevelEditorCameraTouchToMove();

  // From 0, the farthest, to 1, the closest.
  engine::Event<float> zoomFractionUpdatedAction;

  float CurrentCamZoomLevel() const { return GetCameraZoomLevel(); }
  void SetZoomValue(float level) { SetCameraZoomLevel(level); }
  void SetZoomFractionLevel(float fraction, bool instant);

  engine::Vec3 CurrentPosition() const { return cam->Owner().Position(); }
  void SetPosition(engine::Vec3 position);
  // To where it stood at first, and to that zoom.
  void ResetCamera();
  // All of the drawing, as far as the zoom allows.
  void ShowLevel();

  void Enable() { SetEnabled(true); }
  // It stays as it is, also when it is enabled again.
  void Disable();
  void EnableTouchInput(bool enable) { EnableUserInput(enable); }

  void AddBoundsRenderer(engine::MeshRenderer& renderer);
  void RemoveBoundsRenderer(const engine::MeshRenderer& renderer);

  static void Describe(engine::TypeOf<LevelEditorCameraTouchToMove>& type);

 private:
  void WhenCreated() override;
  void SetCameraZoomLevel(float level) override;
  engine::Vec3 NearestInBounds(engine::Vec3 point) const override;

  std::vector<engine::Ref<engine::MeshRenderer>> boundsRenderers;
  engine::Vec3 castPlaneNormal = engine::Vec3::Up();
  engine::Vec3 castPlaneCenter;

  float startZoom = 0;
};

}  // namespace LevelEditor
