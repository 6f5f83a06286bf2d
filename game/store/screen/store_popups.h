// The store's small screen of words.
#pragma once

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

}  // namespace Gameplay::Offers
