/*
 * Finds what a helper wears in a given slot, and gives the engine the named fields of the three
 * records that the social save values are made of.
 */
#include "game/social/helpers/data_social_helper_player.h"

#include <algorithm>

#include "engine/types/describe.h"

namespace Game::Social {

// Gives the first item of the slot, or null if it is bare. The pointer leads into cosmetics, so it
// ends with the player or with a change of that list.
const DataSocialHelperCosmetic* DataSocialHelperPlayer::ItemIn(std::string_view slotId) const {
  const auto found = std::ranges::find(cosmetics, slotId, &DataSocialHelperCosmetic::cosmeticSlot);
  return found == cosmetics.end() ? nullptr : &*found;
}

// The names are texts apart from the members, so renaming a member does not rename its described
// field.
void DataSocialHelperCosmetic::Describe(engine::TypeOf<DataSocialHelperCosmetic>& type) {
  type.Field("cosmeticSlot", &DataSocialHelperCosmetic::cosmeticSlot)
      .Field("cosmeticId", &DataSocialHelperCosmetic::cosmeticId)
      .Field("cosmeticLevel", &DataSocialHelperCosmetic::cosmeticLevel);
}

void DataSocialHelperPlayer::Describe(engine::TypeOf<DataSocialHelperPlayer>& type) {
  type.Field("playerName", &DataSocialHelperPlayer::playerName)
      .Field("playerTier", &DataSocialHelperPlayer::playerTier)
      .Field("isPremium", &DataSocialHelperPlayer::isPremium)
      .Field("cosmetics", &DataSocialHelperPlayer::cosmetics);
}

void DataSocialHelperStatus::Describe(engine::TypeOf<DataSocialHelperStatus>& type) {
  type.Field("state", &DataSocialHelperStatus::state).Field("stateEnd", &DataSocialHelperStatus::stateEnd);
}

}  // namespace Game::Social
