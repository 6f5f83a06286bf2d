// One buff of an item: its name, its value, and what a level-up would make of it.
#pragma once

#include <optional>

#include "engine/math/color.h"
#include "engine/scene/component.h"
#include "game/cosmetics/data/cosmetic_buff.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Gameplay::Cosmetics {

class CosmeticItemStatDisplay : public engine::Component {
 public:
  using NextBuff = std::optional<CosmeticBuff>;

  void SetStatDisplay(const CosmeticBuff& current, const NextBuff& next, bool levelUpReady);
  void SetBackingColor(engine::Color color) const;
  // Lights it up: the buff counts now.
  void SetStatActive(bool isActive) const;
  void HideNextStatValue() const;
  void ObscureStats() const;
  // Counts up to the current value, with a pulse for each whole percent.
  void TweenCurrentBuff(const CosmeticBuff& current, const NextBuff& previous);

  static void Describe(engine::TypeOf<CosmeticItemStatDisplay>& type);

 private:
  engine::Routine CountUp(CosmeticBuff shown, double from) const;

  engine::Ref<engine::Label> statNameDisplay;
  engine::Ref<engine::Label> statValueDisplay;
  engine::Ref<engine::Object> nextStatHolder;
  engine::Ref<engine::Label> nextStatValueDisplay;
  engine::Ref<engine::Image> backing;
  engine::Ref<engine::Image> lockedImage;
  engine::Ref<engine::Image> activeStatHighlight;
};

}  // namespace Gameplay::Cosmetics
