// A window onto content that is larger than it: it is dragged, glides on, and springs back at its ends.
#pragma once

#include <optional>
#include <utility>

#include "engine/scene/scene_event.h"
#include "engine/ui/pointer_handlers.h"
#include "engine/ui/ui_component.h"

namespace engine {

// The content is a child of the viewport, which clips it. Code may also move the content itself.
class ScrollView final : public UiComponent, public DragHandler, public WheelHandler {
 public:
  UiRect& Content() const { return *content; }
  // Its own rectangle, unless the scene names another.
  UiRect& Viewport() const { return viewport ? *viewport : GetRect(); }

  bool ScrollsHorizontally() const { return horizontal; }
  bool ScrollsVertically() const { return vertical; }
  void SetVertical(bool value) { vertical = value; }
  void SetInertia(bool value) { inertia = value; }

  // From (0, 0), showing the bottom left, to (1, 1); beyond while it is pulled past an end. Both settle the layout.
  Vec2 Position() const;
  void SetPosition(Vec2 shares);
  void StopMoving();

  static void Describe(TypeOf<ScrollView>& type);

 private:
  void WhenCreated() override;
  void WhenDisabled() override;
  void Advance() override;

  bool WantsDrag(Vec2 direction) const override;
  bool CatchesPress() const override;
  void WhenDragBegan(const PointerEvent& event) override;
  void WhenDragged(const PointerEvent& event) override;
  void WhenDragEnded(const PointerEvent&) override { isDragged = false; }
  void WhenWheelTurned(float notches) override;

  void Move();
  void TellOfMoves();

  bool Scrolls(int axis) const { return axis == 0 ? horizontal : vertical; }
  // How far the view stands from the content's bottom left, and how far it may.
  Vec2 Offset() const;
  Vec2 Range() const;
  void SetOffset(Vec2 offset);
  void KeepGrip();
  float Glide(int axis, float offset, float range, float seconds);

  Ref<UiRect> content;
  Ref<UiRect> viewport;
  bool horizontal = false;
  bool vertical = true;
  bool inertia = true;

  Vec2 velocity;
  Vec2 wheelLeft;  // The way that the wheel has asked for and that it hasn't gone yet.
  bool isDragged = false;
  Vec2 grip;  // The finger's place in the viewport plus the offset: it stays the same while the content follows.
  Vec2 draggedOffset;  // Where the finger last put it.
  Vec2 lastOffset;     // A frame ago.

  SceneEvent<> onMoved;  // Also in its first frame, and when its content has changed size.
  std::optional<std::pair<Vec2, Vec2>> told;
};

}  // namespace engine
