// Lets the machine's outline light up and go out.
#pragma once

#include "engine/animation/tween.h"
#include "engine/math/color.h"

namespace engine {
class SpriteRenderer;
}

namespace Events::CrystalCavern {

// Switches it on at once and ends with it switched off. `atPeak` runs between. More may follow before it is played.
engine::Tween OutlineFlash(const engine::Component& owner, engine::SpriteRenderer& outline, engine::Color color,
                           engine::Action<> atPeak = {});

}  // namespace Events::CrystalCavern
