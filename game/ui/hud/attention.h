// One thing at a time moves, points or is red.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Game::UI {

// What something has to say, the most urgent last. Slots, dots, bubbles and screens that open by themselves all go by
// it.
enum class Weight { Offer, Event, Reward, Guide };

// Whoever would catch the eye asks, and looks quiet until it has the player's attention.
class Attention {
 public:
  // Asking again changes the weight. The object of whoever asks must withdraw when it goes.
  static void Ask(engine::Component& who, Weight weight);
  static void Withdraw(const engine::Component& who);
  // The weightiest has it, and among equals the first that asked.
  static bool Has(const engine::Component& who);
  // Somebody else points at something: a hand, or a bubble.
  static bool IsGuiding(const engine::Component& besides);

  static inline engine::StaticEvent<> OnChanged;
};

}  // namespace Game::UI
