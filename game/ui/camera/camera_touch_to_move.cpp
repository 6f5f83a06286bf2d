/*
 * Moves a camera in two ways that share one target position: a drag sets it from the finger, and a
 * glide eases toward whatever target a drag or LookAt has left. isMoving picks the drag; otherwise
 * the glide runs until hasReachedTarget is set, so a new target takes effect only when that flag
 * is cleared too. Zoom eases toward a target of its own. The bounds come last in the frame, so
 * that they correct what all of these have just done.
 */
#include "game/ui/camera/camera_touch_to_move.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/input/input.h"
#include "engine/input/screen.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/framework/platform/screen_helper.h"
#include "game/ui/camera/ui_event_extensions.h"

namespace Zorv::General {

using namespace engine;

constexpr float kArrivalDistance = 0.02f;

void CameraTouchToMove::WhenCreated() {
  targetCameraPosition = startCamPos = cam->Owner().Position();
  targetZoomLevel = GetCameraZoomLevel();
}

void CameraTouchToMove::TakeOver() {
  targetCameraPosition = cam->Owner().Position();
  targetZoomLevel = GetCameraZoomLevel();
  isMoving = isZooming = false;
  // The target is now the camera's own position, so this arrives within the call: LookAt callbacks
  // that are waiting run here, and they switch player input back on.
  if (!hasReachedTarget) Glide();
}

void CameraTouchToMove::EnableUserInput(bool enable) {
  userInputEnabled = enable;
  isMoving = false;
}

void CameraTouchToMove::EachFrame() {
  if (userInputEnabled) {
    if (Input::PointerWentDown() && !UiEventExtensions::IsPointerOverObjectInLayers(blockStartMoveOnLayers))
      BeginDrag();
    AdjustZoom();
  }
  if (isMoving) {
    Drag();
  } else if (!hasReachedTarget) {
    Glide();
  }
  if (isMoving && Input::PointerWentUp()) Release();

  const Vec3 lookedAt = GetCameraGroundLookAtPoint();
  const Vec3 allowed = NearestInBounds(lookedAt);
  if (allowed != lookedAt) cam->Owner().SetPosition(cam->Owner().Position() + (allowed - lookedAt));
}

void CameraTouchToMove::BeginDrag() {
  touchDownWorldPosition = GetCameraToFloorIntersect(startCamPos, Input::PointerPosition());
  touchDownCameraWorldPosition = cam->Owner().Position();
  isMoving = true;
}

void CameraTouchToMove::Drag() {
  hasReachedTarget = false;
  // After a pinch the drag goes on from where the first finger is then.
  if (Input::TouchCount() > 1) return BeginDrag();
  if (!Input::PointerIsHeld()) return;
  const Vec3 underFinger = GetCameraToFloorIntersect(startCamPos, Input::PointerPosition());
  // The camera goes against the finger, which keeps the grabbed ground under it: ground grabbed at
  // x = 2 and a finger now over x = 5 put the target 3 to the left of where the camera stood at
  // touch-down.
  targetCameraPosition = touchDownCameraWorldPosition - (underFinger - touchDownWorldPosition);
  Approach(touchCameraLerpStrengh);
}

void CameraTouchToMove::Glide() {
  Approach(idleCameraLerpStrength);
  if (Length(targetCameraPosition - cam->Owner().Position()) >= kArrivalDistance) return;
  // The flag is set and the list emptied before anyone is told, because a listener may call
  // LookAt, which clears the flag and appends to afterGlide for the next arrival.
  hasReachedTarget = true;
  reachedTargetAction.Raise();
  for (const Action<>& action : std::exchange(afterGlide, {})) action();
}

// The glide starts at the speed that the drag had.
void CameraTouchToMove::Release() {
  isMoving = isZooming = false;
  const Vec3 position = cam->Owner().Position();
  // Approach moves by offset times strength, so the offset shrinks by the ratio of the two: 6
  // units ahead at strength 1 become 2 at strength 3, and both make 6 units per second.
  targetCameraPosition =
      position + (targetCameraPosition - position) * (touchCameraLerpStrengh / idleCameraLerpStrength);
}

void CameraTouchToMove::Approach(float strength) {
  cam->Owner().SetPosition(Lerp(cam->Owner().Position(), targetCameraPosition, strength * Time::Delta()));
}

// The bounds fit an ordinary phone, and a longer one can be dragged to the same edges: to no more sky, and no more
// grass.
Vec3 CameraTouchToMove::NearestInBounds(Vec3 point) const {
  const Vec3 room = RoomAboveOnLongScreen();
  // The bounds must hold the points one room below and one room above. With bounds from 0 to 10 up
  // the screen and a room of 2, point 1 goes to 2 and point 9 to 8. The upper edge is applied last
  // and wins where both can't be met.
  const Vec3 aboveLowest = NearestInColliders(point - room) + room;
  return NearestInColliders(aboveLowest + room) - room;
}

Vec3 CameraTouchToMove::RoomAboveOnLongScreen() const {
  if (!cam->IsOrthographic()) return {};
  const float shareAbove = 1 - cam->OrthographicSize() / cam->CurrentView().halfHeight;
  if (shareAbove <= 0) return {};
  const Vec2 middle = Screen::Size() / 2;
  return GetCameraToFloorIntersect(cam->Owner().Position(), {middle.x, middle.y * (1 + shareAbove)}) -
         GetCameraGroundLookAtPoint();
}

// The colliders act as one joined area: a point inside one of them stays exactly as it is, so that
// rounding doesn't nudge the camera.
Vec3 CameraTouchToMove::NearestInColliders(Vec3 point) const {
  std::optional<Vec3> nearest;
  for (const Ref<Collider>& bounds : boundsColliders) {
    const Vec3 closest = bounds->ClosestPoint(point);
    if (Approximately(closest, point)) return point;
    if (!nearest || LengthSquared(closest - point) < LengthSquared(*nearest - point)) nearest = closest;
  }
  return nearest.value_or(point);
}

void CameraTouchToMove::AdjustZoom() {
  const float fingersApart = GetTwoFingerTouchDistanceInInches();
  const bool wasZooming = std::exchange(isZooming, fingersApart > 0);
  if (isZooming && !wasZooming) {
    startZoomTouchDistance = fingersApart;
    zoomLevelOnStartZoom = GetCameraZoomLevel();
  }
  if (isZooming) {
    // Spreading the fingers zooms in: with a range of 5 to 15 and 2 inches for a full sweep, a
    // pinch that starts at 10 and spreads by 1 inch has a sweep of 0.5 and a target of 5.
    const float sweep = (fingersApart - startZoomTouchDistance) / touchScreenFullZoomInInches;
    targetZoomLevel = zoomLevelOnStartZoom - sweep * std::abs(zoomRange.x - zoomRange.y);
  } else if (Input::Wheel() != 0 && !UiEventExtensions::IsPointerOverObjectInLayers(blockStartMoveOnLayers)) {
    // Only the wheel's direction counts, not how far it turned. The test for 0 is needed because
    // copysign would take 0 as a direction too.
    targetZoomLevel -= std::copysign(mouseZoomSpeed * Time::Delta(), Input::Wheel());
  }
  targetZoomLevel = Clamp(targetZoomLevel, zoomRange.x, zoomRange.y);
  SetCameraZoomLevel(Lerp(GetCameraZoomLevel(), targetZoomLevel, zoomLerpStrength * Time::Delta()));
}

float CameraTouchToMove::GetTwoFingerTouchDistanceInInches() {
  if (Input::TouchCount() != 2) return 0;
  return Helper::ScreenHelper::ConvertPixelsToInches(Length(Input::TouchAt(0).position - Input::TouchAt(1).position));
}

float CameraTouchToMove::GetCameraZoomLevel() const {
  return cam->IsOrthographic() ? cam->OrthographicSize() : cam->FieldOfView();
}

void CameraTouchToMove::SetCameraZoomLevel(float level) {
  cam->IsOrthographic() ? cam->SetOrthographicSize(level) : cam->SetFieldOfView(level);
}

void CameraTouchToMove::LookAt(Vec3 lookPosition, bool instant, const Action<>& onReachedLookAt) {
  isMoving = hasReachedTarget = false;
  targetCameraPosition = NearestInBounds({lookPosition.x, 0, lookPosition.z}) + GetCameraLookOffset();
  targetCameraPosition.y = cam->Owner().Position().y;
  if (instant) {
    cam->Owner().SetPosition(targetCameraPosition);
    return onReachedLookAt();
  }
  EnableUserInput(false);
  afterGlide.emplace_back([this, onReachedLookAt] {
    // Input comes on before the callback, so that a callback that calls LookAt again or switches
    // input off has the last word.
    EnableUserInput(true);
    onReachedLookAt();
  });
}

Vec3 CameraTouchToMove::GetCameraGroundLookAtPoint() const {
  return GetCameraToFloorIntersect(cam->Owner().Position(), Screen::Size() / 2);
}

Vec3 CameraTouchToMove::GetCameraToFloorIntersect(Vec3 fromCameraPoint, Vec2 screenPoint) const {
  Ray ray = cam->ScreenPointToRay(screenPoint);
  // Only the origin moves; the direction stays that of the camera's present view. With no distance
  // to castPlane, the result is this origin itself.
  ray.origin += fromCameraPoint - cam->Owner().Position();
  return ray.PointAt(castPlane.DistanceAlong(ray).value_or(0));
}

void CameraTouchToMove::Describe(TypeOf<CameraTouchToMove>& type) {
  using Self = CameraTouchToMove;
  type.Base<Component>()
      .Field("cam", &Self::cam)
      .Field("boundsColliders", &Self::boundsColliders)
      .Field("touchCameraLerpStrengh", &Self::touchCameraLerpStrengh)
      .Field("idleCameraLerpStrength", &Self::idleCameraLerpStrength)
      .Field("zoomRange", &Self::zoomRange)
      .Field("mouseZoomSpeed", &Self::mouseZoomSpeed)
      .Field("touchScreenFullZoomInInches", &Self::touchScreenFullZoomInInches)
      .Field("zoomLerpStrength", &Self::zoomLerpStrength)
      .Field("blockStartMoveOnLayers", &Self::blockStartMoveOnLayers)
      .Operation("EnableUserInput", &Self::EnableUserInput);
}
static const Registered<CameraTouchToMove> registered;

}  // namespace Zorv::General
