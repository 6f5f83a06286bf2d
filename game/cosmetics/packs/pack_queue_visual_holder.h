// The button of the packs that wait.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Gameplay::Cosmetics {

class PackQueueVisualHolder : public engine::Component {
 public:
  // It looks like the last of the packs, and hides when there is none.
  void UpdateVisualDisplay(const std::vector<std::string>& packIds, bool cosmeticsEnabled) const;

  static void Describe(engine::TypeOf<PackQueueVisualHolder>& type);

 private:
  engine::Ref<engine::Image> topPackIcon;
  engine::Ref<engine::Image> bonusPackOverlay;  // May be missing.
  engine::Ref<engine::Label> queueCountLabel;
};

}  // namespace Gameplay::Cosmetics
