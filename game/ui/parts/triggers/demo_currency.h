// A sample: a counter that adds up what ordinary bursts bring, and swells a little with each.
#pragma once

#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Game::UI {

class DemoCurrency : public engine::Component {
 public:
  void AddCoins(double toAdd);

  static void Describe(engine::TypeOf<DemoCurrency>& type);

 private:
  void WhenEnabled() override;
  void WhenStarted() override { ShowCoins(); }
  void EachFrame() override;
  void ShowCoins();

  engine::Ref<engine::Label> currencyText;
  double currentCoins = 0;
};

}  // namespace Game::UI
