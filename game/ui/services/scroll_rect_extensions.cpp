/*
 * Finds where a scroll view's content must stand to show a given child, and either moves it there
 * or reports that place as a scroll position.
 */
#include "game/ui/services/scroll_rect_extensions.h"

#include "engine/scene/object.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/ui_rect.h"

namespace Zorv::General::ScrollRectExtensions {

engine::Vec2 GetSnapToPositionForChild(const engine::ScrollView& scrollView, const engine::UiRect& child) {
  engine::UiRect::LayOutNow();
  // A viewport at y -20 and a child at y -300 give 320: the content goes up by as much as the two
  // lie down.
  return -ToVec2(scrollView.Viewport().Owner().LocalPosition() + child.Owner().LocalPosition());
}

void SnapToChildPosition(engine::ScrollView& scrollView, const engine::UiRect& child) {
  const engine::Vec2 snap = GetSnapToPositionForChild(scrollView, child);
  engine::Object& content = scrollView.Content().Owner();
  content.SetLocalPosition({snap.x, snap.y, content.LocalPosition().z});
}

engine::Vec2 GetSnapToPositionForChildNormalized(engine::ScrollView& scrollView, const engine::UiRect& child) {
  // Settled before the position is saved, so what is put back is the laid-out place.
  engine::UiRect::LayOutNow();
  engine::Object& content = scrollView.Content().Owner();
  const engine::Vec3 before = content.LocalPosition();
  SnapToChildPosition(scrollView, child);
  // The scroll view does the conversion itself, so the content has to stand at the target while
  // this is read.
  const engine::Vec2 normalized = scrollView.Position();
  content.SetLocalPosition(before);
  return normalized;
}

}  // namespace Zorv::General::ScrollRectExtensions
