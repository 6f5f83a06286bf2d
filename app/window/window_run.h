// A run in a window, from its opening to its closing.
#pragma once

#include "app/options.h"

namespace app {

// Plays in real time until the window is closed or the process is asked to end, then closes the game properly.
void RunInWindow(const Options& options);

}  // namespace app
