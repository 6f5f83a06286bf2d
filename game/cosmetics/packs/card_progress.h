// What one more copy of an item brought.
#pragma once

#include <string>

#include "engine/scene/component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Gameplay::Cosmetics {

// Experience towards the next level, or coins at the highest. It stands on the cards of packs, and below a hatched pet.
class CardProgress : public engine::Component {
 public:
  void Show(const std::string& itemId, int copies);

  static void Describe(engine::TypeOf<CardProgress>& type);

 private:
  engine::Ref<engine::Label> upgradeProgressLabel;
  engine::Ref<engine::Image> upgradeProgressFill;
  engine::Ref<engine::Object> isMaxedHolder;
  engine::Ref<engine::Label> currencyValueLabel;
};

}  // namespace Gameplay::Cosmetics
