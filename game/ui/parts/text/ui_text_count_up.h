// A label that counts smoothly up or down to a number.
#pragma once

#include <string>

#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zorv::UI {

class UiTextCountUp : public engine::Component {
 public:
  void SetTargetValue(int target, bool instant);
  void Reset() { SetTargetValue(0, /*instant=*/true); }
  // It stays until the count next changes.
  void SetScoreText(const std::string& text);
  // Rounded up.
  std::string CurrentValueReadable() const;

  static void Describe(engine::TypeOf<UiTextCountUp>& type);

 private:
  void EachFrame() override;

  engine::Ref<engine::Label> textComponent;
  float countSpeed = 8;        // Times the distance that is left, in a second of game time.
  int maxDeltaForInstant = 0;  // A smaller jump is made at once.

  double currentValue = 0;
  int targetValue = 0;
};

}  // namespace Zorv::UI
