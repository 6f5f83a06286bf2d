/*
 * Brings an item's corners into the viewport's local space, boxes them there and compares that box
 * with the viewport's own rectangle, so a turned or scaled item is judged by its bounding box.
 */
#include "game/ui/screens/ui_visibility_util.h"

#include "engine/math/scalar.h"
#include "engine/scene/object.h"
#include "engine/ui/ui_rect.h"

namespace Zorv::General::UIVisibilityUtil {
namespace {

using engine::Rect;
using engine::UiRect;

// In the viewport's local space.
Rect BoxIn(const UiRect& item, const UiRect& viewport) {
  const auto local = [&](engine::Vec3 corner) {
    const engine::Vec3 point = viewport.Owner().PointToLocal(corner);
    return Rect{point.x, point.y, 0, 0};
  };
  const auto corners = item.WorldCorners();
  // Starts from a real corner; an empty rectangle at 0, 0 would pull the viewport's origin into
  // the box.
  Rect box = local(corners[0]);
  for (const engine::Vec3& corner : corners) box = Union(box, local(corner));
  return box;
}

}  // namespace

bool IsVisibleInViewport(const UiRect* item, const UiRect* viewport, float padding) {
  return item && viewport && BoxIn(*item, *viewport).Overlaps(viewport->LocalRect().Expanded(-padding));
}

bool IsVerticallyVisible(const UiRect* item, const UiRect* viewport, float padding) {
  if (!item || !viewport) return false;
  const Rect box = BoxIn(*item, *viewport);
  const Rect window = viewport->LocalRect().Expanded(-padding);
  // Horizontal position plays no part. With a window from 0 to 100, a box from 100 to 120 still
  // counts, as both comparisons include equality.
  return box.y <= window.YMax() && box.YMax() >= window.y;
}

float VisibleArea01(const UiRect* item, const UiRect* viewport) {
  if (!item || !viewport) return 0;
  const Rect box = BoxIn(*item, *viewport);
  const Rect seen = Intersection(box, viewport->LocalRect());
  // A 100 by 50 box with 25 of its height inside gives 2500 / 5000 = 0.5. The empty test comes
  // first, so nothing is divided when nothing is seen.
  return seen.IsEmpty() ? 0 : engine::Clamp01(seen.width * seen.height / (box.width * box.height));
}

}  // namespace Zorv::General::UIVisibilityUtil
