// Where a camera looks, and how one camera copies another.
#pragma once

#include <optional>

#include "engine/draw/camera.h"
#include "engine/math/geometry.h"

namespace CameraExtensions {

// None when the plane lies behind the camera or along its ray.
std::optional<engine::Vec3> TryGetTouchIntersectionPoint(const engine::Camera& camera, engine::Vec2 touchPosition,
                                                         const engine::Plane& intersectPlane);
// Through the middle of the screen.
std::optional<engine::Vec3> TryGetLookIntersectionPoint(const engine::Camera& camera,
                                                        const engine::Plane& intersectPlane);

void SyncTransformAndZoom(engine::Camera& camera, const engine::Camera& otherCamera);

}  // namespace CameraExtensions
