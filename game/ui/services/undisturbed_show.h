// Marks what is played to the player once: a pack that opens, an egg that hatches, the thanks for a purchase.
#pragma once

#include "engine/scene/component.h"

namespace Game::UI {

class UndisturbedShow : public engine::Component {
 public:
  // Whether any such show is on. Nothing that opens by itself may interrupt it.
  static bool IsShowOn();

  static void Describe(engine::TypeOf<UndisturbedShow>& type);

 protected:
  // An override calls these too.
  void WhenEnabled() override;
  void WhenDisabled() override;
};

}  // namespace Game::UI
