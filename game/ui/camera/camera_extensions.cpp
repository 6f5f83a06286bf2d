/*
 * Finds where the ray through a point of the screen meets a plane, and makes one camera show what
 * another shows. The look through the middle is the touch version, asked at half the screen's
 * size.
 */
#include "game/ui/camera/camera_extensions.h"

#include "engine/input/screen.h"
#include "game/ui/scene/transform_extensions.h"

namespace CameraExtensions {

using namespace engine;

std::optional<Vec3> TryGetTouchIntersectionPoint(const Camera& camera, Vec2 touchPosition,
                                                 const Plane& intersectPlane) {
  const Ray ray = camera.ScreenPointToRay(touchPosition);
  const std::optional<float> distance = intersectPlane.Raycast(ray);
  if (!distance) return std::nullopt;
  return ray.PointAt(*distance);
}

std::optional<Vec3> TryGetLookIntersectionPoint(const Camera& camera, const Plane& intersectPlane) {
  return TryGetTouchIntersectionPoint(camera, Screen::Size() / 2, intersectPlane);
}

void SyncTransformAndZoom(Camera& camera, const Camera& otherCamera) {
  TransformExtensions::SyncTo(camera.Owner(), otherCamera.Owner());
  // Both sizes are copied, so the zoom matches in perspective and in orthographic view.
  camera.SetFieldOfView(otherCamera.FieldOfView());
  camera.SetOrthographicSize(otherCamera.OrthographicSize());
}

}  // namespace CameraExtensions
