// What the phone shows over the game: a dialog, an advert, another app.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/action.h"

namespace engine {

enum class OverlayKind { Dialog, Advert, WebPage, OtherApp };

// Its actions run outside any frame, so they only note what a later frame is to deliver.
struct Overlay {
  struct Button {
    std::string text;
    Action<> pressed;
  };

  OverlayKind kind = OverlayKind::Dialog;
  std::string title;
  std::string message;
  // Each closes the overlay.
  std::vector<Button> buttons;
  // Until it closes by itself; none for one that waits for a button.
  std::optional<double> secondsLeft;
  Action<> timeUp;
};

// The game has the focus while nothing covers it and the player is there. No frames run meanwhile, so it is whoever
// feeds the frames that draws the overlay, presses its buttons and lets its time pass.
class SystemOverlay {
 public:
  // Goes on top of any other, and takes the focus when the frame is over.
  static void Show(Overlay overlay);
  // The one on top, or null; good until the next change.
  static const Overlay* Current();

  // By its place or its text. A button that isn't there is an error.
  static void Press(int button);
  static void Press(std::string_view text);

  // Counts down the one on top. Give it the real time that goes by while the game is in the background.
  static void Pass(double seconds);

  // The player leaves for the home screen or another window, or comes back to whatever was showing.
  static void SetPlayerAway(bool away);
  static bool IsPlayerAway();
};

}  // namespace engine
