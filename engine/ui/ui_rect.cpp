/*
 * Places a rectangle within the nearest one above it. The authored fields are resolved once into a
 * placement, which the setters change from then on. From it Place works out the object's local
 * position and a rectangle around its pivot, and passes a change of that rectangle on to those
 * below. A move made directly on the object is noticed by comparing its local position with the
 * last one written here, and is taken over into the placement.
 */
#include "engine/ui/ui_rect.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

// Each change builds on the last, so a single 0 / 0 would otherwise stay for good.
void KeepFinite(Vec2& value) { value = {std::isfinite(value.x) ? value.x : 0, std::isfinite(value.y) ? value.y : 0}; }

}  // namespace

UiRect& UiRect::Of(Object& object) {
  UiRect* rect = object.Get<UiRect>();
  return rect ? *rect : object.Add<UiRect>();
}

void UiRect::SetAnchors(Vec2 min, Vec2 max) {
  Edit().anchorMin = min;
  placement.anchorMax = max;
  Place();
}

void UiRect::SetPivot(Vec2 value) {
  Edit().pivot = value;
  Place();
}

Vec2 UiRect::AnchoredPosition() const {
  const Placement& now = Placed();
  // Adds what the object has been moved since the last placing, so the answer is right even before
  // Place has taken that move over.
  return now.position + (ToVec2(Owner().LocalPosition()) - now.lastLocal);
}

void UiRect::SetAnchoredPosition(Vec2 value) {
  Edit().position = value;
  Place();
}

Vec2 UiRect::OffsetMin() const {
  const Placement& now = Placed();
  // With a position of 10, an extra size of -20 and a pivot of 0.5 this gives 10 + 10 = 20, and
  // OffsetMax 20 - 20 = 0.
  return AnchoredPosition() - Scaled(now.extraSize, now.pivot);
}

Vec2 UiRect::OffsetMax() const { return OffsetMin() + Placed().extraSize; }

void UiRect::SetOffsets(Vec2 min, Vec2 max) {
  // The extra size has to be set first, as the position is worked out from it.
  Edit().extraSize = max - min;
  placement.position = min + Scaled(placement.extraSize, placement.pivot);
  Place();
}

void UiRect::SetSize(Vec2 value) {
  SetSide(0, value.x);
  SetSide(1, value.y);
}

void UiRect::SetSide(int axis, float value) {
  Vec2 newSize = Size();
  // The same size under another rule still has to go on, so that the rule becomes Fixed.
  if (newSize[axis] == value && RuleAlong(axis) == Extent::Rule::Fixed) return;
  (axis == 0 ? width : height).rule = Extent::Rule::Fixed;
  newSize[axis] = value;
  Resize(newSize);
  MarkArranger();
}

void UiRect::Resize(Vec2 newSize) {
  // Only the difference is added, so this works between spread anchors too, where the extra size
  // is not the whole size.
  const Vec2 growth = newSize - Size();
  Edit().extraSize += growth;
  Place();
}

// Takes a cell in the coordinates of the rectangle above, which must exist, and anchors to its
// upper left corner. If that one spans -50 to 50, a cell of 20 by 20 at (-50, 30) with its pivot
// in the middle gets the position (10, -10).
void UiRect::PlaceIn(Rect cell) {
  Edit().anchorMin = placement.anchorMax = {0, 1};
  const Rect outer = placedIn->LocalRect();
  placement.extraSize = cell.Size();
  placement.position = cell.Min() + Scaled(cell.Size(), placement.pivot) - Vec2{outer.x, outer.YMax()};
  Place();
}

Rect UiRect::LocalRect() const {
  Placed();
  return localRect;
}

std::array<Vec3, 4> UiRect::WorldCorners() const {
  const Rect rect = LocalRect();
  const auto corner = [this](float x, float y) { return Owner().PointToWorld({x, y, 0}); };
  return {corner(rect.x, rect.y), corner(rect.x, rect.YMax()), corner(rect.XMax(), rect.YMax()),
          corner(rect.XMax(), rect.y)};
}

UiRect* UiRect::ParentRect() const {
  for (const Object* above = Owner().Parent(); above; above = above->Parent()) {
    if (UiRect* rect = above->Get<UiRect>()) return rect;
  }
  return nullptr;
}

void UiRect::WhenCreated() {
  if (Owner().Layer() == 0) Owner().SetLayer(Object::kUiLayer);
  Place();
}

void UiRect::WhenEnabled() {
  Place();
  MarkArranger();
  MarkLayoutDirty();
}

void UiRect::WhenDisabled() { MarkArranger(); }

void UiRect::WhenRearranged(Keep kept) {
  // This is still the rectangle it was in before; Place replaces it below.
  if (placedIn) placedIn->MarkLayoutDirty();
  // Makes it count as moved by hand, even where its local position is the same in the new rectangle.
  if (kept == Keep::WorldPlacement && placedIn != ParentRect()) placement.lastLocal.x = NAN;
  WhenEnabled();
}

// Placing waits for the first question, since those may come before the object was ever active.
const UiRect::Placement& UiRect::Placed() const {
  if (!isPlaced) const_cast<UiRect*>(this)->Place();
  return placement;
}

// Places first, so that the placement is resolved and a move by hand is taken over before the
// change. Whoever changes it must call Place afterwards.
UiRect::Placement& UiRect::Edit() {
  Place();
  return placement;
}

void UiRect::Resolve() {
  placement.isResolved = true;
  // A given size overrules both width and height.
  ResolveAxis(0, size ? Extent{Extent::Rule::Fixed, size->x} : width);
  ResolveAxis(1, size ? Extent{Extent::Rule::Fixed, size->y} : height);
}

