/*
 * Scrolls a view's content until a given child is in place, then calls the caller's callback.
 * ScrollToChild stores the goal and the callback and sets IsActive. From there the content either
 * jumps at once or is moved a little by EachFrame while the flag is set. Both ways end in
 * ReachTarget, which clears the flag and hands over to the callback.
 */
#include "game/ui/parts/placing/scroll_to_child_controller.h"

#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/scroll_view.h"
#include "game/framework/platform/screen_helper.h"
#include "game/ui/services/scroll_rect_extensions.h"

namespace Zorv::General {

// In inches, so that the distance at which a scroll ends looks alike on screens of different pixel
// density.
constexpr float kCloseEnoughInches = 0.1f;

engine::Object& ScrollToChildController::Content() const { return scrollRect->Content().Owner(); }

void ScrollToChildController::SetScrollPosition(engine::Vec3 position) { Content().SetLocalPosition(position); }

void ScrollToChildController::ScrollToChild(const engine::UiRect& child, bool instant, engine::Action<> onComplete) {
  const engine::Vec2 snap = ScrollRectExtensions::GetSnapToPositionForChild(*scrollRect, child);
  // The snap position has just x and y, so the content keeps its own depth.
  contentTargetLocalPosition = {snap.x, snap.y, Content().LocalPosition().z};
  reachedTargetAction = std::move(onComplete);
  IsActive = true;
  if (!instant) return;
  SetScrollPosition(contentTargetLocalPosition);
  ReachTarget();
}

void ScrollToChildController::EachFrame() {
  if (!IsActive) return;
  // Unscaled time lets the list scroll on while the game's time is slowed or stopped.
  const float seconds = useUnscaledTime ? engine::Time::UnscaledDelta() : engine::Time::Delta();
  // Covers a share of the distance that is left, so the scroll slows down as it nears the goal. At
  // speed 5, a frame of 0.02 seconds covers a tenth of it. Such steps come ever closer without
  // landing exactly, which is why a small remaining distance counts as arrival.
  SetScrollPosition(Lerp(Content().LocalPosition(), contentTargetLocalPosition, seconds * speed));
  const float left = Distance(Content().LocalPosition(), contentTargetLocalPosition);
  if (Helper::ScreenHelper::ConvertPixelsToInches(left) < kCloseEnoughInches) ReachTarget();
}

// The callback comes last, so that it can start the next scroll.
void ScrollToChildController::ReachTarget() {
  IsActive = false;
  // The field is emptied before the call. Clearing it afterwards would wipe the callback of a
  // scroll that this one has just started.
  std::exchange(reachedTargetAction, nullptr)();
}

void ScrollToChildController::Describe(engine::TypeOf<ScrollToChildController>& type) {
  type.Base<engine::Component>()
      .Field("scrollRect", &ScrollToChildController::scrollRect)
      .Field("speed", &ScrollToChildController::speed)
      .Field("useUnscaledTime", &ScrollToChildController::useUnscaledTime)
      .Operation("ResetPosition", &ScrollToChildController::ResetPosition);
}
static const engine::Registered<ScrollToChildController> registered;

}  // namespace Zorv::General
