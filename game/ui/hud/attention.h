// One thing at a time moves, points or is red.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Game::UI {

// What something has to say, the most urgent last. Slots, dots, bubbles and screens that open by themselves all go by
// it. Urgent is what can't wait: a stage's first station, without which the mine earns nothing, and what was paid for.
// A sale is one of many, and stands in the store as well.
enum class Weight { Sale, Offer, Event, Reward, Guide, Urgent };

// Whoever would catch the eye asks, and looks quiet until it has the player's attention.
class Attention {
 public:
  // Asking again changes the weight. The object of whoever asks must withdraw when it goes.
  static void Ask(engine::Component& who, Weight weight);
  static void Withdraw(const engine::Component& who);
  // The weightiest has it, and among equals the last that asked: a gift that has waited for hours silences nothing new.
  static bool Has(const engine::Component& who);
  // Somebody else points at something or tells of it: a hand, a bubble, or a dialog that opened by itself.
  static bool IsGuiding(const engine::Component& besides);
  // Nobody guides, and a minute of play has passed since.
  static bool IsQuiet(const engine::Component& besides);
  // Something new may introduce itself: it is quiet, and the player reads nothing.
  static bool IsFree(const engine::Component& besides);
  // Nothing else may speak, for now.
  static bool IsUrgent();
  // For tests: the minute is over.
  static void EndPause();

  static inline engine::StaticEvent<> OnChanged;
};

}  // namespace Game::UI
