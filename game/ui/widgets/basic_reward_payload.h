// What a reward's listeners are told with a grant: where it comes from, and whether to show it travel.
#pragma once

#include "engine/math/vector.h"

namespace Game::UI {

struct BasicRewardPayload {
  engine::Vec3 Position;
  bool ShouldAnimate = false;
};

}  // namespace Game::UI
