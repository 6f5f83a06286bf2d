/*
 * Takes a world place through the world camera into shares of the view, and from there into the
 * space of the canvas, either through the canvas's own camera or, for an overlay, by its size in
 * pixels.
 */
#include "game/ui/scene/canvas_helper.h"

#include "engine/draw/camera.h"
#include "engine/scene/object.h"
#include "engine/ui/canvas.h"

namespace Zorv::General::CanvasHelper {

engine::Vec3 ConvertWorldToRelativeCanvasPosition(const engine::Camera& worldCamera, engine::Vec3 worldPosition,
                                                  const engine::Canvas& canvas) {
  const engine::Vec3 seen = worldCamera.WorldToViewportPoint(worldPosition);
  if (canvas.Mode() != engine::CanvasMode::Overlay) {
    return engine::Ref<engine::Camera>(canvas.Camera())->ViewportToWorldPoint(seen);
  }
  // An overlay covers the screen, and its world units are pixels.
  const engine::Vec2 size = canvas.PixelRect().Size();
  // The middle of the view, 0.5 by 0.5, on a canvas of 540 by 960 gives (270, 480). The depth is
  // the canvas's own, so the object stays in its plane.
  return {seen.x * size.x, seen.y * size.y, canvas.Owner().Position().z};
}

}  // namespace Zorv::General::CanvasHelper
