/*
 * Scrolls content by moving its anchored position, which is where the state of the scroll lives:
 * Offset reads it back and SetOffset writes it. The pointer calls set the grip, or the way that
 * the wheel has left to go. Advance then follows the finger's speed while a drag lasts, or else
 * lets Glide find the next offset for each axis that scrolls, and at last raises onMoved if the
 * offset or the range differs from what was last told.
 */
#include "engine/ui/scroll_view.h"

#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"
#include "engine/ui/rect_mask.h"

namespace engine {
namespace {

// Rates are per second, ways in units, speeds in units a second.
constexpr float kFriction = 2.5f;
constexpr float kSpringRate = 14;
constexpr float kWheelRate = 18;
constexpr float kFingerRate = 25;  // How quickly the speed of a fling follows the finger's.
constexpr float kWheelWay = 90;
constexpr float kRestingWay = 0.1f;
constexpr float kRestingSpeed = 8;
constexpr float kCaughtSpeed = 150;
constexpr float kLongestStep = 0.1f;
constexpr float kGive = 0.55f;

float Excess(float offset, float range) { return offset - Clamp(offset, 0.0f, range); }

// Past an end the content follows the finger ever less, and never by the whole viewport.
float Resisted(float pull, float side) { return side > 0 ? pull * kGive * side / (std::abs(pull) * kGive + side) : 0; }
// The inverse of Resisted: with a side of 400, a pull of 200 shows as an excess of about 86, and
// 86 leads back to about 200. The floor of 1 keeps the divisor above zero when the excess reaches
// the side.
float PullFor(float excess, float side) { return excess * side / (kGive * Max(side - std::abs(excess), 1)); }

}  // namespace

void ScrollView::WhenCreated() {
  UiComponent::WhenCreated();
  if (!Viewport().Owner().Get<RectMask>()) Viewport().Owner().Add<RectMask>();
}

void ScrollView::WhenDisabled() {
  isDragged = false;
  StopMoving();
}

Vec2 ScrollView::Range() const {
  return Max(Scaled(content->Size(), ToVec2(content->Owner().LocalScale())) - Viewport().Size(), Vec2{});
}

// Content that is too small to scroll rests where its pivot says: a short list hangs from the top.
Vec2 ScrollView::Offset() const {
  const Vec2 size = Max(Scaled(content->Size(), ToVec2(content->Owner().LocalScale())), Viewport().Size());
  const Vec2 corner = ToVec2(content->Owner().LocalPosition()) - Scaled(size, content->Pivot());
  return Viewport().LocalRect().Min() - corner;
}

void ScrollView::SetOffset(Vec2 offset) {
  // A larger offset means content further left or down, hence old minus new.
  const Vec2 move = Offset() - offset;
  content->SetAnchoredPosition(content->AnchoredPosition() + Vec2{horizontal ? move.x : 0, vertical ? move.y : 0});
}

Vec2 ScrollView::Position() const {
  UiRect::LayOutNow();
  const Vec2 offset = Offset();
  const Vec2 range = Range();
  return {range.x > 0 ? offset.x / range.x : 0, range.y > 0 ? offset.y / range.y : 1};
}

void ScrollView::SetPosition(Vec2 shares) {
  UiRect::LayOutNow();
  StopMoving();
  SetOffset(Scaled(shares, Range()));
}

void ScrollView::StopMoving() { velocity = wheelLeft = {}; }

bool ScrollView::WantsDrag(Vec2 direction) const {
  return content && Scrolls(std::abs(direction.x) > std::abs(direction.y) ? 0 : 1);
}

bool ScrollView::CatchesPress() const { return content && Length(velocity) > kCaughtSpeed; }

void ScrollView::WhenDragBegan(const PointerEvent& event) {
  StopMoving();
  isDragged = true;
  draggedOffset = lastOffset = Offset();
  // Counts from where the finger was before this movement, so that the first stretch of the drag
  // isn't lost.
  grip = Canvas::PixelToLocal(Viewport().Owner(), event.position - event.movement).value_or(Vec2{}) + lastOffset;
  for (const int axis : {0, 1}) {
    const float excess = Excess(lastOffset[axis], Range()[axis]);
    // Puts the unresisted pull in place of the excess, so content that is caught past an end
    // doesn't jump when WhenDragged applies the resistance again.
    grip[axis] += PullFor(excess, Viewport().Size()[axis]) - excess;
  }
}

void ScrollView::WhenDragged(const PointerEvent& event) {
  const std::optional<Vec2> finger = Canvas::PixelToLocal(Viewport().Owner(), event.position);
  if (!finger || !isDragged || !content) return;
  KeepGrip();
  Vec2 offset = grip - *finger;
  for (const int axis : {0, 1}) {
    const float pull = Excess(offset[axis], Range()[axis]);
    offset[axis] += Resisted(pull, Viewport().Size()[axis]) - pull;
  }
  SetOffset(offset);
  // Read back rather than taken from `offset`: an axis that doesn't scroll stayed put, and
  // KeepGrip would take the difference for a change of rows.
  draggedOffset = Offset();
}

// Rows that come or go under the finger change the offset, but are neither a pull nor a fling.
void ScrollView::KeepGrip() {
  // If rows add 600 to the offset, all three go up by 600, so neither the next drag nor the next
  // speed in Move sees a jump.
  const Vec2 shift = Offset() - draggedOffset;
  grip += shift;
  draggedOffset += shift;
  lastOffset += shift;
}

void ScrollView::WhenWheelTurned(float notches) {
  if (isDragged) return;
  velocity = {};
  wheelLeft += vertical ? Vec2{0, notches * kWheelWay} : Vec2{-notches * kWheelWay, 0};
}

void ScrollView::Advance() {
  Move();
  if (content) TellOfMoves();
}

void ScrollView::TellOfMoves() {
  const std::pair now{Offset(), Range()};
  // `told` is replaced before the event is raised, so a move made by a handler is noticed on the
  // next call.
  if (std::exchange(told, now) != now) onMoved.Raise();
}

void ScrollView::Move() {
  const float seconds = Min(Time::UnscaledDelta(), kLongestStep);
  if (!content || seconds <= 0) return;
  UiRect::LayOutNow();
  const Vec2 offset = Offset();
  if (isDragged) {
    KeepGrip();
    // At 60 frames a second each frame takes over about 34% of the finger's present speed, so the
    // fling fades if the finger rests before it lifts.
    if (inertia) velocity = Lerp(velocity, (offset - lastOffset) / seconds, 1 - std::exp(-kFingerRate * seconds));
    lastOffset = offset;
    return;
  }

  const Vec2 range = Range();
  Vec2 next = offset;
  for (const int axis : {0, 1}) {
    if (Scrolls(axis)) {
      next[axis] = Glide(axis, offset[axis], range[axis], seconds);
    } else {
      // Without this, a list locked while it glides would keep its speed, and CatchesPress would
      // go on taking presses.
      velocity[axis] = wheelLeft[axis] = 0;
    }
  }
  if (Distance(next, offset) > kRestingWay / 10) SetOffset(next);
}

float ScrollView::Glide(int axis, float offset, float range, float seconds) {
  float& speed = velocity[axis];
  if (float& left = wheelLeft[axis]; left != 0) {
    const float step = std::abs(left) < 1 ? left : left * (1 - std::exp(-kWheelRate * seconds));
    // The wheel may bring the view back from past an end, but not take it further out. Once a step
    // changes nothing, the way left is dropped.
    const float next = Clamp(offset + step, Min(offset, 0), Max(offset, range));
    left = next == offset ? 0 : left - step;
    return next;
  }

  const float excess = Excess(offset, range);
  // Slow and close enough counts as arrived, and the view lands on the end exactly.
  if (std::abs(speed) < kRestingSpeed && std::abs(excess) < kRestingWay) {
    speed = 0;
    return offset - excess;
  }
  if (excess == 0) {
    speed *= std::exp(-kFriction * seconds);
    return offset + speed * seconds;
  }
  // A critically damped spring: back to the end as fast as it can without swinging past.
  const float decay = std::exp(-kSpringRate * seconds);
  // Solved for the whole frame at once, so its length doesn't matter: an excess of 50 at rest
  // gives, after 0.1 seconds, a push of 70 and a decay of 0.247, which leaves about 30.
  const float push = (speed + kSpringRate * excess) * seconds;
  speed = (speed - kSpringRate * push) * decay;
  return offset - excess + (excess + push) * decay;
}

void ScrollView::Describe(TypeOf<ScrollView>& type) {
  type.Base<UiComponent>()
      .Field("content", &ScrollView::content)
      .Field("viewport", &ScrollView::viewport)
      .Field("horizontal", &ScrollView::horizontal)
      .Field("vertical", &ScrollView::vertical)
      .Field("inertia", &ScrollView::inertia)
      .Field("onMoved", &ScrollView::onMoved)
      .Operation("SetPosition", &ScrollView::SetPosition);
}
static const Registered<ScrollView> registered;

}  // namespace engine
