/*
 * Measures a rectangle on the screen by two opposite corners, and makes one fill its parent.
 */
#include "game/ui/scene/ui_rect_extensions.h"

#include "engine/draw/camera.h"
#include "engine/ui/canvas.h"

namespace Game::UI::UiRectExtensions {

engine::Box GetScreenBounds(const engine::UiRect& rect, const engine::Canvas& containingCanvas, bool flattenZ) {
  const auto onScreen = [&](engine::Vec3 corner) {
    // An overlay canvas has its corners in pixels already; the others need their camera.
    if (containingCanvas.Mode() != engine::CanvasMode::Overlay) {
      corner = engine::Ref<engine::Camera>(containingCanvas.Camera())->WorldToScreenPoint(corner);
    }
    if (flattenZ) corner.z = 0;
    return corner;
  };
  const auto corners = rect.WorldCorners();
  const engine::Vec3 low = onScreen(corners[0]);
  const engine::Vec3 high = onScreen(corners[2]);
  // Corners at (100, 50) and (300, 150) give a centre of (200, 100) and a size of 200 by 100.
  return engine::Box::FromSize((low + high) / 2, {high.x - low.x, high.y - low.y, 1});
}

void StretchAll(engine::UiRect& rect) {
  rect.SetAnchors({0, 0}, {1, 1});
  rect.SetOffsets({}, {});
}

}  // namespace Game::UI::UiRectExtensions
