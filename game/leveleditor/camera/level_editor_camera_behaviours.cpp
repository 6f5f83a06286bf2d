// The two ways in which the editor's camera moves.
#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/input/screen.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"
#include "game/leveleditor/camera/level_editor_camera_bounds.h"
#include "game/leveleditor/camera/level_editor_camera_controller.h"
#include "game/ui/camera/camera_extensions.h"
#include "game/ui/camera/camera_touch_to_move.h"
#include "game/ui/scene/ui_rect_extensions.h"

namespace LevelEditor {

using namespace engine;

// The designer drags the floor.
class LevelEditorCameraBehaviourTouchToMove : public LevelEditorCameraBehaviour {
 public:
  static void Describe(TypeOf<LevelEditorCameraBehaviourTouchToMove>& type) {
    type.Base<LevelEditorCameraBehaviour>().Field("cameraTouchToMove",
                                                  &LevelEditorCameraBehaviourTouchToMove::cameraTouchToMove);
  }

 private:
  void OnEnableCameraBehaviour(bool enable) override {
    // Whatever it was gliding to would pull against the other behaviour.
    cameraTouchToMove->TakeOver();
    cameraTouchToMove->EnableUserInput(enable);
  }
  // Enabling and interaction share one switch here, so whichever was set last decides whether the
  // user can drag. Each change also ends a movement under way.
  void OnSetInteractionEnabled(bool enable) override { OnEnableCameraBehaviour(enable); }

  Ref<Zorv::General::CameraTouchToMove> cameraTouchToMove;
};
static const Registered<LevelEditorCameraBehaviourTouchToMove> touchToMove;

// While something is dragged or drawn, the pointer pushes the view from the screen's edges.
class LevelEditorCameraBehaviourScreenEdgePush : public LevelEditorCameraBehaviour {
 public:
  // Without this, a behaviour that is switched on again would drift on at the speed it had when it
  // was switched off.
  void Reset() { currentCameraSpeed = targetCameraSpeed = 0; }

  static void Describe(TypeOf<LevelEditorCameraBehaviourScreenEdgePush>& type) {
    using Self = LevelEditorCameraBehaviourScreenEdgePush;
    type.Base<LevelEditorCameraBehaviour>()
        .Field("edgeViewport", &Self::edgeViewport)
        .Field("worldCamera", &Self::worldCamera)
        .Field("boundsRenderers", &Self::boundsRenderers)
        .Field("cameraMovementMaxSpeed", &Self::cameraMovementMaxSpeed)
        .Field("cameraAcceleration", &Self::cameraAcceleration)
        .Field("cameraDeceleration", &Self::cameraDeceleration)
        .Field("floorNormal", &Self::floorNormal)
        .Field("floorHeight", &Self::floorHeight);
  }

 private:
  void OnEnableCameraBehaviour(bool enable) override {
    SetEnabled(enable);
    Reset();
  }
  // EachFrame goes on running when this is off, so a moving view slows down instead of halting at
  // once.
  void OnSetInteractionEnabled(bool enable) override { interactionEnabled = enable; }

  void WhenCreated() override {
    // The height counts along the normal: with a normal of length 1 and a height of 2, the plane
    // lies two units from the origin. It is built once, so later changes to either field don't
    // move it.
    floorPlane = Plane::Through(floorNormal * floorHeight, floorNormal);
    canvas = edgeViewport->Owner().GetAbove<Canvas>(Include::Inactive);
  }

  void EachFrame() override {
    const bool isPushed = Input::PointerIsHeld() && interactionEnabled && !IsInViewport(Input::PointerPosition());
    targetCameraSpeed = isPushed ? cameraMovementMaxSpeed : 0;
    // Kept when the push ends, so that the camera slows down along its last direction.
    if (isPushed) lastCalculatedCameraMovementDirection = DirectionTo(Input::PointerPosition());

    const float rate = Approximately(targetCameraSpeed, 0) ? cameraDeceleration : cameraAcceleration;
    // Closes a share of the gap each frame: at a rate of 10 and a frame of 0.02 seconds the share
    // is 0.2, so a speed of 0 with a target of 10 becomes 2, then 3.6.
    currentCameraSpeed = Lerp(currentCameraSpeed, targetCameraSpeed, rate * Time::Delta());
    MoveBy(lastCalculatedCameraMovementDirection * currentCameraSpeed * Time::Delta());
    // Comes after the move, so that a step past the floor's edge is taken back within the same
    // frame.
    KeepInBounds();
  }

  bool IsInViewport(Vec2 pixel) const {
    return Game::UI::UiRectExtensions::GetScreenBounds(*edgeViewport, *canvas, true).Contains(ToVec3(pixel));
  }

  // Measured on the floor from the screen's centre to the pointer, so a tilted camera still moves
  // along the floor while both rays meet it. Normalizing keeps the pointer's distance from
  // changing the speed.
  Vec3 DirectionTo(Vec2 pixel) const { return Normalized(FloorUnder(pixel) - FloorUnder(Screen::Size() / 2)); }

  Vec3 FloorUnder(Vec2 pixel) const {
    const Ray ray = worldCamera->ScreenPointToRay(pixel);
    // A ray that doesn't meet the floor gives its own starting point.
    return ray.PointAt(floorPlane.DistanceAlong(ray).value_or(0));
  }

  void KeepInBounds() {
    const std::optional<Vec3> lookedAt = CameraExtensions::TryGetLookIntersectionPoint(*worldCamera, floorPlane);
    // Shifts the camera by as much as the looked-at point must shift: a look at x = 12 over a
    // floor that ends at 10 moves it by -2. Within bounds the shift is zero, and without a meeting
    // point the camera stays.
    if (lookedAt) MoveBy(NearestPointInBounds(boundsRenderers, *lookedAt) - *lookedAt);
  }

  void MoveBy(Vec3 way) { worldCamera->Owner().SetPosition(worldCamera->Owner().Position() + way); }

  Ref<UiRect> edgeViewport;  // Inside it the pointer pushes nothing.
  Ref<Camera> worldCamera;
  std::vector<Ref<MeshRenderer>> boundsRenderers;
  float cameraMovementMaxSpeed = 10;
  // How fast the speed approaches its target, a second.
  float cameraAcceleration = 10;
  float cameraDeceleration = 20;
  Vec3 floorNormal = Vec3::Up();
  float floorHeight = 0;

  Ref<Canvas> canvas;
  Plane floorPlane;
  float currentCameraSpeed = 0;
  float targetCameraSpeed = 0;
  Vec3 lastCalculatedCameraMovementDirection;
  bool interactionEnabled = true;
};
static const Registered<LevelEditorCameraBehaviourScreenEdgePush> screenEdgePush;

}  // namespace LevelEditor
