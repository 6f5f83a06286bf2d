// What the player has been told, across runs.
#pragma once

#include <string_view>

namespace Game::UI {

// Whoever announces something by itself looks here first, so that it is told once for each reason.
class Told {
 public:
  static bool Has(std::string_view what);
  static void Note(std::string_view what);
  // The reason is over, and the next may be told.
  static void Forget(std::string_view what);
};

}  // namespace Game::UI
