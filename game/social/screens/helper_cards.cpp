/*
 * Fills the cards that show a person's name, profit bonus and outfit. The card of the hired helper
 * and that of one tier's candidate each look up their person in Refresh, on start and after each
 * update from SocialHelperManager, and pass it to the shared SetupPlayerData. The candidate's card
 * also remembers whom it shows, so that RequestHire can announce that very person.
 */
#include "game/social/screens/helper_cards.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/social/helpers/social_helper_manager.h"
#include "game/social/screens/social_helper_cosmetic_display_slot.h"
#include "ids/data_ids_cosmetic_buff_id.h"

namespace Game::Social {

using Gameplay::Cosmetics::CosmeticBuff;

// Counts a buff only if it raises all profit and applies to all staff; others on the same item are
// passed over. Two matching buffs of 0.5 and 0.25 give 0.75, and somebody without any gives 0.
static double ProfitFrom(const DataSocialHelperPlayer& player) {
  double sum = 0;
  for (const DataSocialHelperCosmetic& item : player.cosmetics) {
    for (const CosmeticBuff& buff :
         Gameplay::Cosmetics::CosmeticsDataAccessor::GetCosmeticBuffs(item.cosmeticId, item.cosmeticLevel)) {
      if (buff.BuffId == ::Data::DataIdsCosmeticBuffID::BuffAllProfit && buff.AffectAllStaff) sum += buff.BuffValue;
    }
  }
  return sum;
}

void SocialHelperCharacterDisplay::SetupPlayerData(const DataSocialHelperPlayer& player) {
  playerName->SetText(player.playerName);
  // The profit label is optional, while playerName has to be assigned.
  if (profit) profit->SetText("<sprite=0> " + CosmeticBuff::GetFormattedBuffValue(ProfitFrom(player)));
  ShowOutfit(Owner(), player);
}

void SocialHelperActiveCharacterDisplay::WhenStarted() {
  SocialHelperManager::OnHelperUpdated() += {this, &SocialHelperActiveCharacterDisplay::Refresh};
  Refresh();
}

void SocialHelperActiveCharacterDisplay::Refresh() {
  const auto helper = SocialHelperManager::ActiveHelper();
  // Both have to hold: somebody is active, and there is data about him to dereference.
  if (SocialHelperManager::AnyHelperActive() && helper) SetupPlayerData(*helper);
}

void SocialHelperAvailableCharacterDisplay::WhenStarted() {
  SocialHelperManager::OnUpdateAvailablePlayers() += {this, &SocialHelperAvailableCharacterDisplay::Refresh};
  Refresh();
}

void SocialHelperAvailableCharacterDisplay::Refresh() {
  const std::vector<DataSocialHelperPlayer> players = SocialHelperManager::AvailablePlayers();
  const auto player = std::ranges::find(players, playerTier, &DataSocialHelperPlayer::playerTier);
  // Without a candidate of this tier the card and cachedData both stay as they were, so they still
  // agree with each other.
  if (player == players.end()) return;
  cachedData = *player;
  SetupPlayerData(*player);
}

void SocialHelperAvailableCharacterDisplay::RequestHire() const {
  // Does nothing until a candidate has been shown. It sends the copy made by Refresh, so the offer
  // is about the person on the card.
  if (cachedData) OnRequestHireHelper().Raise(*cachedData);
}

void SocialHelperCharacterDisplay::Describe(engine::TypeOf<SocialHelperCharacterDisplay>& type) {
  type.Base<engine::Component>()
      .Field("playerName", &SocialHelperCharacterDisplay::playerName)
      .Field("profit", &SocialHelperCharacterDisplay::profit)
      .Operation("SetupPlayerData", &SocialHelperCharacterDisplay::SetupPlayerData);
}
static const engine::Registered<SocialHelperCharacterDisplay> character;

void SocialHelperActiveCharacterDisplay::Describe(engine::TypeOf<SocialHelperActiveCharacterDisplay>& type) {
  type.Base<SocialHelperCharacterDisplay>();
}
static const engine::Registered<SocialHelperActiveCharacterDisplay> active;

void SocialHelperAvailableCharacterDisplay::Describe(engine::TypeOf<SocialHelperAvailableCharacterDisplay>& type) {
  type.Base<SocialHelperCharacterDisplay>()
      .Field("playerTier", &SocialHelperAvailableCharacterDisplay::playerTier)
      .Operation("RequestHire", &SocialHelperAvailableCharacterDisplay::RequestHire);
}
static const engine::Registered<SocialHelperAvailableCharacterDisplay> available;

}  // namespace Game::Social
