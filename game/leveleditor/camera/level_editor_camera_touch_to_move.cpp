/*
 * Fits the game's touch camera to the editor: it sets its own speeds and zoom range, keeps the
 * view to a list of floors that can change, and raises an event when the zoom changes. Zoom is
 * held as a level, where smaller is closer, and shown outside as a fraction from 0 to 1. Fractions
 * become levels in SetZoomFractionLevel, and SetCameraZoomLevel turns levels back for the event.
 * Once created, it frames the drawing anew each time a level is loaded.
 */
#include "game/leveleditor/camera/level_editor_camera_touch_to_move.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/leveleditor/camera/level_editor_camera_bounds.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/manager/level_editor_manager.h"

namespace LevelEditor {

using namespace engine;

LevelEditorCameraTouchToMove::LevelEditorCameraTouchToMove() {
  touchCameraLerpStrengh = 3;
  idleCameraLerpStrength = 5;
  zoomRange = {30, 90};
  mouseZoomSpeed = 250;
  touchScreenFullZoomInInches = 2.5F;
  zoomLerpStrength = 10;
}

void LevelEditorCameraTouchToMove::WhenCreated() {
  castPlane = Plane::Through(castPlaneCenter, castPlaneNormal);
  CameraTouchToMove::WhenCreated();
  // ResetCamera returns to this level, and ShowLevel never asks for a closer one.
  startZoom = GetCameraZoomLevel();
  LevelEditorManager::Instance().onLevelLoad += {this, &LevelEditorCameraTouchToMove::ShowLevel};
}

void LevelEditorCameraTouchToMove::SetCameraZoomLevel(float level) {
  // An unchanged level raises nothing. The ends of the range are swapped in both conversions: with
  // 30 to 90, level 90 is 0, 60 is 0.5 and 30 is 1.
  if (Approximately(level, GetCameraZoomLevel())) return;
  CameraTouchToMove::SetCameraZoomLevel(level);
  zoomFractionUpdatedAction.Raise(InverseLerp(zoomRange.y, zoomRange.x, level));
}

void LevelEditorCameraTouchToMove::SetZoomFractionLevel(float fraction, bool instant) {
  targetZoomLevel = Lerp(zoomRange.y, zoomRange.x, fraction);
  // Without instant only the target changes here, and the current level stays.
  if (instant) SetCameraZoomLevel(targetZoomLevel);
}

void LevelEditorCameraTouchToMove::SetPosition(Vec3 position) {
  cam->Owner().SetPosition(position);
  TakeOver();
}

void LevelEditorCameraTouchToMove::ResetCamera() {
  SetCameraZoomLevel(startZoom);
  SetPosition(startCamPos);
}

void LevelEditorCameraTouchToMove::ShowLevel() {
  LevelEditorGridManager& grid = LevelEditorGridManager::Instance();
  const Vec3 min = grid.GetMinBound();
  const Vec3 max = grid.GetMaxBound();
  if (max.z <= min.z) return;  // Nothing was drawn.

  // The bounds are counted from the grid's corner, half a cell before the position of cell 0, 0.
  const Vec3 corner = grid.GetPositionForCoordinate(0, 0) - Vec3{1, 0, 1} * grid.HalfGridSize();
  LookAt(corner + (min + max) / 2, /*instant=*/true);
  // The floor is seen from above at a slant, and the interface covers some of the view.
  constexpr float kShareInSight = 0.75F;
  // Seen at a slant, the depth looks shorter: straight down, Forward().y is -1 and all of it
  // counts, at 30 degrees below the horizon only half.
  const float height = (max.z - min.z) * -cam->Owner().Forward().y;
  // The width is turned into the height it needs, and the larger wins. A height of 6 and a width
  // of 12 at aspect 1.5 give 8, so half is 4, and a share of 0.75 makes it 5.33.
  const float halfHeight = Max(height, (max.x - min.x) / cam->Aspect()) / 2;
  const float zoom = Max(halfHeight / kShareInSight, startZoom);
  // Going by the fraction sets the target along with the level.
  SetZoomFractionLevel(InverseLerp(zoomRange.y, zoomRange.x, zoom), /*instant=*/true);
}

void LevelEditorCameraTouchToMove::Disable() {
  SetEnabled(false);
  TakeOver();
}

void LevelEditorCameraTouchToMove::AddBoundsRenderer(MeshRenderer& renderer) {
  // Adds aren't counted: one removal takes a renderer out, however often it was added.
  if (std::ranges::count(boundsRenderers, &renderer, &Ref<MeshRenderer>::Get) == 0) {
    boundsRenderers.emplace_back(&renderer);
  }
}

void LevelEditorCameraTouchToMove::RemoveBoundsRenderer(const MeshRenderer& renderer) {
  std::erase_if(boundsRenderers, [&renderer](const Ref<MeshRenderer>& listed) { return listed == &renderer; });
}

Vec3 LevelEditorCameraTouchToMove::NearestInBounds(Vec3 point) const {
  return NearestPointInBounds(boundsRenderers, point);
}

void LevelEditorCameraTouchToMove::Describe(TypeOf<LevelEditorCameraTouchToMove>& type) {
  type.Base<CameraTouchToMove>()
      .Field("boundsRenderers", &LevelEditorCameraTouchToMove::boundsRenderers)
      .Field("castPlaneNormal", &LevelEditorCameraTouchToMove::castPlaneNormal)
      .Field("castPlaneCenter", &LevelEditorCameraTouchToMove::castPlaneCenter);
}
static const Registered<LevelEditorCameraTouchToMove> registered;

}  // namespace LevelEditor
