/*
 * Fills the card of one cosmetic item from the cosmetics and pack data, and opens it if it is
 * closed. The rarity gives the colours, while id and level give the buffs, which go into a fixed
 * set of labels. The item is kept so that RefreshDisplay can draw it again.
 */
#include "game/social/screens/social_helper_cosmetic_preview.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/data/pack_data_accessor.h"
#include "game/social/screens/social_helper_cosmetic_display_slot.h"

namespace Game::Social {

using namespace Gameplay::Cosmetics;

void SocialHelperCosmeticPreview::DisplayItem(const DataSocialHelperCosmetic& item) {
  // From RefreshDisplay, item refers to the content of cachedItem itself, so this assigns it to
  // itself and the reference stays valid below.
  cachedItem = item;
  itemDisplay->Setup(item);
  const RarityDefinition& look =
      PackDataAccessor::GetRarityDefinition(CosmeticsDataAccessor::GetCosmeticRarity(item.cosmeticId));
  nameLabel->SetText(CosmeticsDataAccessor::GetCosmeticName(item.cosmeticId));
  nameLabel->SetMaterial(look.rarityTextMaterial);
  if (cardBackground) cardBackground->SetColor(look.rarityCardBackgroundColor);
  onSetRarityColour.Raise(look.rarityColor);
  for (const auto& background : statBackgrounds) background->SetColor(look.rarityColor);
  for (const auto& label : rarityColorTexts) label->SetColor(look.rarityColor);

  const std::vector<CosmeticBuff> buffs = CosmeticsDataAccessor::GetCosmeticBuffs(item.cosmeticId, item.cosmeticLevel);
  // Labels and buffs are matched by index. With 4 labels and 2 buffs the last two labels are
  // switched off; buffs beyond the last label aren't shown.
  for (std::size_t i = 0; i < buffLabels.size(); ++i) {
    buffLabels[i]->Owner().SetActive(i < buffs.size());
    if (i >= buffs.size()) continue;
    buffLabels[i]->SetStatDisplay(buffs[i], {}, false);
    buffLabels[i]->SetBackingColor(look.rarityCardBackgroundColor);
    buffLabels[i]->SetStatActive(true);
  }
  HideNextBuffValues();
  // A card that is already open is only filled anew.
  if (!IsDisplaying()) Display(false);
}

// Does nothing before the first DisplayItem. After it, a closed card opens again with the last
// item.
void SocialHelperCosmeticPreview::RefreshDisplay() {
  if (cachedItem) DisplayItem(*cachedItem);
}

void SocialHelperCosmeticPreview::HideNextBuffValues() const {
  for (const auto& label : buffLabels) label->HideNextStatValue();
}

void SocialHelperCosmeticPreview::Describe(engine::TypeOf<SocialHelperCosmeticPreview>& type) {
  using Self = SocialHelperCosmeticPreview;
  type.Base<UiScreen>()
      .Field("itemDisplay", &Self::itemDisplay)
      .Field("nameLabel", &Self::nameLabel)
      .Field("rarityColorTexts", &Self::rarityColorTexts)
      .Field("cardBackground", &Self::cardBackground)
      .Field("buffLabels", &Self::buffLabels)
      .Field("statBackgrounds", &Self::statBackgrounds)
      .Field("onSetRarityColour", &Self::onSetRarityColour)
      .Operation("RefreshDisplay", &Self::RefreshDisplay)
      .Operation("HideNextBuffValues", &Self::HideNextBuffValues);
}
static const engine::Registered<SocialHelperCosmeticPreview> registered;

}  // namespace Game::Social
