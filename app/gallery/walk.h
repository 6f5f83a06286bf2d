// Walking, as something that a routine can wait for.
#pragma once

#include "engine/navigation/walker.h"

namespace app {

// Ends when the walker is within the tolerance, and leaves it walking: a next walk then follows without a halt.
engine::Routine WalkTo(engine::Ref<engine::Walker> walker, engine::Vec3 place, float tolerance = 0);

}  // namespace app
