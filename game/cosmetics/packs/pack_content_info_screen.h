// Tells what a pack may hold.
#pragma once

#include <string>

#include "game/cosmetics/data/iap_pack_type.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Cosmetics {

// TODO(cosmetics): it has no template, and shows nothing.
class PackContentInfoScreen : public Zorv::UI::UiScreen {
 public:
  void ShowPack(const std::string& /*packId*/, IAPPackType) {}
};

}  // namespace Gameplay::Cosmetics
