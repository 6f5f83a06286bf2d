/*
 * Turns a point of the content into a scroll position from 0 to 1 on each axis, and goes there at
 * once or over several frames. An item is first reduced to its middle as such a point, so the
 * clamping and the rule for fixed axes stand in one place. The routines work out their target
 * once, and don't follow content that moves later.
 */
#include "game/ui/scene/scroll_view_focus_extensions.h"

#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/ui_rect.h"

namespace Gameplay::Castle::Extensions::ScrollViewFocusExtensions {

using namespace engine;

Vec2 CalculateFocusedScrollPosition(const ScrollView& scrollView, Vec2 focusPoint) {
  Vec2 position = scrollView.Position();
  const UiRect& content = scrollView.Content();
  const Vec2 scale = ToVec2(content.Owner().LocalScale());
  const Vec2 visible = content.ParentRect()->Size();
  const Vec2 hidden = Scaled(content.Size(), scale) - visible;
  const Vec2 offset = Scaled(focusPoint, scale) - visible * 0.5f;
  // With 1000 of content and 400 visible, 600 are hidden: a point at 500 has an offset of 300 and
  // gives 0.5, and one at 100 has -100 and is clamped to 0. Content that fits hides nothing, and
  // the test also prevents a division by 0.
  if (scrollView.ScrollsHorizontally() && hidden.x > 0) position.x = Clamp01(offset.x / hidden.x);
  if (scrollView.ScrollsVertically() && hidden.y > 0) position.y = Clamp01(offset.y / hidden.y);
  return position;
}

Vec2 CalculateFocusedScrollPosition(const ScrollView& scrollView, const UiRect& item) {
  // Sizes and places are read below, so pending layout has to be done first.
  UiRect::LayOutNow();
  const UiRect& content = scrollView.Content();
  const Vec2 middle = item.LocalRect().Min() + item.Size() * 0.5f;
  const Vec2 inContent = ToVec2(content.Owner().PointToLocal(item.Owner().PointToWorld({middle.x, middle.y, 0})));
  // Local points count from the pivot. With a width of 1000 and a pivot of 0.5, -200 becomes 300
  // from the left.
  return CalculateFocusedScrollPosition(scrollView, inContent + Scaled(content.Size(), content.Pivot()));
}

void FocusAtPoint(ScrollView& scrollView, Vec2 focusPoint) {
  scrollView.SetPosition(CalculateFocusedScrollPosition(scrollView, focusPoint));
}

void FocusOnItem(ScrollView& scrollView, const UiRect& item) {
  scrollView.SetPosition(CalculateFocusedScrollPosition(scrollView, item));
}

Routine LerpToScrollPositionRoutine(Ref<ScrollView> scrollView, Vec2 targetNormalizedPos, float speed) {
  const Vec2 start = scrollView->Position();
  // The speed must be above 0, or the loop doesn't end.
  for (float t = 0; t < 1; t += speed * Time::UnscaledDelta()) {
    // Halfway in time, this is three quarters of the way there.
    scrollView->SetPosition(Lerp(start, targetNormalizedPos, 1 - (1 - t) * (1 - t)));
    co_await NextFrame{};
  }
  // The last step seldom lands on 1 exactly, so the target is set outright.
  scrollView->SetPosition(targetNormalizedPos);
}

Routine FocusAtPointRoutine(Ref<ScrollView> scrollView, Vec2 focusPoint, float speed) {
  co_await LerpToScrollPositionRoutine(scrollView, CalculateFocusedScrollPosition(*scrollView, focusPoint), speed);
}

Routine FocusOnItemRoutine(Ref<ScrollView> scrollView, Ref<UiRect> item, float speed) {
  co_await NextFrame{};
  co_await LerpToScrollPositionRoutine(scrollView, CalculateFocusedScrollPosition(*scrollView, *item), speed);
}

}  // namespace Gameplay::Castle::Extensions::ScrollViewFocusExtensions
