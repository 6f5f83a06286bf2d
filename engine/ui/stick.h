// An on-screen stick: it comes up under the thumb, wherever that comes down on its rectangle.
#pragma once

#include <optional>

#include "engine/ui/pointer_handlers.h"
#include "engine/ui/ui_component.h"

namespace engine {

// The thumb is its own from the press on, so another finger still taps. A thumb that goes further than the stick
// reaches pulls it along: the way back is never longer than the stick.
class Stick final : public UiComponent, public FingerHandler {
 public:
  // Right and up, with a length of 0 to 1.
  Vec2 Direction() const;
  bool IsHeld() const { return finger.has_value(); }
  void LetGo();

  static void Describe(TypeOf<Stick>& type);

 private:
  void WhenCreated() override;
  void WhenDisabled() override { LetGo(); }
  void Advance() override;
  void WhenFingerCame(int newFinger, Vec2 pixel) override;

  // From the stick's middle to the thumb, in units of its canvas.
  Vec2 Pull() const;
  void Show() const;

  Ref<UiRect> base;  // Shown while it is held.
  Ref<UiRect> knob;  // Below the base.
  float radius = 70;
  float restZone = 0.12f;  // The share of the radius within which a thumb only rests.

  std::optional<int> finger;
  Vec2 middle;  // On the screen.
};

}  // namespace engine
