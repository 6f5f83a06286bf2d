// The store's small screens.
#pragma once

#include "engine/storage/guid.h"
#include "game/ui/screens/ui_screen.h"

namespace engine {
class Label;
}

namespace Gameplay::Offers {

// Tells what an item of the store does.
class GenericStoreInfoPopup : public Zorv::UI::UiScreen {
 public:
  static constexpr const char* InfoPrefix = "store_tile_info_body_";

  void DisplayInfo(const std::string& storeTabId);
  void DisplayInfo(const std::string& storeTabId, const std::string& numberValueString);

  static void Describe(engine::TypeOf<GenericStoreInfoPopup>& type);

 private:
  engine::Ref<engine::Label> infoBody;
};

// Tells that the store has something new, now and then.
class StoreResetPopup : public Zorv::UI::UiScreen {
 public:
  // Within the cooldown it does nothing. While something covers the screen it tries again every two seconds.
  void TryTransitionIn();

  static void Describe(engine::TypeOf<StoreResetPopup>& type);

 private:
  void WhenDestroyed() override;
  void Retry();

  bool isWaiting = false;
  float displayCooldown = 600;  // Seconds of game time.
  double lastShowTime = -100000;
  engine::Guid currentCallback;
};

}  // namespace Gameplay::Offers
