/*
 * Fills a screen with an egg's name, pet count, rarity chances and pets, and then opens it. A
 * request raised through the static event goes to the listener at the end, which gets the screen
 * on demand and calls ShowPack. The egg id is the key to all of it: the text, the icon and the row
 * in the egg table. Only the pet tiles are kept from one call to the next, so that they can be
 * used again.
 */
#include "game/cosmetics/pets/pet_egg_info_screen.h"

#include <algorithm>

#include "engine/text/values.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/data/pack_data_accessor.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/cosmetics/pets/pet_tables.h"
#include "game/localisation/localization_manager.h"
#include "game/rewards/display/offer_reward_display.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Pets {

using Cosmetics::CosmeticsDataAccessor;
using Zorv::Localization::LocalizationManager;

void PetEggInfoScreen::ShowPack(const std::string& eggId) {
  panelHeader->SetText(LocalizationManager::GetText("cosmetics_pets_eggname_" + eggId));
  if (packIcon) packIcon->SetSprite(Cosmetics::PackDataAccessor::GetPackIcon(eggId));
  // This number is a field of its own in the table. It isn't counted from the tiles, which come
  // from the list of available pets.
  const int count = PetEggManager::EggData().GetFirstDataForItem(eggId).petCount;
  petCount->SetText(LocalizationManager::GetText("cosmetics_pets_info_pet_count", {count}));
  ShowChances(eggId);
  ShowPets(eggId);
  // Comes last, so the screen opens with its content already in place.
  screen->Display(false);
}

void PetEggInfoScreen::ShowChances(const std::string& eggId) const {
  // A chance of 0 hides the whole holder, though its label is still written. The number gets its
  // percent sign without any scaling, so the table has to give 25 and not 0.25 for a quarter.
  const auto show = [](double chance, const engine::Ref<engine::Object>& holder, engine::Label& label) {
    holder->SetActive(chance > 0);
    label.SetText(engine::ToText(chance) + "%");
  };
  const DataAssetPetEgg& data = PetEggManager::EggData();
  show(data.GetEggCommonChance(eggId), commonHolder, *commonChanceLabel);
  show(data.GetEggRareChance(eggId), rareHolder, *rareChanceLabel);
  show(data.GetEggEpicChance(eggId), epicHolder, *epicChanceLabel);
  show(data.GetEggLegendaryChance(eggId), legendaryHolder, *legendaryChanceLabel);
  show(data.GetEggUltimateChance(eggId), ultimateHolder, *ultimateChanceLabel);
}

// The rarest first.
void PetEggInfoScreen::ShowPets(const std::string& eggId) {
  // Hides the tiles of the egg before, as this one may need fewer.
  for (const auto& tile : currentTiles) tile->SetActive(false);
  std::vector<std::string> pets = PetEggManager::EggData().GetEggAvailablePetIds(eggId);
  // Sorts by falling order value, and pets of equal rarity keep their order in the table: values
  // 1, 3, 2, 3 become 3, 3, 2, 1. An id without a rarity needs some key here, but its place
  // doesn't matter, as the loop below skips it.
  std::ranges::stable_sort(pets, std::greater(), [](const std::string& id) {
    return CosmeticsDataAccessor::GetRarityOrderValue(
        CosmeticsDataAccessor::TryGetCosmeticRarity(id).value_or(std::string()));
  });
  std::size_t shown = 0;
  for (const std::string& pet : pets) {
    const auto rarity = CosmeticsDataAccessor::TryGetCosmeticRarity(pet);
    if (!rarity) continue;
    // Copies the template only when the kept tiles run out. With 5 tiles from before, an egg with
    // 7 pets adds 2, and one with 3 leaves the last 2 hidden.
    if (shown == currentTiles.size())
      currentTiles.emplace_back(petTileTemplate->Copy(availablePetParent.Get()).Require<Offers::OfferRewardDisplay>());
    // Counts only the pets that get a tile, so a skipped one leaves no gap.
    Offers::OfferRewardDisplay& tile = *currentTiles[shown++];
    tile.SetReward({Castle::CastleRewardType::reward_single_cosmetic, 1, {{"cosmeticId", pet}, {"rarity", *rarity}}});
    tile.SetActive(true);
  }
}

void PetEggInfoScreen::Describe(engine::TypeOf<PetEggInfoScreen>& type) {
  using Self = PetEggInfoScreen;
  type.Base<engine::Component>()
      .Field("screen", &Self::screen)
      .Field("panelHeader", &Self::panelHeader)
      .Field("petCount", &Self::petCount)
      .Field("packIcon", &Self::packIcon)
      .Field("commonHolder", &Self::commonHolder)
      .Field("rareHolder", &Self::rareHolder)
      .Field("epicHolder", &Self::epicHolder)
      .Field("legendaryHolder", &Self::legendaryHolder)
      .Field("ultimateHolder", &Self::ultimateHolder)
      .Field("commonChanceLabel", &Self::commonChanceLabel)
      .Field("rareChanceLabel", &Self::rareChanceLabel)
      .Field("epicChanceLabel", &Self::epicChanceLabel)
      .Field("legendaryChanceLabel", &Self::legendaryChanceLabel)
      .Field("ultimateChanceLabel", &Self::ultimateChanceLabel)
      .Field("petTileTemplate", &Self::petTileTemplate)
      .Field("availablePetParent", &Self::availablePetParent);
}
static const engine::Registered<PetEggInfoScreen> registered;

namespace {

// Listens in place of the screen, which therefore needs no subscription of its own.
class PetEggRequestInfoListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PetEggRequestInfoListener>& type) {
    type.Base<engine::Component>().Field("infoScreen", &PetEggRequestInfoListener::infoScreen);
  }

 private:
  void WhenCreated() override {
    PetEggRequestInfoBehaviour::RequestInfoAction() +=
        {this, [this](const std::string& eggId) { infoScreen->Get<PetEggInfoScreen>().ShowPack(eggId); }};
  }

  engine::Ref<Zorv::UI::OnDemand> infoScreen;
};
const engine::Registered<PetEggRequestInfoListener> requestInfoListener;

}  // namespace

}  // namespace Gameplay::Pets
