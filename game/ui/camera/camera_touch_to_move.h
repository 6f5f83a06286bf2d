// The camera that the player drags over the ground and zooms with two fingers or the wheel.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/colliders/collider.h"
#include "engine/draw/camera.h"
#include "engine/scene/layer_mask.h"

namespace Zorv::General {

// It follows a drag, glides on after it, and keeps the point that it looks at within its bounds.
class CameraTouchToMove : public engine::Component {
 public:
  static constexpr int DefaultUiLayer = engine::Object::kUiLayer;

  // Either way, a drag ends.
  void EnableUserInput(bool enable);
  // Goes on from where something else has put the camera, and at that zoom. A glide under way has arrived.
  void TakeOver();
  // A place outside the bounds stands for the nearest inside. The player has no say while it glides there.
  void LookAt(engine::Vec3 lookPosition, bool instant, const engine::Action<>& onReachedLookAt = {});

  engine::Vec3 GetCameraGroundLookAtPoint() const;
  engine::Vec3 GetCameraLookOffset() const { return cam->Owner().Position() - GetCameraGroundLookAtPoint(); }
  // The ground under a pixel, were the camera standing at that point.
  engine::Vec3 GetCameraToFloorIntersect(engine::Vec3 fromCameraPoint, engine::Vec2 screenPoint) const;
  // 0 unless exactly two fingers are down.
  static float GetTwoFingerTouchDistanceInInches();
  // The orthographic size, or else the field of view.
  float GetCameraZoomLevel() const;
  virtual void SetCameraZoomLevel(float level);
  void AdjustZoom();
  // From the nearest to the farthest.
  void SetZoomRange(engine::Vec2 range) { zoomRange = range; }

  engine::Event<> reachedTargetAction;

  static void Describe(engine::TypeOf<CameraTouchToMove>& type);

 protected:
  void WhenCreated() override;
  // Where it may look instead of at that point.
  virtual engine::Vec3 NearestInBounds(engine::Vec3 point) const;

  engine::Ref<engine::Camera> cam;
  float touchCameraLerpStrengh = 1;
  float idleCameraLerpStrength = 3;
  engine::Vec2 zoomRange;
  float mouseZoomSpeed = 1;
  float touchScreenFullZoomInInches = 1;
  float zoomLerpStrength = 1;
  engine::Plane castPlane;
  // A drag's rays start here, so that its way doesn't depend on how far the camera has followed.
  engine::Vec3 startCamPos;
  float targetZoomLevel = 0;

 private:
  void EachFrame() override;

  void BeginDrag();
  void Drag();
  void Glide();
  void Release();
  void Approach(float strength);
  engine::Vec3 NearestInColliders(engine::Vec3 point) const;
  engine::Vec3 RoomAboveOnLongScreen() const;

  std::vector<engine::Ref<engine::Collider>> boundsColliders;  // None: no bounds.
  engine::LayerMask blockStartMoveOnLayers = engine::LayerMask::Of(DefaultUiLayer);

  engine::Vec3 touchDownWorldPosition;
  engine::Vec3 touchDownCameraWorldPosition;
  engine::Vec3 targetCameraPosition;
  float zoomLevelOnStartZoom = 0;
  float startZoomTouchDistance = 0;
  bool userInputEnabled = true;
  bool isMoving = false;
  bool isZooming = false;
  bool hasReachedTarget = false;
  std::vector<engine::Action<>> afterGlide;
};

}  // namespace Zorv::General
