// Counts how often the game talks over itself, how often it talks before the stage's first station stands, and how many
// dialogs open by themselves in a day.
#pragma once

namespace app {

// A hand, a bubble, or a screen that no tap has opened: one at a time, and none before there is a station.
// The offline earnings may always open.
class Interruptions {
 public:
  // From now on, to the end of the run. The run's figures tell the counts, and its log each case.
  static void Watch();

  static int OfOneAnother();
  static int OfTheStart();
};

}  // namespace app
