// The screen with the items of all packs that were opened at once.
#pragma once

#include <string>
#include <vector>

#include "game/cosmetics/wardrobe/cosmetic_instance_data.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Cosmetics {

class CosmeticScrollViewHandler;

class SkippedCosmeticPackDisplay : public Zorv::UI::UiScreen {
 public:
  // An id stands there once for each copy.
  void DisplaySkippedPackItems(const std::vector<std::string>& itemIds);

  // Records for show, the rarest first. Their experience is the number of copies.
  static std::vector<CosmeticRecord> ItemsToShow(const std::vector<std::string>& itemIds);

  static void Describe(engine::TypeOf<SkippedCosmeticPackDisplay>& type);

 private:
  engine::Ref<CosmeticScrollViewHandler> scrollViewHandler;
};

}  // namespace Gameplay::Cosmetics
