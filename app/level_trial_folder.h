// Keeps a drawn level that is tried out away from the player's save.
#pragma once

#include "app/options.h"

namespace app {

// The same run in a new copy of the data folder, and of what the outside parties know. It lies in that folder, in place
// of the last.
Options OnCopyOfTheSave(Options options);

}  // namespace app
