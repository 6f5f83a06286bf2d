// Tells what a pack may hold.
#pragma once

#include <string>
#include <vector>

#include "game/cosmetics/data/iap_pack_type.h"
#include "game/ui/screens/ui_screen.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Gameplay::Cosmetics {

// What the screen says about one rarity.
class PackRarityOdds : public engine::Component {
 public:
  // Off for a rarity that the pack never draws.
  void Show(const std::string& packId, IAPPackType type);

  static void Describe(engine::TypeOf<PackRarityOdds>& type);

 private:
  std::string rarity;
  engine::Ref<engine::Label> chanceLabel;
  engine::Ref<engine::Label> guaranteedLabel;
  engine::Ref<engine::Object> guaranteedHolder;
};

class PackContentInfoScreen : public Zorv::UI::UiScreen {
 public:
  void ShowPack(const std::string& packId, IAPPackType type);

  static void Describe(engine::TypeOf<PackContentInfoScreen>& type);

 private:
  engine::Ref<engine::Label> panelHeader;
  engine::Ref<engine::Image> packIcon;
  engine::Ref<engine::Label> totalCardsLabel;
  std::vector<engine::Ref<PackRarityOdds>> odds;
};

}  // namespace Gameplay::Cosmetics
