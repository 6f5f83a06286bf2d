// What a component implements to hear the pointer. An event goes to the topmost object that is hit, and from there up
// to the first object with a handler of its kind. A handler makes its object's rectangle a target, even without an
// image.
#pragma once

#include "engine/base/ref.h"
#include "engine/math/vector.h"

namespace engine {

class Object;

// Places are screen pixels.
struct PointerEvent {
  Vec2 position;
  Vec2 pressPosition;
  Vec2 movement;  // Since the last frame.
  Ref<Object> hit;
};

class PressHandler {
 public:
  virtual ~PressHandler() = default;
  virtual void WhenPointerDown(const PointerEvent& event) = 0;
  // Wherever the pointer is lifted; or as soon as another object takes the press for a drag.
  virtual void WhenPointerUp(const PointerEvent& event) = 0;
};

class HoverHandler {
 public:
  virtual ~HoverHandler() = default;
  virtual void WhenPointerEntered(const PointerEvent& /*event*/) {}
  virtual void WhenPointerExited(const PointerEvent& /*event*/) {}
};

class ClickHandler {
 public:
  virtual ~ClickHandler() = default;
  // Pressed and lifted on the same handler, with no drag in between.
  virtual void WhenClicked(const PointerEvent& event) = 0;
  // Whether it wasn't there yet at that moment, by the unscaled clock.
  virtual bool HasComeSince(double /*time*/) const { return false; }
};

class DragHandler {
 public:
  virtual ~DragHandler() = default;
  // A drag that it doesn't want is offered further up: a sideways list inside an upright one.
  virtual bool WantsDrag(Vec2 /*direction*/) const { return true; }
  // True makes a press a drag from its first moment: a finger that stops a gliding list clicks nothing.
  virtual bool CatchesPress() const { return false; }
  virtual void WhenDragBegan(const PointerEvent& /*event*/) {}
  virtual void WhenDragged(const PointerEvent& event) = 0;
  virtual void WhenDragEnded(const PointerEvent& /*event*/) {}
};

// Takes each finger that comes down on it, from that moment until it lifts, and follows it through Input. The pointer
// is the next finger then: a thumb steers while another one taps.
class FingerHandler {
 public:
  virtual ~FingerHandler() = default;
  virtual void WhenFingerCame(int finger, Vec2 pixel) = 0;
};

class WheelHandler {
 public:
  virtual ~WheelHandler() = default;
  virtual void WhenWheelTurned(float notches) = 0;
};

}  // namespace engine
