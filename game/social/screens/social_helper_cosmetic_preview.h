// The card of one thing that somebody for hire wears: its name, and what it is good for.
#pragma once

#include <optional>
#include <vector>

#include "game/cosmetics/wardrobe/cosmetic_item_stat_display.h"
#include "game/social/helpers/data_social_helper_player.h"
#include "game/ui/screens/ui_screen.h"

namespace engine {
class Graphic;
}

namespace Game::Social {

class SocialHelperCosmeticDisplaySlot;

// DisplayItem comes first: it stores the item that RefreshDisplay draws again.
class SocialHelperCosmeticPreview : public Zorv::UI::UiScreen {
 public:
  void DisplayItem(const DataSocialHelperCosmetic& item);
  void RefreshDisplay();
  // DisplayItem ends its filling with this, so the card starts without the next values.
  void HideNextBuffValues() const;

  static void Describe(engine::TypeOf<SocialHelperCosmeticPreview>& type);

 private:
  engine::Ref<SocialHelperCosmeticDisplaySlot> itemDisplay;
  engine::Ref<engine::Label> nameLabel;
  std::vector<engine::Ref<engine::Label>> rarityColorTexts;
  // May be none.
  engine::Ref<engine::Image> cardBackground;
  // Its size limits how many buffs the card can show.
  std::vector<engine::Ref<Gameplay::Cosmetics::CosmeticItemStatDisplay>> buffLabels;
  std::vector<engine::Ref<engine::Graphic>> statBackgrounds;
  engine::SceneEvent<engine::Color> onSetRarityColour;
  // Empty until the first DisplayItem, then kept while the card is closed.
  std::optional<DataSocialHelperCosmetic> cachedItem;
};

}  // namespace Game::Social
