/*
 * Shows one worn item on a tile and passes it on when its details are asked for. ShowOutfit gives
 * the same player to the tiles below an object, and each tile picks the item for its own slot. The
 * tile keeps that item, and RequestInfo raises it through an event that all tiles share.
 */
#include "game/social/screens/social_helper_cosmetic_display_slot.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/data/pack_data_accessor.h"

namespace Game::Social {

using namespace Gameplay::Cosmetics;

void ShowOutfit(const engine::Object& tiles, const DataSocialHelperPlayer& player) {
  // Inactive tiles are included, as one may be off because the last player wore nothing there, and
  // the next one may.
  for (auto* tile : tiles.AllBelow<SocialHelperCosmeticDisplaySlot>(engine::Include::Inactive))
    tile->SetCosmeticData(player);
}

void SocialHelperCosmeticDisplaySlot::SetCosmeticData(const DataSocialHelperPlayer& player) {
  const DataSocialHelperCosmetic* item = player.ItemIn(slot);
  onSetCosmeticActive.Raise(item != nullptr);
  if (item) return Setup(*item);
  // Forgotten, so that RequestInfo doesn't bring up what the player before wore in this slot.
  cachedData.reset();
}

void SocialHelperCosmeticDisplaySlot::Setup(const DataSocialHelperCosmetic& item) {
  cachedData = item;
  cosmeticImage->SetSprite(CosmeticsDataAccessor::GetCosmeticIcon(item.cosmeticId));
  const RarityDefinition& look =
      PackDataAccessor::GetRarityDefinition(CosmeticsDataAccessor::GetCosmeticRarity(item.cosmeticId));
  cosmeticBackground->SetSprite(look.backgroundSprite);
  cosmeticFrame->SetSprite(look.borderSprite);
  onSetRarityColour.Raise(look.rarityColor);
  // Levels count from 0 and are shown from 1: level 0 reads as 1.
  if (levelText) levelText->SetText(std::to_string(item.cosmeticLevel + 1));
}

void SocialHelperCosmeticDisplaySlot::RequestInfo() const {
  if (cachedData) OnRequestDisplayCosmeticInfo().Raise(*cachedData);
}

void SocialHelperCosmeticDisplaySlot::Describe(engine::TypeOf<SocialHelperCosmeticDisplaySlot>& type) {
  using Self = SocialHelperCosmeticDisplaySlot;
  type.Base<engine::Component>()
      .Field("slot", &Self::slot)
      .Field("cosmeticImage", &Self::cosmeticImage)
      .Field("cosmeticBackground", &Self::cosmeticBackground)
      .Field("cosmeticFrame", &Self::cosmeticFrame)
      .Field("levelText", &Self::levelText)
      .Field("onSetCosmeticActive", &Self::onSetCosmeticActive)
      .Field("onSetRarityColour", &Self::onSetRarityColour)
      .Operation("RequestInfo", &Self::RequestInfo);
}
static const engine::Registered<SocialHelperCosmeticDisplaySlot> registered;

}  // namespace Game::Social
