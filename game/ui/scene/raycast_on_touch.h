// Tells the things in the world which of them were tapped.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

// Stands beside a Camera. Only what has a collider can be hit, and a press on the interface hits nothing.
class RaycastOnTouch : public engine::Component {
 public:
  using Hits = std::vector<engine::Object*>;

  // At every press, with the objects under it in no order. Without `raycastMulti` there is one entry: the nearest
  // object, or null.
  static inline engine::StaticEvent<Hits> OnRaycastHit;
  // Whether a thing, or a part of it, is among them.
  static bool HasHit(const Hits& hits, const engine::Object& thing);

  // Whether the finger has dragged the view since its press.
  static bool HasDragged();
  // For a handler that opens a dialog: does it once the finger lifts, and not at all if that has dragged the view.
  static void UnlessDragged(const engine::Action<>& open);

  // The finger has just bought something. Should the panel go, its next taps there aren't meant for what lay behind.
  static void NotePurchase();

  static void Describe(engine::TypeOf<RaycastOnTouch>& type);

 private:
  void EachFrame() override;

  bool raycastMulti = true;
};
