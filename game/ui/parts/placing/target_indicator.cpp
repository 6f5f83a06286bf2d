/*
 * Keeps an arrow on a canvas over a target in the world, or at the edge of a viewport in the
 * target's direction. Each frame places the arrow, turns it, and compares the target's visibility
 * with targetIsOnScreen, the answer last announced. Refresh is the one place that updates this
 * answer and raises the enter or leave event. Display and Hide just keep a flag and raise their
 * events, and the work of each frame goes on whatever the flag says.
 */
#include "game/ui/parts/placing/target_indicator.h"

#include "engine/draw/camera.h"
#include "engine/math/scalar.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"
#include "game/ui/scene/canvas_helper.h"
#include "game/ui/scene/ui_rect_extensions.h"

namespace Zorv::General {

using engine::Vec3;

void TargetIndicator::SetTarget(const engine::Ref<engine::Object>& target) {
  worldTargetTransform = target;
  Refresh();
}

void TargetIndicator::Refresh() {
  // Without a target or a camera nothing is announced, and the last answer stays as it was.
  if (!HasTarget()) return;
  targetIsOnScreen = IsTargetOnScreen();
  (targetIsOnScreen ? events.targetEnterViewportEvent : events.targetLeaveViewportEvent).Raise();
}

void TargetIndicator::Display() {
  isDisplaying = true;
  events.displayEvent.Raise();
  // Turns at once, as easing from an old angle would show the arrow swinging round when it
  // appears.
  UpdateRotation(/*instant=*/true);
}

void TargetIndicator::Hide() {
  isDisplaying = false;
  events.hideEvent.Raise();
}

void TargetIndicator::WhenEnabled() {
  UpdateRotation(/*instant=*/true);
  // Listeners are told the current state on each enabling, since the target may have crossed the
  // border while no frames ran here.
  Refresh();
}

void TargetIndicator::EachFrame() {
  if (!HasTarget()) return;
  UpdatePosition();
  UpdateRotation(/*instant=*/false);
  // Refresh raises an event on each call, so it is called just on a change. Otherwise the
  // listeners would hear one in every frame.
  if (IsTargetOnScreen() != targetIsOnScreen) Refresh();
}

Vec3 TargetIndicator::TargetOnCanvas() const {
  return CanvasHelper::ConvertWorldToRelativeCanvasPosition(*worldCamera, worldTargetTransform->Position(), *canvas);
}

Vec3 TargetIndicator::DirectionToTarget() const {
  const Vec3 way = TargetOnCanvas() - from->Owner().Position();
  // Depth is dropped before normalising, so the length of 1 lies wholly in the canvas plane.
  return Normalized(Vec3{way.x, way.y, 0});
}

engine::Box TargetIndicator::ScreenBox(const engine::UiRect& rect) const {
  return Game::UI::UiRectExtensions::GetScreenBounds(rect, *canvas, /*flattenZ=*/true);
}

bool TargetIndicator::IsTargetOnScreen() const {
  const Vec3 pixel = worldCamera->WorldToScreenPoint(worldTargetTransform->Position());
  // The point's depth is dropped because the viewport's box is flattened too.
  return ScreenBox(*indicatorViewport).Contains({pixel.x, pixel.y, 0});
}

void TargetIndicator::UpdatePosition() {
  engine::Object& arrow = indicator->Owner();
  if (IsTargetOnScreen()) return arrow.SetPosition(TargetOnCanvas());

  // A ray that looks away from the target entered the viewport where the way to the target leaves it.
  const engine::Ray away{ScreenBox(*from).center, -DirectionToTarget()};
  // For a box from x 0 to 800, a start at 400 and a target to the right, the ray looks left. It
  // entered the box 400 behind its start, so the entry is -400, and the point there is 400 + 400 =
  // 800, the right edge.
  const std::optional<float> entry = ScreenBox(*indicatorViewport).Raycast(away);
  // If the line misses the viewport, the arrow keeps its last place.
  if (!entry) return;
  const Vec3 edge = away.PointAt(*entry);
  // On an overlay canvas, positions are screen pixels already. In the other modes the canvas's
  // camera has to turn the pixel into a world position, and the arrow keeps its own depth.
  if (canvas->Mode() == engine::CanvasMode::Overlay) return arrow.SetPosition(edge);
  const Vec3 place = canvas->Camera()->ScreenToWorldPoint(edge);
  arrow.SetPosition({place.x, place.y, arrow.Position().z});
}

void TargetIndicator::UpdateRotation(bool instant) {
  if (!pointTowardTarget || !HasTarget()) return;
  const Vec3 direction = DirectionToTarget();
  // With x before y, the angle is counted clockwise from straight up: up (0, 1) gives 0 and right
  // (1, 0) gives 90. The axis of -z makes positive angles turn clockwise, so an arrow drawn
  // pointing up needs no further correction.
  const float degrees = std::atan2(direction.x, direction.y) * engine::kRadiansToDegrees;
  const auto pointing = engine::Quat::AngleAxis(degrees, {0, 0, -1});
  engine::Object& arrow = indicator->Owner();
  // A share of the turn that is left: strength 5 and a frame of 0.02 seconds give a tenth. The
  // instant case doesn't use it.
  const float share = rotationInterpolateStrength * engine::Time::Delta();
  arrow.SetRotation(instant ? pointing : Slerp(arrow.Rotation(), pointing, share));
}

void TargetIndicatorEvents::Describe(engine::TypeOf<TargetIndicatorEvents>& type) {
  type.Field("targetEnterViewportEvent", &TargetIndicatorEvents::targetEnterViewportEvent)
      .Field("targetLeaveViewportEvent", &TargetIndicatorEvents::targetLeaveViewportEvent)
      .Field("displayEvent", &TargetIndicatorEvents::displayEvent)
      .Field("hideEvent", &TargetIndicatorEvents::hideEvent);
}

void TargetIndicator::Describe(engine::TypeOf<TargetIndicator>& type) {
  type.Base<engine::Component>()
      .Field("canvas", &TargetIndicator::canvas)
      .Field("indicatorViewport", &TargetIndicator::indicatorViewport)
      .Field("indicator", &TargetIndicator::indicator)
      .Field("from", &TargetIndicator::from)
      .Field("worldTargetTransform", &TargetIndicator::worldTargetTransform)
      .Field("worldCamera", &TargetIndicator::worldCamera)
      .Field("pointTowardTarget", &TargetIndicator::pointTowardTarget)
      .Field("rotationInterpolateStrength", &TargetIndicator::rotationInterpolateStrength)
      .Field("events", &TargetIndicator::events)
      .Operation("SetTarget", &TargetIndicator::SetTarget)
      .Operation("SetWorldCamera", &TargetIndicator::SetWorldCamera)
      .Operation("Refresh", &TargetIndicator::Refresh)
      .Operation("Display", &TargetIndicator::Display)
      .Operation("Hide", &TargetIndicator::Hide);
}
static const engine::Registered<TargetIndicator> registered;

}  // namespace Zorv::General
