// When a dialog may open by itself.
#pragma once

#include <optional>

#include "game/ui/hud/attention.h"

namespace Game::UI {

// Whoever gives the turns asks for the weightiest dialog that waits, and tells what happens meanwhile.
class DialogRules {
 public:
  // True is a turn, and the dialog opens now. What `besides` itself shows doesn't count as guiding.
  bool MayOpen(Weight weight, const engine::Component& besides);
  // Then it is worth asking again.
  float SecondsUntilNextLook() const;

  void KeepQuiet(float seconds);
  void NoteClearView();   // The last screen has closed.
  void NoteErrandOver();  // The player is back from an advert, or from a question of the phone.
  // Both hold in the next stage, too.
  static void NoteReturn();  // From more than an errand.
  static void NoteOpened(Weight weight);
  static void NoteClosed();

 private:
  bool IsTimeFor(Weight weight, const engine::Component& besides) const;
  bool WaitsForRest();

  float quietUntil = 0;
  float clearSince = 0;
  float errandRestsUntil = 0;
  std::optional<float> waitsForRestSince;
};

}  // namespace Game::UI
