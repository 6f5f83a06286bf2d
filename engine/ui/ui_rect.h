// The rectangle of an object on a canvas, and how it hangs in the rectangle above it.
#pragma once

#include <array>
#include <optional>

#include "engine/scene/component.h"
#include "engine/ui/alignment.h"
#include "engine/ui/extent.h"
#include "engine/ui/insets.h"

namespace engine {

// Units are those of the canvas, y up. The pivot lies at the object's position, and code may move the object by either.
// Anchors follow at once; layouts and rectangles that fit their content settle at the end of the frame.
class UiRect final : public Component {
 public:
  // The object's rectangle. One that has none gets one that fills the rectangle above.
  static UiRect& Of(Object& object);

  // Shares of the rectangle above. Setting them keeps the offsets.
  Vec2 AnchorMin() const { return Placed().anchorMin; }
  Vec2 AnchorMax() const { return Placed().anchorMax; }
  void SetAnchors(Vec2 min, Vec2 max);
  Vec2 Pivot() const { return Placed().pivot; }
  void SetPivot(Vec2 value);
  // From the anchors to the pivot.
  Vec2 AnchoredPosition() const;
  void SetAnchoredPosition(Vec2 value);
  // From the lower left anchor to the lower left corner, and likewise at the upper right.
  Vec2 OffsetMin() const;
  Vec2 OffsetMax() const;
  void SetOffsetMin(Vec2 value) { SetOffsets(value, OffsetMax()); }
  void SetOffsetMax(Vec2 value) { SetOffsets(OffsetMin(), value); }
  void SetOffsets(Vec2 min, Vec2 max);

  // A side that code has set is fixed from then on: it no longer fits its content, nor fills a row or column.
  Vec2 Size() const { return LocalRect().Size(); }
  void SetSize(Vec2 value);
  void SetWidth(float value) { SetSide(0, value); }
  void SetHeight(float value) { SetSide(1, value); }

  // Around the pivot.
  Rect LocalRect() const;
  // Bottom left, top left, top right, bottom right. On an overlay canvas they are screen pixels.
  std::array<Vec3, 4> WorldCorners() const;
  // The nearest above; objects without a rectangle only group.
  UiRect* ParentRect() const;

  // What it holds has changed: it is laid out again before the frame is drawn.
  void MarkLayoutDirty();
  // Settles every layout that is marked, so that code can measure.
  static void LayOutNow();

  // For layouts: how it wants to be sized along an axis, and what it would take if it were free.
  Extent::Rule RuleAlong(int axis) const { return size ? Extent::Rule::Fixed : (axis == 0 ? width : height).rule; }
  bool IgnoresLayout() const { return ignoreLayout; }
  float NaturalWidth() const;
  float NaturalHeight(float atWidth) const;
  // For layouts: `cell` is in the local space of the rectangle above.
  void PlaceIn(Rect cell);

  static void Describe(TypeOf<UiRect>& type);

 private:
  struct Placement {
    bool isResolved = false;
    Vec2 anchorMin;
    Vec2 anchorMax;
    Vec2 pivot;
    Vec2 position;
    Vec2 extraSize;  // Beyond the span of the anchors.
    Vec2 lastLocal;  // Where it last put its object. Any difference is a move by hand.

    static void Describe(TypeOf<Placement>& type);
  };

  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void WhenRearranged(Keep kept) override;

  const Placement& Placed() const;
  void Resolve();
  void ResolveAxis(int axis, Extent extent);
  Placement& Edit();
  void Place();
  void PlaceBelow(const Object& object);
  void SetSide(int axis, float value);
  void Resize(Vec2 newSize);

  UiRect* Arranger() const;
  void Enqueue();
  void MarkArranger();
  void FitContent();
  static void LayOut(const Object& object);
  Vec2 ContentSize(float atWidth) const;

  // As a scene writes it; assets/ui/README.md explains. But for the rules, read once into the placement.
  Alignment anchor = Alignment::Center;
  Extent width;
  Extent height;
  std::optional<Vec2> size;
  Insets margin;
  Vec2 offset;
  std::optional<Vec2> pivot;
  std::optional<Vec2> anchorMin;
  std::optional<Vec2> anchorMax;
  bool ignoreLayout = false;

  Placement placement;
  Rect localRect;
  Ref<UiRect> placedIn;
  bool isPlaced = false;
  bool isQueued = false;
};

}  // namespace engine
