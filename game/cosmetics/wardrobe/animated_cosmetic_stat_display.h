// One buff of an item, counting up from its value at an earlier level.
#pragma once

#include <string>

#include "engine/scene/component.h"
#include "game/cosmetics/data/cosmetic_buff.h"

namespace engine {
class Label;
}

namespace Gameplay::Cosmetics {

class AnimatedCosmeticStatDisplay : public engine::Component {
 public:
  // Without a previous level, which is below 0 then, it shows the buff and doesn't count.
  void Setup(const std::string& cosmeticId, int currentLevel, int previousLevel, int statIndex);
  void TryStartAnimation();

  static void Describe(engine::TypeOf<AnimatedCosmeticStatDisplay>& type);

 private:
  engine::Routine CountUp();
  void Show(double value) const;

  engine::Ref<engine::Label> statDisplay;
  engine::Ref<engine::Label> addedValueDisplay;
  float duration = 1;

  CosmeticBuff currentBuff;
  double previousValue = 0;
  bool shouldAnimate = false;
};

}  // namespace Gameplay::Cosmetics
