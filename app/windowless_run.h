// A run without a window, from its start to its line of figures.
#pragma once

#include "app/options.h"

namespace app {

// Plays the minutes or the script of the options, prints the figures as one line of JSON and closes the game. A kill
// in the script ends the process after that line. What goes wrong is thrown; errors in the game's log let the run go
// on, and fail it after that line.
void RunWithoutWindow(const Options& options);

}  // namespace app
