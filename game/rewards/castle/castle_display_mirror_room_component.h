// The castle's door to the challenges.
#pragma once

#include "engine/scene/component.h"

namespace Gameplay::Castle {

// TODO(rewards): it only marks its object.
class CastleDisplayMirrorRoomComponent : public engine::Component {};

}  // namespace Gameplay::Castle
