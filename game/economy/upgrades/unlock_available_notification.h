// A badge that shows while the player can afford one of the stage's unlocks.
#pragma once

#include "engine/scene/component.h"

namespace Game::UI {

class UnlockAvailableNotification : public engine::Component {
 public:
  static void Describe(engine::TypeOf<UnlockAvailableNotification>& type);

 private:
  void WhenStarted() override;
  void Refresh(double coins);
};

}  // namespace Game::UI
