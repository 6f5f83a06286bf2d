// Turns what the player does in the window into the game's input.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/math/vector.h"

union SDL_Event;

namespace app {

// While the game is in the background nothing reaches it: presses go to the overlay's buttons.
class WindowInput {
 public:
  void Take(const SDL_Event& event, engine::Vec2 windowPoints);

  // The overlay's button that is being pressed.
  std::optional<int> HeldButton() const { return heldButton; }

 private:
  void TakeWindowChange(int change);
  void TakeTouch(const SDL_Event& event);
  void Press(engine::Vec2 pixel, int finger);
  void Release(engine::Vec2 pixel, int finger);

  // The system's ids of the touches, by the game's finger numbers; a new touch gets the lowest that is free.
  std::vector<std::optional<std::int64_t>> fingers;
  std::optional<int> heldButton;
  bool hasKeyboard = true;
  bool isMinimised = false;
};

}  // namespace app