void UiRect::ResolveAxis(int axis, Extent extent) {
  const bool fills = extent.rule == Extent::Rule::Auto || extent.rule == Extent::Rule::Fill;
  const float share = SharesOf(anchor)[axis];
  // Without anchors of its own, an axis that fills spans the whole outer side, and any other hangs
  // on one point.
  const float from = anchorMin ? (*anchorMin)[axis] : (fills ? 0 : share);
  const float to = anchorMax ? (*anchorMax)[axis] : (fills ? 1 : from);
  // Unless told otherwise it turns about its middle; but what fits its content grows away from its anchor.
  const float turnsAbout = pivot ? (*pivot)[axis] : (extent.rule == Extent::Rule::Fit ? share : 0.5f);
  const float low = margin.Low()[axis];
  const float high = margin.High()[axis];

  placement.anchorMin[axis] = from;
  placement.anchorMax[axis] = to;
  placement.pivot[axis] = turnsAbout;
  if (from != to) {
    // Margins of 10 and 30 with a pivot of 0.5 give an extra size of -40 and a position of -10. In
    // an outer side of 100 that leaves 60, from 10 to 70.
    placement.extraSize[axis] = -(low + high);
    placement.position[axis] = offset[axis] + LerpUnclamped(low, -high, turnsAbout);
  } else {
    // Without a pivot of its own, the edge facing the anchor is what keeps to it. At share 1, with
    // 40 units, a high margin of 5 and turning about the middle, the position is -5 - 20 = -25, so
    // the far edge ends at -5.
    const float onAnchor = pivot ? turnsAbout : share;
    placement.extraSize[axis] = extent.units;
    placement.position[axis] = offset[axis] + LerpUnclamped(low, -high, share) + (turnsAbout - onAnchor) * extent.units;
  }
}

void UiRect::Place() {
  if (!placement.isResolved) Resolve();
  for (Vec2* value : {&placement.anchorMin, &placement.anchorMax, &placement.pivot, &placement.extraSize}) {
    KeepFinite(*value);
  }
  UiRect* const parent = ParentRect();
  const Rect outer = parent ? parent->LocalRect() : Rect{};
  const Vec2 span = Scaled(outer.Size(), placement.anchorMax - placement.anchorMin);
  const Vec2 anchorPoint = outer.Min() + Scaled(outer.Size(), placement.anchorMin) + Scaled(span, placement.pivot);

  const Vec3 local = Owner().LocalPosition();
  // A NaN in the last position differs from everything, so it forces this branch.
  if (ToVec2(local) != placement.lastLocal) {
    // In the same rectangle the move is added to the old position. In a new one, or at the first
    // placing, the position is measured afresh from the anchor point.
    const bool hasSameParent = isPlaced && placedIn == parent;
    placement.position = hasSameParent ? AnchoredPosition() : ToVec2(local) - anchorPoint;
  }
  KeepFinite(placement.position);
  // Noted down as it is written, so that the next call doesn't take this for a move by hand.
  placement.lastLocal = anchorPoint + placement.position;
  Owner().SetLocalPosition(ToVec3(placement.lastLocal, local.z));

  const Vec2 newSize = span + placement.extraSize;
  // The pivot is the local origin: a size of 100 by 40 with its pivot in the middle begins at
  // (-50, -20).
  const Rect newRect{-newSize.x * placement.pivot.x, -newSize.y * placement.pivot.y, newSize.x, newSize.y};
  const bool hasChanged = !isPlaced || newRect != localRect;
  // All this must be stored before going below, since the rectangles there ask this one for its
  // LocalRect, which would start placing again if it weren't marked as placed.
  localRect = newRect;
  placedIn = parent;
  isPlaced = true;
  // A mere move ends here, as what is below moves along with its parent.
  if (!hasChanged) return;
  PlaceBelow(Owner());
  Enqueue();
}

// Passes through objects without a rectangle and stops at the first one that has it, which goes on
// by itself if it changes.
void UiRect::PlaceBelow(const Object& object) {
  for (const Object* child : object.Children()) {
    UiRect* rect = child->Get<UiRect>();
    rect ? rect->Place() : PlaceBelow(*child);
  }
}

// With isResolved among the fields, a copied placement isn't resolved again, which would bring
// back the authored values.
void UiRect::Placement::Describe(TypeOf<Placement>& type) {
  type.Field("isResolved", &Placement::isResolved)
      .Field("anchorMin", &Placement::anchorMin)
      .Field("anchorMax", &Placement::anchorMax)
      .Field("pivot", &Placement::pivot)
      .Field("position", &Placement::position)
      .Field("extraSize", &Placement::extraSize)
      .Field("lastLocal", &Placement::lastLocal);
}

void UiRect::Describe(TypeOf<UiRect>& type) {
  type.Base<Component>()
      .Field("anchor", &UiRect::anchor)
      .Field("width", &UiRect::width)
      .Field("height", &UiRect::height)
      .Field("size", &UiRect::size)
      .Field("margin", &UiRect::margin)
      .Field("offset", &UiRect::offset)
      .Field("pivot", &UiRect::pivot)
      .Field("anchorMin", &UiRect::anchorMin)
      .Field("anchorMax", &UiRect::anchorMax)
      .Field("ignoreLayout", &UiRect::ignoreLayout)
      .Field("placement", &UiRect::placement)  // Only so that a copy stands where its original does.
      .Operation("SetAnchoredPosition", &UiRect::SetAnchoredPosition)
      .Operation("SetSize", &UiRect::SetSize);
}
static const Registered<UiRect> registered;

}  // namespace engine
