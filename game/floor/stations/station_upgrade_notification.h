// The badge on a station whose next level the player can afford.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/object.h"

namespace Gameplay {

class StationUpgradeNotification : public engine::Component {
 public:
  void Initialise(int productIndex);
  bool IsShowing() const { return notificationVisual->IsActiveSelf(); }

  static void Describe(engine::TypeOf<StationUpgradeNotification>& type);

 private:
  void WhenStarted() override;
  void Refresh();

  engine::Ref<engine::Object> notificationVisual;
  int itemId = 0;
};

}  // namespace Gameplay
