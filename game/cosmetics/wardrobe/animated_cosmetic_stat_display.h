// One buff of an item, counting up from its value at an earlier level.
#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Gameplay::Cosmetics {

// TODO(cosmetics): no item has a buff to show.
class AnimatedCosmeticStatDisplay : public engine::Component {
 public:
  void Setup(const std::string& /*cosmeticId*/, int /*currentLevel*/, int /*previousLevel*/, int /*statIndex*/) {}

  static void Describe(engine::TypeOf<AnimatedCosmeticStatDisplay>& type);
};

}  // namespace Gameplay::Cosmetics
