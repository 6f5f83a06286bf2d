#include "game/cosmetics/wardrobe/animated_cosmetic_stat_display.h"

#include "engine/types/describe.h"

namespace Gameplay::Cosmetics {

void AnimatedCosmeticStatDisplay::Describe(engine::TypeOf<AnimatedCosmeticStatDisplay>& type) {
  type.Base<engine::Component>();
}
static const engine::Registered<AnimatedCosmeticStatDisplay> registered;

}  // namespace Gameplay::Cosmetics
